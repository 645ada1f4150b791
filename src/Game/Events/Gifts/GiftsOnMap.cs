namespace Pelloria.Game;

/// <summary>
/// When the map tells the player of the gift boxes: they have come, one has been won, or their time is over.
/// </summary>
public sealed class GiftsOnMap : MapListener
{
    /// <summary>Seconds without taps, until the map has opened the window.</summary>
    private const float InputPause = 1;

    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    // ---- When the player returns to the map ----

    internal static News Boxes => new(() => AreBoxesNews, QueueAll);

    private static bool AreBoxesNews =>
        Gifts.ShouldShowStartScreen || Gifts.ShouldShowRewardScreen || Gifts.ShouldShowCloseScreen;

    /// <summary>Several things may have happened meanwhile.</summary>
    private static void QueueAll()
    {
        if (Gifts.ShouldShowStartScreen)
            QueueWindow(nameof(LevelGiftEventStart), PopupPriority.Urgent);
        if (Gifts.ShouldShowRewardScreen)
            QueueWindow(nameof(LevelGiftEventWinner), PopupPriority.Urgent);
        if (Gifts.ShouldShowCloseScreen)
            QueueWindow(nameof(LevelGiftEventClose), PopupPriority.Urgent);
    }

    private static void QueueWindow(string window, PopupPriority priority)
    {
        MapQueue.Enqueue(window, priority);
        Map.NextGift.Refresh();
    }

    /// <summary>
    /// The player goes on to the next level before the map has opened a box that was won. It opens first, for a box
    /// that the next level earns would take its place.
    /// </summary>
    /// <returns>Whether it opens now. The window of the next level follows by itself.</returns>
    internal static bool TryOpenWonBox()
    {
        if (!Gifts.ShouldShowRewardScreen || !LevelScreen.IsOrdinaryLevel || !MapController.IsMapOnTop)
            return false;
        MapQueue.RemoveAll(static one => one.Name == nameof(LevelGiftEventWinner));
        ScreenStack.Instance.OpenScreen(nameof(LevelGiftEventWinner));
        MapQueue.Enqueue(MapNews.LevelWindow);
        return true;
    }

    // ---- While the map is shown ----

    protected override void Listen()
    {
        LevelGiftEventController.BoxesPlaced += OnBoxesPlaced;
        LevelGiftEventController.TimeOver += OnTimeOver;
    }

    protected override void StopListening()
    {
        LevelGiftEventController.BoxesPlaced -= OnBoxesPlaced;
        LevelGiftEventController.TimeOver -= OnTimeOver;
    }

    private static void OnBoxesPlaced()
    {
        if (Map.ShowsTournament)
            return;
        InputController.Instance.EnableInput();
        QueueWindow(nameof(LevelGiftEventStart), PopupPriority.Gift);
    }

    private static void OnTimeOver()
    {
        if (Map.ShowsTournament || !Gifts.ShouldShowCloseScreen)
            return;
        InputController.Instance.DisableInputFor(InputPause);
        QueueWindow(nameof(LevelGiftEventClose), PopupPriority.Gift);
    }
}
