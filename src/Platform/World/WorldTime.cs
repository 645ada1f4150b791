using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Times as the cloud's tables write them: UTC, of fixed width, so that the order of texts is that of times.
/// </summary>
public static class WorldTime
{
    private const string Format = "yyyy-MM-dd HH':'mm':'ss";

    public static string Write(DateTime time) => time.ToString(Format, CultureInfo.InvariantCulture);

    public static bool TryRead(string text, out DateTime time) =>
        DateTime.TryParseExact(
            text,
            Format,
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
            out time
        );
}
