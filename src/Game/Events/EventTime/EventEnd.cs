using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Stores when an event ends, and says how much time is left. The end is kept by the trusted clock, so that players can
/// neither stretch nor end an event by moving their device's clock.
/// </summary>
public static class EventEnd
{
    /// <summary>
    /// No event lasts longer. Where more seems to be left, a clock is wrong, or the makers have announced more.
    /// </summary>
    internal static TimeSpan MaxDuration => TimeSpan.FromHours(SeasonPlans.MaxHours);

    public static void Store(string trustedKey, TimeSpan left)
    {
        Write(trustedKey, left);
        Settings.Delete(SubstituteKeyOf(trustedKey));
    }

    // ---- How much time is left ----

    /// <summary>
    /// How long an event still runs. If that is more than <see cref="MaxDuration"/>, a clock is wrong, or was when the
    /// end was stored. The event then ends after that time: this stores a substitute end, and the real one counts again
    /// once the clock is right.
    /// </summary>
    /// <param name="trustedKey">The setting with the end by the trusted clock.</param>
    public static TimeSpan ReadAndCorrectTimeLeft(string trustedKey)
    {
        var left = ReadTimeLeft(trustedKey);
        var substituteKey = SubstituteKeyOf(trustedKey);
        if (left > MaxDuration)
            return FindSubstitute(substituteKey);
        Settings.Delete(substituteKey);
        return left;
    }

    /// <summary>The time until the substitute end. It is stored the first time, or if it is wrong itself.</summary>
    private static TimeSpan FindSubstitute(string substituteKey)
    {
        if (!Settings.Has(substituteKey) || LeftUntil(substituteKey) > MaxDuration)
            Write(substituteKey, MaxDuration);
        return LeftUntil(substituteKey);
    }

    /// <summary>How much time is left by the stored end, even if that can't be true. Without an end it is 0.</summary>
    internal static TimeSpan ReadTimeLeft(string trustedKey) =>
        Settings.Has(trustedKey) ? LeftUntil(trustedKey) : TimeSpan.Zero;

    // ---- Stored ends ----

    private static string SubstituteKeyOf(string trustedKey) => trustedKey + "_Aside";

    private static void Write(string key, TimeSpan left) =>
        Settings.SetText(key, DateText.WriteForTables(Clock.TrustedUtcNow + left));

    private static TimeSpan LeftUntil(string key) => DateText.Read(Settings.GetText(key)) - Clock.TrustedUtcNow;
}
