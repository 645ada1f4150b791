using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The buttons of the boosts. A tap chooses a boost that the player has, or takes the choice back. If the player has
/// none of them, the tap buys one, and the next tap gives it back.
/// </summary>
public partial class BoostScreen
{
    /// <summary>Boosts are unlocked when the level after this one has been reached.</summary>
    private const int LastLevelWithout = 6;

    private const float TapTime = 0.5f;

    /// <summary>
    /// All boosts of the window, chosen or not. The level gets these objects, and notes on them what it has placed.
    /// </summary>
    public List<PowerChoice> OfferedBoosts { get; } = [];

    /// <summary>What the level gets besides the boosts, as the prize for a row of wins (the crown).</summary>
    private List<RewardItem> crownPowers = [];

    /// <summary>Has a button for each boost: "power-" and its number.</summary>
    public SceneObject? PowerContainer;

    /// <summary>
    /// Stands above the boosts: what to do with them or, while they are locked, when they are unlocked.
    /// </summary>
    public TextView? InvitationText;

    [Names(NameOf.Sound)]
    public string PowerTapSound = "";

    /// <summary>The numbers of all boosts, from <see cref="PowerIds"/>.</summary>
    private static IEnumerable<int> BoostIds => Power.Boosts.Select(boost => boost.Id);

    protected override void OnCreate()
    {
        foreach (var id in BoostIds)
        {
            if (ButtonOf(id) is not { } button)
                continue;
            button.ShowPart("particle_power/boost_tap_tablet", true);
            button.Require("add-button/txt-value").Require<TextView>().Text = PriceOf(id)
                .ToString(CultureInfo.InvariantCulture);
        }
    }

    /// <summary>
    /// Hears of each purchase for money. A bundle may hold boosts, and the window may be open behind the shop.
    /// </summary>
    public static void Bought(BoughtProduct purchase)
    {
        if (
            purchase.Product.IsBundle
            && Stage.Current.FindAll<BoostScreen>().Find(one => one.Object.ActiveInTree) is { } open
        )
            open.ShowBoosts();
    }

    /// <summary>
    /// Counts and draws the boosts: when the window opens, and again when the player has bought some in another window.
    /// </summary>
    public void ShowBoosts()
    {
        if (AreBoostsDue)
            UnlockBoosts();
        foreach (var id in BoostIds)
        {
            if (UserProfile.Instance.FindPower(id) is { } owned)
                NoteCount(id, owned.Count);
            ShowBoost(id);
        }

        ShowInvitation();
        crownPowers = TrophyTournamentManager.Instance.DoesCrownPay
            ? TrophyTournamentManager.Instance.CurrentRewards
            : [];
        ShowVideoButton();
        if (UserProfile.LastUnlockedLevel == HelpLevel && UserProfile.CurrentLevel == HelpLevel)
            PlanBoostHelp();
        else
            PlanVideoHelp();
    }

    private void ShowInvitation()
    {
        if (InvitationText == null)
            return;
        if (BoostIds.Any(IsUnlocked))
            InvitationText.SetTextById("txt_chooseBoosts");
        else
            InvitationText.SetFormattedTextById(
                "txtUnlockAt",
                new TextPlaceholder("###", (LastLevelWithout + 1).ToString(CultureInfo.InvariantCulture))
            );
    }

    public void ShowBoost(int id)
    {
        var button = ButtonOf(id);
        if (button is not { ActiveInTree: true })
            return;
        var boost = ChoiceOf(id);
        var isUnlocked = boost is { IsLocked: false };
        var isChosen = isUnlocked && boost!.IsChosen;
        if (isChosen && IsHelpShown)
            HideBoostHelp();
        button.ShowPart("img-locked", !isUnlocked);
        button.ShowPart("img-selected", isChosen);
        button.ShowPart("particle_power", isChosen);
        button.ShowPart("add-button", isUnlocked && !isChosen && boost!.Count < 1);
        button.ShowPart("count-button", isUnlocked && !isChosen && boost!.Count > 0);
        if (button.Find("count-button/txt-count") is { } count)
            count.Require<TextView>().Text = (
                boost is null ? UserProfile.Instance.GetPowerCount(id) : boost.Count
            ).ToString(CultureInfo.InvariantCulture);
        if (button.Find("checkmark") is { } tick)
            ShowTick(tick, isChosen);
    }

    private static void ShowTick(SceneObject tick, bool isChosen)
    {
        tick.SetActive(isChosen);
        if (isChosen)
            Tween.RestartAll(tick, "enable");
        else
            tick.LocalScale = Vector3.Zero;
    }

    public void OnPowerClick(int id)
    {
        if (!InputController.IsInputEnabled || ChoiceOf(id) is not { IsLocked: false } boost)
            return;
        InputController.Instance.DisableInputFor(TapTime);
        if (boost.Count > 0)
        {
            PlayTap(!boost.IsChosen);
            if (boost.IsChosen)
                boost.Unchoose();
            else
                boost.Choose();
            ShowBoost(id);
        }
        else if (boost.IsBoughtAhead)
        {
            PlayTap(false);
            GiveBack(boost);
        }
        else
        {
            PlayTap(true);
            Buy(boost);
        }
    }

    private void PlayTap(bool isChosen)
    {
        if (isChosen)
            Object.PlaySound(PowerTapSound);
        else
            GameUIController.Instance.Object.PlaySound(GameUIController.Instance.RoundButtonSound);
    }

    // ---- What the player has ----

    /// <summary>
    /// Called when the window opens: what was chosen for the level before stays chosen if the player still has one of
    /// it, or is forgotten altogether if <see cref="CarryKey"/> says so.
    /// </summary>
    private void KeepSelection()
    {
        if (Settings.GetInt(CarryKey) == 0)
        {
            OfferedBoosts.Clear();
            return;
        }

        foreach (var boost in OfferedBoosts.Where(boost => UserProfile.Instance.GetPowerCount(boost.PowerId) < 1))
        {
            boost.Clear();
            // While a boost for a clip is owed, no level has begun with it yet.
            if (!Settings.Has(OwedKey))
                boost.ForgetFree();
        }
    }

    /// <summary>
    /// The player has come far enough for boosts, and some are still locked. Special levels of a theme unlock none.
    /// </summary>
    private static bool AreBoostsDue
    {
        get
        {
            var isFarEnough = UserProfile.LastUnlockedLevel > LastLevelWithout || GameEditor.IsMakingLevels;
            return isFarEnough && !LevelScreen.IsSeasonLevel && !BoostIds.All(IsUnlocked);
        }
    }

    private static void UnlockBoosts()
    {
        foreach (var id in BoostIds)
            Settings.SetInt(PowerStatus.Key(id), 1);
    }

    private static bool IsUnlocked(int id) => Settings.GetInt(PowerStatus.Key(id)) != 0;

    private void NoteCount(int id, int count)
    {
        var boost = ChoiceOf(id);
        if (boost is null)
            OfferedBoosts.Add(boost = new PowerChoice(id));
        boost.Fill(count, isLocked: !IsUnlocked(id));
    }

    /// <summary>What the player has done with a boost. Null if this window doesn't know the boost.</summary>
    private PowerChoice? ChoiceOf(int id) => OfferedBoosts.Find(boost => boost.PowerId == id);

    private SceneObject? ButtonOf(int id) =>
        PowerContainer == null ? null : PowerContainer.Find(string.Create(CultureInfo.InvariantCulture, $"power-{id}"));
}
