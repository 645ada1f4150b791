using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The running event for wins in a row, with what each of the three crowns brings.</summary>
public sealed class TrophyTournament
{
    public string startTime = "", endTime = "";
    public List<List<RewardDetails>> reward = [];

    public TrophyTournament()
    {
    }

    public TrophyTournament(string _startTime, string _endTime, List<List<RewardDetails>> _reward) => (startTime, endTime, reward) = (_startTime, _endTime, _reward);
}

/// <summary>
/// The event for wins in a row: crowns for one, three and five wins on new levels put powers on the next one. A lost level takes all.
/// The stored row of wins counts. The one that the map shows lags behind until the event's window has shown the change.
/// </summary>
public sealed class TrophyTournamentManager : Singleton<TrophyTournamentManager>
{
    /// <summary>Settings: the row of wins as "wins_last level", the new level that has been started, and what the player has been told or has looked at.</summary>
    internal const string StreakKey = "TrophyStatus", LevelKey = "TrophyLevelStatus", ToldKey = "TrophyTournamentPopup", StakeToldKey = "TrophyLoassPopup", BadgeKey = "badge_trophy",
        IdKey = "TrophyTournamentId";

    private const string StartedKey = "TrophyTournamentStarted", StartKey = "TrophyTournamentStartTime", EndKey = "TrophyTournamentEndTime",
        TrustedEndKey = "TrophyEventCompleteUnbiased", RewardKey = "TrophyTournamentStartReward";

    private const int SilverWins = 3, GoldWins = 5;

    /// <summary>What a crown can bring: all that a board can take as a level begins.</summary>
    public static readonly GameRewardType[] CrownRewards =
    [
        GameRewardType.Stripe, GameRewardType.Bomb, GameRewardType.RocketBoxPower, GameRewardType.Rainbow,
        GameRewardType.OneMove, GameRewardType.ThreeMove, GameRewardType.FiveMove,
    ];

    public TrophyTournament CurrentTournamentDetails = new();

    public bool isTrophyRunning;

    /// <summary>The row of wins that the map has shown last.</summary>
    public int TrophyStatusCount;

    /// <summary>The last level that has counted.</summary>
    public int TrophyLastLevel;

    /// <summary>The row of wins has just been lost; the map tells it.</summary>
    public bool isLossTrophy;

    /// <summary>Its window opens by itself on the map, not by its button.</summary>
    public bool isfromEpisodeScreen;

    /// <summary>It has begun (true) or ended.</summary>
    public static event Action<bool>? TrophyTournamentStartStopEvent;

    public void InvokeTrophyTournamentStartEvent() => Listeners.Call(TrophyTournamentStartStopEvent, true);

    public void InvokeTrophyTournamentCloseEvent() => Listeners.Call(TrophyTournamentStartStopEvent, false);

    /// <summary>Players who have come far enough take part.</summary>
    public static bool IsOpen => UserProfile.LastUnlokedLevel > FirebaseController.Instance.remoteConfig.trophy_tournament_min_level;

    /// <summary>The player can win crowns and lose them: the event runs, and there are new levels left.</summary>
    public static bool IsOn => IsOpen && Trophy_Timer.Instance.TrophyTime > 0 && !UserProfile.HasWonAll;

    // ---- The row of wins ----

    /// <summary>What the player's crown brings, also if the map has not shown it yet.</summary>
    public List<RewardDetails> CurrentRewards => RewardsOf(GetCurrentTrophyNO(true));

    /// <param name="crown">1 to 3.</param>
    public List<RewardDetails> RewardsOf(int crown) => CurrentTournamentDetails.reward.ElementAtOrDefault(crown - 1) ?? [];

    /// <summary>The level being played can end the player's row of wins.</summary>
    public bool isTrophyProgressStart => IsOn && GetTrophyStatus() > 0 && UserProfile.CurrentLevel == UserProfile.LastUnlokedLevel;

    /// <summary>The row of wins pays at the level being played, or about to be: the first one after those that have counted.</summary>
    public bool DoesCrownPay => UserProfile.RunningEvent.Length == 0 && IsOn && GetTrophyStatus() > 0
        && UserProfile.CurrentLevel > TrophyLastLevel && UserProfile.CurrentLevel >= UserProfile.LastUnlokedLevel;

    /// <summary>Which of the three crowns so many wins give; 0 for none.</summary>
    /// <param name="isUpdated">Those that are stored; if not, those that the map has shown last.</param>
    public int GetCurrentTrophyNO(bool isUpdated) => CrownOf(isUpdated ? GetTrophyStatus() : TrophyStatusCount);

    public bool isTrophyChange() => GetCurrentTrophyNO(false) != GetCurrentTrophyNO(true);

    public static int CrownOf(int wins) => wins < 1 ? 0 : wins < SilverWins ? 1 : wins < GoldWins ? 2 : 3;

