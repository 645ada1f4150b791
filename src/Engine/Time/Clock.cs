namespace Pelloria.Engine;

/// <summary>The clocks of the running stage.</summary>
public static class Clock
{
    /// <summary>Length of a step. Some timings of the game count frames, so it never changes.</summary>
    public const float FrameTime = 1f / 60;

    /// <summary>Game seconds since the start; follows <see cref="Scale"/> and stands still while paused.</summary>
    public static float Now => (float)Stage.Current.Time;

    /// <summary>Game seconds of this step.</summary>
    public static float Step => Stage.Current.StepTime;

    /// <summary>Seconds of this step whatever the time scale is.</summary>
    public static float RealStep => Stage.Current.RealStepTime;

    /// <summary>Real seconds since the start, pauses included.</summary>
    public static float Real => (float)Stage.Current.RealTime;

    public static long Frame => Stage.Current.Frame;

    public static float Scale
    {
        get => Stage.Current.TimeScale;
        set => Stage.Current.TimeScale = Math.Max(value, 0);
    }

    /// <summary>The device's clock, which the player can set.</summary>
    public static DateTime Utc => Stage.Current.DeviceClock.UtcNow;

    public static DateTime Local => Stage.Current.DeviceClock.Now;

    /// <summary>The clock that the player cannot set; events and offers follow it.</summary>
    public static DateTime TrustedUtc => Stage.Current.Service<TrustedClock>().UtcNow;
}

/// <summary>Where date and time come from.</summary>
public class DeviceClock
{
    private readonly DateTime start = DateTime.UtcNow;
    private readonly TimeSpan startedAt = SleepingTime.SinceBoot;

    /// <summary>How far all of the game's clocks are ahead of the machine's, for testing what takes days.</summary>
    public TimeSpan Ahead { get; set; }

    public virtual DateTime UtcNow => DateTime.UtcNow + Ahead;

    public virtual DateTime Now => DateTime.Now + Ahead;

    /// <summary>
    /// The start time carried on by the machine's own counter: setting the date later does not move it. A date that was
    /// set back before the start is noticed by <see cref="TrustedClock"/> only.
    /// </summary>
    public virtual DateTime TrustedUtcNow => start + (SleepingTime.SinceBoot - startedAt) + Ahead;
}

/// <summary>A clock for tests: moves with the steps and can be set.</summary>
public sealed class SteppedClock(DateTime utc) : DeviceClock
{
    private DateTime utc = utc;
    private DateTime trusted = utc;

    public TimeSpan LocalOffset { get; set; }

    public override DateTime UtcNow => utc + Ahead;

    public override DateTime Now => DateTime.SpecifyKind(UtcNow + LocalOffset, DateTimeKind.Local);

    public override DateTime TrustedUtcNow => trusted + Ahead;

    /// <summary>What a player does who changes the date of the device.</summary>
    public void SetDevice(DateTime value) => utc = value;

    public void Advance(double seconds)
    {
        utc = utc.AddSeconds(seconds);
        trusted = trusted.AddSeconds(seconds);
    }
}
