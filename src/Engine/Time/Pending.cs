namespace Pelloria.Engine;

/// <summary>Something that comes due later: in another frame, or at the end of this one.</summary>
public abstract class Pending
{
    // Frame times are sums of 1/60: a wait of 0.15 s must end on the ninth frame, not on the tenth.
    private const double Tolerance = 1e-4;

    /// <summary>It is not due before this frame, however short the wait.</summary>
    private long earliestFrame;

    /// <summary>The game time at which it comes due.</summary>
    private double dueTime;

    /// <summary>Work on another thread, whose end counts instead of the time; none for other waits.</summary>
    private Task? work;

    /// <summary>
    /// The number of its present wait, counted by the <see cref="Scheduler"/>: of what is due in one frame, the lowest
    /// comes first.
    /// </summary>
    internal long Turn { get; set; }

    /// <summary>Still to be served: neither ended, stopped nor cancelled, and its object is there.</summary>
    internal abstract bool IsAlive { get; }

    /// <summary>
    /// "Component.Method", for those who look why a game stands still; none for what they need not know.
    /// </summary>
    internal virtual string? Name => null;

    /// <summary>Waits for game time, but at least for the next frame.</summary>
    /// <param name="until">Ends the wait instead, if there is such work.</param>
    internal void WaitFor(float seconds, Stage stage, Task? until = null)
    {
        earliestFrame = stage.Frame + 1;
        dueTime = stage.Time + Math.Max(seconds, 0);
        work = until;
    }

    /// <summary>
    /// Counts from the end of the last wait instead of from now, so that repeated calls do not drift.
    /// </summary>
    internal void WaitAgainFor(float seconds, Stage stage)
    {
        earliestFrame = stage.Frame + 1;
        dueTime += seconds;
    }

    /// <summary>Is due as soon as somebody asks, which happens at the end of the frame.</summary>
    internal void WaitForFrameEnd()
    {
        earliestFrame = 0;
        dueTime = 0;
        work = null;
    }

    internal bool IsDue(Stage stage)
    {
        if (stage.Frame < earliestFrame)
            return false;
        return work is null ? dueTime <= stage.Time + Tolerance : work.IsCompleted;
    }
}
