using System.Diagnostics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Says how many steps are due, so that the scene always runs at 60 of them a second of real time.</summary>
/// <param name="speed">Of the game, beside that of the clock.</param>
/// <param name="sinceBoot">A counter that goes on while the machine sleeps; the machine's own if there is none.</param>
internal sealed class StepTimer(float speed, Func<TimeSpan>? sinceBoot = null)
{
    // A machine that cannot keep up runs slower instead of falling behind for ever.
    private const int MostSteps = 8;

    // Screens are never exactly on time; a picture that is nearly due counts as due, or steps would come in pairs.
    private const double Tolerance = 0.2;

    // Two counters are never read at the same moment: a smaller difference is no sleep.
    private const double ShortestNap = 1;

    // A sleep of a millisecond may last two: what is shorter than this may be over before it ends.
    private const double ShortestSleep = 0.0025;

    private readonly Func<TimeSpan> sinceBoot = sinceBoot ?? (static () => SleepingTime.SinceBoot);

    /// <summary>The stopwatch at the last look, and the machine's own counter at the end of the last wait.</summary>
    private long last = Stopwatch.GetTimestamp();
    private TimeSpan? lastSinceBoot;

    /// <summary>
    /// How many steps the time that has passed is worth, less those that have run; the first is due at once.
    /// </summary>
    private double due = 1;

    /// <summary>Seconds that the last call left out, because the machine slept or could not keep up.</summary>
    internal double Missed { get; private set; }

    /// <summary>Steps to run now; waits until there is at least one.</summary>
    internal int WaitForSteps()
    {
        var before = last;
        while (true)
        {
            var now = Stopwatch.GetTimestamp();
            due += Stopwatch.GetElapsedTime(last, now).TotalSeconds / Clock.FrameTime * speed;
            last = now;
            if (due + Tolerance >= 1)
                break;
            var rest = (1 - due) * Clock.FrameTime / speed;
            if (rest > ShortestSleep)
                Thread.Sleep((int)(rest * 1000) - 1);
            else
                Thread.SpinWait(100);
        }

        var steps = (int)(due + Tolerance);
        due -= steps;
        var most = (int)(MostSteps * Math.Max(speed, 1));
        Missed = Math.Max(steps - most, 0) * Clock.FrameTime + Slept(Stopwatch.GetElapsedTime(before, last));
        if (steps <= most)
            return steps;
        due = 0;
        return most;
    }

    /// <summary>On some systems the stopwatch stands still while the machine sleeps.</summary>
    private double Slept(TimeSpan counted)
    {
        var now = sinceBoot();
        var slept = (now - (lastSinceBoot ?? now) - counted).TotalSeconds;
        lastSinceBoot = now;
        return slept >= ShortestNap ? slept : 0;
    }
}
