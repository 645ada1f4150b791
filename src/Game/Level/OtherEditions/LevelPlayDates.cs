using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Notes on which days the player tries each level, for <see cref="LevelFormChooser"/>. In this edition of the game its
/// choice of easier levels is switched off.
/// </summary>
internal static class LevelPlayDates
{
    // Beginnings of settings keys; the number of the level follows.
    private const string FirstTry = "Level_Start_Date_",
        LastTry = "Level_Last_Played_";

    /// <summary>
    /// How often the player has tried the level again on the very next day. After a longer pause this goes on from
    /// where it was.
    /// </summary>
    private const string ReturnsNextDay = "PlayingDays_Level_";

    internal static void NoteFirstTry(int level)
    {
        if (!Settings.Has(Key(FirstTry, level)))
            Settings.SetText(Key(FirstTry, level), DateText.Write(Clock.Utc));
    }

    internal static void NoteTry(int level)
    {
        var now = Clock.Utc;
        var wasPlayedYesterday = (now - DateOf(LastTry, level)).Days == 1;
        if (wasPlayedYesterday)
            Settings.CountUp(Key(ReturnsNextDay, level));
        Settings.SetText(Key(LastTry, level), DateText.Write(now));
    }

    /// <summary>A part of a day counts as one.</summary>
    internal static int DaysSinceFirstTry(int level) =>
        (int)Math.Ceiling((Clock.Utc - DateOf(FirstTry, level)).TotalDays);

    /// <summary>The player has come back to the level on each day since the first try.</summary>
    internal static bool IsTriedDaily(int level) =>
        (Clock.Utc - DateOf(FirstTry, level)).Days <= Settings.GetInt(Key(ReturnsNextDay, level));

    private static string Key(string start, int level) => start + level.ToString(CultureInfo.InvariantCulture);

    /// <summary>The stored date; now, if none is stored yet.</summary>
    private static DateTime DateOf(string keyStart, int level)
    {
        var key = Key(keyStart, level);
        return Settings.Has(key) ? DateText.Read(Settings.GetText(key)) : Clock.Utc;
    }
}
