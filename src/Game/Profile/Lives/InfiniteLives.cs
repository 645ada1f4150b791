using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The hours in which the player loses no life. They are kept in the settings, with times in <see cref="UnixTime"/>. A
/// clock that has been set back ends them: otherwise they could last for ever.
/// </summary>
public static class InfiniteLives
{
    /// <summary>Settings key: <see cref="Started"/> or <see cref="Ended"/>.</summary>
    public const string StateKey = "InfinteEnergyTimerState";

    /// <summary>Settings key: when they have begun. Only other editions of the game read it.</summary>
    private const string StartKey = "InfinteEnergyStartTimer";

    /// <summary>Settings key: until when they last.</summary>
    public const string EndKey = "InfinteEnergyEndTimer";

    /// <summary>
    /// Settings key: the last time the clock was seen, less <see cref="Tolerance"/>. A clock that shows an earlier time
    /// now has been set back.
    /// </summary>
    public const string LastSeenKey = "InfinteEnergyPauseTimer";

    public const string Started = "started";
    public const string Ended = "ended";

    /// <summary>
    /// Seconds that a clock may correct itself by. They are taken off <see cref="LastSeenKey"/> as it is stored, so
    /// that it can be compared as it is.
    /// </summary>
    public const int Tolerance = 10;

    private static bool HaveStarted => Settings.GetText(StateKey) == Started;

    /// <summary>Begins such a time, or makes the running one longer.</summary>
    internal static void Extend(int seconds)
    {
        var now = UnixTime.Now;
        var end = UnixTime.Load(EndKey);
        var areRunning = HaveStarted && end >= now;
        if (!areRunning)
        {
            UnixTime.Store(StartKey, now - Tolerance);
            end = now;
        }

        UnixTime.Store(EndKey, end + seconds);
        Settings.SetText(StateKey, Started);
        RecordClock();
    }

    /// <summary>To be called when the player leaves the game for a while.</summary>
    internal static void RecordClock()
    {
        if (HaveStarted)
            UnixTime.Store(LastSeenKey, UnixTime.Now - Tolerance);
    }

    /// <summary>
    /// For how many seconds lives are still endless; -1 if they are not. A clock that has been set back ends the time
    /// for good.
    /// </summary>
    internal static float CheckTimeLeft()
    {
        if (!HaveStarted)
            return -1;
        var now = UnixTime.Now;
        var end = UnixTime.Load(EndKey);
        var isClockSetBack = now < UnixTime.Load(LastSeenKey);
        if (!isClockSetBack && now <= end)
            return end - now;
        End();
        return -1;
    }

    internal static void End() => Settings.SetText(StateKey, Ended);
}
