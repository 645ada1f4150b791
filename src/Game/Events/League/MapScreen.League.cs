using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The buttons of the leagues' two tournaments on the map. Before the player is in, a button shows how long they can
/// still get in; then their league, their place, and the time until the end.
/// </summary>
public partial class MapScreen
{
    /// <summary>Parts of Map/LeagueButton: what it shows before the player is in, and after.</summary>
    private const string EntryPart = "img-timer-bg/Container-LeagueCountDown",
        RunningPart = "img-timer-bg/Container-LeagueStart";

    public SceneObject? BlastTournamentButton,
        StarTournamentButton;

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
        UpdateLeagueButton(BlastTournamentButton, LeagueTournamentType.Blast);
        UpdateLeagueButton(StarTournamentButton, LeagueTournamentType.Star);
    }

    private static void UpdateLeagueButton(SceneObject? button, LeagueTournamentType kind)
    {
        var tournament = LeagueManager.Require(kind);
        var isGettingIn = Leagues.Entry.IsOpen && LeagueManager.CurrentTournament == kind;
        var isTooLate = isGettingIn && Leagues.Entry.IsTooLate;
        var runsNone = LeagueManager.CurrentTournament == LeagueTournamentType.None;
        if (runsNone || tournament.IsOver || isTooLate)
            Show(button, false);
        else if (isGettingIn || tournament.EndClock.RemainingTime > 0)
            ShowLeagueButton(button, isGettingIn);
    }

    private static void ShowLeagueButton(SceneObject? button, bool isGettingIn)
    {
        if (button == null)
            return;
        button.SetActive(true);
        button.ShowPart(EntryPart, isGettingIn);
        button.ShowPart(RunningPart, !isGettingIn);
    }

    /// <summary>No tournament runs that the player could take part in.</summary>
    internal void HideLeagues()
    {
        Show(BlastTournamentButton, false);
        Show(StarTournamentButton, false);
    }

    /// <summary>The player has got into the tournament.</summary>
    public void ShowRunningLeague()
    {
        if (LeagueManager.CurrentTournament == LeagueTournamentType.Blast)
            ShowLeagueButton(BlastTournamentButton, isGettingIn: false);
        else if (LeagueManager.CurrentTournament == LeagueTournamentType.Star)
            ShowLeagueButton(StarTournamentButton, isGettingIn: false);
    }

    public void OnBlastTournamentChanged(bool isRunning) => OnLeagueChanged(BlastTournamentButton, isRunning);

    public void OnStarTournamentChanged(bool isRunning) => OnLeagueChanged(StarTournamentButton, isRunning);

    private static void OnLeagueChanged(SceneObject? button, bool isRunning)
    {
        if (isRunning)
            ShowLeagueButton(button, Leagues.Entry.IsOpen);
        else
            Show(button, false);
    }

    /// <summary>
    /// Shows the player's place on a button once their result has been sent, and until then the time that is left.
    /// </summary>
    public void ShowPlaceOrTime(SceneObject button)
    {
        // Not 0 once the result has been sent, in spite of its name. Nothing in this edition sets it.
        const string resultSentKey = "IsPlayerNotSubmitedScore";
        var isRanked = Settings.GetInt(resultSentKey) != 0;
        button.ShowPart("img-timer-bg/txt-StartsIn", false);
        button.ShowPart("img-timer-bg/txt-EndsIn", !isRanked);
        button.ShowPart("img-timer-bg/txt-score", isRanked);
        button.ShowPart("img-timer-bg/img-rank-bg", isRanked);
    }

    public void OnBlastTournamentPressed(Button button) => PressLeague(button, nameof(OpenLeagueTournament));

    public void OnStarTournamentPressed(Button button) => PressLeague(button, nameof(OpenStarTournament));

    private void PressLeague(Button button, string step)
    {
        if (Press(button, step))
            ForgetBadge(button, LeagueManager.BadgeKey);
    }

    /// <summary>Opens the list of the tournament or, while the player is getting in, the invitation to it.</summary>
    public void OpenLeagueTournament()
    {
        if (!RequireInternet())
            return;
        if (Leagues.Entry.IsTooLate)
            Leagues.Entry.AnnounceMissed();
        else if (Leagues.Entry.IsOpen)
            OpenLeagueInvitation();
        else
            OpenLeagueList();
    }

    private void OpenLeagueInvitation()
    {
        // The window that explains the leagues is still to come for a new player. It then leads on to the invitation.
        if (!LeagueWindows.Introduction.IsSeen)
            LeagueWindows.Introduction.Announce();
        if (LeagueManager.Running is not null)
            Open($"League_Entry_{LeagueManager.CurrentTournament}");
    }

    private void OpenLeagueList()
    {
        Leagues.ListNews.NoteOpened();
        if (LeagueManager.Running is { } tournament)
            Open(tournament.Windows.List);
    }

    /// <summary>The same: only one of the two tournaments can run, and only its button is shown.</summary>
    public void OpenStarTournament() => OpenLeagueTournament();
}
