using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Pelloria.Desktop;
using Pelloria.Engine;
using Color = Microsoft.Xna.Framework.Color;
using Vector2 = System.Numerics.Vector2;

namespace Pelloria.Tools.Benchmark;

/// <summary>
/// Draws the same sweets with the game's renderer and with a bare loop over the same library, in turns, and compares
/// the time that each takes until its frame has been handed over.
/// </summary>
internal sealed class DrawingRuns : Microsoft.Xna.Framework.Game
{
    private const int Sprites = 1500;
    private const int FramesInARow = 60;
    private const int Rows = 20;
    private const float Scale = 0.2f;

    /// <summary>
    /// Milliseconds that the game may add to a frame. Most of both times can be the graphics driver's, so their ratio
    /// only informs.
    /// </summary>
    private const double MostAdded = 1;

    private readonly Stage stage = new(new StageOptions { Seed = 1 });
    private readonly List<SceneObject> sweets = [];
    private readonly List<(Texture2D Texture, Rectangle Part, Vector2 Place, float Size)> bare = [];
    private readonly List<double> game = [];
    private readonly List<double> loop = [];
    private SceneRenderer renderer = null!;
    private SpriteBatch batch = null!;
    private TexturePages pages = null!;
    private PictureStore pictures = null!;
    private int frame = -30;
    private readonly List<long> allocated = [];

    private DrawingRuns()
    {
        _ = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = 640,
            PreferredBackBufferHeight = 1136,
            GraphicsProfile = GraphicsProfile.HiDef,
            SynchronizeWithVerticalRetrace = false,
        };
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
    }

    internal static List<Result> Measure()
    {
        using var window = new DrawingRuns();
        window.Run();
        var (game, loop) = (Undisturbed(window.game), Undisturbed(window.loop));
        window.allocated.Sort();
        var bytes = window.allocated[window.allocated.Count / 2];
        window.stage.Dispose();
        return
        [
            new Result(
                $"drawing {Sprites:N0} sprites against a bare loop",
                $"{game - loop:0.000} ms more ({game:0.000} to {loop:0.000}, {game / loop:0.00} x)",
                $"at most {MostAdded} ms",
                game - loop <= MostAdded
            ),
            new Result("allocated in an idle frame, with a window", $"{bytes} bytes", "none", bytes == 0),
        ];
    }

    /// <summary>Other programs only ever make a frame longer: a quick one tells best what it costs.</summary>
    private static double Undisturbed(List<double> times)
    {
        times.Sort();
        return times[times.Count / 10];
    }

    protected override void LoadContent()
    {
        stage.View.Resize(640, 1136);
        for (var i = 0; i < Sprites; i++)
        {
            var sweet = Templates.Load($"Samples/Sweet_{i % 7 + 1}")!.Spawn();
            sweet.LocalScale = new System.Numerics.Vector3(Scale, Scale, 1);
            sweet.LocalPosition = new System.Numerics.Vector3(
                i % 30 * 0.11f - 1.6f,
                i / 30 * 0.115f - 2.9f,
                i * 7 % 100 * -0.001f
            );
            sweets.Add(sweet);
        }

        renderer = new SceneRenderer(GraphicsDevice, null);
        batch = new SpriteBatch(GraphicsDevice);
        pages = new TexturePages(GraphicsDevice);
        pictures = new PictureStore(pages, new PictureCache(null));
        // As before each level of the game.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    protected override void Draw(GameTime gameTime)
    {
        if (frame < 0 || !renderer.IsComplete || bare.Count == 0)
        {
            renderer.Draw(stage);
            PrepareBare();
            frame++;
            return;
        }

        var row = frame++ / FramesInARow;
        var first = frame % FramesInARow < 10;
        if (row == Rows)
        {
            Exit();
            return;
        }

        if (row % 2 == 0)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            stage.Step();
            var start = Stopwatch.GetTimestamp();
            renderer.Draw(stage);
            var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
            if (first)
                return;
            game.Add(time);
            allocated.Add(bytes);
        }
        else
        {
            var start = Stopwatch.GetTimestamp();
            DrawBare();
            if (!first)
                loop.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }

    /// <summary>Everything worked out beforehand: only the library's own work is left.</summary>
    private void DrawBare()
    {
        GraphicsDevice.Clear(Color.Black);
        batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend, SamplerState.LinearClamp);
        foreach (var (texture, part, place, size) in bare)
            batch.Draw(
                texture,
                place,
                part,
                Color.White,
                0,
                new Microsoft.Xna.Framework.Vector2(part.Width / 2f, part.Height / 2f),
                size,
                SpriteEffects.None,
                0
            );
        batch.End();
    }

    private void PrepareBare()
    {
        pages.Frame++;
        pictures.EndFrame();
        pictures.BeginFrame(pixelsPerUnit: 1, isCovered: false);
        var scale = Scale * SpriteView.UnitsPerPoint * stage.View.PixelsPerUnit;
        bare.Clear();
        foreach (var sweet in sweets)
        {
            if (pictures.Get(sweet.Require<SpriteView>().Sprite).GetRegion(scale, pages.Frame) is not { } spot)
            {
                bare.Clear();
                return;
            }

            var (width, height) = (spot.Page.Width, spot.Page.Height);
            var part = new Rectangle(
                (int)(spot.Left * width),
                (int)(spot.Top * height),
                (int)((spot.Right - spot.Left) * width),
                (int)((spot.Bottom - spot.Top) * height)
            );
            var place = stage.View.ToPixel(new Vector2(sweet.Position.X, sweet.Position.Y));
            bare.Add(
                (spot.Page.Texture, part, new Vector2(place.X, stage.View.Pixels.Y - place.Y), 100 * scale / part.Width)
            );
        }
    }
}
