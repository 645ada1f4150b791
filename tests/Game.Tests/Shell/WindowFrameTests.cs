using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>
/// The common frame of windows. In a wide window its two parts, a stage above and a ground below, lie side by side.
/// </summary>
public sealed class WindowFrameTests : StageTest
{
    /// <summary>Width and height of the program's window.</summary>
    [Theory]
    [InlineData(1600, 900)]
    [InlineData(1050, 1000)]
    [InlineData(2400, 1080)]
    public void A_wide_window_shows_stage_and_ground_side_by_side(int width, int height)
    {
        Stage.View.Resize(640, 1136);
        var canvas = Canvas();
        var window = Templates.Load("Samples/Window")!.Spawn(canvas).Require("Window");
        Stage.Run(0.5f);
        var upright = Places(window);
        Assert.True(Middle(window, "prize").Y > Middle(window, "btn-go").Y);

        // Each part stays on its ground, and the whole frame inside the canvas.
        Stage.View.Resize(width, height);
        Stage.Run(0.5f);
        var frame = window.Require("frame").Rect!;
        const float roomForRibbon = 80,
            edge = 40;
        // Less would be too small for two parts side by side.
        const float leastWidth = 1000,
            leastHeight = 300;
        Assert.InRange(frame.Size.X, leastWidth, canvas.Rect!.Size.X);
        Assert.InRange(frame.Size.Y, leastHeight, canvas.Rect.Size.Y - roomForRibbon);
        Assert.True(Middle(window, "prize").X < 0 && Middle(window, "btn-go").X > 0);
        Assert.InRange(Middle(window, "btn-close").X, frame.Size.X / 2 - edge, frame.Size.X / 2);
        string[] atEdge = ["Top-Panel", "btn-close", "frame"];
        foreach (var part in window.Children.Where(part => !atEdge.Contains(part.Name)))
            Assert.True(frame.Contains(Middle(window, part.Name)), part.Name);

        // Upright again, each part comes back to its place.
        Stage.View.Resize(640, 1136);
        Stage.Run(0.5f);
        Assert.Equal(upright, Places(window));
    }

    /// <summary>The clock stands at the stage's lower edge, for which this window has hardly any room.</summary>
    [Fact]
    public void The_time_that_is_left_stands_inside_a_wide_window()
    {
        Stage.View.Resize(1600, 900);
        var screen = Templates.Load("Samples/Window")!.Spawn(Canvas(), active: false);
        var window = screen.Require("Window");
        var frame = window.Require("frame").Rect!;
        var clock = window.Require("time-left");

        // With this height the stage is as high as the ground, so that its lower edge is the frame's.
        window.Rect!.SetSize(new Vector2(560, 550));
        clock.SetActive(false);
        screen.SetActive(true);
        Stage.Run(0.5f);
        var heightWithoutClock = frame.Size.Y;

        clock.SetActive(true);
        Stage.Run(0.5f);
        const float rim = 12;
        var lowerEdgeOfClock = Middle(window, "time-left").Y - clock.Rect!.Size.Y / 2;
        Assert.InRange(lowerEdgeOfClock, -frame.Size.Y / 2 + rim, 0);

        clock.SetActive(false);
        Stage.Run(0.5f);
        Assert.Equal(heightWithoutClock, frame.Size.Y);
    }

    private static SceneObject Canvas()
    {
        var canvas = new SceneObject("canvas");
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaleHandler>();
        canvas.Add<WindowShapeWatcher>();
        return canvas;
    }

    private static Vector2 Middle(SceneObject window, string part) =>
        new(window.Require(part).LocalPosition.X, window.Require(part).LocalPosition.Y);

    private static Vector2[] Places(SceneObject window) =>
        [.. window.Children.Select(part => Vector2.Round(part.AnchoredPosition))];
}
