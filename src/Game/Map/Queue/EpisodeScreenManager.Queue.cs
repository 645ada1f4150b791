using System.Globalization;
using System.Reflection;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Windows that want to open on the map wait in one queue, whatever room they come from. One at a time is shown, and only
/// while nothing lies over the map and its return has ended.
/// </summary>
public partial class EpisodeScreenManager
{
    private const float PauseBetween = 0.5f, InputPause = 0.5f;

    /// <summary>Not for the maps of tournaments and themes.</summary>
    private static readonly PopupPriority[] RoadOnly =
    [
        PopupPriority.StoryBoard, PopupPriority.League, PopupPriority.Ghost, PopupPriority.Trophy, PopupPriority.Gift, PopupPriority.Sale,
    ];

    public static List<PopupQueue> lst_popups = [];

    /// <summary>One has been shown, and the queue has not run empty since.</summary>
    public bool IsPopupFlowRunning;

    /// <summary>The map is still returning: everybody waits.</summary>
    public bool isNormalFlowRunning;

    internal static bool IsMapOnTop => StackManager.instance.PeekScreenName() == ScreenNames.EpisodeScreen;

    /// <summary>The gift for an update goes before all else, and nothing else is shown until it has landed.</summary>
    private static bool IsUpdateGiftNext => lst_popups is [{ name: nameof(RewardsCommonPopup) }, ..];

    /// <summary>Adds an entry. On an idle map it has been shown before this returns.</summary>
    /// <param name="isNext">It goes on with what is open now: all others wait behind it.</param>
    public static void AddDetailsInPopupList(PopupQueue classInstance, bool isNext = false)
    {
        var map = instance;
        var isIdle = map != null && map is { isNormalFlowRunning: false, IsPopupFlowRunning: false } && lst_popups.Count == 0 && IsMapOnTop
            && !EpisodeScreen.IsAnimating;
        if (!isIdle && (lst_popups.Exists(one => one.name == classInstance.name) || StackManager.instance.PeekScreenName() == classInstance.name)) return;
        var place = isNext ? IsUpdateGiftNext ? 1 : 0 : lst_popups.FindIndex(one => one.priority > classInstance.priority);
        lst_popups.Insert(place < 0 ? lst_popups.Count : place, classInstance);
        if (isIdle) map!.StartEntry(classInstance, 0);
    }

    /// <summary>Shows the next entry, if there is one.</summary>
    public void StartFirstEntry(float delay = 0)
    {
        if (lst_popups.Count > 0) StartEntry(lst_popups[0], delay);
    }

    /// <summary>The map is about to show other levels: what waits is told at the next return, if it still holds.</summary>
    public static void ForgetEntries()
    {
        lst_popups.RemoveAll(one => one.name != nameof(RewardsCommonPopup));
        if (instance != null) instance.IsPopupFlowRunning = false;
    }

    /// <summary>What waits has become untrue.</summary>
    public static void ForgetEntries(Predicate<PopupQueue> isOver)
    {
        lst_popups.RemoveAll(isOver);
        if (lst_popups.Count == 0 && instance != null) instance.IsPopupFlowRunning = false;
    }

    private void StartEntry(PopupQueue entry, float delay) => StartRoutine(ExecutePopupListData(entry, delay));

    public void OnScreenStatusUpdated(bool isSpawned, string ScreenName)
    {
        // What it gives has landed.
        if (!isSpawned && ScreenName == nameof(RewardsCommonPopup) && EpisodeScreen.instance != null) EpisodeScreen.instance.shouldWaitTillAnimationCompletion = false;
        if (!isSpawned && IsMapOnTop && (!EpisodeScreen.IsAnimating || IsUpdateGiftNext)) StartFirstEntry(PauseBetween);
    }

