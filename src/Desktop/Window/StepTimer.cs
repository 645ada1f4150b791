using System.Diagnostics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Says how many steps of the scene are due: 60 for each second of real time, times the speed. A sleep of the machine
/// is not made up for, but told as <see cref="MissedSeconds"/>.
/// </summary>
/// <param name="speed">How many times as fast as the clock the game runs.</param>
/// <param name="sinceBoot">A counter that goes on while the machine sleeps; the machine's own if there is none.</param>
internal sealed class StepTimer(float speed, Func<TimeSpan>? sinceBoot = null)
{
    /// <summary>A machine that cannot keep up runs slower instead of falling behind for ever.</summary>
    private const int MaxSteps = 8;

    /// <summary>
    /// A part of a step. Screens are never exactly on time: a step that is nearly due counts as due, or they would come
    /// in pairs.
    /// </summary>
    private const double Tolerance = 0.2;

    /// <summary>Seconds. Two counters are never read at the same moment: a smaller difference is no sleep.</summary>
    private const double ShortestMachineSleep = 1;

    /// <summary>
    /// Seconds. A thread that sleeps for a millisecond may do so for two: shorter waits may be over before it wakes.
    /// </summary>
    private const double ShortestThreadSleep = 0.0025;

    private readonly Func<TimeSpan> sinceBoot = sinceBoot ?? (static () => BootClock.SinceBoot);

    /// <summary>Seconds of real time from one step to the next.</summary>
    private readonly double stepLength = Clock.FrameTime / speed;

    /// <summary>The stopwatch when <see cref="CountTime"/> looked at it last.</summary>
    private long countedUntil = Stopwatch.GetTimestamp();

    /// <summary>The machine's own counter at the end of the last wait; none before the first.</summary>
    private TimeSpan? lastSinceBoot;

    /// <summary>
    /// How many steps the time that has passed is worth, less those that have run: 1.5 is one step and half of the way
    /// to the next. A little below 0 after a step that was only nearly due. The first is due at once.
    /// </summary>
    private double pendingSteps = 1;

    /// <summary>
    /// Seconds of real time for which the last call gave no steps, because the machine slept or could not keep up.
    /// </summary>
    internal double MissedSeconds { get; private set; }

    /// <summary>Steps to run now; waits until there is at least one.</summary>
    internal int WaitForSteps()
    {
        var start = countedUntil;
        CountTime();
        while (pendingSteps + Tolerance < 1)
        {
            WaitBriefly((1 - pendingSteps) * stepLength);
            CountTime();
        }

        var slept = FindSleep(Stopwatch.GetElapsedTime(start, countedUntil));
        var due = (int)(pendingSteps + Tolerance);
        var steps = Math.Min(due, (int)(MaxSteps * Math.Max(speed, 1)));
        // If the machine cannot keep up, the other steps are left out.
        var leftOut = due - steps;
        MissedSeconds = slept + leftOut * stepLength;
        pendingSteps = leftOut > 0 ? 0 : pendingSteps - steps;
        return steps;
    }

    private void CountTime()
    {
        var now = Stopwatch.GetTimestamp();
        pendingSteps += Stopwatch.GetElapsedTime(countedUntil, now).TotalSeconds / stepLength;
        countedUntil = now;
    }

    /// <param name="seconds">Until the next step is due; it does not wait for longer.</param>
    private static void WaitBriefly(double seconds)
    {
        if (seconds > ShortestThreadSleep)
            Thread.Sleep((int)(seconds * 1000) - 1);
        else
            Thread.SpinWait(100);
    }

    /// <summary>On some systems the stopwatch stands still while the machine sleeps.</summary>
    /// <param name="counted">What the stopwatch says since the last time.</param>
    /// <returns>Seconds that it has missed.</returns>
    private double FindSleep(TimeSpan counted)
    {
        var now = sinceBoot();
        var slept = (now - (lastSinceBoot ?? now) - counted).TotalSeconds;
        lastSinceBoot = now;
        return slept >= ShortestMachineSleep ? slept : 0;
    }
}
