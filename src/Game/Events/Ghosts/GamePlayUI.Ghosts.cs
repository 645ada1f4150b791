/*
 * Decides whether a level shows the ghosts' box, and switches that box on or off.
 */
namespace Pelloria.Game;

/// <summary>The ghosts beside a level.</summary>
public partial class GamePlayUI
{
    public void SetGhostCandyProgressContainerStatus(bool shouldEnable)
    {
        Show(GhostCandyContainer, shouldEnable);
        // Hiding the box also hides the counts on the board; showing it leaves them alone.
        if (!shouldEnable && GamePlay.instance != null) GamePlay.instance!.GhostSweets.ShowCounts(false);
    }

    private static bool AreGhostsShown
    {
        get
        {
            if (!CandyTournamentController.Instance.isTournamentStarted) return false;
            var level = UserProfile.CurrentLevel;
            // On a special map the newest level of either path counts. Elsewhere a running event
            // admits every level; without one, only the last unlocked level shows ghosts, so
            // replaying level 5 with 9 unlocked shows none.
            return IsMapSpecial
                ? level == UserProfile.LastUnlokedLevel || level == UserProfile.Theme_LastUnlokedLevel
                : UserProfile.RunningEvent.Length > 0 || level == UserProfile.LastUnlokedLevel;
        }
    }
}
