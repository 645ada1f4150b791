using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A window in which boosts are chosen and from which a level starts.</summary>
public interface IBoostWindow
{
    List<PowerChoice> OfferedBoosts { get; }

    /// <summary>Draws one of them anew.</summary>
    void ShowBoost(int powerNumber);

    void StartLevel();
}

/// <summary>Names the boost that a clip has brought. However it is closed, the level begins then, once.</summary>
public sealed class BoostVideoReward : Component
{
    private const float GrantDelay = 0.1f, CloseDelay = 0.15f;

    /// <summary>The chance of each boost, in percent.</summary>
    private static readonly (int Power, int Count)[] Usual = [(PowerIds.ColourBomb, 30), (PowerIds.PlusThreeMoves, 70)],
        AgainstBoss = [(PowerIds.RocketPop, 25), (PowerIds.ColourBomb, 30), (PowerIds.PlusThreeMoves, 45)];

    /// <summary>The window that asked for it.</summary>
    public SceneObject? AskingWindow;

    /// <summary>A picture for each boost: "img-power-" and its id.</summary>
    public SceneObject? Container;

    public bool IsBossLevel, HasStarted;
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

    public void SetAskingWindow(SceneObject boostScreen, bool isBoss) => (AskingWindow, IsBossLevel) = (boostScreen, isBoss);

    public void GrantBoost()
    {
        if (Owner is not { } owner) return;
        var power = PickFreePower();
        var isTimed = LevelPreview.Read() is { IsTimed: true };
        if (Container != null && Container.Find("img-power-" + power.ToString(CultureInfo.InvariantCulture)) is { } picture)
        {
            picture.SetActive(true);
            if (power == PowerIds.PlusThreeMoves) picture.Require<ImageView>().Sprite = Game.BoostScreen.PictureOfMoves(isTimed);
        }

        if (DescriptionText != null)
            DescriptionText.SetFormattedTextById("txtWatchVideo2", new TextPlaceholder("###", LocaleManager.Instance.GetText(NameOfPower(power, isTimed))));
        if (owner.OfferedBoosts.Find(one => one.PowerId == power) is not { } record) return;
        record.IsFree = true;
        record.FreeCount++;
        owner.ShowBoost(power);
    }

    public int PickFreePower() => PickPower(IsBossLevel, Owner is { } owner ? owner.OfferedBoosts : []);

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

    private IBoostWindow? Owner => AskingWindow == null ? null : AskingWindow.Components.OfType<IBoostWindow>().FirstOrDefault();

    private void StartLevel()
    {
        if (HasStarted || Owner is not { } owner) return;
        HasStarted = true;
        owner.StartLevel();
    }
}
