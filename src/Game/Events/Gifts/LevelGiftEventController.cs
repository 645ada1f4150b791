using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

public enum GiftboxType
{
    Wood = 0,
    Silver = 1,
    Gold = 2,
    ThemeReward = 3,
    None = 4,
}

/// <summary>A box that the first win of its level earns. It stands on the button of the next level, and all texts name that one.</summary>
public sealed class LevelGiftEventRewards(int level, GiftboxType type, List<RewardDetails> rewards)
{
    public int Level = level;
    public GiftboxType GiftType = type;
    public List<RewardDetails> Rewards = rewards;

    public LevelGiftEventRewards() : this(0, GiftboxType.Wood, [])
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

    private static readonly GiftboxType[] Boxes = [GiftboxType.Wood, GiftboxType.Silver, GiftboxType.Gold];

    public string GiftEventLevels = "", GiftEventRewards = "", GiftEventCompletionTime = "";

    /// <summary>The boxes still to be won or opened, in the order of their levels.</summary>
    public List<LevelGiftEventRewards> lstLevelGiftDetails = [];

    /// <summary>What the map still has to show.</summary>
    public bool doShowStartScreen, doShowRewardScreen, doShowCloseScreen;

    /// <summary>The level of the box that has been won and waits to be opened.</summary>
    private string rewardForLevel = Gone;

    public static event Action? OnLevelGiftEventStarted, OnLevelGiftEventCompleted, OnLevelGiftTimerStopped;

    /// <summary>Hears the level of a box that was opened.</summary>
    public static event Action<string>? OnLevelGiftCollected;

    /// <summary>Wins earn boxes only as long as there is time.</summary>
    private static bool IsRunning => LevelGiftEventTimerController.Instance.RemainingTime > 0;

    protected override void OnEnable() => ReadStored();

    /// <summary>The number of the event's row; "0" for the first one, which needs none.</summary>
    internal static string StoredId
    {
        get => Settings.GetText(IdKey, Gone);
        set => Settings.SetText(IdKey, value);
    }

    /// <summary>Boxes are placed.</summary>
    internal static bool HasStored => Settings.GetText(LevelsKey).Length > 0;

    /// <summary>Boxes that have been opened and not been reported.</summary>
    internal static int Collected
    {
        get => Settings.GetInt(CollectedKey);
        set => Settings.SetInt(CollectedKey, value);
    }

    private void ReadStored() => (GiftEventLevels, GiftEventRewards, GiftEventCompletionTime) =
        (Settings.GetText(LevelsKey), Settings.GetText(RewardsKey), Settings.GetText(EndKey));

    // ---- Start ----

