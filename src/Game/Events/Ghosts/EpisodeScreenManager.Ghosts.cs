/*
 * Queues the windows of the tournament of ghosts on the map. They come by two ways: the News
 * entries check the controller's flags, and the controller's event asks for a window at once. Both
 * use the same Show methods, which end in QueueCandyScreen.
 */
namespace Pelloria.Game;

/// <summary>The tournament of ghosts on the map.</summary>
public partial class EpisodeScreenManager
{
    private static CandyTournamentController Candy => CandyTournamentController.Instance;

    /// <summary>
    /// Opens the list, not the prize: the list queues the prize window when it closes, as long as
    /// doShowRewardScreen is set. Clearing isRewardpopupViewed keeps this entry from firing again.
    /// </summary>
    private static News GhostsPrize => new(_ => Candy.doShowRewardScreen && Candy.isRewardpopupViewed, _ =>
    {
        Candy.isRewardpopupViewed = false;
        Queue(Candy.Windows.List, PopupPriority.Ghost);
    })
    { OnEveryMap = true };

    private static News GhostsStart => new(_ => Candy.doShowStartScreen, map => map.ShowCandyTournament_StartScreen()) { OnEveryMap = true };

    private static News GhostsEnd => new(_ => Candy.doShowCloseScreen, map => map.ShowCandyTournament_CloseScreen()) { OnEveryMap = true };

    /// <summary>
    /// Needs a first completed level as well as the request for the list. The request is cleared
    /// first, so one finished level brings the list once.
    /// </summary>
    private static News GhostsList => new(_ => Candy.doShowLeaderboardAfterLevelComplete && Candy.isFirstLevelCompleted, _ =>
    {
        Candy.doShowLeaderboardAfterLevelComplete = false;
        Queue(Candy.Windows.List, PopupPriority.Ghost);
    })
    { OnEveryMap = true };

    private void ListenToGhosts(bool listens)
    {
        if (listens) CandyTournamentController.OnTournamentScreenStatus += CandyTournamentController_OnTournamentScreenStatus;
        else CandyTournamentController.OnTournamentScreenStatus -= CandyTournamentController_OnTournamentScreenStatus;
    }

    public void CandyTournamentController_OnTournamentScreenStatus(CandyTournamentController.TournamentScreen obj)
    {
        // A request during the gift animation is dropped here, not kept for later.
        if (isGiftAnimationRunning) return;
        switch (obj)
        {
            case CandyTournamentController.TournamentScreen.Start:
                ShowCandyTournament_StartScreen();
                break;
            case CandyTournamentController.TournamentScreen.Close:
                ShowCandyTournament_CloseScreen();
                break;
            case CandyTournamentController.TournamentScreen.Win:
                ShowCandyTournament_WinScreen();
                break;
        }
    }

    public void ShowCandyTournament_StartScreen() => QueueCandyScreen(Candy.Windows.Start);

    public void ShowCandyTournament_CloseScreen()
    {
        // Cleared so that GhostsPrize doesn't bring up the list on top of this window.
        Candy.isRewardpopupViewed = false;
        QueueCandyScreen(Candy.Windows.End);
    }

    public void ShowCandyTournament_WinScreen()
    {
        Candy.isRewardpopupViewed = false;
        QueueCandyScreen(Candy.Windows.Prize);
    }

    private void QueueCandyScreen(string window)
    {
        // While an episode is being unlocked nothing is queued, though callers have already
        // changed their flags.
        if (!EpisodeData._unlockEpisode) Queue(window, PopupPriority.Ghost);
    }
}
