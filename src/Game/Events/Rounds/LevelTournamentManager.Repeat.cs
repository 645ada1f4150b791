using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the levels of a won tournament return in a harder form, up to three times, each after a wait that a clip can
/// end.
/// </summary>
public sealed partial class LevelTournamentManager
{
    /// <summary>Settings keys: the tournament that will return, and its rewards. Deleted as it returns.</summary>
    private const string RepeatDetailsKey = "LevelTournamentDetails_Repeat",
        RepeatRewardsKey = "LevelTournamentRewardsDetails_Repeat";

    /// <summary>Settings keys: when it will return, by the device's clock and by the trusted one.</summary>
    private const string RepeatStartKey = "LevelTournament_RepeatModeStartTime",
        TrustedRepeatStartKey = "LevelTournament_RepeatModeStartTime_Unbiased";

    /// <summary>Settings key: 1 if a clip has ended the wait, until the levels return.</summary>
    private const string VideoKey = "LevelTournament_repeat_watchVideo";

    /// <summary>The tournament has been won, and its levels will return.</summary>
    internal static bool WaitsForRepeat => Settings.Has(RepeatDetailsKey);

    private static TimeSpan LongestWait => TimeSpan.FromSeconds(Constants.LevelTournamentRepeatDelay);

    /// <summary>
    /// Goes on with the wait for the harder levels. If it is over, they return at once; if there is no time left to
    /// play them, the tournament ends.
    /// </summary>
    public void ResumeRepeat()
    {
        if (!Constants.CanRepeatLevelTournament || !IsUnlocked || !WaitsForRepeat)
            return;
        var stored = LevelTournament.Read(Settings.GetText(RepeatDetailsKey), Settings.GetText(RepeatRewardsKey));
        var left = EventEnd.LeftToWait(TrustedEndKey, Settings.GetText(EndKey), EventEnd.Longest);
        var wait = EventEnd.LeftToWait(TrustedRepeatStartKey, Settings.GetText(RepeatStartKey), LongestWait);
        if (!stored.IsRunning || left.TotalSeconds <= Constants.LevelTournamentRepeatMinimum)
        {
            End();
            return;
        }

        Run(stored, left);
        if (wait <= TimeSpan.Zero)
        {
            StartRepeat();
            return;
        }

        RepeatTournamentClock.Instance.StartTimer(wait);
        var kind = stored.TournamentType;
        var isStartReported = Settings.GetText(ReportedKey(kind)) == stored.EndTime;
        var isReturnReported = Settings.GetText(ReportedAgainKey(kind)) == stored.EndTime;
        if (isStartReported && !isReturnReported)
            ReportStart();
    }

    internal static void DeleteRepeat() =>
        Settings.Delete(
            EndKey,
            ToldKey,
            RepeatDetailsKey,
            RepeatRewardsKey,
            TournamentManager.RepeatKey,
            RepeatStartKey,
            TrustedRepeatStartKey
        );

    private static void StoreWait(double seconds)
    {
        Settings.SetText(RepeatStartKey, DateText.WriteForTables(CloudSession.GetUtcNow().AddSeconds(seconds)));
        EventEnd.Store(TrustedRepeatStartKey, TimeSpan.FromSeconds(seconds));
    }

    /// <summary>A clip has been watched: the levels return in a second, also if the game is closed now.</summary>
    public void EndWait()
    {
        if (!WaitsForRepeat)
            return;
        Settings.SetInt(VideoKey, 1);
        StoreWait(1);
        RepeatTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(1));
        ReportReturn("video", Events.GetCurrentLevelTournament());
    }

    private static void ReportReturn(string reason, TournamentType kind) =>
        Analytics.Instance.LogRepeatEventUnlocked(reason, kind == TournamentType.Level_5 ? "level_5" : "level_10");

    /// <summary>The wait is over: the levels can be played again.</summary>
    public void StartRepeat()
    {
        // Both the clock and a tap on the tournament's button call this. In the last second both may.
        if (!WaitsForRepeat)
            return;
        var again = LevelTournament.Read(Settings.GetText(RepeatDetailsKey), Settings.GetText(RepeatRewardsKey));
        var left = TimeSpan.FromSeconds(LevelTournamentClock.Instance.RemainingTime);
        if (!IsUnlocked || !again.IsRunning || left.TotalSeconds <= Constants.LevelTournamentRepeatMinimum)
        {
            End();
            return;
        }

        var (kind, rewards) = (again.TournamentType, Settings.GetText(RepeatRewardsKey));
        again = again with { StartTime = Settings.GetText(RepeatStartKey, again.StartTime) };
        // The map announces the levels again, and marks their button as new.
        Settings.Delete(ToldKey);
        Settings.Delete(BadgeKeys);
        Settings.Delete(RepeatDetailsKey, RepeatRewardsKey);
        Begin(again, rewards, left, eventId: 0);

        if (Settings.GetInt(VideoKey) == 0)
            ReportReturn("time", kind);
        Settings.SetInt(VideoKey, 0);
        if (Settings.GetText(ReportedKey(kind)) != again.EndTime)
            return;
        Settings.SetText(ReportedAgainKey(kind), again.EndTime);
        ReportStart();
    }
}
