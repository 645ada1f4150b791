using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Names the boost that a clip has brought. However it is closed, the level begins then, once.</summary>
public sealed class BoostVideoReward : Component
{
    private const float GrantDelay = 0.1f, CloseDelay = 0.15f;

    /// <summary>The chance of each boost, in percent.</summary>
    private static readonly (int Power, int Count)[] Usual = [(PowerIds.ColourBomb, 30), (PowerIds.PlusThreeMoves, 70)],
        AgainstBoss = [(PowerIds.RocketPop, 25), (PowerIds.ColourBomb, 30), (PowerIds.PlusThreeMoves, 45)];

    /// <summary>The window before the level, which gets the boost and starts the level.</summary>
    private BoostScreen? owner;

    private bool hasStarted;

    /// <summary>A picture for each boost: "img-power-" and its id.</summary>
    public SceneObject? Container;

    public TextView? DescriptionText;

    /// <param name="chosen">What the player has chosen; a second rocket would be of little use.</param>
    public static int PickPower(bool isBossLevel, IReadOnlyCollection<PowerChoice> chosen)
    {
        var hat = (isBossLevel ? AgainstBoss : Usual).SelectMany(lot => Enumerable.Repeat(lot.Power, lot.Count)).ToList();
        var power = Chance.Pick(hat);
        return power == PowerIds.RocketPop && chosen.Any(one => one is { PowerId: PowerIds.RocketPop, IsChosen: true })
            ? Chance.Range(PowerIds.ColourBomb, PowerIds.RocketPop)
            : power;
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen("boost_freepower");
        CallLater(nameof(GrantBoost), GrantDelay);
    }

    protected override void OnDisable()
    {
        // Closed before the boost was granted: it is the player's all the same.
        if (IsCallPending(nameof(GrantBoost))) GrantBoost();
        StartLevel();
    }

    internal void BringTo(BoostScreen window) => owner = window;

    public void GrantBoost()
    {
        if (owner == null) return;
        var power = owner.PickFreePower();
        var isTimed = LevelPreview.Read() is { IsTimed: true };
        if (Container != null && Container.Find("img-power-" + power.ToString(CultureInfo.InvariantCulture)) is { } picture)
        {
            picture.SetActive(true);
            if (power == PowerIds.PlusThreeMoves) picture.Require<ImageView>().Sprite = BoostScreen.PictureOfMoves(isTimed);
        }

        if (DescriptionText != null)
            DescriptionText.SetFormattedTextById("txtWatchVideo2", new TextPlaceholder("###", LocaleManager.Instance.GetText(NameOfPower(power, isTimed))));
        owner.GrantFreePower(power);
    }

    public void OnOkButtonPressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnClose()
    {
        ScreenStack.Instance.Close(Object);
        StartLevel();
    }

    private static string NameOfPower(int power, bool isTimed) => power switch
    {
        PowerIds.ColourBomb => "txt_boost7",
        PowerIds.PlusThreeMoves => isTimed ? "txt_boost8Seconds" : "txt_boost8",
        _ => "txt_boost9",
    };

    private void StartLevel()
    {
        if (hasStarted || owner == null) return;
        hasStarted = true;
        owner.StartLevel();
    }
}
