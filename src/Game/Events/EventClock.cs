using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The clock by which events end. In this edition of the game that is always the trusted one, which players cannot set.
/// Editions without a cloud have no trusted time, and use the device's clock.
/// </summary>
internal static class EventClock
{
    /// <summary>False in editions of the game that have no cloud.</summary>
    internal static bool UsesTrustedClock => true;

    internal static DateTime Now => UsesTrustedClock ? Clock.TrustedUtc : Clock.Utc;

    /// <summary>The end of an event by this clock.</summary>
    /// <param name="deviceEnd">The end by the device's clock, for editions without a trusted one.</param>
    /// <param name="trustedEndKey">Settings key of the end by the trusted clock.</param>
    internal static DateTime ReadEnd(string deviceEnd, string trustedEndKey)
    {
        if (!UsesTrustedClock)
            return DateText.Read(deviceEnd);
        // An event without a stored end is over.
        var now = DateText.Write(Clock.Utc);
        return DateText.Read(Settings.GetText(trustedEndKey, now));
    }
}
