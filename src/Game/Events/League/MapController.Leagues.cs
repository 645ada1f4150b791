using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the map tells of the leagues, and when: that the player can get into a tournament, that it begins, its list,
/// and its end.
/// </summary>
public partial class MapController
{
    private static LeagueManager Leagues => LeagueManager.Instance;

    /// <summary>Settings key: 1 once the player has been told that there will be leagues soon.</summary>
    private const string AheadToldKey = "shownLeagueUnlockNotification";

    /// <summary>From the level after this one on, players hear that there will be leagues.</summary>
    private const int LevelBeforeAnnouncement = 21;

    private static ISlotTournament? RunningLeague => LeagueManager.Running;

    private static News LeaguesAhead =>
        new(_ => AreLeaguesNear && Settings.GetInt(AheadToldKey) == 0, _ => TellLeaguesAhead()) { OnEveryMap = true };

    private static bool AreLeaguesNear =>
        UserProfile.LastUnlockedLevel > LevelBeforeAnnouncement
        && UserProfile.LastUnlockedLevel < Remote.LastLevelBeforeLeagues;

    private static News LeagueChange =>
        new(
            _ => Settings.Has(LeagueManager.NewsKey) && LeagueManager.IsLeagueNewsNext,
            _ => Leagues.QueueLeagueChange()
        );

    private static News LeagueEntry => new(_ => Leagues.ShouldShowEntryScreen, _ => Leagues.QueueEntryScreen());

    private static News LeagueEntryGift =>
        new(_ => Leagues.ShouldShowEntryRewardScreen, _ => Leagues.QueueEntryRewardScreen());

    private static News LeagueEntryOver =>
        new(_ => Leagues.ShouldShowEntryCloseScreen, _ => Leagues.QueueEntryCloseScreen());

    private static News LeagueStart =>
        new(_ => RunningLeague is { ShouldShowStartScreen: true }, map => map.QueueLeagueStart());

    /// <summary>The list with the last places leads on to the prize, or to the news that there is none.</summary>
    private static News LeagueResult =>
        new(_ => HasLeagueEndedWithoutPrize || IsLeaguePrizeDue, map => map.QueueLeagueResult());

    private static bool HasLeagueEndedWithoutPrize => RunningLeague is { ShouldShowCloseScreen: true };

    private static bool IsLeaguePrizeDue => RunningLeague is { ShouldShowRewardScreen: true } && !Leagues.IsPrizeOpen;

    private static News LeagueList =>
        new(_ => Leagues.ListNews.IsDueOnMap, map => map.QueueLeagueList(isFromLevel: true));

    private static void TellLeaguesAhead()
    {
        Settings.SetInt(AheadToldKey, 1);
        Queue("LeagueUnlockNotification", PopupPriority.RuntimeCondition);
    }

    // ---- What happens while the map is shown ----

    private void ListenToLeagues(bool listens)
    {
        if (listens)
        {
            BlastTournamentController.OnResultKnown += OnLeagueResultKnown;
            StarTournamentController.OnResultKnown += OnLeagueResultKnown;
            Leagues.OnEntryStarted += OnLeagueEntryStarted;
            Leagues.OnEntryWon += OnLeagueEntryWon;
            Leagues.OnEntryOver += OnLeagueEntryOver;
            return;
        }

        BlastTournamentController.OnResultKnown -= OnLeagueResultKnown;
        StarTournamentController.OnResultKnown -= OnLeagueResultKnown;
        if (!LeagueManager.HasInstance)
            return;
        Leagues.OnEntryStarted -= OnLeagueEntryStarted;
        Leagues.OnEntryWon -= OnLeagueEntryWon;
        Leagues.OnEntryOver -= OnLeagueEntryOver;
    }

    private void OnLeagueResultKnown(bool hasWon)
    {
        if (hasWon)
            QueueLeaguePrize();
        else
            QueueLeagueEnd();
    }

    private void OnLeagueEntryStarted()
    {
        ShowLeagueButton(true);
        TellAtOnce(LeagueEntry);
    }

    /// <summary>The gift is told of at once, though the player's place may still be on its way.</summary>
    private void OnLeagueEntryWon() => TellAtOnce(LeagueEntryGift with { IsDue = _ => LeagueManager.OwesEntryGift });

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

    /// <summary>The player takes part in a tournament of the leagues, and it has time left.</summary>
    public bool IsLeagueRunning() => RunningLeague is { IsRunning: true, EndClock.RemainingTime: > 0 };

    // ---- Which window comes ----

    public void QueueLeagueStart() => QueueLeague(RunningLeague?.Windows.Start);

    /// <summary>The tournament has just ended without a prize for the player.</summary>
    public void QueueLeagueEnd() =>
        QueueLeague(
            RunningLeague is { ShouldShowCloseScreen: true } ? RunningLeague.Windows.End : RunningLeague?.Windows.List
        );

    /// <summary>
    /// The tournament has just ended with a prize for the player. The list with the last places leads on to it.
    /// </summary>
    public void QueueLeaguePrize()
    {
        if (!Leagues.IsPrizeOpen && !LeagueManager.IsPrizeTaken)
            QueueLeague(RunningLeague?.Windows.List);
    }

    /// <summary>
    /// The player returns to the map after the end of the tournament, whether or not it has brought a prize.
    /// </summary>
    public void QueueLeagueResult() => QueueLeague(RunningLeague?.Windows.List);

    /// <summary>Opens the list as it stands now.</summary>
    /// <param name="isFromLevel">The list was due because the player has played a level.</param>
    public void QueueLeagueList(bool isFromLevel)
    {
        if (!Internet.IsReachable)
            return;
        QueueLeague(RunningLeague?.Windows.List);
        if (isFromLevel)
            Leagues.ListNews.NoteQueuedAfterLevel();
    }

    private static void QueueLeague(string? window)
    {
        if (window is not null)
            Queue(window, PopupPriority.League);
    }
}
