using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

public enum GiftBoxType
{
    Wood = 0,
    Silver = 1,
    Gold = 2,
    ThemeReward = 3,
    None = 4,
}

/// <summary>A box that the first win of its level earns. It stands on the button of the next level, and all texts name that one.</summary>
public sealed class LevelGiftBox(int level, GiftBoxType type, List<RewardItem> rewards)
{
    public int Level { get; } = level;

    public GiftBoxType GiftType { get; } = type;

    public List<RewardItem> Rewards { get; } = rewards;
}

/// <summary>
/// Three gift boxes on coming levels, for a limited time. What is stored about them is the levels and the rewards; a box that is
/// gone has level "0".
/// </summary>
public sealed class LevelGiftEventController : Singleton<LevelGiftEventController>
{
    /// <summary>Settings keys: until when the boxes stand there, and that the first ones have been placed without a connection.</summary>
    internal const string EndKey = "GiftEventCompleteTime", OfflineKey = "GiftEventOffline";

    private const string IdKey = "GiftEventId", LevelsKey = "GiftEventLevels", RewardsKey = "GiftEventRewards",
        TrustedEndKey = "GiftEventCompleteUnbiased", CollectedKey = "CompletedGifts", ToldKey = "GiftEventTold", Gone = "0";

    private static readonly GiftBoxType[] Boxes = [GiftBoxType.Wood, GiftBoxType.Silver, GiftBoxType.Gold];

    private List<LevelGiftBox> boxes = [];

    /// <summary>The boxes still to be won or opened, in the order of their levels.</summary>
    public IReadOnlyList<LevelGiftBox> GiftBoxes => boxes;

    /// <summary>The levels of the three boxes as they are stored, divided by ","; empty without an event.</summary>
    public static string GiftEventLevels
    {
        get => Settings.GetText(LevelsKey);
        private set => Settings.SetText(LevelsKey, value);
    }

    /// <summary>The boxes have been placed, and the map still has to announce them.</summary>
    public bool ShouldShowStartScreen { get; private set; }

    /// <summary>A box has been won, and the map still has to open it.</summary>
    public bool ShouldShowRewardScreen { get; private set; }

    /// <summary>The time is over, and the map still has to say so.</summary>
    public bool ShouldShowCloseScreen { get; private set; }

    /// <summary>The level of the box that has been won and waits to be opened.</summary>
    private string wonLevel = Gone;

    public static event Action? OnLevelGiftEventStarted, OnLevelGiftEventEnded, OnLevelGiftTimerStopped;

    /// <summary>Hears the level of a box that was opened.</summary>
    public static event Action<string>? OnLevelGiftCollected;

    /// <summary>Wins earn boxes only as long as there is time.</summary>
    private static bool IsRunning => LevelGiftEventClock.Instance.RemainingTime > 0;

    /// <summary>The number of the event's row; "0" for the first one, which needs none.</summary>
    internal static string StoredId
    {
        get => Settings.GetText(IdKey, Gone);
        private set => Settings.SetText(IdKey, value);
    }

    /// <summary>Boxes are placed.</summary>
    internal static bool HasBoxes => GiftEventLevels.Length > 0;

    /// <summary>Boxes that have been opened and not been reported.</summary>
    internal static int UnreportedCount
    {
        get => Settings.GetInt(CollectedKey);
        private set => Settings.SetInt(CollectedKey, value);
    }

    /// <summary>The cloud has counted the opened boxes.</summary>
    internal static void NoteReported() => UnreportedCount = 0;

    // ---- Start ----

