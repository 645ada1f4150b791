using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts the windows of the leagues into the map's queue, which opens one after the other. <see cref="LeagueNews"/> says
/// when each of them is due.
/// </summary>
internal static class LeagueWindows
{
    /// <summary>Seconds without taps, until the map has opened the next window.</summary>
    internal const float InputPause = 1;

    private static LeagueManager Leagues => LeagueManager.Instance;

    // ---- Getting into a tournament ----

    /// <summary>
    /// Invites the player to the tournament. The first time, a window explains the leagues before, and calls this again
    /// when it closes.
    /// </summary>
    /// <param name="isNext">The invitation comes before any other news.</param>
    public static void QueueInvitation(bool isNext = false)
    {
        if (!NewcomerWindows.Introduction.IsSeen)
        {
            NewcomerWindows.Introduction.Announce();
            Queue("League_Intro");
        }
        else if (LeagueTournaments.CurrentKind != LeagueTournamentType.None)
            Queue($"League_Entry_{LeagueTournaments.CurrentKind}", isNext: isNext);
    }

    /// <summary>The player has got in, and gets a gift for it.</summary>
    public static void QueueEntryGift()
    {
        if (!LeagueEntryGift.IsGiven && LeagueTournaments.CurrentKind != LeagueTournamentType.None)
            Queue("League_EntryRewards");
    }

    /// <summary>It is too late to get in.</summary>
    public static void QueueEntryMissed()
    {
        if (LeagueTournaments.CurrentKind != LeagueTournamentType.None)
            Queue($"League_Over_{LeagueTournaments.CurrentKind}");
    }

    // ---- The list, and the end ----

    /// <summary>
    /// Opens the list if it is due. A player who has not been greeted in the tournament yet is greeted first.
    /// </summary>
    public static void QueueListIfDue()
    {
        if (!Leagues.ListNews.IsDueNow || MapController.Instance == null)
            return;
        if (LeagueTournaments.Current is { ShouldShowStartScreen: true })
            QueueStart();
        else if (Internet.IsReachable)
            QueueList();
    }

    /// <summary>Greets the player in the tournament that runs.</summary>
    public static void QueueStart() => QueueIfRunning(LeagueTournaments.Current?.Windows.Start);

    public static void QueueList() => QueueIfRunning(LeagueTournaments.Current?.Windows.List);

    /// <summary>The tournament is over, and has brought no prize.</summary>
    public static void QueueEnd() => QueueIfRunning(LeagueTournaments.Current?.Windows.NoPrize);

    /// <param name="window">Null if no tournament runs.</param>
    private static void QueueIfRunning(string? window)
    {
        if (window is not null)
            Queue(window);
    }

    /// <summary>
    /// Opens the prize, or the news that there is none. The list with the last places leads here when it closes.
    /// </summary>
    public static void QueueResult(ISlotTournament tournament)
    {
        if (tournament.HasWonPrize)
            Queue(tournament.Windows.Prize, isNext: true);
        else if (tournament.HasEndedWithoutPrize)
            Queue(tournament.Windows.NoPrize, isNext: true);
    }

    /// <summary>The window with the prize is open.</summary>
    public static bool IsPrizeOpen =>
        LeagueTournaments.Current is { } tournament && ScreenStack.Instance.IsScreenOpen(tournament.Windows.Prize);

    /// <summary>Tells the player whether they have risen or fallen.</summary>
    public static void QueueLeagueChange()
    {
        // Most often another window has just closed. Between the two the player could tap the map.
        InputController.Instance.DisableInputFor(InputPause);
        Queue("League_Upgrade", isNext: true);
    }

    private static void Queue(string window, bool isNext = false) =>
        MapQueue.Enqueue(window, PopupPriority.League, isNext);
}
