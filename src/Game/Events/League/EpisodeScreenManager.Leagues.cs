using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The leagues on the map: the way into a tournament, its beginning, its list and its end.</summary>
public partial class EpisodeScreenManager
{
    private static LeagueManager League => LeagueManager.Instance;

    private const string AheadToldKey = "shownLeagueUnlockNotification";

    private static ISlotTournament? Running => LeagueManager.Running;

    /// <summary>Whoever will soon reach them is told so once.</summary>
    private static News LeaguesAhead => new(_ => UserProfile.LastUnlokedLevel > 21 && UserProfile.LastUnlokedLevel < Remote.league_tournament_min_level && Settings.GetInt(AheadToldKey) == 0, _ =>
    {
        Settings.SetInt(AheadToldKey, 1);
        Queue("LeagueUnlockNotification", PopupPriority.RuntimeCondition);
    })
    { OnEveryMap = true };

    private static News LeagueChange => new(_ => Settings.Has(LeagueManager.NewsKey) && Settings.GetInt(LeagueManager.ClaimedKey) == 1,
        _ => League.DisplayLeagueStatusChangeScreen());

    private static News LeagueEntry => new(_ => League.doShowEntryScreen, _ => League.DisplayEntryScreen(true));

    private static News LeagueEntryGift => new(_ => League.doShowEntryRewardScreen, _ => League.DisplayEntryRewardScreen());

    private static News LeagueEntryOver => new(_ => League.doShowEntryCloseScreen, _ => League.DisplayEntryClosePopup());

    private static News LeagueStart => new(_ => Running is { doShowStartScreen: true }, map => map.ShowLeaderbaordTournament_StartScreen());

    /// <summary>The list with the last places leads on to the prize, or to the news that there is none.</summary>
    private static News LeagueResult => new(_ => Running is { doShowCloseScreen: true } || (Running is { doShowRewardScreen: true } && !League.DoShowedLeagueWinnerPopup),
        map => map.ShowLeaderBoardTournament_CloseScreen());

    private static News LeagueList => new(_ => League.doShowLeaderboardScreenAfterLevel && League.didPlayedLevel, map => map.ShowTournametLeaderboard_RankingScreen(true));

    private void ListenToLeagues(bool listens)
    {
        if (listens)
        {
            TournamentController.OnTournamentScreenStatus += TournamentController_OnTournamentScreenStatus;
            StarTournamentController.OnTournamentScreenStatus += StarTournamentController_OnTournamentScreenStatus;
            League.OnTournamentEntryStart += LeagueEntryStartScreen;
            League.OnTournamentEntryRewardScreen += LeagueEntryRewardScreen;
            League.OnTournamentEntryCloseScreen += LeagueEntryCloseScreen;
            return;
        }

        TournamentController.OnTournamentScreenStatus -= TournamentController_OnTournamentScreenStatus;
        StarTournamentController.OnTournamentScreenStatus -= StarTournamentController_OnTournamentScreenStatus;
        if (!LeagueManager.HasInstance) return;
        League.OnTournamentEntryStart -= LeagueEntryStartScreen;
        League.OnTournamentEntryRewardScreen -= LeagueEntryRewardScreen;
        League.OnTournamentEntryCloseScreen -= LeagueEntryCloseScreen;
    }

    /// <param name="status">Counts from 1 what the other tournament counts from 0.</param>
    public void TournamentController_OnTournamentScreenStatus(int status) => StarTournamentController_OnTournamentScreenStatus((StarTournamentController.TournamentScreen)(status - 1));

    public void StarTournamentController_OnTournamentScreenStatus(StarTournamentController.TournamentScreen obj)
    {
        switch (obj)
        {
            case StarTournamentController.TournamentScreen.Start:
                ShowLeaderbaordTournament_StartScreen();
                break;
            case StarTournamentController.TournamentScreen.Close:
                ShowLeaderBoardTournament_WinnerScreen();
                break;
            case StarTournamentController.TournamentScreen.Win:
                ShowLeaderboardTournament_CompleteScreen();
                break;
        }
    }

    /// <summary>Announced once; later starts of the game only count on.</summary>
    public void LeagueEntryStartScreen(bool status)
    {
        ShowLeagueButton(true);
        TellAtOnce(LeagueEntry);
    }

    /// <summary>The place may still be on its way. The button waits for it.</summary>
    public void LeagueEntryRewardScreen(bool status) => TellAtOnce(LeagueEntryGift with { IsDue = _ => LeagueManager.OwesEntryGift });

    public void LeagueEntryCloseScreen(bool status)
    {
        ShowLeagueButton(false);
        TellAtOnce(LeagueEntryOver);
    }

    private void TellAtOnce(News news)
    {
        if (isEventLevel || !news.IsDue(this)) return;
        InputController.instance.DisableInputForDelay(1);
        news.Tell(this);
    }

    private static void ShowLeagueButton(bool status)
    {
        if (EpisodeScreen.instance == null) return;
        if (Running is TournamentController) EpisodeScreen.instance.TournamentController_OnTournamentDataFetched(status);
        else if (Running is StarTournamentController) EpisodeScreen.instance.StarTournamentController_OnTournamentDataFetched(status);
    }

    /// <summary>The running tournament that counts in the leagues has begun and has time left.</summary>
    public bool ShouldDisplayLeagueIcon() => Running is { isTournamentStarted: true, Timer.TournamentRemainingTime: > 0 };

    // ---- Which window comes ----

    public void ShowLeaderbaordTournament_StartScreen() => QueueLeague(Running?.Windows.Start);

    /// <summary>Told at once, when it has brought no prize.</summary>
    public void ShowLeaderBoardTournament_WinnerScreen() => QueueLeague(Running is { doShowCloseScreen: true } ? Running.Windows.End : Running?.Windows.List);

    /// <summary>Told at once, when it has brought one: the list leads on to it.</summary>
    public void ShowLeaderboardTournament_CompleteScreen()
    {
        if (!League.DoShowedLeagueWinnerPopup && !LeagueManager.IsPrizeTaken) QueueLeague(Running?.Windows.List);
    }

    /// <summary>Told in a return to the map, however it has ended.</summary>
    public void ShowLeaderBoardTournament_CloseScreen() => QueueLeague(Running?.Windows.List);

    /// <summary>The list as it stands now.</summary>
    /// <param name="isFromLevel">The player has just won a level; further windows may follow.</param>
    public void ShowTournametLeaderboard_RankingScreen(bool isFromLevel)
    {
        if (!Internet.IsReachable) return;
        if (Running is { } tournament)
            AddDetailsInPopupList(new PopupQueue(tournament.Windows.List, true, PopupPriority.League, typeof(StandingsWindow), [new(nameof(StandingsWindow.callOtherPopup), isFromLevel)]));
        if (isFromLevel) League.doShowLeaderboardScreenAfterLevel = League.didPlayedLevel = false;
    }

    private void QueueLeague(string? window)
    {
        if (window is not null && !EpisodeData._unlockEpisode) Queue(window, PopupPriority.League);
    }
}
