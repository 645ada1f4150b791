using System.Diagnostics;
using Microsoft.Xna.Framework;
using Pelloria.Desktop;
using Pelloria.Engine;
using Vector3 = System.Numerics.Vector3;

namespace Pelloria.Tools.Benchmark;

/// <summary>
/// Draws the same sweets with the game's renderer and with a <see cref="BareLoop"/>, in turns, and compares the time
/// that each takes until its frame has been handed over.
/// </summary>
internal sealed class DrawingRuns : Microsoft.Xna.Framework.Game
{
    private const int SweetCount = 1500;

    /// <summary>
    /// Milliseconds that the game may add to a frame. Most of both times can be the graphics driver's, so their ratio
    /// only informs.
    /// </summary>
    private const double MostAdded = 1;

    /// <summary>Frames before the first turn.</summary>
    private const int FramesToWarmUp = 30;

    /// <summary>Frames that the renderer draws before it is the loop's turn, and the other way round.</summary>
    private const int FramesOfTurn = 60;

    /// <summary>At the beginning of each turn.</summary>
    private const int UnmeasuredFrames = 10;

    private const int TurnCount = 20;

    private readonly Stage stage = new(new StageOptions { Seed = 1 });
    private readonly List<SceneObject> sweets = [];
    private SceneRenderer renderer = null!;
    private BareLoop bareLoop = null!;

    private int warmUpFrames;
    private int frame;

    /// <summary>Milliseconds of each measured frame.</summary>
    private readonly List<double> rendererTimes = [],
        loopTimes = [];

    /// <summary>Bytes that the game has allocated in each measured frame.</summary>
    private readonly List<long> allocatedBytes = [];

    private DrawingRuns()
    {
        _ = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = 640,
            PreferredBackBufferHeight = 1136,
            GraphicsProfile = Microsoft.Xna.Framework.Graphics.GraphicsProfile.HiDef,
            SynchronizeWithVerticalRetrace = false,
        };
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
    }

    /// <summary>Opens a window for some seconds.</summary>
    internal static List<Result> Measure()
    {
        using var window = new DrawingRuns();
        window.Run();
        window.stage.Dispose();
        var (rendererTime, loopTime) = (FindUndisturbed(window.rendererTimes), FindUndisturbed(window.loopTimes));
        var added = rendererTime - loopTime;
        window.allocatedBytes.Sort();
        var usualBytes = window.allocatedBytes[window.allocatedBytes.Count / 2];
        return
        [
            new Result(
                $"drawing {SweetCount:N0} sprites against a bare loop",
                $"{added:0.000} ms more ({rendererTime:0.000} to {loopTime:0.000}, {rendererTime / loopTime:0.00} x)",
                $"at most {MostAdded} ms",
                added <= MostAdded
            ),
            new Result("allocated in an idle frame, with a window", $"{usualBytes} bytes", "none", usualBytes == 0),
        ];
    }

    /// <summary>Other programs can only make a frame longer, so one of the quickest tells best what it costs.</summary>
    private static double FindUndisturbed(List<double> times)
    {
        times.Sort();
        return times[times.Count / 10];
    }

    protected override void LoadContent()
    {
        stage.View.Resize(640, 1136);
        for (var i = 0; i < SweetCount; i++)
            sweets.Add(SpawnSweet(i));
        renderer = new SceneRenderer(GraphicsDevice, null);
        bareLoop = new BareLoop(GraphicsDevice);
        // The game collects garbage before each level, too.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>Small ones lie in rows of 30, over the whole window.</summary>
    private static SceneObject SpawnSweet(int number)
    {
        var sweet = Templates.Load($"Samples/Sweet_{number % 7 + 1}")!.Spawn();
        sweet.LocalScale = new Vector3(0.2f, 0.2f, 1);
        sweet.LocalPosition = new Vector3(
            number % 30 * 0.11f - 1.6f,
            number / 30 * 0.115f - 2.9f,
            number * 7 % 100 * -0.001f
        );
        return sweet;
    }

    protected override void Draw(GameTime gameTime)
    {
        var isReady = warmUpFrames >= FramesToWarmUp && renderer.IsComplete && bareLoop.IsReady;
        if (!isReady)
        {
            renderer.Draw(stage);
            bareLoop.Prepare(sweets, stage.View);
            warmUpFrames++;
            return;
        }

        var turn = frame / FramesOfTurn;
        var isMeasured = frame % FramesOfTurn >= UnmeasuredFrames;
        frame++;
        if (turn == TurnCount)
            Exit();
        else if (turn % 2 == 0)
            DrawWithRenderer(isMeasured);
        else
            DrawWithLoop(isMeasured);
    }

    private void DrawWithRenderer(bool isMeasured)
    {
        var bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        stage.Step();
        var start = Stopwatch.GetTimestamp();
        renderer.Draw(stage);
        var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        var bytes = GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
        if (!isMeasured)
            return;
        rendererTimes.Add(time);
        allocatedBytes.Add(bytes);
    }

    private void DrawWithLoop(bool isMeasured)
    {
        var start = Stopwatch.GetTimestamp();
        bareLoop.Draw();
        if (isMeasured)
            loopTimes.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }
}
