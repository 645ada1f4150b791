using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

public sealed class WindowFrameTests : StageTest
{
    /// <summary>
    /// Every part stays on its ground and inside the window's canvas, whatever the shape, and comes back to its place.
    /// </summary>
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

        Stage.View.Resize(width, height);
        Stage.Run(0.5f);
        var frame = window.Require("frame").Rect!;
        Assert.InRange(frame.Size.X, 1000, canvas.Rect!.Size.X);
        Assert.InRange(frame.Size.Y, 300, canvas.Rect.Size.Y - 80);
        Assert.True(Middle(window, "prize").X < 0 && Middle(window, "btn-go").X > 0);
        Assert.InRange(Middle(window, "btn-close").X, frame.Size.X / 2 - 40, frame.Size.X / 2);
        foreach (var part in window.Children.Where(part => part.Name is not ("Top-Panel" or "btn-close" or "frame")))
            Assert.True(frame.Contains(Middle(window, part.Name)), part.Name);

        Stage.View.Resize(640, 1136);
        Stage.Run(0.5f);
        Assert.Equal(upright, Places(window));
    }

    /// <summary>Here stage and ground are as high as each other, so the stage's lower edge is the frame's.</summary>
    [Fact]
    public void The_time_that_is_left_stands_inside_a_wide_window()
    {
        Stage.View.Resize(1600, 900);
        var screen = Templates.Load("Samples/Window")!.Spawn(Canvas(), active: false);
        var window = screen.Require("Window");
        var (frame, clock) = (window.Require("frame").Rect!, window.Require("time-left"));
        window.Rect!.SetSize(new Vector2(560, 2 * 290 - 30));
        clock.SetActive(false);
        screen.SetActive(true);
        Stage.Run(0.5f);
        var without = frame.Size.Y;
        clock.SetActive(true);
        Stage.Run(0.5f);
        Assert.InRange(Middle(window, "time-left").Y - clock.Rect!.Size.Y / 2, -frame.Size.Y / 2 + 12, 0);
        clock.SetActive(false);
        Stage.Run(0.5f);
        Assert.Equal(without, frame.Size.Y);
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
