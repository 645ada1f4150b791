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

    /// <summary>
    /// Called after each purchase for money. A bundle may hold boosts, and the window may be open behind the shop.
    /// </summary>
    public static void OnBought(BoughtProduct purchase)
    {
        if (purchase.Product.IsBundle)
            RefreshOpenWindow();
    }

    internal static void RefreshOpenWindow()
    {
        // A closed window is only hidden, and may still be there.
        if (Stage.Current.FindAll<BoostScreen>().Find(one => one.Object.ActiveInTree) is { } open)
            open.RefreshBoosts();
    }

    private void RefreshBoosts()
    {
        Boosts.Refresh();
        ShowInvitation();
        Clip.ShowButton();

        if (BoostLocks.AreBoostsNew)
            ExplainBoosts();
        else if (UserProfile.CurrentLevel == NewestLevel)
            Clip.ExplainButton();
    }

    private void ExplainBoosts()
    {
        if (!IsHelpShown)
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
