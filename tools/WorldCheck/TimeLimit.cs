using System.Diagnostics;

namespace Pelloria.Tools.WorldCheck;

/// <summary>Measures how long something takes, and prints whether that is too long.</summary>
internal static class TimeLimit
{
    /// <param name="what">What is measured, for the line that is printed.</param>
    /// <param name="mostMilliseconds">How long it may take.</param>
    /// <returns>Whether it was quick enough.</returns>
    internal static bool Check(string what, double mostMilliseconds, Action work)
    {
        var time = Measure(work);
        var isQuick = time <= mostMilliseconds;
        Console.WriteLine(
            $"{what,-50} {time,8:0.0} ms   at most {mostMilliseconds,4:0} ms {(isQuick ? "" : "  too slow")}"
        );
        return isQuick;
    }

    /// <returns>Milliseconds.</returns>
    internal static double Measure(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
