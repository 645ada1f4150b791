using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// An event with three gift boxes on coming levels of the road, for a limited time. The player wins the boxes, opens
/// them on the map, or loses them when the time is over. <see cref="StoredGiftEvent"/> keeps it on this device.
/// </summary>
public sealed partial class LevelGiftEventController : Singleton<LevelGiftEventController>
{
    private readonly WaitingGiftBoxes boxes = new();

    /// <summary>The boxes still to be won or opened, in the order of their levels.</summary>
    public IReadOnlyList<LevelGiftBox> GiftBoxes => boxes.All;

    // ---- What the map still has to show ----

    /// <summary>The boxes have been placed, and the player has not been told.</summary>
    public bool ShouldShowStartScreen { get; private set; }

    /// <summary>A box has been won, and waits to be opened.</summary>
    public bool ShouldShowRewardScreen { get; private set; }

    /// <summary>The time is over, and the player has not been told.</summary>
    public bool ShouldShowCloseScreen { get; private set; }

    /// <summary>The player has heard of the boxes, or holds the first of them.</summary>
    internal void NoteTold()
    {
        ShouldShowStartScreen = false;
        StoredGiftEvent.NoteTold();
    }

    /// <summary>The won box opens before the player's eyes.</summary>
    internal void NoteRewardShown()
    {
        ShouldShowRewardScreen = false;
        NoteTold();
    }

    internal void NoteEndShown() => ShouldShowCloseScreen = false;

    // ---- What others hear ----

    /// <summary>The boxes have been placed.</summary>
    public static event Action? OnLevelGiftEventStarted;

    /// <summary>The time is over, whether or not boxes are left: their button leaves the map.</summary>
    public static event Action? OnLevelGiftTimerStopped;

    /// <summary>Called as well if boxes are lost: the map tells the player.</summary>
    public static event Action? OnLevelGiftEventEnded;

    /// <summary>A box has been opened; tells its level.</summary>
    public static event Action<int>? OnLevelGiftCollected;

    // ---- Winning and opening ----

    /// <summary>The box that has been won and waits to be opened.</summary>
    public LevelGiftBox? WonBox => boxes.Won;

    /// <summary>The player has won a level of the road for the first time.</summary>
    public void NoteWonLevel(int levelNumber)
    {
        var isRunning = LevelGiftEventClock.Instance.RemainingTime > 0;
        if (!isRunning || !IsGiftLevel(levelNumber))
            return;
        ShouldShowRewardScreen = true;
        boxes.NoteWon(levelNumber);
    }

    public bool IsGiftLevel(int levelNumber) => BoxOf(levelNumber) is not null;

    internal LevelGiftBox? BoxOf(int level) => boxes.Of(level);

    /// <summary>
    /// Pays what the won box holds, and takes it out of the event. Both are stored together, so no box pays twice.
    /// </summary>
    public void ClaimLevelGift()
    {
        if (WonBox is not { } box)
            return;
        RewardGiver.Give(box.Rewards);
        StoredGiftEvent.UnreportedCount++;
        boxes.Remove(box);
        if (GiftBoxes.Count == 0)
            ForgetEvent();
        else
            StoredGiftEvent.MarkAsOpened(box);
        Listeners.Call(OnLevelGiftCollected, box.Level);
    }

    // ---- The end ----

    /// <summary>
    /// The time is over. Boxes that nobody has won are lost; if there are none, there is nothing to tell.
    /// </summary>
    public void OnTimerStopped()
    {
        MapQueue.RemoveAll(static one => one.Name == nameof(LevelGiftEventStart));
        ShouldShowStartScreen = false;
        var areBoxesLost = GiftBoxes.Count > 0;
        if (areBoxesLost)
            ShouldShowCloseScreen = true;
        Listeners.Call(OnLevelGiftTimerStopped);
        if (areBoxesLost)
            Listeners.Call(OnLevelGiftEventEnded);
    }

    /// <summary>Nothing of the event is left but its stored end.</summary>
    public void ForgetEvent()
    {
        StoredGiftEvent.ForgetBoxes();
        boxes.ReplaceBy([]);
        ShouldShowRewardScreen = ShouldShowCloseScreen = ShouldShowStartScreen = false;
        if (StoredGiftEvent.UnreportedCount > 0)
            GiftEventCounts.ReportOpenedBoxes(shouldLookForNext: false);
    }

    /// <summary>For the developer panel: one box of gold on a level, without an event.</summary>
    internal void ShowSample(int level)
    {
        boxes.ReplaceBy([new LevelGiftBox(level, GiftBoxType.Gold, [])]);
        ShouldShowStartScreen = false;
    }
}
