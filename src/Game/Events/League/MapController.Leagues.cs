using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the player of their tournament in the leagues while they look at the map: that they can get in, that it
/// begins, and that it ends. What is told when they return to the map stands in MapController.LeagueNews.
/// </summary>
public partial class MapController
{
    private static LeagueManager Leagues => LeagueManager.Instance;

    private static ISlotTournament? RunningLeague => LeagueManager.Running;

    /// <summary>The player takes part in a tournament of the leagues, and it has time left.</summary>
    public bool IsLeagueRunning() => RunningLeague is { IsRunning: true, EndClock.RemainingTime: > 0 };

    private void ListenToLeagues(bool listens)
    {
        if (listens)
        {
            BlastTournamentController.OnResultKnown += OnLeagueResultKnown;
            StarTournamentController.OnResultKnown += OnLeagueResultKnown;
            Leagues.Entry.Opened += OnLeagueEntryStarted;
            Leagues.Entry.Won += OnLeagueEntryWon;
            Leagues.Entry.Missed += OnLeagueEntryOver;
            return;
        }

        BlastTournamentController.OnResultKnown -= OnLeagueResultKnown;
        StarTournamentController.OnResultKnown -= OnLeagueResultKnown;
        if (!LeagueManager.HasInstance)
            return;
        Leagues.Entry.Opened -= OnLeagueEntryStarted;
        Leagues.Entry.Won -= OnLeagueEntryWon;
        Leagues.Entry.Missed -= OnLeagueEntryOver;
    }

    // ---- Getting in ----

    private void OnLeagueEntryStarted()
    {
        ShowLeagueButton(true);
        TellAtOnce(LeagueEntry);
    }

    /// <summary>The gift is told of at once, though the player's place may still be on its way.</summary>
    private void OnLeagueEntryWon() => TellAtOnce(LeagueEntryGift with { IsDue = _ => LeagueEntryRewards.IsOwed });

    private void OnLeagueEntryOver()
    {
        ShowLeagueButton(false);
        TellAtOnce(LeagueEntryOver);
    }

    /// <summary>
    /// Tells news that has come up while the map is shown. Otherwise it would wait for the next return to the map.
    /// </summary>
    private void TellAtOnce(News news)
    {
        if (ShowsTournament || !news.IsDue(this))
            return;
        InputController.Instance.DisableInputFor(1);
        news.Tell(this);
    }

    private static void ShowLeagueButton(bool isShown)
    {
        if (MapScreen.Instance == null)
            return;
        if (RunningLeague is BlastTournamentController)
            MapScreen.Instance.OnBlastTournamentChanged(isShown);
        else if (RunningLeague is StarTournamentController)
            MapScreen.Instance.OnStarTournamentChanged(isShown);
    }

    // ---- The tournament ends ----

    private void OnLeagueResultKnown(bool hasWon)
    {
        if (!hasWon && HasLeagueEndedWithoutPrize)
        {
            QueueLeagueWindow(RunningLeague?.Windows.End);
            return;
        }

        // The list leads on to the prize, unless the player has come to that already.
        var isPrizeKnown = hasWon && (LeagueWindows.IsPrizeOpen || StoredLeagueResult.IsPrizeTaken);
        if (!isPrizeKnown)
            QueueLeagueList();
    }

    // ---- Its windows ----

    public void QueueLeagueStart() => QueueLeagueWindow(RunningLeague?.Windows.Start);

    public void QueueLeagueList() => QueueLeagueWindow(RunningLeague?.Windows.List);

    /// <summary>The level that was played may have changed the list. Without a connection nobody knows.</summary>
    private void QueueListAfterLevel()
    {
        if (!Internet.IsReachable)
            return;
        QueueLeagueList();
        Leagues.ListNews.NoteQueuedAfterLevel();
    }

    private static void QueueLeagueWindow(string? window)
    {
        if (window is not null)
            Queue(window, PopupPriority.League);
    }
}
