namespace Pelloria.Engine;

/// <summary>
/// How far a tween is: its delay, and then one or more loops of equal length. All times are in seconds.
/// </summary>
/// <param name="frame">The frame in which the tween was made.</param>
internal sealed class TweenTime(float length, long frame)
{
    // Sums of frame times fall a little short of round numbers.
    private const double Tolerance = 1e-4;

    private float delay;

    /// <summary>The frame in which the tween was made or started again; none from its next step on.</summary>
    private long? startFrame = frame;

    /// <summary>Since the start, all loops together; below 0 while the delay lasts.</summary>
    private double elapsed;

    /// <summary>Of one loop.</summary>
    internal float Length { get; set; } = length;

    /// <summary>-1 runs without end.</summary>
    internal int Loops { get; set; } = 1;

    internal bool IsDelayed => elapsed < -Tolerance;

    internal bool HasEnded => Length <= 0 || (Loops > 0 && elapsed >= (double)Length * Loops - Tolerance);

    /// <summary>Loops that are over. At the end the last one is not: the tween stays at its goal.</summary>
    internal int LoopsDone => HasEnded ? Math.Max(Loops, 1) - 1 : (int)((elapsed + Tolerance) / Length);

    /// <summary>Share of the present loop that is over.</summary>
    internal float Progress => HasEnded ? 1 : (float)Math.Clamp(elapsed / Length - LoopsDone, 0, 1);

    internal void SetDelay(float seconds)
    {
        delay = Math.Max(seconds, 0);
        elapsed = -delay;
    }

    /// <param name="frame">The present one.</param>
    internal void Advance(double step, long frame)
    {
        // A tween that was made after the others had moved has missed the step of that frame. It gets two steps now, so
        // that it ends before a wait of the same length, if that is longer than a frame.
        var hasMissedStep = startFrame is { } start && start < frame;
        startFrame = null;
        if (hasMissedStep)
            elapsed += step;
        elapsed += step;
    }

    /// <summary>Begins anew, with the delay.</summary>
    /// <param name="frame">The present one.</param>
    internal void Restart(long frame)
    {
        elapsed = -delay;
        startFrame = frame;
    }

    /// <summary>Not for a tween that runs without end.</summary>
    internal void GoToEnd() => elapsed = (double)Length * Loops;
}