    /// <summary>Puts the three boxes on levels drawn from their ranges.</summary>
    /// <param name="ranges">How far ahead the box of wood, silver and gold may stand: "least_most" levels.</param>
    /// <param name="rewardLists">What the three boxes hold, divided by ";".</param>
    /// <param name="end">In UTC, as the cloud's tables write it.</param>
    /// <param name="eventId">The number of the event's row; 0 for the first event, which has none.</param>
    /// <param name="duration">Hours.</param>
    public void PlaceBoxes(string[] ranges, string rewardLists, string end, int eventId, double duration, bool ignoresMinimumLevel)
    {
        var newest = UserProfile.LastUnlockedLevel;
        if (HasBoxes || !(ignoresMinimumLevel || newest > FirebaseController.Instance.Config.gift_tournament_min_level)) return;
        var rewards = rewardLists.Split(';');
        if (rewards.Length != Boxes.Length || !Array.TrueForAll(ranges, range => range.Contains('_')))
        {
            Log.Warn($"Gifts {eventId} need three ranges and three lists of rewards: \"{string.Join("\", \"", ranges)}\" and \"{rewardLists}\"");
            return;
        }

        var levels = Array.ConvertAll(ranges, range => newest + Draw(range));
        if (!HasLevelForBox(levels[^1])) return;
        var left = DateText.Read(end) - CloudSession.GetUtcNow();
        if (left < CloudGateway.ShortestEvent)
        {
            if (!ShouldShowRewardScreen) ForgetEvent();
            return;
        }

        boxes = [.. Boxes.Select((box, i) => new LevelGiftBox(levels[i], box, RewardStrip.Read(rewards[i])))];
        StoredId = Write(eventId);
        GiftEventLevels = string.Join(',', levels.Select(Write));
        Settings.SetText(EndKey, end);
        Settings.SetText(RewardsKey, rewardLists);
        EventEnd.Store(TrustedEndKey, TimeSpan.FromHours(duration));
        Run(left);
        if (eventId >= 1)
        {
            CloudGateway.Instance.CountBegunEvent("Gift_Tournament");
            CloudGateway.Instance.CountGiftEventPlayer(eventId);
        }

        ShouldShowStartScreen = true;
        Listeners.Call(OnLevelGiftEventStarted);
    }

    /// <summary>Whether the game has the level on which such a box stands.</summary>
    public static bool HasLevelForBox(int lastGiftLevel) => UserProfile.TotalLevels >= lastGiftLevel + 1;

    private static int Draw(string range)
    {
        var parts = range.Split('_');
        var (least, most) = (parts[0].ToIntOrDefault(0), parts[1].ToIntOrDefault(0));
        return most > least ? Chance.Range(least, most) : least;
    }

    private static void Run(TimeSpan left)
    {
        LevelGiftEventClock.Instance.StartTimer(left);
    }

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

    /// <summary>The player has heard that the time is over.</summary>
    internal void NoteEndShown() => ShouldShowCloseScreen = false;

    // ---- Going on after a new start of the game, or with progress from another device ----

    public void ResumeEvent()
    {
        if (!HasBoxes) return;
        var (levels, rewards, end) = (GiftEventLevels.Split(','), Settings.GetText(RewardsKey).Split(';'), Settings.GetText(EndKey));
        if (levels.Length != Boxes.Length || rewards.Length != Boxes.Length)
        {
            ForgetEvent();
            return;
        }

        FindBoxes(levels, rewards);
        if (boxes.Count == 0)
        {
            if (!ShouldShowRewardScreen) ForgetEvent();
            return;
        }

        GiftEventLevels = string.Join(',', levels);
        var left = EventEnd.TimeLeft(TrustedEndKey, end);
        if (left > TimeSpan.Zero)
        {
            // The game was closed before it could be told of.
            ShouldShowStartScreen = !ShouldShowRewardScreen && Settings.GetText(ToldKey) != end;
            Run(left);
        }
        else ShouldShowCloseScreen = true;
    }

    /// <summary>A box whose level lies behind the player has been won. Of several only the best one is given.</summary>
    private void FindBoxes(string[] levels, string[] rewards)
    {
        var isWon = false;
        boxes = [];
        for (var i = 0; i < Boxes.Length; i++)
        {
            var level = levels[i].ToIntOrDefault(0);
            if (level <= 0) continue;
            if (level < UserProfile.LastUnlockedLevel)
            {
                if (isWon) boxes.Clear();
                // The box of wood shows as opened; one of silver that gold has overtaken shows as closed.
                if (isWon && Boxes[i] == GiftBoxType.Silver) levels[0] = Gone;
                isWon = ShouldShowRewardScreen = true;
                wonLevel = levels[i];
            }

            boxes.Add(new LevelGiftBox(level, Boxes[i], RewardStrip.Read(rewards[i])));
        }
    }

    // ---- Winning and opening ----

    /// <param name="levelNumber">Was won for the first time just now.</param>
    public void NoteWonLevel(int levelNumber)
    {
        if (!IsRunning || !IsGiftLevel(levelNumber)) return;
        ShouldShowRewardScreen = true;
        wonLevel = Write(levelNumber);
    }

    public bool IsGiftLevel(int levelNumber) => BoxOf(levelNumber) is not null;

    public GiftBoxType GetBoxType(int levelNumber) => BoxOf(levelNumber)?.GiftType ?? GiftBoxType.None;

    /// <param name="levelNumber">Empty for the box that was won last.</param>
    public LevelGiftBox? GetWonBox(string levelNumber) =>
        BoxOf((levelNumber.Length == 0 ? wonLevel : levelNumber).ToIntOrDefault(0));

    internal LevelGiftBox? BoxOf(int level) => boxes.Find(box => box.Level == level);

    /// <summary>Pays what the box holds and takes it out of the event, both or neither.</summary>
    public void ClaimLevelGift()
    {
        if (GetWonBox("") is not { } box) return;
        RewardStrip.Pay(box.Rewards);
        UnreportedCount++;
        boxes.Remove(box);
        if (boxes.Count == 0) ForgetEvent();
        else GiftEventLevels = string.Join(',', GiftEventLevels.Split(',').Select(level => level == wonLevel ? Gone : level));

        Listeners.Call(OnLevelGiftCollected, wonLevel);
    }

    // ---- The end ----

    /// <summary>The time is over. Boxes that nobody has won are lost; without one there is nothing to tell.</summary>
    public void OnTimerStopped()
    {
        MapController.ForgetEntries(static one => one.Name == nameof(LevelGiftEventStart));
        ShouldShowStartScreen = false;
        ShouldShowCloseScreen |= boxes.Count > 0;
        Listeners.Call(OnLevelGiftTimerStopped);
        if (boxes.Count > 0) Listeners.Call(OnLevelGiftEventEnded);
    }

    /// <summary>Forgets the event. Its stored end stays: no new one begins before it.</summary>
    public void ForgetEvent()
    {
        GiftEventLevels = "";
        Settings.SetText(RewardsKey, "");
        boxes = [];
        ShouldShowRewardScreen = ShouldShowCloseScreen = ShouldShowStartScreen = false;
        if (UnreportedCount > 0) CloudGateway.Instance.ReportOpenedGifts(StoredId, false);
    }

    /// <summary>For the developer panel: one box of gold on a level, without an event.</summary>
    internal void ShowSample(int level)
    {
        boxes = [new LevelGiftBox(level, GiftBoxType.Gold, [])];
        ShouldShowStartScreen = false;
    }

    private static string Write(int level) => level.ToString(CultureInfo.InvariantCulture);
}

/// <summary>The time left of the gift boxes. Above 0 means that they are running.</summary>
public sealed class LevelGiftEventClock : DeadlineClock<LevelGiftEventClock>
{
    /// <summary>The time as hours, minutes and seconds, once a second.</summary>
    public static event Action<string>? Ticked;

    public void StopTimer() => Clear();

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(Ticked, Countdown.Write(left));
        if (left <= TimeSpan.Zero) LevelGiftEventController.Instance.OnTimerStopped();
    }
}

/// <summary>Shows that time.</summary>
public sealed class LevelGiftEventTimer : EventTimer
{
    protected override double SecondsLeft => LevelGiftEventClock.Instance.RemainingTime;

    protected override void Listen(bool listens)
    {
        if (listens) LevelGiftEventClock.Ticked += Show;
        else LevelGiftEventClock.Ticked -= Show;
    }
}