    public IEnumerator<Wait> ExecutePopupListData(PopupQueue classInstance, float timeDelay)
    {
        if (isNormalFlowRunning || !IsMapOnTop || Drops(classInstance)) yield break;
        IsPopupFlowRunning = true;
        if (timeDelay > 0 || GameUIController.instance.IsLoading)
        {
            if (BringsWindow(classInstance)) Darkness.StayFor(timeDelay);
            yield return Wait.Seconds(timeDelay);
            // Behind the loading picture nobody would see it open.
            while (GameUIController.instance.IsLoading) yield return Wait.Frame;
            // Something else may have been opened or shown meanwhile: the entry waits for the next turn.
            if (isNormalFlowRunning || !IsMapOnTop || lst_popups.Count == 0) yield break;
            // The window that closed may have queued something more urgent, and the entry may no longer be true.
            classInstance = lst_popups[0];
            if (Drops(classInstance)) yield break;
        }

        var leadsOn = classInstance.isPopup ? OpenWindow(classInstance) : RunAction(classInstance);
        Forget(classInstance);
        InputController.instance.DisableInputForDelay(InputPause);
        // Without a window nothing will be closed, and no closing calls the next one.
        if (!leadsOn) StartFirstEntry();
    }

    /// <summary>The others show something on the map itself, which must not be dark then.</summary>
    private static bool BringsWindow(PopupQueue entry) => entry.isPopup || entry.name is not (nameof(SetLevelGiftboxes) or nameof(ManagePopupFlow));

    /// <summary>The maps of tournaments and themes tell nothing that belongs to the road.</summary>
    private bool Drops(PopupQueue entry)
    {
        var isSpecial = UserProfile.RunningEvent.Length > 0 || EpisodeData._isSpecialEpisode;
        if (!isSpecial || (entry.priority <= PopupPriority.Boost && !RoadOnly.Contains(entry.priority))) return false;
        Forget(entry);
        StartFirstEntry();
        InputController.instance.DisableInputForDelay(InputPause);
        return true;
    }

    private void Forget(PopupQueue entry)
    {
        var index = lst_popups.FindIndex(one => one.name == entry.name);
        if (index >= 0) lst_popups.RemoveAt(index);
        if (lst_popups.Count == 0) IsPopupFlowRunning = false;
    }

    /// <returns>Whether the window is open; it calls the next entry when it closes.</returns>
    private bool OpenWindow(PopupQueue entry)
    {
        var window = StackManager.instance.SpawnUIScreen(entry.name);
        if (window == null) return false;
        if (window.Name == nameof(RewardsCommonPopup) && window.Get<RewardsCommonPopup>() is { } rewards && EpisodeScreen.instance != null)
            rewards.StartRoutine(rewards.StartRewardsAnimationForEpisode(GameRewardType.Coin, EpisodeScreen.instance.coinsImage));
        if (entry is not { tagValues: { Count: > 0 } values, type: { } type } || window.Get(type) is not { } component) return true;
        foreach (var (key, value) in values) type.GetField(key)?.SetValue(component, value);
        return true;
    }

    /// <returns>Whether something will call the next entry: a window that it has opened, or the action itself.</returns>
    private bool RunAction(PopupQueue entry)
    {
        if (entry.type is not { } type || Object.Get(type) is not { } component) return false;
        if (type.GetMethod(entry.name, BindingFlags.Public | BindingFlags.Instance) is not { } method) return false;
        var arguments = method.GetParameters().Zip(entry.tagValues ?? [], (wanted, given) =>
            wanted.ParameterType.IsInstanceOfType(given.Value) ? given.Value : Convert.ChangeType(given.Value, wanted.ParameterType, CultureInfo.InvariantCulture));
        if (method.Invoke(component, [.. arguments]) is IEnumerator<Wait> routine) StartRoutine(routine);
        return !IsMapOnTop || entry.name == nameof(SetLevelGiftboxes);
    }

    /// <summary>Does nothing: an entry of this name only takes a turn.</summary>
    public void ManagePopupFlow()
    {
    }
}
