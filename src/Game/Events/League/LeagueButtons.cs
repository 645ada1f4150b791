using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The buttons of the leagues' two tournaments on the map, of which only one can run. Before the player is in, its
/// button shows how long they can still get in; then their league, their place, and the time until the end.
/// </summary>
public sealed class LeagueButtons : MapListener
{
    /// <summary>Parts of Map/LeagueButton: what it shows before the player is in, and after.</summary>
    private const string EntryPart = "img-timer-bg/Container-LeagueCountDown",
        RunningPart = "img-timer-bg/Container-LeagueStart";

    public SceneObject? BlastButton,
        StarButton;

    private static LeagueEntry Entry => LeagueManager.Instance.Entry;

    private SceneObject? ButtonOf(LeagueTournamentType kind) =>
        kind switch
        {
            LeagueTournamentType.Blast => BlastButton,
            LeagueTournamentType.Star => StarButton,
            _ => null,
        };

    protected override void Listen()
    {
        BlastTournamentController.OnRunningChanged += OnBlastChanged;
        StarTournamentController.OnRunningChanged += OnStarChanged;
    }

    protected override void StopListening()
    {
        BlastTournamentController.OnRunningChanged -= OnBlastChanged;
        StarTournamentController.OnRunningChanged -= OnStarChanged;
    }

    private void OnBlastChanged(bool isRunning) => SetShown(LeagueTournamentType.Blast, isRunning);

    private void OnStarChanged(bool isRunning) => SetShown(LeagueTournamentType.Star, isRunning);

    // ---- What they show ----

    /// <summary>The map is shown: looks at both tournaments.</summary>
    internal void Refresh()
    {
        Refresh(LeagueTournamentType.Blast);
        Refresh(LeagueTournamentType.Star);
    }

    private void Refresh(LeagueTournamentType kind)
    {
        var tournament = LeagueTournaments.Require(kind);
        var isGettingIn = Entry.IsOpen && LeagueTournaments.CurrentKind == kind;
        var isTooLate = isGettingIn && Entry.IsTooLate;
        var hasNone = LeagueTournaments.CurrentKind == LeagueTournamentType.None;
        if (hasNone || tournament.IsOver || isTooLate)
            Hide(ButtonOf(kind));
        else if (isGettingIn || tournament.EndClock.RemainingTime > 0)
            Show(ButtonOf(kind), isGettingIn);
    }

    internal void SetShown(LeagueTournamentType kind, bool isShown)
    {
        if (isShown)
            Show(ButtonOf(kind), Entry.IsOpen);
        else
            Hide(ButtonOf(kind));
    }

    /// <summary>The player has got into the tournament.</summary>
    public void ShowRunning() => Show(ButtonOf(LeagueTournaments.CurrentKind), isGettingIn: false);

    /// <summary>No tournament runs that the player could take part in.</summary>
    internal void HideAll()
    {
        Hide(BlastButton);
        Hide(StarButton);
    }

    private static void Show(SceneObject? button, bool isGettingIn)
    {
        if (button == null)
            return;
        button.SetActive(true);
        button.ShowPart(EntryPart, isGettingIn);
        button.ShowPart(RunningPart, !isGettingIn);
    }

    private static void Hide(SceneObject? button)
    {
        if (button != null)
            button.SetActive(false);
    }

    // ---- Taps ----

    public void OnBlastTournamentPressed(Button button) => Press(button);

    public void OnStarTournamentPressed(Button button) => Press(button);

    private void Press(Button button)
    {
        if (this.TapOnMap(button, nameof(OpenTournament)))
            MapTaps.HideBadge(button, LeagueManager.BadgeKey);
    }

    /// <summary>Opens the list of the tournament or, while the player is getting in, the invitation to it.</summary>
    public void OpenTournament()
    {
        if (!MapTaps.RequireInternet())
            return;
        if (Entry.IsTooLate)
            LeagueManager.Instance.EntryNews.AnnounceMissed();
        else if (Entry.IsOpen)
            OpenInvitation();
        else
            OpenList();
    }

    private static void OpenInvitation()
    {
        // The window that explains the leagues is still to come for a new player. It then leads on to the invitation.
        if (!NewcomerWindows.Introduction.IsSeen)
            NewcomerWindows.Introduction.Announce();
        if (LeagueTournaments.Current is not null)
            MapTaps.OpenWindow($"League_Entry_{LeagueTournaments.CurrentKind}");
    }

    private static void OpenList()
    {
        LeagueManager.Instance.ListNews.NoteOpened();
        if (LeagueTournaments.Current is { } tournament)
            MapTaps.OpenWindow(tournament.Windows.List);
    }
}
