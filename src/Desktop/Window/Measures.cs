using System.Diagnostics;
using System.Globalization;

namespace Pelloria.Desktop;

/// <summary>
/// With the start option --measure, prints how long the start takes and, from the first whole picture on, what drawing
/// costs.
/// </summary>
internal sealed class Measures(bool isOn)
{
    private const int FramesInLine = 300;

    private readonly DateTime programStart = Process.GetCurrentProcess().StartTime;
    private bool hasDrawn;
    private bool hasBeenWhole;
    private long frames;

    /// <summary>Drawing time of the frames since the last printed line.</summary>
    private double milliseconds;

    /// <summary>
    /// Bytes that this thread had allocated when the last line was printed; before the first one, when the picture was
    /// first whole.
    /// </summary>
    private long allocated;

    /// <summary>Prints how long after the start of the program something has happened.</summary>
    internal void PrintTime(string what)
    {
        if (isOn)
            Console.WriteLine(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{(DateTime.Now - programStart).TotalSeconds:0.00} s: {what}"
                )
            );
    }

    /// <param name="renderer">Has just drawn a frame.</param>
    /// <param name="start">The stopwatch's time stamp from before it.</param>
    internal void RecordFrame(SceneRenderer renderer, long start)
    {
        MarkFirstPictures(renderer);
        if (!isOn || !hasBeenWhole)
            return;
        milliseconds += Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        frames++;
        if (frames % FramesInLine == 0)
            PrintCosts(renderer);
    }

    private void MarkFirstPictures(SceneRenderer renderer)
    {
        if (!hasDrawn)
            PrintTime("first frame");
        hasDrawn = true;
        if (hasBeenWhole || renderer is not { IsComplete: true, Items: > 0 })
            return;
        hasBeenWhole = true;
        allocated = GC.GetAllocatedBytesForCurrentThread();
        PrintTime("first whole picture");
    }

    private void PrintCosts(SceneRenderer renderer)
    {
        var now = GC.GetAllocatedBytesForCurrentThread();
        Console.WriteLine(
            string.Create(
                CultureInfo.InvariantCulture,
                $"{renderer.Items} items in {renderer.Calls} calls, {milliseconds / FramesInLine:0.00} ms a frame, {(now - allocated) / FramesInLine} bytes a frame"
            )
        );
        (milliseconds, allocated) = (0, now);
    }
}