    /// <summary>Puts the three boxes on levels drawn from the ranges ("least_most"). Rewards and end have been set before.</summary>
    public void AssignLevelGiftEvent(string Level_CapLimit_1, string Level_CapLimit_2, string Level_CapLimit_3,
        int GiftEventId, double duration, bool doAllowGift)
    {
        var newest = UserProfile.LastUnlokedLevel;
        if (GiftEventLevels.Length > 0 || !(doAllowGift || newest > FirebaseController.Instance.remoteConfig.gift_tournament_min_level)) return;
        string[] ranges = [Level_CapLimit_1, Level_CapLimit_2, Level_CapLimit_3];
        var rewards = GiftEventRewards.Split(';');
        if (rewards.Length != Boxes.Length || !Array.TrueForAll(ranges, range => range.Contains('_')))
        {
            Log.Warn($"Gifts {GiftEventId} need three ranges and three lists of rewards: \"{string.Join("\", \"", ranges)}\" and \"{GiftEventRewards}\"");
            return;
        }

        var levels = Array.ConvertAll(ranges, range => newest + Draw(range));
        if (!IsLastGiftLevelInEpisode(levels[^1])) return;
        var left = DateText.Read(GiftEventCompletionTime) - IpAddressManager.GetCurrentServerTime();
        if (left < DataBaseManager.ShortestEvent)
        {
            if (!doShowRewardScreen) CallOnGiftTimerComplete();
            return;
        }

        lstLevelGiftDetails = [.. Boxes.Select((box, i) => new LevelGiftEventRewards(levels[i], box, RewardRow.Read(rewards[i])))];
        GiftEventLevels = string.Join(',', levels.Select(Write));
        Settings.SetText(LevelsKey, GiftEventLevels);
        Settings.SetText(EndKey, GiftEventCompletionTime);
        Settings.SetText(RewardsKey, GiftEventRewards);
        EventEnd.Store(TrustedEndKey, TimeSpan.FromHours(duration));
        Run(left);
        if (GiftEventId >= 1)
        {
            DataBaseManager.instance.UpdateUserTournamentCount("Gift_Tournament");
            DataBaseManager.instance.UpdateGiftEventUserCount(GiftEventId);
        }

        doShowStartScreen = true;
        Listeners.Call(OnLevelGiftEventStarted);
    }

    /// <summary>Whether the game has the level on which such a box stands.</summary>
    public static bool IsLastGiftLevelInEpisode(int lastGiftLevel) => UserProfile.TotalLevels >= lastGiftLevel + 1;

    private static int Draw(string range)
    {
        var parts = range.Split('_');
        var (least, most) = (parts[0].TryParseInt(0), parts[1].TryParseInt(0));
        return most > least ? Chance.Range(least, most) : least;
    }

    private static void Run(TimeSpan left)
    {
        LevelGiftEventTimerController.Instance.RemainingTime = left.TotalSeconds;
        LevelGiftEventTimerController.Instance.StartTimer();
    }

    /// <summary>The player has heard of the boxes, or holds the first of them.</summary>
    internal void NoteTold()
    {
        doShowStartScreen = false;
        Settings.SetText(ToldKey, GiftEventCompletionTime);
    }

    // ---- Going on after a new start of the game, or with progress from another device ----

    public void InitLevelGiftEvent()
    {
        ReadStored();
        if (GiftEventLevels.Length == 0) return;
        var (levels, rewards) = (GiftEventLevels.Split(','), GiftEventRewards.Split(';'));
        if (levels.Length != Boxes.Length || rewards.Length != Boxes.Length)
        {
            CallOnGiftTimerComplete();
            return;
        }

        FindBoxes(levels, rewards);
        if (lstLevelGiftDetails.Count == 0)
        {
            if (!doShowRewardScreen) CallOnGiftTimerComplete();
            return;
        }

        GiftEventLevels = string.Join(',', levels);
        Settings.SetText(LevelsKey, GiftEventLevels);
        var left = EventEnd.TimeLeft(TrustedEndKey, GiftEventCompletionTime);
        if (left > TimeSpan.Zero)
        {
            // The game was closed before it could be told of.
            doShowStartScreen = !doShowRewardScreen && Settings.GetText(ToldKey) != GiftEventCompletionTime;
            Run(left);
        }
        else doShowCloseScreen = true;
    }

    /// <summary>A box whose level lies behind the player has been won. Of several only the best one is given.</summary>
    private void FindBoxes(string[] levels, string[] rewards)
    {
        var isWon = false;
        lstLevelGiftDetails = [];
        for (var i = 0; i < Boxes.Length; i++)
        {
            var level = levels[i].TryParseInt(0);
            if (level <= 0) continue;
            if (level < UserProfile.LastUnlokedLevel)
            {
                if (isWon) lstLevelGiftDetails.Clear();
                // The box of wood shows as opened; one of silver that gold has overtaken shows as closed.
                if (isWon && Boxes[i] == GiftboxType.Silver) levels[0] = Gone;
                isWon = doShowRewardScreen = true;
                rewardForLevel = levels[i];
            }

            lstLevelGiftDetails.Add(new LevelGiftEventRewards(level, Boxes[i], RewardRow.Read(rewards[i])));
        }
    }

    // ---- Winning and opening ----

    /// <param name="levelNo">Was won for the first time just now.</param>
    public void CheckIfGiftLevelCompleted(int levelNo)
    {
        if (!IsRunning || !CheckIfGiftLevel(levelNo)) return;
        doShowRewardScreen = true;
        rewardForLevel = Write(levelNo);
    }

    public bool CheckIfGiftLevel(int levelNo) => BoxOf(levelNo) is not null;

    public GiftboxType GetNextGiftBoxType(int levelNo) => BoxOf(levelNo)?.GiftType ?? GiftboxType.None;

    /// <param name="levelNo">Empty for the box that was won last.</param>
    public LevelGiftEventRewards? GetCompletedLevelRewardDetails(string levelNo) =>
        BoxOf((levelNo.Length == 0 ? rewardForLevel : levelNo).TryParseInt(0));

    private LevelGiftEventRewards? BoxOf(int level) => lstLevelGiftDetails.Find(box => box.Level == level);

    /// <summary>Pays what the box holds and takes it out of the event, both or neither.</summary>
    public void ClaimLevelGift()
    {
        if (GetCompletedLevelRewardDetails("") is not { } box) return;
        RewardRow.Pay(box.Rewards);
        Collected++;
        lstLevelGiftDetails.Remove(box);
        if (lstLevelGiftDetails.Count == 0)
        {
            CallOnGiftTimerComplete();
        }
        else
        {
            GiftEventLevels = string.Join(',', GiftEventLevels.Split(',').Select(level => level == rewardForLevel ? Gone : level));
            Settings.SetText(LevelsKey, GiftEventLevels);
        }

        Listeners.Call(OnLevelGiftCollected, rewardForLevel);
    }

    // ---- The end ----

    /// <summary>The time is over. Boxes that nobody has won are lost; without one there is nothing to tell.</summary>
    public void OnTimerStopped()
    {
        EpisodeScreenManager.ForgetEntries(static one => one.name == nameof(LevelGiftEventStart));
        doShowStartScreen = false;
        doShowCloseScreen |= lstLevelGiftDetails.Count > 0;
        Listeners.Call(OnLevelGiftTimerStopped);
        if (lstLevelGiftDetails.Count > 0) Listeners.Call(OnLevelGiftEventCompleted);
    }

    /// <summary>Forgets the event. Its stored end stays: no new one begins before it.</summary>
    public void CallOnGiftTimerComplete()
    {
        Settings.SetText(LevelsKey, "");
        Settings.SetText(RewardsKey, "");
        lstLevelGiftDetails = [];
        GiftEventCompletionTime = GiftEventLevels = GiftEventRewards = "";
        doShowRewardScreen = doShowCloseScreen = doShowStartScreen = false;
        if (Collected > 0) DataBaseManager.instance.UpdateGiftEventCompleteUser(StoredId, false);
    }

    private static string Write(int level) => level.ToString(CultureInfo.InvariantCulture);
}

/// <summary>The time left of the gift boxes. Above 0 means that they are running.</summary>
public sealed class LevelGiftEventTimerController : DeadlineTimer<LevelGiftEventTimerController>
{
    public double RemainingTime
    {
        get => SecondsLeft;
        set => SecondsLeft = value;
    }

    /// <summary>The time as hours, minutes and seconds, once a second.</summary>
    public static event Action<string>? OnLevelGiftTimerUpdateEvent;

    public void StartTimer() => StartCountdown();

    public void StopTimer() => Clear();

    protected override void OnTick(TimeSpan left)
    {
        Listeners.Call(OnLevelGiftTimerUpdateEvent, Countdown.Write(left));
        if (left <= TimeSpan.Zero) LevelGiftEventController.Instance.OnTimerStopped();
    }
}

/// <summary>Shows that time.</summary>
public sealed class LevelGiftEventTimer : TimeText
{
    protected override double SecondsLeft => LevelGiftEventTimerController.Instance.RemainingTime;

    protected override void Listen(bool listens)
    {
        if (listens) LevelGiftEventTimerController.OnLevelGiftTimerUpdateEvent += Show;
        else LevelGiftEventTimerController.OnLevelGiftTimerUpdateEvent -= Show;
    }
}
