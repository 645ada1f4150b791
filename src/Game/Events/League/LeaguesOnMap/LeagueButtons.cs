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

    protected override void Listen()
    {
        BlastTournamentController.OnRunningChanged += OnRunningChanged;
        StarTournamentController.OnRunningChanged += OnRunningChanged;
    }

    protected override void StopListening()
    {
        BlastTournamentController.OnRunningChanged -= OnRunningChanged;
        StarTournamentController.OnRunningChanged -= OnRunningChanged;
    }

    private void OnRunningChanged(bool isRunning) => Refresh();

    // ---- What they show ----

    /// <summary>To be called whenever the player may have got in, or may be too late.</summary>
    internal static void RefreshOnMap()
    {
        if (MapScreen.Instance != null)
            MapScreen.Instance.LeagueButtons.Refresh();
    }

    internal void Refresh()
    {
        Refresh(BlastButton, LeagueTournamentType.Blast);
        Refresh(StarButton, LeagueTournamentType.Star);
    }

    private static void Refresh(SceneObject? button, LeagueTournamentType kind)
    {
        if (button == null)
            return;
        var isCurrent = LeagueTournaments.CurrentKind == kind;
        var isRunning = isCurrent && LeagueTournaments.Require(kind).IsRunning;
        var isQualifying = isCurrent && !isRunning && Entry.Points.CanGrow && !Entry.IsTooLate;
        button.SetActive(isRunning || isQualifying);
        button.ShowPart(EntryPart, isQualifying);
        button.ShowPart(RunningPart, isRunning);
    }

    // ---- Taps ----

    public void OnBlastTournamentPressed(Button button) => Press(button);

    public void OnStarTournamentPressed(Button button) => Press(button);

    private void Press(Button button)
    {
        if (this.Tap(button, nameof(OpenTournament)))
            MapTaps.HideBadge(button, LeagueManager.BadgeKey);
    }

    /// <summary>
    /// Opens the list of the tournament. A player who is not in it sees the invitation instead, or that it is too late.
    /// </summary>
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
        if (LeagueTournaments.Current is null)
            return;
        if (NewcomerWindows.Introduction.IsSeen)
        {
            MapTaps.OpenWindow($"League_Entry_{LeagueTournaments.CurrentKind}");
            return;
        }

        // This window explains the leagues, and then leads to the invitation. If the invitation were opened first, the
        // player would count as invited, and the map would never explain them.
        NewcomerWindows.Introduction.Announce();
        MapTaps.OpenWindow("League_Intro");
    }

    private static void OpenList()
    {
        LeagueManager.Instance.ListNews.MarkOpened();
        if (LeagueTournaments.Current is { } tournament)
            MapTaps.OpenWindow(tournament.Windows.List);
    }
}
