using System.Diagnostics;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Tools.Benchmark;

/// <summary>What the engine costs without a window.</summary>
internal static class EngineRuns
{
    private const int Objects = 1500;

    /// <summary>Waits and counts like the routines of a board in a cascade.</summary>
    private sealed class Worker : Component
    {
        public int Rounds { get; private set; }

        public IEnumerator<Wait> Work()
        {
            while (true)
            {
                yield return Wait.Seconds(0.1f);
                for (var i = 0; i < 5; i++)
                    yield return Wait.Frame;
                Rounds++;
            }
        }
    }

    /// <summary>
    /// The first time is that of a program that has just started: no file is read and no code compiled yet.
    /// </summary>
    internal static Result Creation(bool first)
    {
        using var stage = new Stage(new StageOptions { Seed = 1 });
        var clock = Stopwatch.StartNew();
        Fill();
        var time = clock.Elapsed.TotalMilliseconds;
        return new Result(
            $"{Objects:N0} objects from templates, {(first ? "first time" : "again")}",
            $"{time:0.0} ms",
            "under 100 ms",
            time < 100
        );
    }

    internal static Result Steps()
    {
        using var stage = new Stage(new StageOptions { Seed = 1 });
        var objects = Fill();
        for (var i = 0; i < 200; i++)
        {
            var worker = objects[i].Add<Worker>();
            worker.StartRoutine(worker.Work());
        }

        for (var i = 0; i < 100; i++)
            objects[^(i + 1)].DoLocalMove(new Vector3(i % 10, i / 10, 0), 1).SetLoops(-1, LoopKind.PingPong);
        for (var i = 0; i < 600; i++)
            stage.Step();
        var steps = 0;
        var clock = Stopwatch.StartNew();
        for (; clock.ElapsedMilliseconds < 2000; steps++)
            stage.Step();
        var rate = steps / clock.Elapsed.TotalSeconds;
        return new Result(
            $"steps a second: {Objects:N0} objects, 200 routines, 100 tweens",
            $"{rate:N0} ({rate / 60:N0} x real time)",
            "50 x real time",
            rate >= 3000
        );
    }

    /// <summary>A level that waits for the player: one step and the list of what is to be drawn.</summary>
    internal static Result IdleAllocation()
    {
        using var stage = new Stage(new StageOptions { Seed = 1 });
        Fill();
        var list = new DrawList();
        for (var i = 0; i < 100; i++)
            Frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++)
            Frame();
        var bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / 1000.0;
        return new Result("allocated in an idle frame, without a window", $"{bytes:0.#} bytes", "none", bytes == 0);

        void Frame()
        {
            stage.Step();
            list.Collect(stage);
        }
    }

    /// <summary>Each template makes two objects.</summary>
    internal static List<SceneObject> Fill()
    {
        List<SceneObject> made = [];
        for (var i = 0; i < Objects / 2; i++)
        {
            var sweet = Templates.Load($"Samples/Sweet_{i % 7 + 1}")!.Spawn();
            sweet.LocalPosition = new Vector3(i % 25 * 0.13f - 1.6f, i / 25 * 0.19f - 2.8f, i * -0.001f);
            made.Add(sweet);
        }

        return made;
    }
}
