using System.Globalization;
using System.Reflection;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The queue of all windows and little shows that want to appear on the map by themselves. One at a time is shown, and
/// only while no window covers the map and its return has ended. Whatever closes calls the next one.
/// </summary>
public partial class MapController
{
    /// <summary>Seconds between two windows.</summary>
    private const float PauseBetween = 0.5f;

    /// <summary>Seconds in which taps are not heard, after something has opened by itself.</summary>
    private const float InputPause = 0.5f;

    /// <summary>
    /// The window whose box gives coins for an update of the game. It goes before all else, and nothing else opens
    /// until they have landed. A new life comes out of the same box, without the queue.
    /// </summary>
    internal const string UpdateGift = "RewardsCommonPopup";

    /// <summary>What the maps of tournaments and themes don't show.</summary>
    private static readonly PopupPriority[] RoadOnly =
    [
        PopupPriority.StoryBoard, PopupPriority.League, PopupPriority.Ghost, PopupPriority.Trophy, PopupPriority.Gift, PopupPriority.Sale,
    ];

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

    /// <summary>Shows the next entry, if there is one.</summary>
    public void StartFirstEntry(float delay = 0)
    {
        if (Entries.Count > 0)
            StartEntry(Entries[0], delay);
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

    private void StartEntry(MapQueueEntry entry, float delay) => StartRoutine(ShowEntry(entry, delay));

    public void OnScreenChanged(bool isSpawned, string screenName)
    {
        if (isSpawned)
            return;
        // It closes by itself when its coins have landed.
        if (screenName == UpdateGift)
            ReleaseQueue();
        if (IsMapOnTop && (!IsQueueHeld || IsUpdateGiftNext))
            StartFirstEntry(PauseBetween);
    }

    public IEnumerator<Wait> ShowEntry(MapQueueEntry entry, float timeDelay)
    {
        if (IsReturning || !IsMapOnTop)
            yield break;
        var mustWait = timeDelay > 0 || GameUIController.Instance.IsLoading;
        if (mustWait && BelongsHere(entry))
        {
            if (BringsWindow(entry))
                Darkness.StayFor(timeDelay);
            yield return Wait.Seconds(timeDelay);
            // Behind the loading picture nobody would see it open.
            while (GameUIController.Instance.IsLoading)
                yield return Wait.Frame;
            // Something else may have been opened or shown meanwhile: the entry waits for the next turn.
            if (IsReturning || !IsMapOnTop || Entries.Count == 0)
                yield break;
            // The window that closed may have queued something more urgent, and the entry may no longer be true.
            entry = Entries[0];
        }

        if (BelongsHere(entry))
            ShowNow(entry);
        else
            Skip(entry);
    }

    private void ShowNow(MapQueueEntry entry)
    {
        var willCallNext = entry.IsWindow ? OpenWindow(entry) : RunAction(entry);
        Remove(entry);
        InputController.Instance.DisableInputFor(InputPause);
        // Without a window nothing will be closed, and no closing calls the next one.
        if (!willCallNext)
            StartFirstEntry();
    }

    /// <summary>The others show something on the map itself, which must not be dark then.</summary>
    private static bool BringsWindow(MapQueueEntry entry) =>
        entry.IsWindow || entry.Name is not (nameof(PlaceGiftBoxes) or nameof(TakeTurn));

    /// <summary>The maps of tournaments and themes tell nothing that belongs to the road.</summary>
    private bool BelongsHere(MapQueueEntry entry)
    {
        var isOnRoad = UserProfile.PlayedEventName.Length == 0 && !State.IsTheme;
        var isForEveryMap = entry.Priority <= PopupPriority.Boost && !RoadOnly.Contains(entry.Priority);
        return isOnRoad || isForEveryMap;
    }

    /// <summary>Goes on with the next entry without showing this one.</summary>
    private void Skip(MapQueueEntry entry)
    {
        Remove(entry);
        StartFirstEntry();
        InputController.Instance.DisableInputFor(InputPause);
    }

    private static void Remove(MapQueueEntry entry)
    {
        var index = Waiting.FindIndex(one => one.Name == entry.Name);
        if (index >= 0)
            Waiting.RemoveAt(index);
    }

    /// <returns>Whether the window is open; it calls the next entry when it closes.</returns>
    private bool OpenWindow(MapQueueEntry entry)
    {
        var window = ScreenStack.Instance.OpenScreen(entry.Name);
        if (window == null)
            return false;
        if (window.Name == UpdateGift && window.Get<RewardBoxWindow>() is { } rewards && MapScreen.Instance != null)
            rewards.StartRoutine(rewards.ShowUpdateCoins(MapScreen.Instance.CoinsImage));
        SetFields(window, entry);
        return true;
    }

    private static void SetFields(SceneObject window, MapQueueEntry entry)
    {
        if (entry is not { Arguments: { Count: > 0 } values, Type: { } type } || window.Get(type) is not { } component)
            return;
        foreach (var (field, value) in values)
            type.GetField(field)?.SetValue(component, value);
    }

    /// <summary>Calls the method that the entry names, with its arguments in their order.</summary>
    /// <returns>Whether something will call the next entry: a window that the method has opened, or
    /// <see cref="PlaceGiftBoxes"/> at its end.</returns>
    private bool RunAction(MapQueueEntry entry)
    {
        if (entry.Type is not { } type || Object.Get(type) is not { } component)
            return false;
        if (type.GetMethod(entry.Name, BindingFlags.Public | BindingFlags.Instance) is not { } method)
            return false;
        var arguments = method
            .GetParameters()
            .Zip(entry.Arguments ?? [], (wanted, given) =>
                wanted.ParameterType.IsInstanceOfType(given.Value)
                    ? given.Value
                    : Convert.ChangeType(given.Value, wanted.ParameterType, CultureInfo.InvariantCulture)
            );
        if (method.Invoke(component, [.. arguments]) is IEnumerator<Wait> routine)
            StartRoutine(routine);
        return !IsMapOnTop || entry.Name == nameof(PlaceGiftBoxes);
    }

    /// <summary>Does nothing. An entry with this name makes those behind it wait for one turn.</summary>
    public void TakeTurn() { }
}
