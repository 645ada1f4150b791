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
    public int Level = level;
    public GiftBoxType GiftType = type;
    public List<RewardItem> Rewards = rewards;

    public LevelGiftBox() : this(0, GiftBoxType.Wood, [])
    {
    }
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

    public string GiftEventLevels = "", GiftEventRewards = "", GiftEventCompletionTime = "";

    /// <summary>The boxes still to be won or opened, in the order of their levels.</summary>
    public List<LevelGiftBox> GiftBoxes = [];

    /// <summary>What the map still has to show.</summary>
    public bool ShouldShowStartScreen, ShouldShowRewardScreen, ShouldShowCloseScreen;

    /// <summary>The level of the box that has been won and waits to be opened.</summary>
    private string wonLevel = Gone;

    public static event Action? OnLevelGiftEventStarted, OnLevelGiftEventEnded, OnLevelGiftTimerStopped;

    /// <summary>Hears the level of a box that was opened.</summary>
    public static event Action<string>? OnLevelGiftCollected;

    /// <summary>Wins earn boxes only as long as there is time.</summary>
    private static bool IsRunning => LevelGiftEventClock.Instance.RemainingTime > 0;

    protected override void OnEnable() => ReadStored();

    /// <summary>The number of the event's row; "0" for the first one, which needs none.</summary>
    internal static string StoredId
    {
        get => Settings.GetText(IdKey, Gone);
        set => Settings.SetText(IdKey, value);
    }

    /// <summary>Boxes are placed.</summary>
    internal static bool HasBoxes => Settings.GetText(LevelsKey).Length > 0;

    /// <summary>Boxes that have been opened and not been reported.</summary>
    internal static int UnreportedCount
    {
        get => Settings.GetInt(CollectedKey);
        set => Settings.SetInt(CollectedKey, value);
    }

    private void ReadStored() => (GiftEventLevels, GiftEventRewards, GiftEventCompletionTime) =
        (Settings.GetText(LevelsKey), Settings.GetText(RewardsKey), Settings.GetText(EndKey));

    // ---- Start ----

    /// <summary>Puts the three boxes on levels drawn from the ranges ("least_most"). Rewards and end have been set before.</summary>
    public void PlaceBoxes(string woodRange, string silverRange, string goldRange,
        int eventId, double duration, bool ignoresMinimumLevel)
    {
        var newest = UserProfile.LastUnlockedLevel;
        if (GiftEventLevels.Length > 0 || !(ignoresMinimumLevel || newest > FirebaseController.Instance.Config.gift_tournament_min_level)) return;
        string[] ranges = [woodRange, silverRange, goldRange];
        var rewards = GiftEventRewards.Split(';');
        if (rewards.Length != Boxes.Length || !Array.TrueForAll(ranges, range => range.Contains('_')))
        {
            Log.Warn($"Gifts {eventId} need three ranges and three lists of rewards: \"{string.Join("\", \"", ranges)}\" and \"{GiftEventRewards}\"");
            return;
        }

        var levels = Array.ConvertAll(ranges, range => newest + Draw(range));
        if (!HasLevelForBox(levels[^1])) return;
        var left = DateText.Read(GiftEventCompletionTime) - CloudSession.GetUtcNow();
        if (left < CloudGateway.ShortestEvent)
        {
            if (!ShouldShowRewardScreen) ForgetEvent();
            return;
        }

        GiftBoxes = [.. Boxes.Select((box, i) => new LevelGiftBox(levels[i], box, RewardStrip.Read(rewards[i])))];
        GiftEventLevels = string.Join(',', levels.Select(Write));
        Settings.SetText(LevelsKey, GiftEventLevels);
        Settings.SetText(EndKey, GiftEventCompletionTime);
        Settings.SetText(RewardsKey, GiftEventRewards);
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
        LevelGiftEventClock.Instance.RemainingTime = left.TotalSeconds;
        LevelGiftEventClock.Instance.StartTimer();
    }

    /// <summary>The player has heard of the boxes, or holds the first of them.</summary>
    internal void NoteTold()
    {
        ShouldShowStartScreen = false;
        Settings.SetText(ToldKey, GiftEventCompletionTime);
    }

    // ---- Going on after a new start of the game, or with progress from another device ----

    public void ResumeEvent()
    {
        ReadStored();
        if (GiftEventLevels.Length == 0) return;
        var (levels, rewards) = (GiftEventLevels.Split(','), GiftEventRewards.Split(';'));
        if (levels.Length != Boxes.Length || rewards.Length != Boxes.Length)
        {
            ForgetEvent();
            return;
        }

        FindBoxes(levels, rewards);
        if (GiftBoxes.Count == 0)
        {
            if (!ShouldShowRewardScreen) ForgetEvent();
            return;
        }

        GiftEventLevels = string.Join(',', levels);
        Settings.SetText(LevelsKey, GiftEventLevels);
        var left = EventEnd.TimeLeft(TrustedEndKey, GiftEventCompletionTime);
        if (left > TimeSpan.Zero)
        {
            // The game was closed before it could be told of.
            ShouldShowStartScreen = !ShouldShowRewardScreen && Settings.GetText(ToldKey) != GiftEventCompletionTime;
            Run(left);
        }
        else ShouldShowCloseScreen = true;
    }

    /// <summary>A box whose level lies behind the player has been won. Of several only the best one is given.</summary>
    private void FindBoxes(string[] levels, string[] rewards)
    {
        var isWon = false;
        GiftBoxes = [];
        for (var i = 0; i < Boxes.Length; i++)
        {
            var level = levels[i].ToIntOrDefault(0);
            if (level <= 0) continue;
            if (level < UserProfile.LastUnlockedLevel)
            {
                if (isWon) GiftBoxes.Clear();
                // The box of wood shows as opened; one of silver that gold has overtaken shows as closed.
                if (isWon && Boxes[i] == GiftBoxType.Silver) levels[0] = Gone;
                isWon = ShouldShowRewardScreen = true;
                wonLevel = levels[i];
            }

            GiftBoxes.Add(new LevelGiftBox(level, Boxes[i], RewardStrip.Read(rewards[i])));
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

    private LevelGiftBox? BoxOf(int level) => GiftBoxes.Find(box => box.Level == level);

    /// <summary>Pays what the box holds and takes it out of the event, both or neither.</summary>
    public void ClaimLevelGift()
    {
        if (GetWonBox("") is not { } box) return;
        RewardStrip.Pay(box.Rewards);
        UnreportedCount++;
        GiftBoxes.Remove(box);
        if (GiftBoxes.Count == 0)
        {
            ForgetEvent();
        }
        else
        {
            GiftEventLevels = string.Join(',', GiftEventLevels.Split(',').Select(level => level == wonLevel ? Gone : level));
            Settings.SetText(LevelsKey, GiftEventLevels);
        }

        Listeners.Call(OnLevelGiftCollected, wonLevel);
    }

    // ---- The end ----

    /// <summary>The time is over. Boxes that nobody has won are lost; without one there is nothing to tell.</summary>
    public void OnTimerStopped()
    {
        MapController.ForgetEntries(static one => one.Name == nameof(LevelGiftEventStart));
        ShouldShowStartScreen = false;
        ShouldShowCloseScreen |= GiftBoxes.Count > 0;
        Listeners.Call(OnLevelGiftTimerStopped);
        if (GiftBoxes.Count > 0) Listeners.Call(OnLevelGiftEventEnded);
    }

    /// <summary>Forgets the event. Its stored end stays: no new one begins before it.</summary>
    public void ForgetEvent()
    {
        Settings.SetText(LevelsKey, "");
        Settings.SetText(RewardsKey, "");
        GiftBoxes = [];
        GiftEventCompletionTime = GiftEventLevels = GiftEventRewards = "";
        ShouldShowRewardScreen = ShouldShowCloseScreen = ShouldShowStartScreen = false;
        if (UnreportedCount > 0) CloudGateway.Instance.ReportOpenedGifts(StoredId, false);
    }

    private static string Write(int level) => level.ToString(CultureInfo.InvariantCulture);
}

/// <summary>The time left of the gift boxes. Above 0 means that they are running.</summary>
public sealed class LevelGiftEventClock : DeadlineClock<LevelGiftEventClock>
{
    public double RemainingTime
    {
        get => SecondsLeft;
        set => SecondsLeft = value;
    }

    /// <summary>The time as hours, minutes and seconds, once a second.</summary>
    public static event Action<string>? Ticked;

    public void StartTimer() => StartCountdown();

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
