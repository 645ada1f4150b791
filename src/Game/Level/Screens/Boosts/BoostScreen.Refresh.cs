using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings all that the window says about boosts up to date: when it opens, and when the player has bought some in
/// another window.
/// </summary>
public partial class BoostScreen
{
    /// <summary>What the level gets besides the boosts, as the prize for a row of wins (the crown).</summary>
    private List<RewardItem> crownPowers = [];

    /// <summary>
    /// Called after each purchase for money. A bundle may hold boosts, and the window may be open behind the shop.
    /// </summary>
    public static void Bought(BoughtProduct purchase)
    {
        if (!purchase.Product.IsBundle)
            return;
        if (Stage.Current.FindAll<BoostScreen>().Find(one => one.Object.ActiveInTree) is { } open)
            open.RefreshBoosts();
    }

    public void RefreshBoosts()
    {
        if (AreBoostsDue)
            UnlockBoosts();
        foreach (var id in BoostIds)
        {
            CountBoost(id);
            ShowBoostButton(id);
        }

        ShowInvitation();
        ShowVideoButton();
        ReadCrownPowers();
        PlanHelp();
    }

    private void ReadCrownPowers()
    {
        var trophies = TrophyTournamentManager.Instance;
        crownPowers = trophies.BringsPowersToLevel ? trophies.CurrentRewards : [];
    }

    /// <summary>Explains the boosts in the level that unlocks them, and the button for a clip later.</summary>
    private void PlanHelp()
    {
        var areBoostsNew =
            UserProfile.LastUnlockedLevel == FirstLevelWithBoosts && UserProfile.CurrentLevel == FirstLevelWithBoosts;
        if (areBoostsNew)
            PlanBoostHelp();
        else
            PlanVideoHelp();
    }
}
