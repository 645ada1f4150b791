using Pelloria.Engine;

namespace Pelloria.Game;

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

    /// <summary>What each of the three crowns brings.</summary>
    private List<List<RewardItem>> crownRewards = [];

    public bool IsRunning { get; private set; }

    /// <summary>The row of wins that the map has shown last.</summary>
    public int ShownWins { get; private set; }

    /// <summary>The row of wins has just been lost; the map tells it.</summary>
    public bool IsStreakLost { get; private set; }

    internal FullStreak FullStreak { get; } = new();

    /// <summary>It has begun (true) or ended.</summary>
    public static event Action<bool>? OnRunningChanged;

    public void AnnounceStart() => Listeners.Call(OnRunningChanged, true);

    public void AnnounceEnd() => Listeners.Call(OnRunningChanged, false);

    /// <summary>Players who have come far enough take part.</summary>
    public static bool IsUnlocked => UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.trophy_tournament_min_level;

    /// <summary>The player can win crowns and lose them: the event runs, and there are new levels left.</summary>
    public static bool CanWinCrowns => IsUnlocked && TrophyClock.Instance.RemainingTime > 0 && !UserProfile.HasWonAll;

    // ---- The row of wins ----

    /// <summary>What the player's crown brings, also if the map has not shown it yet.</summary>
    public List<RewardItem> CurrentRewards => RewardsOf(GetCrown(true));

    /// <param name="crown">1 to 3.</param>
    public List<RewardItem> RewardsOf(int crown) => crownRewards.ElementAtOrDefault(crown - 1) ?? [];

    /// <summary>The level being played can end the player's row of wins.</summary>
    public bool IsStreakAtStake => CanWinCrowns && GetWins() > 0 && UserProfile.CurrentLevel == UserProfile.LastUnlockedLevel;

    /// <summary>The row of wins pays at the level being played, or about to be: the first one after those that have counted.</summary>
    public bool DoesCrownPay => UserProfile.PlayedEventName.Length == 0 && CanWinCrowns && GetWins() > 0
        && UserProfile.CurrentLevel > LastCountedLevel && UserProfile.CurrentLevel >= UserProfile.LastUnlockedLevel;

    /// <summary>Which of the three crowns so many wins give; 0 for none.</summary>
    /// <param name="isStored">Those that are stored; if not, those that the map has shown last.</param>
    public int GetCrown(bool isStored) => CrownOf(isStored ? GetWins() : ShownWins);

    public bool HasCrownChanged() => GetCrown(false) != GetCrown(true);

    public static int CrownOf(int wins) => wins < 1 ? 0 : wins < SilverWins ? 1 : wins < GoldWins ? 2 : 3;

    /// <summary>Wins in a row; stored as "wins_level".</summary>
    public int GetWins()
    {
        var parts = Settings.GetText(StreakKey).Split('_');
        return parts.Length < 2 ? 0 : parts[0].ToIntOrDefault(0);
    }

    /// <summary>The last level that has counted; 0 without a row of wins.</summary>
    public int LastCountedLevel => Settings.GetText(StreakKey).Split('_') is [_, var level, ..] ? level.ToIntOrDefault(0) : 0;

    /// <summary>A level's record says how many wins the player had in a row.</summary>
    internal void NoteIn(LevelRecord record) => (record.TrophyEnabled, record.TrophyStatus) = TrophyClock.Instance.RemainingTime > 0 ? (1, GetWins()) : (0, 0);

    /// <summary>The map shows so many wins from now on.</summary>
    internal void NoteShown(int wins) => ShownWins = wins;

    /// <summary>A lost level has taken the row of wins. A crown that the map has not shown yet is not missed.</summary>
    internal void LoseStreak()
    {
        IsStreakLost = ShownWins > 0;
        Settings.Delete(StreakKey);
    }

    /// <summary>The map tells of the loss.</summary>
    internal void NoteLossTold() => IsStreakLost = false;

    /// <summary>A new level that was interrupted by closing the game counts as lost. The map tells it, as after any other loss.</summary>
    private void EndAbandonedStreak()
    {
        var isLost = Settings.Has(LevelKey) && Settings.GetInt(LevelKey) >= UserProfile.LastUnlockedLevel;
        ShownWins = GetWins();
        IsStreakLost = isLost && ShownWins > 0;
        if (isLost) Settings.Delete(StreakKey);
        Settings.Delete(LevelKey);
    }

    // ---- Beginning, going on, ending ----

    /// <summary>The player takes part.</summary>
    internal static bool HasJoined => Settings.GetInt(StartedKey) != 0;

    /// <summary>One runs, and the player may join it.</summary>
    public void StartTrophyTournament(TrophyTournamentRow row)
    {
        if (!IsUnlocked) return;
        Forget();
        var end = DateText.Read(row.EndDate);
        var left = end - CloudSession.GetUtcNow();
        if (left <= TimeSpan.Zero) return;
        Settings.SetInt(StartedKey, 1);
        Settings.SetText(StartKey, row.StartDate);
        Settings.SetText(EndKey, DateText.WriteForTables(end));
        Settings.SetText(RewardKey, row.Rewards);
        EventEnd.Store(TrustedEndKey, left);
        Run(left);
        CloudGateway.Instance.CountTrophyTournamentPlayer(row.Id);
        CloudGateway.Instance.CountBegunEvent("Trophy_Tournament");
    }

    /// <summary>After a new start of the game, once it is known how far the player has come.</summary>
    public void ResumeTournament()
    {
        EndAbandonedStreak();
        if (!IsUnlocked || !Settings.Has(EndKey)) return;
        var left = EventEnd.TimeLeft(TrustedEndKey, Settings.GetText(EndKey));
        if (left > TimeSpan.Zero) Run(left);
        else End();
    }

    /// <summary>The player takes no part any more, and nothing stays stored of the event.</summary>
    internal void Forget()
    {
        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, "Trophy");
        IsRunning = IsStreakLost = false;
        ShownWins = 0;
        TrophyClock.Instance.StopTimer();
        Settings.SetInt(StartedKey, 0);
        Settings.Delete(StartKey, EndKey, TrustedEndKey, RewardKey, ToldKey, StreakKey, BadgeKey);
        TournamentManager.Instance.Deactivate(TournamentType.TrophyTournament);
    }

    private static List<RewardItem> ReadCrown(string rewards) =>
        UserProfile.Instance.ReadRewards(rewards.Split(',')).FindAll(one => CrownRewards.Contains(one.Kind) && one.Value > 0);

    private void Run(TimeSpan left)
    {
        crownRewards = [.. Settings.GetText(RewardKey).Split(';').Select(ReadCrown)];
        IsRunning = true;
        TournamentManager.Instance.Activate(TournamentType.TrophyTournament);
        TrophyClock.Instance.StartTimer(left);
        AnnounceStart();
    }

    internal void End()
    {
        MapController.ForgetEntries(static one => one.Name.StartsWith("Trophy", StringComparison.Ordinal));
        var stack = ScreenStack.Instance;
        if (stack != null && stack.PeekScreenName() == "TrophyTournament") stack.OnBackButtonPressed(true);
        Forget();
        AnnounceEnd();
    }

    // ---- What happens in the world behind the game ----

    protected override void OnEnable() => EventSection.EndChanged += OnEndChanged;

    protected override void OnDisable() => EventSection.EndChanged -= OnEndChanged;

    private void OnEndChanged(string table, DateTime end)
    {
        if (table != CloudGateway.TrophyTournamentTable || !IsRunning) return;
        var left = end - CloudSession.GetUtcNow();
        EventEnd.Store(TrustedEndKey, left);
        TrophyClock.Instance.StartTimer(left);
    }
}
