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
