using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The event for wins in a row, which the cloud, settings and templates call the trophy tournament. One, three and five
/// wins on new levels of the road bring a crown, which puts powers on the board of the next one. A lost level takes it
/// away. This file begins the event, goes on with it after a new start of the game, and ends it.
/// </summary>
public sealed partial class TrophyTournamentManager : Singleton<TrophyTournamentManager>
{
    /// <summary>Settings key: the player has tapped the event's button, so it shows no mark for news.</summary>
    internal const string BadgeKey = "badge_trophy";

    /// <summary>
    /// The player takes part, and the clock runs. After a new start of the game it is false until the event goes on;
    /// <see cref="StoredTrophyEvent.HasJoined"/> is true at once.
    /// </summary>
    public bool IsRunning { get; private set; }

    /// <summary>
    /// Tells whether the event has begun, or goes on after a new start of the game (true), or has ended (false).
    /// </summary>
    public static event Action<bool>? OnRunningChanged;

    /// <summary>Players who have come far enough take part.</summary>
    public static bool IsUnlocked =>
        UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.LastLevelBeforeTrophies;

    /// <summary>The event runs for this player.</summary>
    private static bool IsOpen => IsUnlocked && TrophyClock.Instance.RemainingTime > 0;

    /// <summary>The player can win crowns and lose them: the event runs, and there are new levels left.</summary>
    public static bool CanWinCrowns => IsOpen && !UserProfile.HasWonAll;

    /// <summary>
    /// The cloud has an event that runs now. The player takes part from now on, if they have come far enough.
    /// </summary>
    public void StartTrophyTournament(TrophyTournamentRow row)
    {
        if (!IsUnlocked)
            return;
        Forget();
        var end = DateText.Read(row.EndDate);
        var left = end - Clock.Utc;
        if (left <= TimeSpan.Zero)
            return;

        StoredTrophyEvent.Store(row.StartDate, end, left);
        CrownRewards.Store(row.Rewards);
        Run(left);
        TrophyTournamentSearch.CountPlayer(row.Id);
        PlayerCounters.CountBegunEvent("Trophy_Tournament");
    }

    /// <summary>After a new start of the game, once it is known how far the player has come.</summary>
    public void ResumeTournament()
    {
        EndAbandonedStreak();
        if (!IsUnlocked || !StoredTrophyEvent.HasEnd)
            return;
        var left = StoredTrophyEvent.FindTimeLeft();
        if (left > TimeSpan.Zero)
            Run(left);
        else
            End();
    }

    private void Run(TimeSpan left)
    {
        crownRewards.Read();
        IsRunning = true;
        TimedEvents.Instance.Activate(TimedEventKind.TrophyTournament);
        TrophyClock.Instance.StartTimer(left);
        Listeners.Call(OnRunningChanged, true);
    }

    /// <summary>The time is over: windows that tell of the event close or do not open any more.</summary>
    internal void End()
    {
        MapQueue.RemoveAll(static one => one.Name.StartsWith("Trophy", StringComparison.Ordinal));
        var stack = ScreenStack.Instance;
        if (stack != null && stack.PeekScreenName() == "TrophyTournament")
            stack.GoBack();
        Forget();
        Listeners.Call(OnRunningChanged, false);
    }

    /// <summary>The player takes no part any more, and nothing stays stored of the event.</summary>
    internal void Forget()
    {
        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, "Trophy");
        IsRunning = IsLossUntold = false;
        ShownWins = 0;
        TrophyClock.Instance.StopTimer();
        StoredTrophyEvent.Delete();
        CrownRewards.DeleteStored();
        StreakIntroduction.Forget();
        Settings.Delete(BadgeKey);
        WinStreak.Delete();
        TimedEvents.Instance.Deactivate(TimedEventKind.TrophyTournament);
    }
}
