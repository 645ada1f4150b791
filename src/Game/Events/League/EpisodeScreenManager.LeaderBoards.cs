/*
 * Picks the window for the running tournament's start, result or list, and queues it with the
 * leagues' priority. Start and result windows pass through QueueLeague, which drops them while an
 * episode is being unlocked; the list after a level goes through QueueList, which has no such
 * check.
 */
namespace Pelloria.Game;

/// <summary>Which window the running tournament with a list of the best has for each of its turns.</summary>
public partial class EpisodeScreenManager
{
    private const string BlastList = "Tournament", StarList = "StarTournament-1";

    private static LeaderBoardTournaments Running => LeagueManager.CurrentTournament;

    public void ShowLeaderbaordTournament_StartScreen()
    {
        if (Running == LeaderBoardTournaments.Blast) QueueLeague("TournamentStartScreen");
        else if (Running == LeaderBoardTournaments.Star) QueueLeague("StarTournamentStartScreen");
    }

    /// <summary>
    /// With doShowCloseScreen set, the closing window comes, otherwise the list.
    /// </summary>
    public void ShowLeaderBoardTournament_WinnerScreen()
    {
        if (Running == LeaderBoardTournaments.Blast) QueueResult(Blasts.doShowCloseScreen ? "TournamentClosedScreen" : BlastList);
        else if (Running == LeaderBoardTournaments.Star) QueueResult(Stars.doShowCloseScreen ? "StarTournamentClosedScreen" : StarList);
    }

    public void ShowLeaderboardTournament_CompleteScreen()
    {
        // Keeps a result from being shown again once its popup has been seen or its prize taken.
        if (League.DoShowedLeagueWinnerPopup || LeagueManager.IsPrizeTaken) return;
        if (Running == LeaderBoardTournaments.Blast) QueueResult(BlastList);
        else if (Running == LeaderBoardTournaments.Star) QueueResult(StarList);
    }

    /// <summary>
    /// Anything but Star falls to the list for Blast, even None, unlike in the methods above.
    /// </summary>
    public void ShowLeaderBoardTournament_CloseScreen() => QueueResult(Running == LeaderBoardTournaments.Star ? StarList : BlastList);

    /// <summary>The list as it stands now.</summary>
    /// <param name="isFromLevel">The player has just won a level; further windows may follow.</param>
    public void ShowTournametLeaderboard_RankingScreen(bool isFromLevel)
    {
        // Returning here leaves the flags below set, so a list that is due after a level stays due
        // while offline.
        if (!Internet.IsReachable) return;
        if (Running == LeaderBoardTournaments.Blast) QueueList<TournamentScreen>(BlastList, isFromLevel);
        else if (Running == LeaderBoardTournaments.Star) QueueList<StarTournamentScreen>(StarList, isFromLevel);
        if (isFromLevel) League.doShowLeaderboardScreenAfterLevel = League.didPlayedLevel = false;
    }

    /// <summary>
    /// Hands isFromLevel to the window's callOtherPopup, by which further windows may follow it.
    /// </summary>
    private static void QueueList<T>(string window, bool isFromLevel) =>
        AddDetailsInPopupList(new PopupQueue(window, true, PopupPriority.League, typeof(T), [new(nameof(StandingsWindow.callOtherPopup), isFromLevel)]));

    private void QueueResult(string window)
    {
        // QueueLeague checks this too, but the reward flags must stay untouched when no window is
        // queued.
        if (EpisodeData._unlockEpisode) return;
        if (Running == LeaderBoardTournaments.Star) Stars.isRewardpopupViewed = false;
        else Blasts.isRewardpopupViewed = false;
        QueueLeague(window);
    }

    private void QueueLeague(string window)
    {
        if (!EpisodeData._unlockEpisode) Queue(window, PopupPriority.League);
    }
}
