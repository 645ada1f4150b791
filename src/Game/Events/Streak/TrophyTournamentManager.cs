using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The event for wins in a row, which the cloud, settings and templates call the trophy tournament. One, three and five
/// wins on new levels of the road bring a crown of bronze, silver or gold, which puts powers on the board of the next
/// level. A lost level takes it away. This file begins the event, goes on with it after a new start of the game, and
/// ends it. The file Crown says which crown the player has, and what it brings.
/// </summary>
public sealed partial class TrophyTournamentManager : Singleton<TrophyTournamentManager>
{
    /// <summary>Settings key: the player has tapped the event's button, so it shows no mark for news.</summary>
    internal const string BadgeKey = "badge_trophy";

    /// <summary>
    /// Tells whether the event has begun, or goes on after a new start of the game (true), or has ended (false).
    /// </summary>
    public static event Action<bool>? OnRunningChanged;

    /// <summary>The player takes part in an event that has time left.</summary>
    public static bool IsRunning => TrophyClock.Instance.RemainingTime > 0;

    /// <summary>The player can win crowns and lose them: the event runs, and there are new levels left.</summary>
    public static bool CanWinCrowns => IsRunning && !UserProfile.HasWonAll;

    private static bool IsUnlocked =>
        UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.LastLevelBeforeTrophies;

    public PlayerStreak Streak { get; } = new();

    // ---- It begins ----

    /// <summary>
    /// The cloud has an event that runs now. The player takes part from now on, if they have come far enough.
    /// </summary>
    public void StartTrophyTournament(TrophyTournamentRow row)
    {
        var end = DateText.Read(row.EndDate);
        var left = end - Clock.UtcNow;
        if (!IsUnlocked || left <= TimeSpan.Zero)
            return;

        Reset();
        StoredTrophyEvent.Store(row.StartDate, end, left);
        CrownRewards.Store(row.Rewards);
        Run(left);
        TrophyTournamentSearch.CountPlayer(row.Id);
        PlayerCounters.CountStartedEvent("Trophy_Tournament");
    }

    /// <summary>After a new start of the game, once it is known how far the player has come.</summary>
    public void ResumeTournament()
    {
        Streak.Resume();
        if (!IsUnlocked || !StoredTrophyEvent.HasEnd)
            return;
        var left = StoredTrophyEvent.ReadAndCorrectTimeLeft();
        if (left > TimeSpan.Zero)
            Run(left);
        else
            End();
    }

    private void Run(TimeSpan left)
    {
        crownRewards.Read();
        TimedEvents.Instance.Activate(TimedEventKind.TrophyTournament);
        TrophyClock.Instance.StartTimer(left);
        Listeners.Call(OnRunningChanged, true);
    }

    // ---- While it runs ----

    public static void OnLevelWon(WonLevel win)
    {
        if (CountsThisLevel)
            Instance.Streak.CountWin(win.Level);
    }

    public static void OnLevelLost(StartedLevel lost)
    {
        if (CountsThisLevel)
            Instance.Streak.CountLoss(lost.Level);
    }

    /// <summary>The level that ends is one of the road, and the player has heard of the event.</summary>
    private static bool CountsThisLevel =>
        IsRunning
        && !TimedEvents.Instance.IsInTournament
        && !LevelScreen.IsSeasonLevel
        && StreakIntroduction.IsKnownToPlayer;

    /// <summary>
    /// Writes into a level's record how many wins the player had in a row, for the cloud's statistics.
    /// </summary>
    internal void WriteWinsInto(LevelRecord record) =>
        (record.StreakEventOn, record.WinsInRow) = IsRunning ? (1, Streak.Wins) : (0, 0);

    // ---- It ends ----

    /// <summary>The time is over: the event's window closes, and none that tells of it opens any more.</summary>
    internal void End()
    {
        MapQueue.RemoveAll(static one => one.Name.StartsWith("Trophy", StringComparison.Ordinal));
        var stack = ScreenStack.Instance;
        if (stack != null && stack.PeekScreenName() == "TrophyTournament")
            stack.RequestCloseTop();
        Reset();
        Listeners.Call(OnRunningChanged, false);
    }

    /// <summary>
    /// The player takes no part any more, and their wins are forgotten. A new event begins with this, too.
    /// </summary>
    internal void Reset()
    {
        // From here on reports count the player among those of this event: as it ends, and also as one begins.
        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, "Trophy");
        TrophyClock.Instance.Clear();
        TimedEvents.Instance.Deactivate(TimedEventKind.TrophyTournament);
        Streak.Reset();
        StoredTrophyEvent.Delete();
        CrownRewards.DeleteStored();
        StreakIntroduction.Reset();
        Settings.Delete(BadgeKey);
    }
}
