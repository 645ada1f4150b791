namespace Pelloria.Game;

/// <summary>Reports how players do in events.</summary>
public static class EventAnalytics
{
    public static void LogLeague(this Analytics analytics, string league) =>
        analytics.Send("a0_league_users", ("League", league));

    public static void LogGift(this Analytics analytics, string gift) =>
        analytics.Send("a0_gift_achieved", ("gift_number", gift));

    /// <param name="method">How the event was opened again: "time" or "video".</param>
    public static void LogRepeatEventUnlocked(this Analytics analytics, string method, string name) =>
        analytics.Send($"a0_repeat_event_{name}", ("unlock_method", method));

    // ---- The event with five or ten levels. A tier is for players who have come about as far, and has some sets ----

    public static void LogFiveLevelEventStart(this Analytics analytics, int set, int tier) =>
        analytics.SendTier("5_start", set, tier);

    public static void LogTenLevelEventStart(this Analytics analytics, int set, int tier) =>
        analytics.SendTier("10_start", set, tier);

    public static void LogFiveLevelEventEnd(this Analytics analytics, int set, int tier) =>
        analytics.SendTier("5_end", set, tier);

    public static void LogTenLevelEventEnd(this Analytics analytics, int set, int tier) =>
        analytics.SendTier("10_end", set, tier);

    public static void LogFiveLevelEventLevel(this Analytics analytics, int level, int set, int tier) =>
        analytics.SendLevel("5", level, set, tier);

    public static void LogTenLevelEventLevel(this Analytics analytics, int level, int set, int tier) =>
        analytics.SendLevel("10", level, set, tier);

    private static void SendTier(this Analytics analytics, string name, int set, int tier) =>
        analytics.Send($"a0_levelevent_{name}", ("Level_Slot", $"p{set}_s{tier}"));

    private static void SendLevel(this Analytics analytics, string levelCount, int level, int set, int tier) =>
        analytics.Send($"a0_levelevent_{levelCount}_level_end", ("level_name", $"Level_{level}_p{set}_s{tier}"));
}
