/*
 * Shows, hides and opens the two league buttons on the map. Fetch events and SetLeagueButtons both
 * end in ShowLeagueButton, which switches between the countdown to a league's start and the
 * running league. Presses on either button end in OnTournament, which goes by the current
 * tournament, not by the button pressed. ListenToLeagues must be called with false as often as
 * with true, since the controllers' static events would otherwise keep calling this screen.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The leagues' buttons on the map, which come and go with them.</summary>
public partial class EpisodeScreen
{
    private const string CountDownPart = "img-timer-bg/Container-LeagueCountDown", StartPart = "img-timer-bg/Container-LeagueStart";

    public SceneObject? btn_tournament, btn_startournament;

    private static LeagueManager League => LeagueManager.Instance;

    private void ListenToLeagues(bool listens)
    {
        // Each handler added here has its counterpart below; one that is missing there would stay
        // subscribed and run twice after the next call with true.
        if (listens)
        {
            TournamentController.OnTournamentDataFetched += TournamentController_OnTournamentDataFetched;
            StarTournamentController.OnTournamentDataFetched += StarTournamentController_OnTournamentDataFetched;
            return;
        }

        TournamentController.OnTournamentDataFetched -= TournamentController_OnTournamentDataFetched;
        StarTournamentController.OnTournamentDataFetched -= StarTournamentController_OnTournamentDataFetched;
    }

    private void SetLeagueButtons()
    {
        SetLeagueButton(btn_tournament, LeaderBoardTournaments.Blast, TournamentController.Instance.isTournamentCompleted,
            TournamentTimerController.Instance.TournamentRemainingTime);
        SetLeagueButton(btn_startournament, LeaderBoardTournaments.Star, StarTournamentController.Instance.isTournamentCompleted,
            StarTournamentTimerController.Instance.TournamentRemainingTime);
    }

    /// <summary>
    /// Decides in order: hidden if no tournament is current, this one is completed or the time to
    /// get in is up; then the countdown; then the running league. With 90 seconds left to get into
    /// Star, its button counts down, while the one for Blast goes by its own time left. If no case
    /// fits, as with no entry and 0 seconds left, the button stays as it was.
    /// </summary>
    private static void SetLeagueButton(SceneObject? button, LeaderBoardTournaments kind, bool isCompleted, double timeLeft)
    {
        var isEntry = League.DoEntryCountStarted && LeagueManager.CurrentTournament == kind;
        if (LeagueManager.CurrentTournament == LeaderBoardTournaments.None || isCompleted || (isEntry && LeagueTimerController.Instance.SecondsToGetIn <= 0)) Show(button, false);
        else if (isEntry) ShowLeagueButton(button, true);
        else if (timeLeft > 0) ShowLeagueButton(button, false);
    }

    /// <param name="isEntry">The league has not begun: its button counts down to it.</param>
    private static void ShowLeagueButton(SceneObject? button, bool isEntry)
    {
        if (button == null) return;
        button.SetActive(true);
        button.ShowPart(CountDownPart, isEntry);
        button.ShowPart(StartPart, !isEntry);
    }

    /// <summary>None runs, nor can one be entered.</summary>
    internal void HideLeagues()
    {
        Show(btn_tournament, false);
        Show(btn_startournament, false);
    }

    /// <summary>The player has got into it: its button shows the league instead of the way there. It may have ended since.</summary>
    public void ShowRunningLeague()
    {
        if (LeagueManager.CurrentTournament == LeaderBoardTournaments.Blast) ShowLeagueButton(btn_tournament, false);
        else if (LeagueManager.CurrentTournament == LeaderBoardTournaments.Star) ShowLeagueButton(btn_startournament, false);
    }

    public void TournamentController_OnTournamentDataFetched(bool status) => SetFetched(btn_tournament, status);

    public void StarTournamentController_OnTournamentDataFetched(bool status) => SetFetched(btn_startournament, status);

    /// <summary>
    /// The event's sender picks the button, so the current tournament isn't checked here; true
    /// still shows the countdown while the entry count runs.
    /// </summary>
    private static void SetFetched(SceneObject? button, bool status)
    {
        if (status) ShowLeagueButton(button, League.DoEntryCountStarted);
        else Show(button, false);
    }

    /// <summary>The player's place is shown once the result has been sent, until then the time.</summary>
    public void SetCurrentStatusOnButton(SceneObject button)
    {
        // Any value but 0 swaps the remaining time for score and rank; a key that was never stored
        // needs to read as 0 for the time to show.
        var isRanked = Settings.GetInt("IsPlayerNotSubmitedScore") != 0;
        button.ShowPart("img-timer-bg/txt-StartsIn", false);
        button.ShowPart("img-timer-bg/txt-EndsIn", !isRanked);
        button.ShowPart("img-timer-bg/txt-score", isRanked);
        button.ShowPart("img-timer-bg/img-rank-bg", isRanked);
    }

    public void OnTournamentPressed(Button button) => PressLeague(button, nameof(OnTournament));

    public void OnStarTournamentPressed(Button button) => PressLeague(button, nameof(OnStarTournament));

    private void PressLeague(Button button, string step)
    {
        // The badge goes only if Press accepts the press, so a refused one leaves it. Both buttons
        // share one badge key.
        if (Press(button, GameUIController.ButtonTypes.Circlebutton_orange, step)) ForgetBadge(button, LeagueManager.BadgeKey);
    }

    public void OnTournament()
    {
        if (!HasInternet() || League.TellIfTooLate()) return;
        if (!League.DoEntryCountStarted)
        {
            // Cleared even if no tournament runs and no window opens.
            League.doShowLeaderboardScreen = false;
            if (LeagueManager.Running is { } tournament) Open(tournament.Windows.List);
            return;
        }

        League.DisplayEntryScreen(false);
        // The enum's name is part of the window's name, as in League_Entry_Star, so renaming a
        // member of LeaderBoardTournaments breaks this.
        if (LeagueManager.Running is not null) Open($"League_Entry_{LeagueManager.CurrentTournament}");
    }

    public void OnStarTournament() => OnTournament();
}
