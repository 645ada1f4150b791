namespace Pelloria.Game;

/// <summary>
/// When the map tells the player that the tournament of ghosts has begun, is over, or has brought a prize.
/// </summary>
public partial class MapController
{
    private static GhostTournamentController Ghosts => GhostTournamentController.Instance;

    private static News GhostsPrize => new(_ => Ghosts.IsPrizeDue, map => map.QueueGhostList()) { OnEveryMap = true };

    private static News GhostsStart =>
        new(_ => Ghosts.ShouldShowStartScreen, map => map.QueueGhostStart()) { OnEveryMap = true };

    private static News GhostsEnd =>
        new(_ => Ghosts.ShouldShowCloseScreen, map => map.QueueGhostEnd()) { OnEveryMap = true };

    private void ListenToGhosts(bool listens)
    {
        if (listens)
            GhostTournamentController.OnWindowDue += OnGhostWindowDue;
        else
            GhostTournamentController.OnWindowDue -= OnGhostWindowDue;
    }

    public void OnGhostWindowDue(GhostTournamentController.WindowKind kind)
    {
        if (isPlacingGifts)
            return;
        switch (kind)
        {
            case GhostTournamentController.WindowKind.Start:
                QueueGhostStart();
                break;
            case GhostTournamentController.WindowKind.Close:
                QueueGhostEnd();
                break;
            case GhostTournamentController.WindowKind.Win:
                QueueGhostPrize();
                break;
        }
    }

    public void QueueGhostStart() => Queue(Ghosts.Windows.Start, PopupPriority.Ghost);

    public void QueueGhostEnd()
    {
        Ghosts.NoteResultShown();
        Queue(Ghosts.Windows.End, PopupPriority.Ghost);
    }

    /// <summary>
    /// The player returns to the map: the list with the last places comes first, and leads to the prize.
    /// </summary>
    private void QueueGhostList()
    {
        Ghosts.NoteResultShown();
        Queue(Ghosts.Windows.List, PopupPriority.Ghost);
    }

    /// <summary>The tournament has ended while the map is shown: the prize comes at once.</summary>
    public void QueueGhostPrize()
    {
        Ghosts.NoteResultShown();
        Queue(Ghosts.Windows.Prize, PopupPriority.Ghost);
    }
}
