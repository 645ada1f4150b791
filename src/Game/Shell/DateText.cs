using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Writes and reads dates in files and settings, so that they can still be read after the player has changed the
/// device's language.
/// </summary>
public static class DateText
{
    private const DateTimeStyles AsUtc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    public static string Write(DateTime time) => time.ToUniversalTime().ToString("O", CultureInfo.InvariantCulture);

    /// <summary>
    /// In the way of the cloud's tables, such as 2026-05-01 18:30:00, so that times can be compared as texts. It has a
    /// fraction only where there is one.
    /// </summary>
    public static string WriteForTables(DateTime time) =>
        time.ToUniversalTime().ToString("yyyy-MM-dd HH':'mm':'ss.FFFFFFF", CultureInfo.InvariantCulture);

    /// <summary>
    /// For reports on how the game is used: with hours from 1 to 12 and no word for the half of the day, as their
    /// readers expect it. The time is written as it is given, in whatever time zone.
    /// </summary>
    public static string WriteForReports(DateTime time) =>
        time.ToString("yyyy-MM-dd hh':'mm':'ss", CultureInfo.InvariantCulture);

    /// <summary>
    /// The time in UTC; the earliest date there is if the text is no date. Older versions of the game wrote dates in
    /// the way of the device's language.
    /// </summary>
    public static DateTime Read(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, AsUtc, out var time)
        || DateTime.TryParse(text, CultureInfo.CurrentCulture, AsUtc, out time)
            ? time
            : DateTime.MinValue;
}
