/*
 * Picks the window for the start, result, close or current list of the running Blast or Star
 * tournament, and queues it with the league's priority. Results go through QueueResult, which
 * resets the viewed flag, and then, like the starts, through QueueLeague. That method drops them
 * while an episode is being unlocked, and if the window has no template, PassOver settles the
 * tournament's state without it.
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

    public void ShowLeaderBoardTournament_WinnerScreen()
    {
        if (Running == LeaderBoardTournaments.Blast) QueueResult(Blasts.doShowCloseScreen ? "TournamentClosedScreen" : BlastList);
        else if (Running == LeaderBoardTournaments.Star) QueueResult(Stars.doShowCloseScreen ? "StarTournamentClosedScreen" : StarList);
    }

    public void ShowLeaderboardTournament_CompleteScreen()
    {
        if (League.DoShowedLeagueWinnerPopup || Engine.Settings.GetInt("IsLeagueRewardClaimed") != 0) return;
        if (Running == LeaderBoardTournaments.Blast) QueueResult(BlastList);
        else if (Running == LeaderBoardTournaments.Star) QueueResult(StarList);
    }

    /// <summary>
    /// Whatever is not Star falls back to the Blast list here, unlike in the methods above.
    /// </summary>
    public void ShowLeaderBoardTournament_CloseScreen() => QueueResult(Running == LeaderBoardTournaments.Star ? StarList : BlastList);

    /// <summary>The list as it stands now.</summary>
    /// <param name="isFromLevel">The player has just won a level; further windows may follow.</param>
    public void ShowTournametLeaderboard_RankingScreen(bool isFromLevel)
    {
        // Offline the two flags below stay set, so a later return can still show the list.
        if (!Internet.IsReachable) return;
        if (Running == LeaderBoardTournaments.Blast) QueueList<TournamentScreen>(BlastList, isFromLevel);
        else if (Running == LeaderBoardTournaments.Star) QueueList<StarTournamentScreen>(StarList, isFromLevel);
        if (isFromLevel) League.doShowLeaderboardScreenAfterLevel = League.didPlayedLevel = false;
    }

    private static void QueueList<T>(string window, bool isFromLevel)
    {
        if (HasWindow(window)) AddDetailsInPopupList(new PopupQueue(window, true, PopupPriority.League, typeof(T), [new(nameof(TournamentScreen.callOtherPopup), isFromLevel)]));
    }

    private void QueueResult(string window)
    {
        // Asked here although QueueLeague asks too: otherwise isRewardpopupViewed would be cleared
        // for a window that is not queued.
        if (EpisodeData._unlockEpisode) return;
        if (Running == LeaderBoardTournaments.Star) Stars.isRewardpopupViewed = false;
        else Blasts.isRewardpopupViewed = false;
        QueueLeague(window);
    }

    private void QueueLeague(string window)
    {
        if (EpisodeData._unlockEpisode) return;
        if (HasWindow(window)) Queue(window, PopupPriority.League);
        else PassOver();
    }

    private static bool HasWindow(string window) => Engine.Templates.Exists("UIScreeens/" + window);

    /// <summary>A window that is still to come keeps neither a prize nor the next tournament from the player.</summary>
    private static void PassOver()
    {
        // Unlike this class's own Running, which only names the kind, this is the tournament
        // itself, or null if there is nothing to settle.
        if (LeagueManager.Running is not { } tournament) return;
        tournament.doShowStartScreen = false;
        // A reward goes before a close; with neither due, only the start flag is cleared.
        if (tournament.doShowRewardScreen) League.DisplayResult();
        else if (tournament.doShowCloseScreen)
        {
            tournament.SetClaimForOthers(null);
            League.DisplayLeagueStatusChangeScreen();
        }
    }
}
