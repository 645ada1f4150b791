namespace Pelloria.Game;

/// <summary>
/// When the map tells the player that the tournament of ghosts has begun, is over, or has brought a prize.
/// </summary>
public sealed class GhostsOnMap : MapListener
{
    private static GhostTournamentController Ghosts => GhostTournamentController.Instance;

    // ---- When the player returns to the map ----

    internal static News Start => new(() => Ghosts.ShouldShowStartScreen, QueueStart);

    internal static News End => new(() => Ghosts.HasEndedWithoutPrize, QueueEnd);

    /// <summary>The list with the last places comes first, and leads to the prize.</summary>
    internal static News Prize => new(() => Ghosts.IsPrizeDue && !IsPrizeQueued, () => Queue(Ghosts.Windows.List));

    /// <summary>Behind the prize the list would be empty.</summary>
    private static bool IsPrizeQueued => MapQueue.Entries.Any(one => one.Name == Ghosts.Windows.Prize);

    // ---- While the map is shown ----

    protected override void Listen() => GhostTournamentController.OnWindowDue += OnWindowDue;

    protected override void StopListening() => GhostTournamentController.OnWindowDue -= OnWindowDue;

    private static void OnWindowDue()
    {
        // The input is shut: the window would take no taps. The next return to the map tells the news.
        if (Map.GiftBoxes.Pause.IsOn)
            return;
        if (Ghosts.HasWonPrize)
            Queue(Ghosts.Windows.Prize);
        else if (Ghosts.HasEndedWithoutPrize)
            QueueEnd();
        else
            // The tournament has just begun.
            QueueStart();
    }

    private static void QueueStart() => Queue(Ghosts.Windows.Start);

    private static void QueueEnd() => Queue(Ghosts.Windows.NoPrize);

    private static void Queue(string window) => MapQueue.Enqueue(window, PopupPriority.Ghost);
}
