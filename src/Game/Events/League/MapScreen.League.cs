using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The leagues' buttons on the map, which come and go with them.</summary>
public partial class MapScreen
{
    private const string CountDownPart = "img-timer-bg/Container-LeagueCountDown", StartPart = "img-timer-bg/Container-LeagueStart";

    public SceneObject? BlastTournamentButton, StarTournamentButton;

    private static LeagueManager Leagues => LeagueManager.Instance;

    private void ListenToLeagues(bool listens)
    {
        if (listens)
        {
            BlastTournamentController.OnRunningChanged += OnBlastTournamentChanged;
            StarTournamentController.OnRunningChanged += OnStarTournamentChanged;
            return;
        }

        BlastTournamentController.OnRunningChanged -= OnBlastTournamentChanged;
        StarTournamentController.OnRunningChanged -= OnStarTournamentChanged;
    }

    private void SetLeagueButtons()
    {
        SetLeagueButton(BlastTournamentButton, LeagueTournamentType.Blast, BlastTournamentController.Instance.IsOver,
            BlastTournamentClock.Instance.RemainingTime);
        SetLeagueButton(StarTournamentButton, LeagueTournamentType.Star, StarTournamentController.Instance.IsOver,
            StarTournamentClock.Instance.RemainingTime);
    }

    private static void SetLeagueButton(SceneObject? button, LeagueTournamentType kind, bool isCompleted, double timeLeft)
    {
        var isEntry = Leagues.IsEntryOpen && LeagueManager.CurrentTournament == kind;
        if (LeagueManager.CurrentTournament == LeagueTournamentType.None || isCompleted || (isEntry && LeagueEntryClock.Instance.SecondsToGetIn <= 0)) Show(button, false);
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
        Show(BlastTournamentButton, false);
        Show(StarTournamentButton, false);
    }

    /// <summary>The player has got into it: its button shows the league instead of the way there. It may have ended since.</summary>
    public void ShowRunningLeague()
    {
        if (LeagueManager.CurrentTournament == LeagueTournamentType.Blast) ShowLeagueButton(BlastTournamentButton, false);
        else if (LeagueManager.CurrentTournament == LeagueTournamentType.Star) ShowLeagueButton(StarTournamentButton, false);
    }

    public void OnBlastTournamentChanged(bool isRunning) => UpdateLeagueButton(BlastTournamentButton, isRunning);

    public void OnStarTournamentChanged(bool isRunning) => UpdateLeagueButton(StarTournamentButton, isRunning);

    private static void UpdateLeagueButton(SceneObject? button, bool isShown)
    {
        if (isShown) ShowLeagueButton(button, Leagues.IsEntryOpen);
        else Show(button, false);
    }

    /// <summary>The player's place is shown once the result has been sent, until then the time.</summary>
    public void ShowPlaceOrTime(SceneObject button)
    {
        var isRanked = Settings.GetInt("IsPlayerNotSubmitedScore") != 0;
        button.ShowPart("img-timer-bg/txt-StartsIn", false);
        button.ShowPart("img-timer-bg/txt-EndsIn", !isRanked);
        button.ShowPart("img-timer-bg/txt-score", isRanked);
        button.ShowPart("img-timer-bg/img-rank-bg", isRanked);
    }

    public void OnBlastTournamentPressed(Button button) => PressLeague(button, nameof(OpenLeagueTournament));

    public void OnStarTournamentPressed(Button button) => PressLeague(button, nameof(OpenStarTournament));

    private void PressLeague(Button button, string step)
    {
        if (Press(button, step)) ForgetBadge(button, LeagueManager.BadgeKey);
    }

    public void OpenLeagueTournament()
    {
        if (!HasInternet() || Leagues.TellIfTooLate()) return;
        if (!Leagues.IsEntryOpen)
        {
            Leagues.ListNews.NoteOpened();
            if (LeagueManager.Running is { } tournament) Open(tournament.Windows.List);
            return;
        }

        Leagues.QueueEntryScreen(false);
        if (LeagueManager.Running is not null) Open($"League_Entry_{LeagueManager.CurrentTournament}");
    }

    public void OpenStarTournament() => OpenLeagueTournament();
}
