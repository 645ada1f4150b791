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

    // ---- The tournament over five or ten levels. Players who have come about as far are one tier, which has several
    // sets of levels ----

    /// <param name="levelCount">5 or 10.</param>
    public static void LogLevelTournamentStart(this Analytics analytics, int levelCount, int set, int tier) =>
        analytics.Send($"a0_levelevent_{levelCount}_start", ("Level_Slot", SlotOf(set, tier)));

    /// <summary>The player has won the last of its levels.</summary>
    public static void LogLevelTournamentWon(this Analytics analytics, int levelCount, int set, int tier) =>
        analytics.Send($"a0_levelevent_{levelCount}_end", ("Level_Slot", SlotOf(set, tier)));

    public static void LogLevelTournamentLevelWon(
        this Analytics analytics,
        int levelCount,
        int level,
        int set,
        int tier
    ) => analytics.Send($"a0_levelevent_{levelCount}_level_end", ("level_name", $"Level_{level}_{SlotOf(set, tier)}"));

    /// <summary>Such as "p2_s1" for the second set of the first tier.</summary>
    private static string SlotOf(int set, int tier) => $"p{set}_s{tier}";
}
