using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Whole seconds since 1970 on the device's clock.</summary>
public static class UnixTime
{
    public static long Now => new DateTimeOffset(DateTime.SpecifyKind(Clock.Utc, DateTimeKind.Utc)).ToUnixTimeSeconds();

    /// <summary>A time in the settings; 0 if there is none.</summary>
    public static long Stored(string key) => Settings.GetText(key).ToLongOrDefault(0);

    public static void Store(string key, long time) => Settings.SetText(key, time.ToString(CultureInfo.InvariantCulture));
}

/// <summary>Settings of the time without loss of lives; times are in <see cref="UnixTime"/>.</summary>
public static class InfiniteLives
{
    public const string StateKey = "InfinteEnergyTimerState";
    public const string StartKey = "InfinteEnergyStartTimer";
    public const string EndKey = "InfinteEnergyEndTimer";

    /// <summary>The last time the clock was seen. One that reads earlier later on has been set back.</summary>
    public const string LastSeenKey = "InfinteEnergyPauseTimer";

    public const string Started = "started";
    public const string Ended = "ended";

    /// <summary>Seconds that a clock may correct itself by.</summary>
    public const int Tolerance = 10;
}
