using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The stored end of an event. Moving the device's clock neither stretches nor ends one.</summary>
public static class EventEnd
{
    /// <summary>No event is longer than four days.</summary>
    internal static TimeSpan Longest => TimeSpan.FromHours(Constants.TournamentRuntimeInHours);

    /// <param name="trustedKey">Where the end is stored by the trusted clock.</param>
    /// <param name="deviceEnd">The same by the device's.</param>
    public static TimeSpan TimeLeft(string trustedKey, string deviceEnd)
    {
        var (left, aside) = (StoredLeft(trustedKey, deviceEnd), AsideOf(trustedKey));
        if (!IsTooLong(left, Longest))
        {
            Settings.Delete(aside);
            return left;
        }

        // The clock stands wrong, or did when the end was stored. Once it is right again the stored one counts, so it stays.
        if (!Settings.Has(aside) || LeftUntil(aside) > Longest) Write(aside, Longest);
        return LeftUntil(aside);
    }

    /// <summary>The same for a wait, which starts over if the stored end makes no sense.</summary>
    /// <param name="trustedKey">Where the end is stored by the trusted clock.</param>
    /// <param name="deviceEnd">The same by the device's.</param>
    /// <param name="longest">More cannot be left.</param>
    internal static TimeSpan LeftToWait(string trustedKey, string deviceEnd, TimeSpan longest)
    {
        var left = StoredLeft(trustedKey, deviceEnd);
        if (!IsTooLong(left, longest)) return left;
        Store(trustedKey, longest);
        return longest;
    }

    public static void Store(string trustedKey, TimeSpan left)
    {
        Write(trustedKey, left);
        Settings.Delete(AsideOf(trustedKey));
    }

    private static void Write(string key, TimeSpan left) => Settings.SetText(key, DateText.WriteForTables(Clock.TrustedUtc + left));

    private static TimeSpan LeftUntil(string key) => DateText.Read(Settings.GetText(key)) - Clock.TrustedUtc;

    private static string AsideOf(string trustedKey) => trustedKey + "_Aside";

    private static TimeSpan StoredLeft(string trustedKey, string deviceEnd) =>
        UserProfile.Instance.GetEventCompletionTime(deviceEnd, trustedKey) - UserProfile.Instance.GetCurrentTime();

    private static bool IsTooLong(TimeSpan left, TimeSpan longest) => left > longest && CloudSession.UsesTrustedClock;
}
