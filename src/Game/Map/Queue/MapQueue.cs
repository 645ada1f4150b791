namespace Pelloria.Game;

/// <summary>
/// The queue of all windows and little shows that want to appear on the map by themselves. The map's
/// <see cref="MapQueueRunner"/> shows them, one after the other.
/// </summary>
public static class MapQueue
{
    /// <summary>
    /// The window whose box gives coins for an update of the game. It goes before all else, and nothing else opens
    /// until they have landed. New lives, and powers and moves during a level, come out of the same box without the
    /// queue.
    /// </summary>
    internal const string UpdateGift = "RewardsCommonPopup";

    [PerPlayer]
    private static readonly List<MapQueueEntry> Waiting = [];

    public static IReadOnlyList<MapQueueEntry> Entries => Waiting;

    private static bool IsUpdateGiftNext => Waiting is [{ Name: UpdateGift }, ..];

    // ---- Adding ----

    /// <inheritdoc cref="Enqueue(MapQueueEntry, bool)"/>
    public static void Enqueue(string window, PopupPriority priority, bool isNext = false) =>
        Enqueue(new QueuedWindow(window, priority), isNext);

    /// <summary>
    /// Adds an entry, unless one of its name waits or is open. On an idle map that no loading picture hides, its window
    /// is open before this returns.
    /// </summary>
    /// <param name="isNext">
    /// The entry goes before all others but <see cref="UpdateGift"/>: most often it belongs to the window that is open
    /// now.
    /// </param>
    public static void Enqueue(MapQueueEntry entry, bool isNext = false)
    {
        var map = MapController.Instance;
        var isMapFree = map != null && !map.IsReturning && MapController.IsMapOnTop;
        if (isMapFree && Waiting.Count == 0 && !IsHeld)
        {
            // Nothing waits or is open, so the entry cannot be there already.
            Waiting.Add(entry);
            map!.QueueRunner.ShowNext();
        }
        else if (!IsWaitingOrOpen(entry.Name))
        {
            Waiting.Insert(isNext ? FrontIndex : IndexFor(entry.Priority), entry);
        }
    }

    private static bool IsWaitingOrOpen(string name) =>
        Waiting.Exists(one => one.Name == name) || ScreenStack.Instance.PeekScreenName() == name;

    private static int FrontIndex => IsUpdateGiftNext ? 1 : 0;

    /// <summary>Behind all entries of the same priority.</summary>
    private static int IndexFor(PopupPriority priority)
    {
        var firstBehind = Waiting.FindIndex(one => one.Priority > priority);
        return firstBehind < 0 ? Waiting.Count : firstBehind;
    }

    // ---- Removing ----

    internal static void Remove(string name)
    {
        var index = Waiting.FindIndex(one => one.Name == name);
        if (index >= 0)
            Waiting.RemoveAt(index);
    }

    /// <summary>Takes out what has become untrue while it waited.</summary>
    public static void RemoveAll(Predicate<MapQueueEntry> isOver) => Waiting.RemoveAll(isOver);

    /// <summary>
    /// Empties the queue but for <see cref="UpdateGift"/>: the map is about to show other levels. Its next return tells
    /// what still holds then.
    /// </summary>
    public static void Clear() => Waiting.RemoveAll(one => one.Name != UpdateGift);

    // ---- Holding ----

    /// <summary>
    /// Something flies to its place on the map. Until it has landed nothing opens but <see cref="UpdateGift"/>.
    /// </summary>
    [field: PerPlayer]
    public static bool IsHeld { get; private set; }

    public static void Hold() => IsHeld = true;

    /// <summary>
    /// Whoever has held the queue lets it go on. If no window closes just then, <see cref="MapQueueRunner.ShowNext"/>
    /// has to follow.
    /// </summary>
    public static void Release() => IsHeld = false;

    /// <summary>
    /// The box of <see cref="UpdateGift"/> closes by itself when its coins have landed, and holds the queue until then.
    /// </summary>
    internal static void OnWindowClosed(string window)
    {
        if (window == UpdateGift)
            Release();
    }

    /// <summary>Whether the next entry may follow when a window closes.</summary>
    internal static bool CanContinue => !IsHeld || IsUpdateGiftNext;
}
