using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// After a flick a list runs on as fast as the finger was. That is measured over the last few frames: see
/// <see cref="DragSpeed"/>.
/// </summary>
public sealed class ListFlickTests : ScrollListTest
{
    /// <param name="stepsOfRest">So long the finger rests before it is lifted.</param>
    /// <param name="share">The part of the finger's speed that the list has then.</param>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(6, 0)]
    public void A_list_runs_on_as_fast_as_the_finger_was(int stepsOfRest, float share)
    {
        const int pixelsInStep = 20,
            steps = 10;
        var (view, content, _) = MakeList();
        content.Rect!.SizeDelta = new Vector2(300, 9000);
        var from = PixelOf(view.Object) - new Vector2(0, 100);
        var to = from + new Vector2(0, pixelsInStep * steps);
        Drag(from, to, steps, release: false);
        for (var i = 0; i < stepsOfRest; i++)
            Stage.Step();
        Input.Release(1, to);
        Stage.Step();
        Assert.Equal(pixelsInStep / Clock.FrameTime * share, view.Velocity.Y, 50f);
    }

    /// <param name="way">Pixels that the finger moves in each frame.</param>
    /// <param name="speed">That of the list when the finger is lifted, in pixels a frame.</param>
    [Theory]
    [InlineData("20 20 20 20 20 20 20 20", 20)]
    [InlineData("25 25 25", 25)]
    [InlineData("0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 25 25 25 25", 25)]
    [InlineData("30 30 30 30 30 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 20 20 20 20", 20)]
    // A finger that is seen in two places only may have taken any time between them: it counts as five frames.
    [InlineData("100", 100 / 5)]
    public void A_short_flick_or_one_after_a_rest_loses_no_speed(string way, float speed)
    {
        var (view, content, _) = MakeList();
        content.Rect!.SizeDelta = new Vector2(300, 5000);
        var at = PixelOf(view.Object) - new Vector2(0, 100);
        Input.Press(1, at);
        Stage.Step();
        foreach (var step in way.Split(' '))
        {
            at += new Vector2(0, float.Parse(step, System.Globalization.CultureInfo.InvariantCulture));
            Input.Move(1, at);
            Stage.Step();
        }

        Input.Release(1, at);
        Stage.Step();
        Assert.InRange(view.Velocity.Y * Clock.FrameTime, speed * 0.85f, speed * 1.05f);
    }

    /// <summary>
    /// On a slow machine a picture takes several steps. What the finger has done by then is told at once, maybe a whole
    /// flick with its end.
    /// </summary>
    /// <param name="stepsInPicture">Steps from one picture to the next.</param>
    /// <param name="phase">Steps from the beginning of the flick to the next picture.</param>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(4, 0)]
    [InlineData(5, 0)]
    [InlineData(5, 2)]
    [InlineData(5, 4)]
    [InlineData(8, 3)]
    public void A_quick_flick_throws_a_list_far_on_a_slow_machine_too(int stepsInPicture, int phase)
    {
        // The flick: pixels, and steps.
        const int way = 350,
            time = 5;
        var (view, content, _) = MakeList();
        content.Rect!.SizeDelta = new Vector2(300, 9000);
        var from = PixelOf(view.Object);
        for (var step = 0; step < 200; step++)
        {
            if ((step + phase) % stepsInPicture == 0)
                for (var past = Math.Max(step - stepsInPicture + 1, 0); past <= step; past++)
                    TellOfFinger(past);
            Stage.Step();
        }

        // A quick machine throws it to 2390. If the flick is told in two parts, its speed is known only roughly.
        const float atLeast = 1100,
            atMost = 2400;
        Assert.InRange(content.AnchoredPosition.Y, atLeast, atMost);

        void TellOfFinger(int step)
        {
            if (step == 0)
                Input.Press(1, from);
            else if (step <= time)
                Input.Move(1, from + new Vector2(0, way * step / (float)time));
            if (step == time)
                Input.Release(1, from + new Vector2(0, way));
        }
    }

    /// <summary>The button that comes by under the finger then is not pressed: nobody has aimed at it.</summary>
    [Fact]
    public void A_press_on_a_running_list_only_stops_it()
    {
        var (view, content, button) = MakeList();
        content.Rect!.SizeDelta = new Vector2(300, 9000);
        var clicks = 0;
        button.Clicked += _ => clicks++;
        var from = PixelOf(view.Object);
        Drag(from, from + new Vector2(0, 150));
        Stage.Run(0.1f);
        Assert.True(view.Velocity.Y > 500);

        // The first tap stops the list, and only the second one presses the button.
        button.Object.Position = view.Object.Position;
        Tap(button.Object);
        Stage.Run(0.1f);
        Assert.Equal(0, clicks);
        Assert.Equal(0f, view.Velocity.Y);
        Tap(button.Object);
        Assert.Equal(1, clicks);
    }
}
