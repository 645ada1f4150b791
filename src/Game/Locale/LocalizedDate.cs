using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Writes dates in the player's language. The runtime comes without any data on languages, so the months are texts of
/// the game like all others.
/// </summary>
public static class LocalizedDate
{
    public static string Format(DateTime time)
    {
        var format = (DateTimeFormatInfo)DateTimeFormatInfo.InvariantInfo.Clone();
        var months = LocaleExtensions.GetText("txt_months").Split(' ');
        // .NET wants thirteen names, for some calendars have as many months. Ours leaves the last one empty. If the
        // text has not twelve, the months stay English.
        if (months.Length == format.MonthNames.Length - 1)
            format.MonthNames = format.MonthGenitiveNames = [.. months, ""];
        try
        {
            return time.ToString(LocaleExtensions.GetText("txt_dateForm"), format);
        }
        catch (FormatException)
        {
            Log.ErrorOnce("The text txt_dateForm does not say how a date is written");
            return time.ToString(format);
        }
    }
}
