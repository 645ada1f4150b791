using System.Globalization;

namespace Pelloria.Platform;

/// <summary>Numbers as tables write them: decimal, without needless zeros, whatever the device's language.</summary>
internal static class Numbers
{
    internal static decimal Read(string text) =>
        decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>With all 28 places that a decimal can have behind the point.</summary>
    internal static string Write(decimal number) =>
        number.ToString("0.############################", CultureInfo.InvariantCulture);
}
