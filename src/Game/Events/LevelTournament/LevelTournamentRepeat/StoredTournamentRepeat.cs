using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stores a won tournament over five or ten levels while the player waits for its levels, which return in a harder
/// form.
/// </summary>
internal static class StoredTournamentRepeat
{
    /// <summary>Settings keys: the tournament and its rewards. They are there while the player waits.</summary>
    private const string DetailsKey = "LevelTournamentDetails_Repeat",
        RewardsKey = "LevelTournamentRewardsDetails_Repeat";

    /// <summary>
    /// Settings keys: when its levels return, by the device's clock and by the trusted one. They stay until the
    /// tournament is over for good.
    /// </summary>
    private const string ReturnKey = "LevelTournament_RepeatModeStartTime",
        TrustedReturnKey = "LevelTournament_RepeatModeStartTime_Unbiased";

    /// <summary>Settings key: 1 if a clip has ended the wait, until the levels return.</summary>
    private const string ClipKey = "LevelTournament_repeat_watchVideo";

    /// <summary>The player waits for the levels.</summary>
    public static bool IsStored => Settings.Has(DetailsKey);

    public static LevelTournament Read() =>
        LevelTournament.Read(Settings.GetText(DetailsKey), Settings.GetText(RewardsKey));

    /// <summary>The levels of the running tournament will return after this time.</summary>
    public static void Store(TimeSpan wait)
    {
        StoredLevelTournament.CopyTo(DetailsKey, RewardsKey);
        StoreWait(wait);
    }

    public static bool IsEndedByClip => Settings.GetInt(ClipKey) != 0;

    /// <summary>A clip has ended the wait: the levels return after this time.</summary>
    public static void ShortenByClip(TimeSpan wait)
    {
        Settings.SetInt(ClipKey, 1);
        StoreWait(wait);
    }

    private static void StoreWait(TimeSpan wait)
    {
        Settings.SetText(ReturnKey, DateText.WriteForTables(Clock.UtcNow + wait));
        EventEnd.Store(TrustedReturnKey, wait);
    }

    /// <summary>How long the player still has to wait. If a clock is wrong, the wait starts over.</summary>
    public static TimeSpan ReadAndCorrectWaitLeft(TimeSpan wholeWait) =>
        WaitEnd.ReadAndCorrectTimeLeft(TrustedReturnKey, wholeWait);

    /// <summary>The wait is over. The map announces the levels again.</summary>
    /// <returns>The tournament, which begins at the moment that was stored for its return.</returns>
    public static LevelTournament ReadAndDelete()
    {
        var waiting = Read();
        var returning = waiting with { StartTime = Settings.GetText(ReturnKey, waiting.StartTime) };
        Settings.Delete(DetailsKey, RewardsKey);
        Settings.SetInt(ClipKey, 0);
        StoredLevelTournament.ClearAnnounced();
        return returning;
    }

    /// <summary>The tournament is over for good: its levels will not return.</summary>
    public static void Delete() => Settings.Delete(DetailsKey, RewardsKey, ReturnKey, TrustedReturnKey, ClipKey);
}
