using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Playing a won tournament again: up to three times, after a wait or a clip, and with harder levels.</summary>
public sealed partial class LevelTournamentManager
{
    private const string RepeatDetailsKey = "LevelTournamentDetails_Repeat", RepeatRewardsKey = "LevelTournamentRewardsDetails_Repeat",
        RepeatStartKey = "LevelTournament_RepeatModeStartTime", TrustedRepeatStartKey = "LevelTournament_RepeatModeStartTime_Unbiased",
        VideoKey = "LevelTournament_repeat_watchVideo";

    /// <summary>It has been won, and will be there again.</summary>
    internal static bool WaitsForRepeat => Settings.Has(RepeatDetailsKey);

    private static TimeSpan LongestWait => TimeSpan.FromSeconds(Constants.LevelTournamentRepeatDelay);

    /// <summary>Waits for the next time, or begins it if the wait is over.</summary>
    public void ResumeRepeat()
    {
        if (!Constants.CanRepeatLevelTournament || !IsUnlocked || !WaitsForRepeat) return;
        var stored = LevelTournament.Read(Settings.GetText(RepeatDetailsKey), Settings.GetText(RepeatRewardsKey));
        var (left, wait) = (EventEnd.LeftToWait(TrustedEndKey, Settings.GetText(EndKey), EventEnd.Longest), EventEnd.LeftToWait(TrustedRepeatStartKey, Settings.GetText(RepeatStartKey), LongestWait));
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
        if (Settings.GetText(ReportedKey(kind)) == stored.EndTime && Settings.GetText(ReportedAgainKey(kind)) != stored.EndTime) ReportStart();
    }

    internal static void DeleteRepeat() =>
        Settings.Delete(EndKey, PopupKey, RepeatDetailsKey, RepeatRewardsKey, TournamentManager.RepeatKey, RepeatStartKey, TrustedRepeatStartKey);

    private static void StoreWait(double seconds)
    {
        Settings.SetText(RepeatStartKey, DateText.WriteForTables(CloudSession.GetUtcNow().AddSeconds(seconds)));
        EventEnd.Store(TrustedRepeatStartKey, TimeSpan.FromSeconds(seconds));
    }

    /// <summary>A clip has been watched: the levels are there in a second, also if the game is closed now.</summary>
    public void EndWait()
    {
        if (!WaitsForRepeat) return;
        Settings.SetInt(VideoKey, 1);
        StoreWait(1);
        RepeatTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(1));
        Analytics.Instance.LogRepeatEventUnlocked("video", Events.GetCurrentLevelTournament() == TournamentType.Level_5 ? "level_5" : "level_10");
    }

    /// <summary>The wait is over.</summary>
    public void StartRepeat()
    {
        // Whoever has tapped in its last second has begun already.
        if (!WaitsForRepeat) return;
        var again = LevelTournament.Read(Settings.GetText(RepeatDetailsKey), Settings.GetText(RepeatRewardsKey));
        var left = TimeSpan.FromSeconds(LevelTournamentClock.Instance.RemainingTime);
        if (!IsUnlocked || !again.IsRunning || left.TotalSeconds <= Constants.LevelTournamentRepeatMinimum)
        {
            End();
            return;
        }

        Settings.Delete(PopupKey);
        Settings.Delete(BadgeKeys);
        again = again with { StartTime = Settings.GetText(RepeatStartKey, again.StartTime) };
        var (kind, rewards) = (again.TournamentType, Settings.GetText(RepeatRewardsKey));
        Settings.Delete(RepeatDetailsKey);
        Settings.Delete(RepeatRewardsKey);
        Begin(again, rewards, left, 0);

        if (Settings.GetInt(VideoKey) == 0) Analytics.Instance.LogRepeatEventUnlocked("time", kind == TournamentType.Level_5 ? "level_5" : "level_10");
        Settings.SetInt(VideoKey, 0);
        if (Settings.GetText(ReportedKey(kind)) != again.EndTime) return;
        Settings.SetText(ReportedAgainKey(kind), again.EndTime);
        ReportStart();
    }
}
