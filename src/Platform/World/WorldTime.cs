using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Times as the cloud's tables write them: UTC, of fixed width, so that the order of texts is that of times.
/// </summary>
public static class WorldTime
{
    private const string Form = "yyyy-MM-dd HH':'mm':'ss";

    public static string Write(DateTime time) => time.ToString(Form, CultureInfo.InvariantCulture);

    public static bool TryRead(string text, out DateTime time) =>
        DateTime.TryParseExact(
            text,
            Form,
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
            out time
        );
}
