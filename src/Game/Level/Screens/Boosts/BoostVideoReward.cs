using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A window in which boosts are chosen and from which a level starts.</summary>
public interface IBoostWindow
{
    List<PowerDetails> powerDetails { get; }

    /// <summary>Draws one of them anew.</summary>
    void SetPowerData(int powerNumber);

    void StartGameWithDelay();
}

/// <summary>Names the boost that a clip has brought. However it is closed, the level begins then, once.</summary>
public sealed class BoostVideoReward : Component
{
    private const float GrantDelay = 0.1f, CloseDelay = 0.15f;

    /// <summary>The chance of each boost, in percent.</summary>
    private static readonly (int Power, int Count)[] Usual = [(PowerIds.Rainbow, 30), (PowerIds.PlusThreeMoves, 70)],
        AgainstBoss = [(PowerIds.RocketPop, 25), (PowerIds.Rainbow, 30), (PowerIds.PlusThreeMoves, 45)];

    /// <summary>The window that asked for it.</summary>
    public SceneObject? BoostScreen;

    /// <summary>A picture for each boost: "img-power-" and its id.</summary>
    public SceneObject? Container;

    public bool isBossLevel, StartGameCalled;
    public TextView? txtDesc;

    /// <param name="chosen">What the player has chosen; a second rocket would be of little use.</param>
    public static int PickPower(bool isBossLevel, IReadOnlyCollection<PowerDetails> chosen)
    {
        var hat = (isBossLevel ? AgainstBoss : Usual).SelectMany(lot => Enumerable.Repeat(lot.Power, lot.Count)).ToList();
        var power = Chance.Pick(hat);
        return power == PowerIds.RocketPop && chosen.Any(one => one is { power_id: PowerIds.RocketPop, isUsed: true })
            ? Chance.Range(PowerIds.Rainbow, PowerIds.RocketPop)
            : power;
    }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("boost_freepower");
        CallLater(nameof(SetPowers), GrantDelay);
    }

    protected override void OnDisable()
    {
        // Closed before the boost was granted: it is the player's all the same.
        if (IsCallPending(nameof(SetPowers))) SetPowers();
        StartLevel();
    }

    public void SetVariables(SceneObject boostScreen, bool isBoss) => (BoostScreen, isBossLevel) = (boostScreen, isBoss);

    public void SetPowers()
    {
        if (Owner is not { } owner) return;
        var power = GetRewardedPowerId();
        var isTimed = LevelPreview.Read() is { IsTimed: true };
        if (Container != null && Container.Find("img-power-" + power.ToString(CultureInfo.InvariantCulture)) is { } picture)
        {
            picture.SetActive(true);
            if (power == PowerIds.PlusThreeMoves) picture.Require<ImageView>().Sprite = Game.BoostScreen.PictureOfMoves(isTimed);
        }

        if (txtDesc != null)
            txtDesc.setFormattedTextWithID("txtWatchVideo2", new TextFormation("###", LocaleManager.instance.GetTextFromID(NameOfPower(power, isTimed))));
        if (owner.powerDetails.Find(one => one.power_id == power) is not { } record) return;
        record.isGetFreePower = true;
        record.GetFreePowerCount++;
        owner.SetPowerData(power);
    }

    public int GetRewardedPowerId() => PickPower(isBossLevel, Owner is { } owner ? owner.powerDetails : []);

    public void OnOkButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose), CloseDelay);

    public void OnClose()
    {
        StackManager.instance.Close(Object);
        StartLevel();
    }

    private static string NameOfPower(int power, bool isTimed) => power switch
    {
        PowerIds.Rainbow => "txt_boost7",
        PowerIds.PlusThreeMoves => isTimed ? "txt_boost8Seconds" : "txt_boost8",
        _ => "txt_boost9",
    };

    private IBoostWindow? Owner => BoostScreen == null ? null : BoostScreen.Components.OfType<IBoostWindow>().FirstOrDefault();

    private void StartLevel()
    {
        if (StartGameCalled || Owner is not { } owner) return;
        StartGameCalled = true;
        owner.StartGameWithDelay();
    }
}
