using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// The moment at which a player's data is erased. It is the end of a day, and stored as a text with Unix seconds.
/// </summary>
internal static class ErasureDeadline
{
    /// <summary>The last minute of a day, as <see cref="ErasureList"/> has it.</summary>
    internal static DateTime EndOf(DateTime day) => day.Date.AddHours(23).AddMinutes(59);

    /// <summary>
    /// Null for anything but a number of Unix seconds up to the year 2106: far greater ones fit into no date.
    /// </summary>
    internal static DateTime? Parse(string text)
    {
        var isNumber = long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var seconds);
        return isNumber && seconds < uint.MaxValue ? DateTime.UnixEpoch.AddSeconds(seconds) : null;
    }

    /// <summary>Tells the player on which day their data will be erased, in their own language and time.</summary>
    internal static string Describe(DateTime? deadline)
    {
        var date = deadline is { } known ? LocalizedDate.Format(known.ToLocalTime()) : "";
        return $"{LocaleExtensions.GetText("txtGDPR_EraseOnDate")} {date}";
    }
}
