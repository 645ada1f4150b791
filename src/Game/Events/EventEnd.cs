using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The stored end of an event. Moving the device's clock neither stretches nor ends one.</summary>
public static class EventEnd
{
    private static TimeSpan Longest => TimeSpan.FromHours(Constants.TournamentRuntimeInHours);

    /// <param name="trustedKey">Where the end is stored by the trusted clock.</param>
    /// <param name="deviceEnd">The same by the device's.</param>
    /// <param name="longest">More cannot be left; no event is longer than four days.</param>
    public static TimeSpan Left(string trustedKey, string deviceEnd, TimeSpan? longest = null)
    {
        var (profile, most) = (UserProfile.instance, longest ?? Longest);
        var left = profile.GetEventCompletionTime(deviceEnd, trustedKey) - profile.GetCurrentTime();
        if (left <= most || !IpAddressManager.instance.isLocalTimeUsed) return left;
        // It was stored while the clock stood wrong.
        Store(trustedKey, most);
        return most;
    }

    public static void Store(string trustedKey, TimeSpan left) => Settings.SetText(trustedKey, DateText.WriteLikeTables(Clock.TrustedUtc + left));
}
