using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows what waits in the <see cref="MapQueue"/>, one entry at a time, and only while no window covers the map and its
/// return has ended. The next entry follows when the window of the last one closes.
/// </summary>
internal sealed class MapQueueRunner(MapController map)
{
    /// <summary>Seconds between two windows.</summary>
    private const float PauseBetween = 0.5f;

    /// <summary>Seconds in which taps are not heard, after something has opened by itself.</summary>
    private const float InputPause = 0.5f;

    /// <summary>What the maps of tournaments and seasons show, too. All else belongs to the road.</summary>
    private static readonly PopupPriority[] ForEveryMap =
    [
        PopupPriority.Urgent, PopupPriority.GameUpdate, PopupPriority.DailyRewards,
        PopupPriority.LevelTournament, PopupPriority.LevelWindow,
    ];

    private bool IsMapFree => !map.IsReturning && MapController.IsMapOnTop;

    internal void OnScreenChanged(bool isOpened, string screenName)
    {
        if (isOpened)
            return;
        MapQueue.OnWindowClosed(screenName);
        if (MapController.IsMapOnTop && MapQueue.CanContinue)
            ShowNext(PauseBetween);
    }

    /// <summary>Shows the first entry that waits, if there is one.</summary>
    /// <param name="pause">Seconds until then.</param>
    internal void ShowNext(float pause = 0)
    {
        if (MapQueue.Entries.Count > 0)
            map.StartRoutine(ShowFirst(pause));
    }

    private IEnumerator<Wait> ShowFirst(float pause)
    {
        if (!IsMapFree)
            yield break;
        var mustWait = pause > 0 || GameUIController.Instance.IsLoading;
        // An entry that does not belong here is only removed, which needs no wait.
        if (mustWait && BelongsHere(MapQueue.Entries[0]))
        {
            var opensWindow = MapQueue.Entries[0] is QueuedWindow or QueuedAction { OpensWindow: true };
            if (opensWindow)
                Darkness.StayFor(pause);
            yield return Wait.Seconds(pause);
            // Behind the loading picture nobody would see it open.
            while (GameUIController.Instance.IsLoading)
                yield return Wait.Frame;
            // If something else has opened meanwhile, the queue goes on when that closes.
            if (!IsMapFree || MapQueue.Entries.Count == 0)
                yield break;
        }

        // After a wait this may be another entry: something more urgent has come.
        ShowAndRemove(MapQueue.Entries[0]);
    }

    /// <summary>An entry that does not belong on this map is removed without being shown.</summary>
    private void ShowAndRemove(MapQueueEntry entry)
    {
        var isNextCalledLater = BelongsHere(entry) && Show(entry);
        MapQueue.Remove(entry.Name);
        InputController.Instance.DisableInputFor(InputPause);
        if (!isNextCalledLater)
            ShowNext();
    }

    private bool BelongsHere(MapQueueEntry entry) => map.ShowsRoad || ForEveryMap.Contains(entry.Priority);

    /// <returns>Whether the next entry will be called later: by a window that closes, or by the action
    /// itself.</returns>
    private static bool Show(MapQueueEntry entry)
    {
        switch (entry)
        {
            case QueuedWindow window:
                return Open(window);
            case QueuedAction action:
                action.Run();
                return action.CallsNextEntry || !MapController.IsMapOnTop;
            default:
                return false;
        }
    }

    /// <returns>Whether there is such a window.</returns>
    private static bool Open(QueuedWindow entry)
    {
        var window = ScreenStack.Instance.OpenScreen(entry.Name);
        if (window == null)
            return false;
        entry.SetUp?.Invoke(window);
        return true;
    }
}
