using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows what waits in the <see cref="MapQueue"/>. One entry at a time is shown, and only while no window covers the
/// map and its return has ended. A window calls the next entry as it closes, and so does whatever shows without one.
/// </summary>
internal sealed class MapQueueRunner(MapController map)
{
    /// <summary>Seconds between two windows.</summary>
    private const float PauseBetween = 0.5f;

    /// <summary>Seconds in which taps are not heard, after something has opened by itself.</summary>
    private const float InputPause = 0.5f;

    /// <summary>What the maps of tournaments and seasons don't show.</summary>
    private static readonly PopupPriority[] RoadOnly =
    [
        PopupPriority.StoryBoard, PopupPriority.League, PopupPriority.Ghost, PopupPriority.Trophy, PopupPriority.Gift, PopupPriority.Sale,
    ];

    private bool CanShow => !map.IsReturning && MapController.IsMapOnTop;

    /// <summary>Shows the next entry, if there is one.</summary>
    internal void ShowNext(float delay = 0)
    {
        if (MapQueue.Entries.Count > 0)
            Show(MapQueue.Entries[0], delay);
    }

    internal void Show(MapQueueEntry entry, float delay) => map.StartRoutine(ShowOrSkip(entry, delay));

    internal void OnScreenChanged(bool isOpened, string screenName)
    {
        if (isOpened)
            return;
        // This window closes by itself when its coins have landed. Until then it has held the queue.
        if (screenName == MapQueue.UpdateGift)
            MapQueue.Release();
        if (MapController.IsMapOnTop && (!MapQueue.IsHeld || MapQueue.IsUpdateGiftNext))
            ShowNext(PauseBetween);
    }

    /// <summary>
    /// Waits, and shows an entry or, if the queue has changed by then, the one that is first now. What this map does
    /// not show is taken out of the queue.
    /// </summary>
    private IEnumerator<Wait> ShowOrSkip(MapQueueEntry entry, float delay)
    {
        if (!CanShow)
            yield break;
        var mustWait = delay > 0 || GameUIController.Instance.IsLoading;
        if (mustWait && BelongsHere(entry))
        {
            if (entry is QueuedWindow or QueuedAction { OpensWindow: true })
                Darkness.StayFor(delay);
            yield return Wait.Seconds(delay);
            // Behind the loading picture nobody would see it open.
            while (GameUIController.Instance.IsLoading)
                yield return Wait.Frame;

            // Something else may have been opened or shown meanwhile: the entry waits for the next turn.
            if (!CanShow || MapQueue.Entries.Count == 0)
                yield break;
            // The window that closed may have queued something more urgent, and the entry may no longer be true.
            entry = MapQueue.Entries[0];
        }

        if (BelongsHere(entry))
            ShowNow(entry);
        else
            SkipNow(entry);
    }

    /// <summary>The maps of tournaments and seasons tell nothing that belongs to the road.</summary>
    private bool BelongsHere(MapQueueEntry entry)
    {
        var isOnRoad = UserProfile.PlayedEventName.Length == 0 && !map.State.IsSeason;
        var isForEveryMap = entry.Priority <= PopupPriority.LevelWindow && !RoadOnly.Contains(entry.Priority);
        return isOnRoad || isForEveryMap;
    }

    private void ShowNow(MapQueueEntry entry)
    {
        var callsNextLater = entry switch
        {
            QueuedWindow window => Open(window),
            QueuedAction action => Run(action),
            _ => false,
        };
        MapQueue.Remove(entry.Name);
        InputController.Instance.DisableInputFor(InputPause);
        // Without a window nothing will be closed, and no closing calls the next one.
        if (!callsNextLater)
            ShowNext();
    }

    /// <summary>Goes on with the next entry without showing this one.</summary>
    private void SkipNow(MapQueueEntry entry)
    {
        MapQueue.Remove(entry.Name);
        ShowNext();
        InputController.Instance.DisableInputFor(InputPause);
    }

    /// <returns>Whether the window is open; it calls the next entry when it closes.</returns>
    private static bool Open(QueuedWindow entry)
    {
        var window = ScreenStack.Instance.OpenScreen(entry.Name);
        if (window == null)
            return false;
        // Here and not in a SetUp: the developer panel queues this window by its name alone.
        if (entry.Name == MapQueue.UpdateGift)
            PayForUpdate(window);
        entry.SetUp?.Invoke(window);
        return true;
    }

    private static void PayForUpdate(SceneObject window)
    {
        if (window.Get<RewardBoxWindow>() is { } rewards && MapScreen.Instance != null)
            rewards.StartRoutine(rewards.ShowUpdateCoins(MapScreen.Instance.CoinsImage));
    }

    /// <returns>Whether something will call the next entry: the action itself, or a window that it has
    /// opened.</returns>
    private static bool Run(QueuedAction entry)
    {
        entry.Run();
        return entry.CallsNextEntry || !MapController.IsMapOnTop;
    }
}
