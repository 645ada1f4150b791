using System.Globalization;
using System.Reflection;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows what waits in the map's queue. One entry at a time is shown, and only while no window covers the map and its
/// return has ended. Whatever closes calls the next one.
/// </summary>
public partial class MapController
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

    /// <summary>Shows the next entry, if there is one.</summary>
    public void StartFirstEntry(float delay = 0)
    {
        if (Entries.Count > 0)
            StartEntry(Entries[0], delay);
    }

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
        if (!CanShowEntry)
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
            if (!CanShowEntry || Entries.Count == 0)
                yield break;
            // The window that closed may have queued something more urgent, and the entry may no longer be true.
            entry = Entries[0];
        }

        if (BelongsHere(entry))
            ShowNow(entry);
        else
            Skip(entry);
    }

    private bool CanShowEntry => !IsReturning && IsMapOnTop;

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

    /// <summary>The maps of tournaments and seasons tell nothing that belongs to the road.</summary>
    private bool BelongsHere(MapQueueEntry entry)
    {
        var isOnRoad = UserProfile.PlayedEventName.Length == 0 && !State.IsSeason;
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
        var arguments = method.GetParameters().Zip(entry.Arguments ?? [], ArgumentFor);
        if (method.Invoke(component, [.. arguments]) is IEnumerator<Wait> routine)
            StartRoutine(routine);
        return !IsMapOnTop || entry.Name == nameof(PlaceGiftBoxes);
    }

    /// <summary>A whole number may be given where the method wants another kind of number.</summary>
    private static object ArgumentFor(ParameterInfo wanted, KeyValuePair<string, object> given) =>
        wanted.ParameterType.IsInstanceOfType(given.Value)
            ? given.Value
            : Convert.ChangeType(given.Value, wanted.ParameterType, CultureInfo.InvariantCulture);

    /// <summary>Does nothing. An entry with this name makes those behind it wait for one turn.</summary>
    public void TakeTurn() { }
}
