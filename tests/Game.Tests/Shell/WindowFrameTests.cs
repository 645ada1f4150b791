using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

public sealed class WindowFrameTests : StageTest
{
    /// <summary>Every part stays on its ground and inside the window's canvas, whatever the shape, and comes back to its place.</summary>
    [Theory]
    [InlineData(1600, 900)]
    [InlineData(1050, 1000)]
    [InlineData(2400, 1080)]
    public void A_wide_window_shows_stage_and_ground_side_by_side(int width, int height)
    {
        Stage.View.Resize(640, 1136);
        var canvas = new SceneObject("canvas");
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaleHandler>();
        canvas.Add<CheckOrientation>();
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

    private static Vector2 Middle(SceneObject window, string part) =>
        new(window.Require(part).LocalPosition.X, window.Require(part).LocalPosition.Y);

    private static Vector2[] Places(SceneObject window) => [.. window.Children.Select(part => Vector2.Round(part.AnchoredPosition))];
}
