namespace Pelloria.Engine;

/// <summary>
/// How far a tween is: its delay, and then one or more loops of equal length. All times are in seconds.
/// </summary>
internal sealed class TweenTime(float length)
{
    // Sums of frame times fall a little short of round numbers.
    private const double Tolerance = 1e-4;

    private float delay;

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

    internal void Add(double seconds) => elapsed += seconds;

    /// <summary>Begins anew, with the delay.</summary>
    internal void Restart() => elapsed = -delay;

    internal void GoToEnd() => elapsed = (double)Length * Loops;
}
