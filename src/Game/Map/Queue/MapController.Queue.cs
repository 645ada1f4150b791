namespace Pelloria.Game;

/// <summary>
/// The queue of all windows and little shows that want to appear on the map by themselves. This file says what waits in
/// it, and in which order; MapController.QueueShow.cs shows one entry after the other.
/// </summary>
public partial class MapController
{
    /// <summary>
    /// The window whose box gives coins for an update of the game. It goes before all else, and nothing else opens
    /// until they have landed. A new life comes out of the same box, without the queue.
    /// </summary>
    internal const string UpdateGift = "RewardsCommonPopup";

    private static readonly List<MapQueueEntry> Waiting = [];

    public static IReadOnlyList<MapQueueEntry> Entries => Waiting;

    /// <summary>
    /// From the moment in which the map is shown until <see cref="QueueNews"/>: nothing opens by itself meanwhile.
    /// </summary>
    public bool IsReturning { get; private set; }

    /// <summary>
    /// Something flies to its place on the map. Until it has landed nothing opens but <see cref="UpdateGift"/>.
    /// </summary>
    public static bool IsQueueHeld { get; private set; }

    internal static bool IsMapOnTop => ScreenStack.Instance.PeekScreenName() == ScreenNames.Map;

    /// <summary>No window is open or due, and nothing is left to do for the last level.</summary>
    internal bool IsAtRest
    {
        get
        {
            var hasWindow = !IsMapOnTop || Entries.Count > 0;
            var isReturnOver =
                !IsReturning && !Introduction.IsOnMap && State is { UnlocksLevel: false, OpensLevelWindow: false };
            return !hasWindow && isReturnOver;
        }
    }

    private static bool IsUpdateGiftNext => Entries is [{ Name: UpdateGift }, ..];

    /// <summary>
    /// Adds an entry, unless one of its name waits or is open. On an idle map its window is open before this returns.
    /// </summary>
    /// <param name="isNext">The entry belongs to the window that is open now, so it goes before all others that
    /// wait.</param>
    public static void Enqueue(MapQueueEntry entry, bool isNext = false)
    {
        var map = Instance;
        var isIdle = map != null && !map.IsReturning && Waiting.Count == 0 && IsMapOnTop && !IsQueueHeld;
        if (!isIdle)
        {
            var isWaiting = Waiting.Exists(one => one.Name == entry.Name);
            var isOpen = ScreenStack.Instance.PeekScreenName() == entry.Name;
            if (isWaiting || isOpen)
                return;
        }

        Waiting.Insert(isNext ? FrontPlace : PlaceOf(entry.Priority), entry);
        if (isIdle)
            map!.StartEntry(entry, delay: 0);
    }

    private static int FrontPlace => IsUpdateGiftNext ? 1 : 0;

    /// <summary>Behind all entries of the same priority.</summary>
    private static int PlaceOf(PopupPriority priority)
    {
        var firstBehind = Waiting.FindIndex(one => one.Priority > priority);
        return firstBehind < 0 ? Waiting.Count : firstBehind;
    }

    private static void Remove(MapQueueEntry entry)
    {
        var index = Waiting.FindIndex(one => one.Name == entry.Name);
        if (index >= 0)
            Waiting.RemoveAt(index);
    }

    public static void HoldQueue() => IsQueueHeld = true;

    /// <summary>
    /// Whoever has held the queue lets it go on. If no window closes just then, <see cref="StartFirstEntry"/> has to
    /// follow.
    /// </summary>
    public static void ReleaseQueue() => IsQueueHeld = false;

    /// <summary>
    /// The map is about to show other levels: what waits is told at the next return, if it still holds.
    /// </summary>
    public static void ForgetEntries() => Waiting.RemoveAll(one => one.Name != UpdateGift);

    /// <summary>Takes out what has become untrue while it waited.</summary>
    public static void ForgetEntries(Predicate<MapQueueEntry> isOver) => Waiting.RemoveAll(isOver);
}
