using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers when a player has tried a level, for <see cref="LevelFormChooser"/>: some forms of a level are for those
/// who come back to it each day.
/// </summary>
internal static class LevelPlayDates
{
    // Beginnings of settings keys; the number of the level follows.
    private const string FirstTry = "Level_Start_Date_",
        LastTry = "Level_Last_Played_",
        DailyReturns = "PlayingDays_Level_";

    /// <summary>Later calls for the same level change nothing.</summary>
    internal static void RecordFirstAttempt(int level)
    {
        if (!Settings.Has(Key(FirstTry, level)))
            SaveCurrentTime(FirstTry, level);
    }

    /// <summary>
    /// To be called at every try. One that comes 24 to 48 hours after the last one counts as a daily return.
    /// </summary>
    internal static void RecordAttempt(int level)
    {
        if (TimeSince(LastTry, level).Days == 1)
            Settings.Increment(Key(DailyReturns, level));
        SaveCurrentTime(LastTry, level);
    }

    /// <summary>A day that has only begun counts, too: 2 after 25 hours.</summary>
    internal static int DaysSinceFirstAttempt(int level) => (int)Math.Ceiling(TimeSince(FirstTry, level).TotalDays);

    /// <summary>There have been as many daily returns as whole days since the first try.</summary>
    internal static bool IsPlayedDaily(int level)
    {
        var wholeDays = TimeSince(FirstTry, level).Days;
        return Settings.GetInt(Key(DailyReturns, level)) >= wholeDays;
    }

    private static void SaveCurrentTime(string keyStart, int level) =>
        Settings.SetText(Key(keyStart, level), DateText.Write(Clock.UtcNow));

    /// <summary>None, if no date is stored yet.</summary>
    private static TimeSpan TimeSince(string keyStart, int level)
    {
        var key = Key(keyStart, level);
        return Settings.Has(key) ? Clock.UtcNow - DateText.Read(Settings.GetText(key)) : TimeSpan.Zero;
    }

    private static string Key(string start, int level) => start + level.ToString(CultureInfo.InvariantCulture);
}
