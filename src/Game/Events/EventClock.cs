using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells by which clock events end: by the trusted one, which the player cannot set, or without a cloud by the device's.
/// </summary>
internal static class EventClock
{
    internal static DateTime Now => CloudSession.UsesTrustedClock ? Clock.TrustedUtc : CloudSession.GetUtcNow();

    /// <summary>The end of an event by this clock.</summary>
    /// <param name="deviceEnd">The end by the device's clock.</param>
    /// <param name="trustedEndKey">Settings key of the end by the trusted clock.</param>
    internal static DateTime ReadEnd(string deviceEnd, string trustedEndKey)
    {
        if (!CloudSession.UsesTrustedClock)
            return DateText.Read(deviceEnd);
        // An event without a stored end is over.
        var now = DateText.Write(CloudSession.GetUtcNow());
        return DateText.Read(Settings.GetText(trustedEndKey, now));
    }
}
