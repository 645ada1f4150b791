using System.Globalization;
using System.Reflection;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Windows that want to open on the map wait in one queue, whatever room they come from. One at a time is shown, and only
/// while nothing lies over the map and its return has ended.
/// </summary>
public partial class MapController
{
    private const float PauseBetween = 0.5f, InputPause = 0.5f;

    /// <summary>Not for the maps of tournaments and themes.</summary>
    private static readonly PopupPriority[] RoadOnly =
    [
        PopupPriority.StoryBoard, PopupPriority.League, PopupPriority.Ghost, PopupPriority.Trophy, PopupPriority.Gift, PopupPriority.Sale,
    ];

    private static readonly List<MapQueueEntry> Waiting = [];

    /// <summary>What waits, in its order.</summary>
    public static IReadOnlyList<MapQueueEntry> Entries => Waiting;

    /// <summary>The map is still returning: everybody waits.</summary>
    public bool IsReturning { get; private set; }

    /// <summary>Something flies to its place on the map. Until it has landed nothing opens but the gift for an update.</summary>
    public static bool IsQueueHeld { get; private set; }

    internal static bool IsMapOnTop => ScreenStack.Instance.PeekScreenName() == ScreenNames.Map;

    /// <summary>The gift for an update goes before all else, and nothing else is shown until it has landed.</summary>
    private static bool IsUpdateGiftNext => Entries is [{ Name: "RewardsCommonPopup" }, ..];

    /// <summary>Adds an entry. On an idle map it has been shown before this returns.</summary>
    /// <param name="isNext">It goes on with what is open now: all others wait behind it.</param>
    public static void Enqueue(MapQueueEntry entry, bool isNext = false)
    {
        var map = Instance;
        var isIdle = map != null && !map.IsReturning && Waiting.Count == 0 && IsMapOnTop && !IsQueueHeld;
        if (!isIdle && (Waiting.Exists(one => one.Name == entry.Name) || ScreenStack.Instance.PeekScreenName() == entry.Name)) return;
        var place = isNext ? IsUpdateGiftNext ? 1 : 0 : Waiting.FindIndex(one => one.Priority > entry.Priority);
        Waiting.Insert(place < 0 ? Waiting.Count : place, entry);
        if (isIdle) map!.StartEntry(entry, 0);
    }

    /// <summary>Shows the next entry, if there is one.</summary>
    public void StartFirstEntry(float delay = 0)
    {
        if (Entries.Count > 0) StartEntry(Entries[0], delay);
    }

    public static void HoldQueue() => IsQueueHeld = true;

    /// <summary>What waits is not shown by itself now: <see cref="StartFirstEntry"/> does that.</summary>
    public static void ReleaseQueue() => IsQueueHeld = false;

    /// <summary>The map is about to show other levels: what waits is told at the next return, if it still holds.</summary>
    public static void ForgetEntries() => Waiting.RemoveAll(one => one.Name != "RewardsCommonPopup");

    /// <summary>What waits has become untrue.</summary>
    public static void ForgetEntries(Predicate<MapQueueEntry> isOver) => Waiting.RemoveAll(isOver);

    private void StartEntry(MapQueueEntry entry, float delay) => StartRoutine(ShowEntry(entry, delay));

    public void OnScreenChanged(bool isSpawned, string screenName)
    {
        // What it gives has landed.
        if (!isSpawned && screenName == "RewardsCommonPopup") ReleaseQueue();
        if (!isSpawned && IsMapOnTop && (!IsQueueHeld || IsUpdateGiftNext)) StartFirstEntry(PauseBetween);
    }

    public IEnumerator<Wait> ShowEntry(MapQueueEntry entry, float timeDelay)
    {
        if (IsReturning || !IsMapOnTop || Drops(entry)) yield break;
        if (timeDelay > 0 || GameUIController.Instance.IsLoading)
        {
            if (BringsWindow(entry)) Darkness.StayFor(timeDelay);
            yield return Wait.Seconds(timeDelay);
            // Behind the loading picture nobody would see it open.
            while (GameUIController.Instance.IsLoading) yield return Wait.Frame;
            // Something else may have been opened or shown meanwhile: the entry waits for the next turn.
            if (IsReturning || !IsMapOnTop || Entries.Count == 0) yield break;
            // The window that closed may have queued something more urgent, and the entry may no longer be true.
            entry = Entries[0];
            if (Drops(entry)) yield break;
        }

        var leadsOn = entry.IsWindow ? OpenWindow(entry) : RunAction(entry);
        Forget(entry);
        InputController.Instance.DisableInputFor(InputPause);
        // Without a window nothing will be closed, and no closing calls the next one.
        if (!leadsOn) StartFirstEntry();
    }

    /// <summary>The others show something on the map itself, which must not be dark then.</summary>
    private static bool BringsWindow(MapQueueEntry entry) => entry.IsWindow || entry.Name is not (nameof(PlaceGiftBoxes) or nameof(TakeTurn));

    /// <summary>The maps of tournaments and themes tell nothing that belongs to the road.</summary>
    private bool Drops(MapQueueEntry entry)
    {
        var isSpecial = UserProfile.PlayedEventName.Length > 0 || State.IsTheme;
        if (!isSpecial || (entry.Priority <= PopupPriority.Boost && !RoadOnly.Contains(entry.Priority))) return false;
        Forget(entry);
        StartFirstEntry();
        InputController.Instance.DisableInputFor(InputPause);
        return true;
    }

    private static void Forget(MapQueueEntry entry)
    {
        var index = Waiting.FindIndex(one => one.Name == entry.Name);
        if (index >= 0) Waiting.RemoveAt(index);
    }

    /// <returns>Whether the window is open; it calls the next entry when it closes.</returns>
    private bool OpenWindow(MapQueueEntry entry)
    {
        var window = ScreenStack.Instance.OpenScreen(entry.Name);
        if (window == null) return false;
        if (window.Name == "RewardsCommonPopup" && window.Get<RewardBoxWindow>() is { } rewards && MapScreen.Instance != null)
            rewards.StartRoutine(rewards.ShowRewardOnMap(GameRewardType.Coin, MapScreen.Instance.CoinsImage));
        if (entry is not { Arguments: { Count: > 0 } values, Type: { } type } || window.Get(type) is not { } component) return true;
        foreach (var (key, value) in values) type.GetField(key)?.SetValue(component, value);
        return true;
    }

    /// <returns>Whether something will call the next entry: a window that it has opened, or the action itself.</returns>
    private bool RunAction(MapQueueEntry entry)
    {
        if (entry.Type is not { } type || Object.Get(type) is not { } component) return false;
        if (type.GetMethod(entry.Name, BindingFlags.Public | BindingFlags.Instance) is not { } method) return false;
        var arguments = method.GetParameters().Zip(entry.Arguments ?? [], (wanted, given) =>
            wanted.ParameterType.IsInstanceOfType(given.Value) ? given.Value : Convert.ChangeType(given.Value, wanted.ParameterType, CultureInfo.InvariantCulture));
        if (method.Invoke(component, [.. arguments]) is IEnumerator<Wait> routine) StartRoutine(routine);
        return !IsMapOnTop || entry.Name == nameof(PlaceGiftBoxes);
    }

    /// <summary>Does nothing: an entry of this name only takes a turn.</summary>
    public void TakeTurn()
    {
    }
}
