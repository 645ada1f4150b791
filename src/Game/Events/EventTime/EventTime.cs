using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Reads the times of events, as tables and settings have them.</summary>
internal static class EventTime
{
    /// <summary>
    /// With less time left, an event is not worth beginning. SeasonPlanReader.MinHours has to be longer.
    /// </summary>
    internal static readonly TimeSpan MinTimeLeft = TimeSpan.FromHours(2);

    /// <summary>A text that is no time counts as long past.</summary>
    internal static DateTime Read(string text) => TryRead(text, out var time) ? time : DateTime.MinValue;

    /// <summary>How long it is until a time; below 0 if that has passed.</summary>
    internal static TimeSpan LeftUntil(string text) => Read(text) - Clock.UtcNow;

    /// <summary>
    /// Whether an event that this device has stored still runs. An end that lies too far ahead was stored while the
    /// clock was wrong, and must not keep all other events away.
    /// </summary>
    internal static bool IsStillRunning(string end)
    {
        var timeLeft = LeftUntil(end);
        return timeLeft > TimeSpan.Zero && timeLeft <= EventEnd.MaxDuration;
    }

    /// <summary>Stored times may have another form than those of tables.</summary>
    internal static bool TryRead(string text, out DateTime time) =>
        DateTime.TryParse(
            text,
            CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
            out time
        );
}