    /// <summary>Wins in a row; stored as "wins_level".</summary>
    public int GetTrophyStatus()
    {
        var parts = Settings.GetText(StreakKey).Split('_');
        if (parts.Length < 2) return 0;
        TrophyLastLevel = parts[1].TryParseInt(0);
        return parts[0].TryParseInt(0);
    }

    public int GetLastTrophyLevel() => Settings.GetText(StreakKey).Split('_') is [_, var level, ..] ? level.TryParseInt(0) : 0;

    /// <summary>A level's record says how many wins the player had in a row.</summary>
    internal void NoteIn(LevelData record) => (record.TrophyEnabled, record.TrophyStatus) = Trophy_Timer.Instance.TrophyTime > 0 ? (1, GetTrophyStatus()) : (0, 0);

    /// <summary>A new level that was interrupted by closing the game counts as lost. The map tells it, as after any other loss.</summary>
    private void EndAbandonedRow()
    {
        var isLost = Settings.Has(LevelKey) && Settings.GetInt(LevelKey) >= UserProfile.LastUnlokedLevel;
        TrophyStatusCount = GetTrophyStatus();
        isLossTrophy = isLost && TrophyStatusCount > 0;
        if (isLost) Settings.Delete(StreakKey);
        Settings.Delete(LevelKey);
    }

    // ---- Beginning, going on, ending ----

    /// <summary>The player takes part.</summary>
    internal static bool HasStarted => Settings.GetInt(StartedKey) != 0;

    /// <summary>One runs, and the player may join it.</summary>
    public void StartTropyTournament(TrophyTournamentDetails row)
    {
        if (!IsOpen) return;
        UserProfile.instance.EndTrophyTournamentEvent();
        var end = DateText.Read(row.EndDate);
        var left = end - IpAddressManager.GetCurrentServerTime();
        if (left <= TimeSpan.Zero) return;
        Settings.SetInt(StartedKey, 1);
        Settings.SetText(StartKey, row.StartDate);
        Settings.SetText(EndKey, DateText.WriteForTables(end));
        Settings.SetText(RewardKey, row.Rewards);
        EventEnd.Store(TrustedEndKey, left);
        Run(left);
        DataBaseManager.instance.UpdateTrophyTournamentUserCount(row.Id);
        DataBaseManager.instance.UpdateUserTournamentCount("Trophy_Tournament");
    }

    /// <summary>After a new start of the game, once it is known how far the player has come.</summary>
    public void InitTrophyTournament()
    {
        EndAbandonedRow();
        if (!IsOpen || !Settings.Has(EndKey)) return;
        var left = EventEnd.TimeLeft(TrustedEndKey, Settings.GetText(EndKey));
        if (left > TimeSpan.Zero) Run(left);
        else End();
    }

    /// <summary>Nothing stays stored of the event.</summary>
    internal static void DeleteStored()
    {
        Settings.SetInt(StartedKey, 0);
        Settings.Delete(StartKey, EndKey, TrustedEndKey, RewardKey, ToldKey, StreakKey, BadgeKey);
    }

    private static List<RewardDetails> ReadCrown(string rewards) =>
        UserProfile.instance.GetRewardsFromString(rewards.Split(',')).FindAll(one => CrownRewards.Contains(one.Id) && one.Value > 0);

    private void Run(TimeSpan left)
    {
        CurrentTournamentDetails = new TrophyTournament(Settings.GetText(StartKey), Settings.GetText(EndKey), [.. Settings.GetText(RewardKey).Split(';').Select(ReadCrown)]);
        isTrophyRunning = true;
        TournamentManager.Instance.Activate(TournamentTypes.TrophyTournament);
        Trophy_Timer.Instance.TrophyTime = left.TotalSeconds;
        Trophy_Timer.Instance.StartTrophyTimer();
        InvokeTrophyTournamentStartEvent();
    }

    internal void End()
    {
        EpisodeScreenManager.ForgetEntries(static one => one.name.StartsWith("Trophy", StringComparison.Ordinal));
        var stack = StackManager.instance;
        if (stack != null && stack.PeekScreenName() == "TrophyTournament") stack.OnBackButtonPressed(true);
        UserProfile.instance.EndTrophyTournamentEvent();
        InvokeTrophyTournamentCloseEvent();
    }

    // ---- What happens in the world behind the game ----

    protected override void OnEnable() => EventSection.EndChanged += OnEndChanged;

    protected override void OnDisable() => EventSection.EndChanged -= OnEndChanged;

    private void OnEndChanged(string table, DateTime end)
    {
        if (table != DataBaseManager.StreakTable || !isTrophyRunning) return;
        var left = end - IpAddressManager.GetCurrentServerTime();
        EventEnd.Store(TrustedEndKey, left);
        Trophy_Timer.Instance.TrophyTime = left.TotalSeconds;
        Trophy_Timer.Instance.StartTrophyTimer();
    }
}
