using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings all that the window says about boosts up to date: when it opens, and when the player has bought some in
/// another window.
/// </summary>
public partial class BoostScreen
{
    /// <summary>
    /// Stands above the boosts: what to do with them or, while they are locked, when they are unlocked.
    /// </summary>
    public TextView? InvitationText;

    /// <summary>What the level gets besides the boosts, as the prize for several wins in a row (the crown).</summary>
    private List<RewardItem> crownPowers = [];

    /// <summary>
    /// Called after each purchase for money. A bundle may hold boosts, and the window may be open behind the shop.
    /// </summary>
    public static void Bought(BoughtProduct purchase)
    {
        if (purchase.Product.IsBundle)
            RefreshOpenWindow();
    }

    internal static void RefreshOpenWindow()
    {
        if (Stage.Current.FindAll<BoostScreen>().Find(one => one.Object.ActiveInTree) is { } open)
            open.RefreshBoosts();
    }

    private void RefreshBoosts()
    {
        Boosts.Refresh();
        ShowInvitation();
        ShowVideoButton();
        var trophies = TrophyTournamentManager.Instance;
        crownPowers = trophies.BringsPowersToLevel ? trophies.CurrentRewards : [];

        if (!BoostLocks.AreBoostsNew)
            ExplainVideoButton();
        else if (!IsHelpShown)
            StartRoutine(Boosts.Help.ShowSoon());
    }

    private void ShowInvitation()
    {
        if (InvitationText == null)
            return;
        if (BoostLocks.IsAnyUnlocked)
            InvitationText.SetTextById("txt_chooseBoosts");
        else
            InvitationText.SetFormattedTextById("txtUnlockAt", BoostLocks.FirstLevelWithBoosts);
    }
}
