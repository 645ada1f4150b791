using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells by which clock events end: if there is one that the player cannot set, by that.</summary>
public sealed partial class UserProfile
{
    public DateTime GetCurrentTime() => CloudSession.UsesTrustedClock ? Clock.TrustedUtc : CloudSession.GetUtcNow();

    /// <summary>The end of an event by the clock of <see cref="GetCurrentTime"/>.</summary>
    /// <param name="deviceEnd">The end by the device's clock.</param>
    /// <param name="trustedEndKey">Settings key of the end by the trusted clock.</param>
    public DateTime GetEventCompletionTime(string deviceEnd, string trustedEndKey)
    {
        if (!CloudSession.UsesTrustedClock)
            return DateText.Read(deviceEnd);
        // An event without a stored end is over.
        var now = DateText.Write(CloudSession.GetUtcNow());
        return DateText.Read(Settings.GetText(trustedEndKey, now));
    }
}
