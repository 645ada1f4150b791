using System.Diagnostics;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Tools.Benchmark;

/// <summary>Measures what the engine costs without a window, with more objects than a level begins with.</summary>
internal static class EngineRuns
{
    private const int ObjectCount = 1500;

    /// <summary>Measures how long it takes to make all objects.</summary>
    /// <param name="when">
    /// Names the run: in the program's first one, files are read and code is compiled. Later ones are quicker.
    /// </param>
    internal static Result MeasureCreation(string when)
    {
        const int mostMilliseconds = 100;
        using var stage = new Stage(new StageOptions { Seed = 1 });
        var watch = Stopwatch.StartNew();
        SpawnSweets();
        var time = watch.Elapsed.TotalMilliseconds;
        return new Result(
            $"{ObjectCount:N0} objects from templates, {when}",
            $"{time:0.0} ms",
            $"under {mostMilliseconds} ms",
            time < mostMilliseconds
        );
    }

    /// <summary>Measures how many frames the game could run in a second, if nothing had to be drawn.</summary>
    internal static Result MeasureSteps()
    {
        const int routineCount = 200,
            tweenCount = 100,
            framesBefore = 600,
            milliseconds = 2000,
            leastTimesRealTime = 50;
        using var stage = new Stage(new StageOptions { Seed = 1 });
        var sweets = SpawnSweets();
        StartRoutines(sweets[..routineCount]);
        StartTweens(sweets[^tweenCount..]);
        for (var frame = 0; frame < framesBefore; frame++)
            stage.Step();

        var stepCount = 0;
        var watch = Stopwatch.StartNew();
        while (watch.ElapsedMilliseconds < milliseconds)
        {
            stage.Step();
            stepCount++;
        }

        var stepsPerSecond = stepCount / watch.Elapsed.TotalSeconds;
        var timesRealTime = stepsPerSecond / 60;
        return new Result(
            $"steps a second: {ObjectCount:N0} objects, {routineCount} routines, {tweenCount} tweens",
            $"{stepsPerSecond:N0} ({timesRealTime:N0} x real time)",
            $"{leastTimesRealTime} x real time",
            timesRealTime >= leastTimesRealTime
        );
    }

    private static void StartRoutines(List<SceneObject> sweets)
    {
        foreach (var sweet in sweets)
        {
            var waiter = sweet.Add<Waiter>();
            waiter.StartRoutine(waiter.WaitForEver());
        }
    }

    private static void StartTweens(List<SceneObject> sweets)
    {
        foreach (var (i, sweet) in sweets.Index())
            sweet.DoLocalMove(new Vector3(i % 10, i / 10, 0), 1).SetLoops(-1, LoopKind.PingPong);
    }

    /// <summary>
    /// Measures what a frame allocates while all objects stand still: the garbage collector would have to stop the game
    /// for it some day.
    /// </summary>
    internal static Result MeasureIdleAllocation()
    {
        const int framesBefore = 100,
            frameCount = 1000;
        using var stage = new Stage(new StageOptions { Seed = 1 });
        SpawnSweets();
        var drawList = new DrawList();
        RunFrames(framesBefore);
        var before = GC.GetAllocatedBytesForCurrentThread();
        RunFrames(frameCount);
        var bytesPerFrame = (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frameCount;
        return new Result(
            "allocated in an idle frame, without a window",
            $"{bytesPerFrame:0.#} bytes",
            "none",
            bytesPerFrame == 0
        );

        void RunFrames(int count)
        {
            for (var frame = 0; frame < count; frame++)
            {
                stage.Step();
                drawList.Collect(stage);
            }
        }
    }

    private static List<SceneObject> SpawnSweets()
    {
        // The template of a sweet makes two objects.
        const int sweetCount = ObjectCount / 2;
        List<SceneObject> sweets = [];
        for (var i = 0; i < sweetCount; i++)
        {
            var sweet = Templates.Load($"Samples/Sweet_{i % 7 + 1}")!.Spawn();
            sweet.LocalPosition = new Vector3(i % 25 * 0.13f - 1.6f, i / 25 * 0.19f - 2.8f, i * -0.001f);
            sweets.Add(sweet);
        }

        return sweets;
    }

    /// <summary>Has a routine that waits for times and frames, as those of a board in a cascade do.</summary>
    private sealed class Waiter : Component
    {
        internal IEnumerator<Wait> WaitForEver()
        {
            while (true)
            {
                yield return Wait.Seconds(0.1f);
                for (var frame = 0; frame < 5; frame++)
                    yield return Wait.Frame;
            }
        }
    }
}
