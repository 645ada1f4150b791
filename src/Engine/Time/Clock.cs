namespace Pelloria.Engine;

/// <summary>The clocks of the running stage.</summary>
public static class Clock
{
    /// <summary>Length of a step. Some timings of the game count frames, so it never changes.</summary>
    public const float FrameTime = 1f / 60;

    /// <summary>Game seconds since the start; follows <see cref="TimeScale"/> and stands still while paused.</summary>
    public static float GameTime => (float)Stage.Current.Time;

    /// <summary>Game seconds of this step.</summary>
    public static float StepTime => Stage.Current.StepTime;

    /// <summary>Seconds of this step whatever the time scale is.</summary>
    public static float RealStepTime => Stage.Current.RealStepTime;

    /// <summary>Real seconds since the start, pauses included.</summary>
    public static float RealTime => (float)Stage.Current.RealTime;

    public static long Frame => Stage.Current.Frame;

    public static float TimeScale
    {
        get => Stage.Current.TimeScale;
        set => Stage.Current.TimeScale = Math.Max(value, 0);
    }

    /// <summary>The device's clock, which the player can set.</summary>
    public static DateTime UtcNow => Stage.Current.DeviceClock.UtcNow;

    public static DateTime LocalNow => Stage.Current.DeviceClock.Now;

    /// <summary>
    /// The clock that the player cannot set; most events and sales end by it. The daily gifts and the ranked
    /// tournaments go by the device's.
    /// </summary>
    public static DateTime TrustedUtcNow => Stage.Current.Service<TrustedClock>().UtcNow;
}
