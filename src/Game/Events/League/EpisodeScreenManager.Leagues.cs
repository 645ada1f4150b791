using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The leagues on the map: the way into a tournament, its beginning, its list and its end.</summary>
public partial class EpisodeScreenManager
{
    private static TournamentController Blasts => TournamentController.Instance;

    private static StarTournamentController Stars => StarTournamentController.Instance;

    private static LeagueManager League => LeagueManager.Instance;

    private const string AheadToldKey = "shownLeagueUnlockNotification";

    private static bool HasEntryGift => Settings.GetInt(LeagueManager.EntryRewardKey) == 1;

    /// <summary>Whoever will soon reach them is told so once.</summary>
    private static News LeaguesAhead => new(_ => UserProfile.LastUnlokedLevel > 21 && UserProfile.LastUnlokedLevel < Remote.league_tournament_min_level && Settings.GetInt(AheadToldKey) == 0, _ =>
    {
        Settings.SetInt(AheadToldKey, 1);
        Queue("LeagueUnlockNotification", PopupPriority.RuntimeCondition);
    })
    { OnEveryMap = true };

    private static News LeagueChange => new(_ => Settings.Has(LeagueManager.NewsKey) && Settings.GetInt(LeagueManager.ClaimedKey) == 1,
        _ => League.DisplayLeagueStatusChangeScreen());

    private static News LeagueEntry => new(_ => League.doShowEntryScreen && !Settings.Has(LeagueManager.SeenKey), _ => League.DisplayEntryScreen(true));

    private static News LeagueEntryGift => new(_ => League.doShowEntryRewardScreen && HasEntryGift, _ => League.DisplayEntryRewardScreen());

    private static News LeagueEntryOver => new(_ => League.doShowEntryCloseScreen, _ => League.DisplayEntryClosePopup());

    private static News LeagueStart => new(_ => Blasts.doShowStartScreen || Stars.doShowStartScreen, map => map.ShowLeaderbaordTournament_StartScreen());

    private static News LeagueResult => new(_ => (Blasts.doShowRewardScreen || Stars.doShowRewardScreen) && !League.DoShowedLeagueWinnerPopup,
        map => map.ShowLeaderBoardTournament_WinnerScreen());

    private static News LeagueEnd => new(_ => Blasts.doShowCloseScreen || Stars.doShowCloseScreen, map => map.ShowLeaderBoardTournament_CloseScreen());

    private static News LeaguePrize => new(_ => (Blasts.doShowRewardScreen && Blasts.isRewardpopupViewed) || (Stars.doShowRewardScreen && Stars.isRewardpopupViewed),
        map => map.ShowLeaderboardTournament_CompleteScreen());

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

    public void TournamentController_OnTournamentScreenStatus(int status)
    {
        switch (status)
        {
            case 1:
                ShowLeaderbaordTournament_StartScreen();
                break;
            case 2:
                ShowLeaderBoardTournament_WinnerScreen();
                break;
            case 3:
                ShowLeaderboardTournament_CompleteScreen();
                break;
        }
    }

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

    public void LeagueEntryStartScreen(bool status)
    {
        ShowLeagueButton(true);
        // Announced once; later starts of the game only count on.
        if (isEventLevel || !League.doShowEntryScreen) return;
        InputController.instance.DisableInputForDelay(1);
        League.DisplayEntryScreen(true);
    }

    public void LeagueEntryRewardScreen(bool status)
    {
        ShowLeagueButton(false);
        if (isEventLevel || !HasEntryGift) return;
        InputController.instance.DisableInputForDelay(1);
        League.DisplayEntryRewardScreen();
    }

    public void LeagueEntryCloseScreen(bool status)
    {
        ShowLeagueButton(false);
        if (isEventLevel) return;
        InputController.instance.DisableInputForDelay(1);
        League.DisplayEntryClosePopup();
    }

    private static void ShowLeagueButton(bool status)
    {
        if (EpisodeScreen.instance == null) return;
        if (Running == LeaderBoardTournaments.Blast) EpisodeScreen.instance.TournamentController_OnTournamentDataFetched(status);
        else if (Running == LeaderBoardTournaments.Star) EpisodeScreen.instance.StarTournamentController_OnTournamentDataFetched(status);
    }

    /// <summary>The running tournament that counts in the leagues has begun and has time left.</summary>
    public bool ShouldDisplayLeagueIcon() => Running switch
    {
        LeaderBoardTournaments.Blast => Blasts.isTournamentStarted && TournamentTimerController.Instance.TournamentRemainingTime > 0,
        LeaderBoardTournaments.Star => Stars.isTournamentStarted && StarTournamentTimerController.Instance.TournamentRemainingTime > 0,
        _ => false,
    };
}
