using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Times as whole seconds since 1970 by the device's clock, as many settings keep them.</summary>
public static class UnixTime
{
    public static long Now => new DateTimeOffset(DateTime.SpecifyKind(Clock.UtcNow, DateTimeKind.Utc)).ToUnixTimeSeconds();

    /// <summary>A time in the settings; 0 if there is none.</summary>
    public static long Load(string key) => Settings.GetText(key).ToLongOrDefault(0);

    public static void Store(string key, long time) =>
        Settings.SetText(key, time.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Sets a stored time to now if it was never set, or lies ahead because the clock has been set back.
    /// </summary>
    public static void CorrectStored(string key)
    {
        var stored = Load(key);
        if (stored <= 0 || stored > Now)
            Store(key, Now);
    }
}
