using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// An event with three gift boxes, of wood, silver and gold, on coming levels of the road. For a limited time a won
/// level earns its box, which the player then opens on the map. <see cref="StoredGiftEvent"/> keeps the event from one
/// start of the game to the next.
/// </summary>
public sealed class LevelGiftEventController : Singleton<LevelGiftEventController>
{
    /// <summary>The boxes have been placed on their levels.</summary>
    public static event Action? BoxesPlaced;

    /// <summary>A box has been opened; tells its level.</summary>
    public static event Action<int>? BoxOpened;

    /// <summary>The time is over, whether or not boxes are left.</summary>
    public static event Action? TimeOver;

    private readonly WaitingGiftBoxes boxes = new();

    /// <summary>The boxes still to be won or opened, in the order of their levels.</summary>
    public IReadOnlyList<LevelGiftBox> GiftBoxes => boxes.All;

    /// <summary>The box that has been won and waits to be opened; null if none does.</summary>
    public LevelGiftBox? WonBox => boxes.Won;

    /// <param name="level">The level that earns the box.</param>
    internal LevelGiftBox? FindBox(int level) => boxes.FindByLevel(level);

    private static bool HasTimeLeft => LevelGiftEventClock.Instance.RemainingTime > 0;

    // ---- What the map still has to tell ----

    /// <summary>The boxes have been placed, and the player has not been told.</summary>
    public bool ShouldShowStartScreen =>
        HasTimeLeft && GiftBoxes.Count > 0 && WonBox is null && !StoredGiftEvent.IsAnnounced;

    public bool ShouldShowRewardScreen => WonBox is not null;

    /// <summary>The time is over, and boxes are left. One may have been won, and still be opened.</summary>
    public bool ShouldShowCloseScreen => !HasTimeLeft && GiftBoxes.Count > 0 && StoredGiftEvent.HasBoxes;

    // ---- The boxes are placed ----

    /// <summary>
    /// Puts the three boxes on levels drawn from their ranges. Nothing happens while there are other boxes.
    /// </summary>
    /// <param name="announced">Its id is 0 for the first event, which the cloud does not know.</param>
    public void PlaceBoxes(LevelGiftEventRow announced)
    {
        var timeLeft = DateText.Read(announced.EndDate) - Clock.UtcNow;
        if (StoredGiftEvent.HasBoxes || !IsUnlockedFor(announced) || timeLeft < EventTime.MinTimeLeft)
            return;
        var newBoxes = GiftBoxGenerator.CreateBoxes(announced);
        if (newBoxes.Count == 0)
            return;

        boxes.ReplaceWith(newBoxes);
        StoredGiftEvent.Store(announced, [.. newBoxes.Select(box => box.Level)], timeLeft);
        LevelGiftEventClock.Instance.StartTimer(timeLeft);
        GiftEventCounts.CountPlayer(announced.Id);
        Listeners.Call(BoxesPlaced);
    }

    private static bool IsUnlockedFor(LevelGiftEventRow announced)
    {
        var isFirstEvent = announced.Id == 0;
        return isFirstEvent || UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.LastLevelBeforeGifts;
    }

    /// <summary>
    /// Finds the boxes again after a new start of the game, for a player who takes over this device, and with each look
    /// for events: progress may have come from another device.
    /// </summary>
    public void ResumeEvent()
    {
        if (!StoredGiftEvent.HasBoxes)
            return;
        boxes.ReplaceWith(StoredGiftEvent.ReadBoxes() ?? []);
        // Levels may have been won meanwhile.
        MarkSkippedBoxes(boxes.KeepLastWon());

        if (GiftBoxes.Count == 0)
        {
            ClearEvent();
            return;
        }

        // If the time is over, the next return to the map tells so. The clock would do it once more, and shut the input
        // for that.
        var left = StoredGiftEvent.ReadAndCorrectTimeLeft();
        if (left > TimeSpan.Zero)
            LevelGiftEventClock.Instance.StartTimer(left);
    }

    /// <summary>
    /// If the player has won several boxes meanwhile, only the last one is opened. <see cref="LevelGiftEventClose"/>
    /// shows the skipped ones as closed, except that of wood if the one of silver was won, too: it counts as opened.
    /// </summary>
    private void MarkSkippedBoxes(List<LevelGiftBox> skipped)
    {
        var isSilverWon = WonBox is { GiftType: GiftBoxType.Silver } || skipped.Exists(IsOf(GiftBoxType.Silver));
        if (isSilverWon && skipped.Find(IsOf(GiftBoxType.Wood)) is { } wood)
            StoredGiftEvent.MarkAsOpened(wood);

        static Predicate<LevelGiftBox> IsOf(GiftBoxType type) => box => box.GiftType == type;
    }

    // ---- They are won and opened ----

    /// <summary>The player has won a level of the road for the first time.</summary>
    public void MarkLevelWon(int level)
    {
        if (HasTimeLeft && FindBox(level) is not null)
            boxes.MarkWon(level);
    }

    /// <summary>
    /// Pays what the won box holds, and takes it out of the event. Both are stored together, so no box pays twice.
    /// </summary>
    public void ClaimLevelGift()
    {
        if (WonBox is not { } box)
            return;
        RewardGiver.Give(box.Rewards);
        Remove(box);
        Listeners.Call(BoxOpened, box.Level);
    }

    private void Remove(LevelGiftBox box)
    {
        StoredGiftEvent.MarkAnnounced();
        StoredGiftEvent.UnreportedCount++;
        boxes.Remove(box);
        if (GiftBoxes.Count == 0)
            ClearEvent();
        else
            StoredGiftEvent.MarkAsOpened(box);
    }

    // ---- The event ends ----

    /// <summary>The event's clock calls this. If boxes are left, the map tells the player that they are lost.</summary>
    internal void HandleTimeOver()
    {
        MapQueue.RemoveAll(static one => one.Name == nameof(LevelGiftEventStart));
        Listeners.Call(TimeOver);
    }

    /// <summary>
    /// Forgets the boxes. The end and the number of the event stay stored, and its clock runs on. The cloud hears how
    /// many boxes were opened.
    /// </summary>
    public void ClearEvent()
    {
        StoredGiftEvent.ClearBoxes();
        boxes.Clear();
        if (StoredGiftEvent.UnreportedCount > 0)
            GiftEventCounts.ReportOpenedBoxes(shouldSearchForNextEvent: false);
    }

    /// <summary>For the developer panel: one box of gold on a level, without an event.</summary>
    internal void ShowSample(int level) => boxes.ReplaceWith([new LevelGiftBox(level, GiftBoxType.Gold, [])]);
}
