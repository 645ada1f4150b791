using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps in the settings since when the player waits for the next life. <see cref="LifeController"/> counts from there,
/// also after a time in which the game was closed.
/// </summary>
internal static class LifeRefillStart
{
    /// <summary>Settings key. The value is a .NET binary date.</summary>
    internal const string Key = "lastLifeRefilledTime";

    /// <param name="time">In UTC: when clocks are put back for winter, a local time could be read an hour off.</param>
    internal static void Store(DateTime time) =>
        Settings.SetText(Key, time.ToBinary().ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Reads the time, in UTC. One in the future comes from a clock that was ahead and has been set right: it is
    /// replaced by the present time, with which the wait for the next life begins anew.
    /// </summary>
    /// <returns>A time long past if there is none that can be read.</returns>
    internal static DateTime ReadAndCorrect()
    {
        var now = Clock.UtcNow;
        var stored = Read();
        if (stored <= now)
            return stored;
        Store(now);
        return now;
    }

    private static DateTime Read()
    {
        var date = Settings.GetText(Key, "0").ToLongOrDefault(0);
        try
        {
            return DateTime.FromBinary(date).ToUniversalTime();
        }
        catch (ArgumentException)
        {
            return DateTime.MinValue;
        }
    }
}
