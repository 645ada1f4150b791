using System.Globalization;

namespace Pelloria.Game;

/// <summary>Dates in files and settings. They must be readable after the player has changed the device's language.</summary>
public static class DateText
{
    private const DateTimeStyles AsUtc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    public static string Write(DateTime time) => time.ToUniversalTime().ToString("O", CultureInfo.InvariantCulture);

    /// <summary>As tables write times, so that the two can be compared as texts; a fraction only where there is one.</summary>
    public static string WriteForTables(DateTime time) => time.ToUniversalTime().ToString("yyyy-MM-dd HH':'mm':'ss.FFFFFFF", CultureInfo.InvariantCulture);

    /// <summary>With hours of the 12-hour clock and no word for the half of the day, as all who read the reports expect it.</summary>
    public static string WriteForReports(DateTime time) => time.ToString("yyyy-MM-dd hh':'mm':'ss", CultureInfo.InvariantCulture);

    /// <summary>The time in UTC; the earliest date there is if the text is none. Older versions wrote in the device's way.</summary>
    public static DateTime Read(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, AsUtc, out var time)
        || DateTime.TryParse(text, CultureInfo.CurrentCulture, AsUtc, out time) ? time : DateTime.MinValue;
}
