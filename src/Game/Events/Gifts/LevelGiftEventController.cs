using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// An event with three gift boxes on coming levels of the road, for a limited time. The player wins the boxes, opens
/// them on the map, or loses them when the time is over.
/// </summary>
public sealed partial class LevelGiftEventController : Singleton<LevelGiftEventController>
{
    /// <summary>
    /// Settings key: until when the boxes stand on the road. It outlives the event: no new one begins before that time.
    /// </summary>
    internal const string EndKey = "GiftEventCompleteTime";

    /// <summary>Settings key: the same time by the trusted clock, which a player can't move.</summary>
    private const string TrustedEndKey = "GiftEventCompleteUnbiased";

    /// <summary>
    /// Settings keys: the levels of the three boxes, such as "0,19,27", and what they hold, divided by ";".
    /// </summary>
    private const string LevelsKey = "GiftEventLevels",
        RewardsKey = "GiftEventRewards";

    /// <summary>Settings key: the end of the event that the player has heard of.</summary>
    private const string ToldKey = "GiftEventTold";

    private const string IdKey = "GiftEventId",
        CollectedKey = "CompletedGifts";

    /// <summary>Stored in place of a box's level once it has been opened.</summary>
    private const string Gone = "0";

    private List<LevelGiftBox> boxes = [];

    /// <summary>The boxes still to be won or opened, in the order of their levels.</summary>
    public IReadOnlyList<LevelGiftBox> GiftBoxes => boxes;

    /// <summary>The levels of the three boxes as they are stored, such as "0,19,27"; empty without an event.</summary>
    public static string GiftEventLevels
    {
        get => Settings.GetText(LevelsKey);
        private set => Settings.SetText(LevelsKey, value);
    }

    internal static bool HasBoxes => GiftEventLevels.Length > 0;

    /// <summary>The number of the event's row in the cloud; "0" for the first event, which has none.</summary>
    internal static string StoredId
    {
        get => Settings.GetText(IdKey, "0");
        private set => Settings.SetText(IdKey, value);
    }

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
        Settings.SetText(ToldKey, Settings.GetText(EndKey));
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

    /// <summary>The time is over, whether or not boxes are left.</summary>
    public static event Action? OnLevelGiftTimerStopped;

    /// <summary>The time is over, and boxes are lost with it.</summary>
    public static event Action? OnLevelGiftEventEnded;

    /// <summary>A box has been opened; tells its level.</summary>
    public static event Action<int>? OnLevelGiftCollected;

    // ---- Winning and opening ----

    /// <summary>The level of the box that was won last; 0 before the first one.</summary>
    private int wonLevel;

    /// <summary>The box that has been won and waits to be opened.</summary>
    public LevelGiftBox? WonBox => BoxOf(wonLevel);

    /// <summary>The player has won a level of the road for the first time.</summary>
    public void NoteWonLevel(int levelNumber)
    {
        var isRunning = LevelGiftEventClock.Instance.RemainingTime > 0;
        if (!isRunning || !IsGiftLevel(levelNumber))
            return;
        ShouldShowRewardScreen = true;
        wonLevel = levelNumber;
    }

    public bool IsGiftLevel(int levelNumber) => BoxOf(levelNumber) is not null;

    public GiftBoxType GetBoxType(int levelNumber) => BoxOf(levelNumber)?.GiftType ?? GiftBoxType.None;

    internal LevelGiftBox? BoxOf(int level) => boxes.Find(box => box.Level == level);

    /// <summary>Pays what the won box holds and takes it out of the event, both or neither.</summary>
    public void ClaimLevelGift()
    {
        if (WonBox is not { } box)
            return;
        UserProfile.Instance.GiveRewards(box.Rewards);
        UnreportedCount++;
        boxes.Remove(box);
        if (boxes.Count == 0)
            ForgetEvent();
        else
            GiftEventLevels = string.Join(
                ',',
                GiftEventLevels.Split(',').Select(level => level == Write(wonLevel) ? Gone : level)
            );

        Listeners.Call(OnLevelGiftCollected, wonLevel);
    }

    /// <summary>Boxes that have been opened since the cloud was told last.</summary>
    internal static int UnreportedCount
    {
        get => Settings.GetInt(CollectedKey);
        private set => Settings.SetInt(CollectedKey, value);
    }

    /// <summary>The cloud has counted the opened boxes.</summary>
    internal static void NoteReported() => UnreportedCount = 0;

    // ---- The end ----

    /// <summary>
    /// The time is over. Boxes that nobody has won are lost; if there are none, there is nothing to tell.
    /// </summary>
    public void OnTimerStopped()
    {
        MapController.ForgetEntries(static one => one.Name == nameof(LevelGiftEventStart));
        ShouldShowStartScreen = false;
        ShouldShowCloseScreen |= boxes.Count > 0;
        Listeners.Call(OnLevelGiftTimerStopped);
        if (boxes.Count > 0)
            Listeners.Call(OnLevelGiftEventEnded);
    }

    /// <summary>Nothing of the event is left but its stored end.</summary>
    public void ForgetEvent()
    {
        GiftEventLevels = "";
        Settings.SetText(RewardsKey, "");
        boxes = [];
        ShouldShowRewardScreen = ShouldShowCloseScreen = ShouldShowStartScreen = false;
        if (UnreportedCount > 0)
            CloudGateway.Instance.ReportOpenedGifts(StoredId, shouldLookForNext: false);
    }

    /// <summary>For the developer panel: one box of gold on a level, without an event.</summary>
    internal void ShowSample(int level)
    {
        boxes = [new LevelGiftBox(level, GiftBoxType.Gold, [])];
        ShouldShowStartScreen = false;
    }

    private static string Write(int level) => level.ToString(CultureInfo.InvariantCulture);
}
