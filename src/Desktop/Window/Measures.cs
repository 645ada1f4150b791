using System.Diagnostics;
using System.Globalization;

namespace Pelloria.Desktop;

/// <summary>How long the start takes and what a drawn frame costs, for those who want to know.</summary>
internal sealed class Measures(bool print)
{
    private readonly DateTime born = Process.GetCurrentProcess().StartTime;
    private bool first = true;
    private bool complete = true;
    private double sum;
    private long frames;
    private long memory;

    internal void Mark(string what)
    {
        if (print) Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{(DateTime.Now - born).TotalSeconds:0.00} s: {what}"));
    }

    internal void Drawn(SceneRenderer renderer, long start)
    {
        if (first) Mark("first frame");
        first = false;
        if (complete && renderer is { IsComplete: true, Items: > 0 })
        {
            complete = false;
            Mark("first whole picture");
        }

        if (!print || complete) return;
        sum += Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        if (++frames % 300 != 0) return;
        var now = GC.GetAllocatedBytesForCurrentThread();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{renderer.Items} items in {renderer.Calls} calls, {sum / 300:0.00} ms a frame, {(now - memory) / 300} bytes a frame"));
        (sum, memory) = (0, now);
    }
}
