using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The leagues on the map: the way into a tournament, its beginning, its list and its end.</summary>
public partial class MapController
{
    private static LeagueManager Leagues => LeagueManager.Instance;

    private const string AheadToldKey = "shownLeagueUnlockNotification";

    private static ISlotTournament? RunningLeague => LeagueManager.Running;

    /// <summary>Whoever will soon reach them is told so once.</summary>
    private static News LeaguesAhead => new(_ => UserProfile.LastUnlockedLevel > 21 && UserProfile.LastUnlockedLevel < Remote.league_tournament_min_level && Settings.GetInt(AheadToldKey) == 0, _ =>
    {
        Settings.SetInt(AheadToldKey, 1);
        Queue("LeagueUnlockNotification", PopupPriority.RuntimeCondition);
    })
    { OnEveryMap = true };

    private static News LeagueChange => new(_ => Settings.Has(LeagueManager.NewsKey) && Settings.GetInt(LeagueManager.ClaimedKey) == 1,
        _ => Leagues.QueueLeagueChange());

    private static News LeagueEntry => new(_ => Leagues.ShouldShowEntryScreen, _ => Leagues.QueueEntryScreen(true));

    private static News LeagueEntryGift => new(_ => Leagues.ShouldShowEntryRewardScreen, _ => Leagues.QueueEntryRewardScreen());

    private static News LeagueEntryOver => new(_ => Leagues.ShouldShowEntryCloseScreen, _ => Leagues.QueueEntryCloseScreen());

    private static News LeagueStart => new(_ => RunningLeague is { ShouldShowStartScreen: true }, map => map.QueueLeagueStart());

    /// <summary>The list with the last places leads on to the prize, or to the news that there is none.</summary>
    private static News LeagueResult => new(_ => RunningLeague is { ShouldShowCloseScreen: true } || (RunningLeague is { ShouldShowRewardScreen: true } && !Leagues.IsPrizeOpen),
        map => map.QueueLeagueResult());

    private static News LeagueList => new(_ => Leagues.ListNews.IsDueOnMap, map => map.QueueLeagueList(true));

    private void ListenToLeagues(bool listens)
    {
        if (listens)
        {
            BlastTournamentController.OnWindowDue += OnBlastWindowDue;
            StarTournamentController.OnWindowDue += OnStarWindowDue;
            Leagues.OnEntryStarted += OnLeagueEntryStarted;
            Leagues.OnEntryWon += OnLeagueEntryWon;
            Leagues.OnEntryOver += OnLeagueEntryOver;
            return;
        }

        BlastTournamentController.OnWindowDue -= OnBlastWindowDue;
        StarTournamentController.OnWindowDue -= OnStarWindowDue;
        if (!LeagueManager.HasInstance) return;
        Leagues.OnEntryStarted -= OnLeagueEntryStarted;
        Leagues.OnEntryWon -= OnLeagueEntryWon;
        Leagues.OnEntryOver -= OnLeagueEntryOver;
    }

    /// <param name="status">Counts from 1 what the other tournament counts from 0.</param>
    public void OnBlastWindowDue(int status) => OnStarWindowDue((StarTournamentController.WindowKind)(status - 1));

    public void OnStarWindowDue(StarTournamentController.WindowKind kind)
    {
        switch (kind)
        {
            case StarTournamentController.WindowKind.Start:
                QueueLeagueStart();
                break;
            case StarTournamentController.WindowKind.Close:
                QueueLeagueEnd();
                break;
            case StarTournamentController.WindowKind.Win:
                QueueLeaguePrize();
                break;
        }
    }

    /// <summary>Announced once; later starts of the game only count on.</summary>
    public void OnLeagueEntryStarted(bool status)
    {
        ShowLeagueButton(true);
        TellAtOnce(LeagueEntry);
    }

    /// <summary>The place may still be on its way. The button waits for it.</summary>
    public void OnLeagueEntryWon(bool status) => TellAtOnce(LeagueEntryGift with { IsDue = _ => LeagueManager.OwesEntryGift });

    public void OnLeagueEntryOver(bool status)
    {
        ShowLeagueButton(false);
        TellAtOnce(LeagueEntryOver);
    }

    private void TellAtOnce(News news)
    {
        if (ShowsTournament || !news.IsDue(this)) return;
        InputController.Instance.DisableInputFor(1);
        news.Tell(this);
    }

    private static void ShowLeagueButton(bool isShown)
    {
        if (MapScreen.Instance == null) return;
        if (RunningLeague is BlastTournamentController) MapScreen.Instance.OnBlastTournamentChanged(isShown);
        else if (RunningLeague is StarTournamentController) MapScreen.Instance.OnStarTournamentChanged(isShown);
    }

    /// <summary>The running tournament that counts in the leagues has begun and has time left.</summary>
    public bool IsLeagueRunning() => RunningLeague is { IsRunning: true, EndClock.RemainingTime: > 0 };

    // ---- Which window comes ----

    public void QueueLeagueStart() => QueueLeague(RunningLeague?.Windows.Start);

    /// <summary>Told at once, when it has brought no prize.</summary>
    public void QueueLeagueEnd() => QueueLeague(RunningLeague is { ShouldShowCloseScreen: true } ? RunningLeague.Windows.End : RunningLeague?.Windows.List);

    /// <summary>Told at once, when it has brought one: the list leads on to it.</summary>
    public void QueueLeaguePrize()
    {
        if (!Leagues.IsPrizeOpen && !LeagueManager.IsPrizeTaken) QueueLeague(RunningLeague?.Windows.List);
    }

    /// <summary>Told in a return to the map, however it has ended.</summary>
    public void QueueLeagueResult() => QueueLeague(RunningLeague?.Windows.List);

    /// <summary>The list as it stands now.</summary>
    /// <param name="isFromLevel">The player has just won a level; further windows may follow.</param>
    public void QueueLeagueList(bool isFromLevel)
    {
        if (!Internet.IsReachable) return;
        if (RunningLeague is { } tournament)
            Enqueue(new MapQueueEntry(tournament.Windows.List, true, PopupPriority.League, typeof(StandingsWindow), [new(nameof(StandingsWindow.AllowsOtherWindows), isFromLevel)]));
        if (isFromLevel) Leagues.ListNews.NoteQueuedAfterLevel();
    }

    private static void QueueLeague(string? window)
    {
        if (window is not null) Queue(window, PopupPriority.League);
    }
}
