using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the buttons of the boosts: each is locked, chosen, or shows how many the player has. If there is none left, it
/// shows the price.
/// </summary>
public partial class BoostScreen
{
    /// <summary>Has a button for each boost: "power-" and its number.</summary>
    public SceneObject? PowerContainer;

    /// <summary>What the level gets besides the boosts, as the prize for a row of wins (the crown).</summary>
    private List<RewardItem> crownPowers = [];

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
        if (!purchase.Product.IsBundle)
            return;
        if (Stage.Current.FindAll<BoostScreen>().Find(one => one.Object.ActiveInTree) is { } open)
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
            CountBoost(id);
            ShowBoost(id);
        }

        ShowInvitation();
        ShowVideoButton();
        var trophies = TrophyTournamentManager.Instance;
        crownPowers = trophies.BringsPowersToLevel ? trophies.CurrentRewards : [];

        var areBoostsNew =
            UserProfile.LastUnlockedLevel == FirstLevelWithBoosts && UserProfile.CurrentLevel == FirstLevelWithBoosts;
        if (areBoostsNew)
            PlanBoostHelp();
        else
            PlanVideoHelp();
    }

    public void ShowBoost(int id)
    {
        var button = ButtonOf(id);
        if (button is not { ActiveInTree: true })
            return;
        var boost = ChoiceOf(id);
        var isUnlocked = boost is { IsLocked: false };
        var isChosen = boost is { IsLocked: false, IsChosen: true };
        var count = boost?.Count ?? UserProfile.Instance.GetPowerCount(id);
        if (isChosen && IsHelpShown)
            HideBoostHelp();

        button.ShowPart("img-locked", !isUnlocked);
        button.ShowPart("img-selected", isChosen);
        button.ShowPart("particle_power", isChosen);
        button.ShowPart("add-button", isUnlocked && !isChosen && count < 1);
        button.ShowPart("count-button", isUnlocked && !isChosen && count > 0);
        if (button.Find("count-button/txt-count") is { } label)
            label.Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);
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

    private SceneObject? ButtonOf(int id) =>
        PowerContainer == null ? null : PowerContainer.Find(string.Create(CultureInfo.InvariantCulture, $"power-{id}"));
}
