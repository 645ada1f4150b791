using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>Lists that follow a finger or the wheel, run on after a flick, and spring back at their ends.</summary>
public sealed class ScrollListTests : InterfaceTest
{
    [Fact]
    public void An_object_tells_when_it_comes_into_view_or_goes()
    {
        var (view, content, button) = List();
        var seen = Box("far", new Vector2(0, -400), new Vector2(50, 50), content).Add<InView>();
        List<bool> told = [];
        seen.Changed += told.Add;
        Stage.Step();
        Assert.Empty(told);

        // At 0 the list shows its lower end, at 1 its upper one.
        view.VerticalPosition = 0;
        Stage.Step();
        seen.Object.SetActive(false);
        Assert.Equal([true, false], told);
        button.Object.Add<InView>().Changed += told.Add;
        view.VerticalPosition = 1;
        Stage.Step();
        Assert.Equal([true, false, true], told);
    }

    /// <summary>Makes a list that shows 400 of its 1,000 units, with a button near its upper end.</summary>
    private (ScrollView View, SceneObject Content, Button Button) List()
    {
        var view = Box("view", Vector2.Zero, new Vector2(300, 400));
        view.Add<ImageView>();
        view.Add<ClipArea>();
        var content = Box("content", Vector2.Zero, new Vector2(300, 1000), view);
        content.Rect!.Pivot = content.Rect.AnchorMin = content.Rect.AnchorMax = new Vector2(0.5f, 1);
        content.AnchoredPosition = Vector2.Zero;
        var scroll = view.Add<ScrollView>();
        scroll.Content = content;
        return (scroll, content, Element<Button>("row", 0, 300, content));
    }

    /// <param name="way">Pixels that the finger moves in each frame.</param>
    /// <param name="speed">That of the list when the finger is lifted, in pixels a frame.</param>
    [Theory]
    [InlineData("20 20 20 20 20 20 20 20", 20)]
    [InlineData("25 25 25", 25)]
    [InlineData("0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 25 25 25 25", 25)]
    [InlineData("30 30 30 30 30 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 20 20 20 20", 20)]
    [InlineData("100", 20)]
    public void A_short_flick_or_one_after_a_rest_loses_no_speed(string way, float speed)
    {
        var (view, content, _) = List();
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

    [Fact]
    public void A_list_stands_still_under_resting_fingers_and_follows_the_one_that_stays()
    {
        var (view, content, button) = List();
        var at = PixelOf(button.Object) - new Vector2(0, 150);

        // The list was pulled too far. A finger catches it while it springs back, and it stands still.
        content.AnchoredPosition = new Vector2(0, -120);
        Stage.Run(0.05f);
        Input.Press(1, at);
        Stage.Step();
        var caught = content.AnchoredPosition.Y;
        Assert.InRange(caught, -110, -30);
        Stage.Run(0.5f);
        Assert.Equal(caught, content.AnchoredPosition.Y);

        // It follows the finger from there.
        Input.Move(1, at - new Vector2(0, 20));
        Stage.Step();
        Assert.InRange(content.AnchoredPosition.Y, caught - 20, caught);

        // A second finger comes, and the first one is lifted: the list stays where it is.
        var beside = at + new Vector2(60, 0);
        Input.Press(2, beside);
        Stage.Step();
        Input.Move(2, beside + new Vector2(0, 50));
        Input.Release(1, at - new Vector2(0, 20));
        Stage.Step();
        var left = content.AnchoredPosition.Y;
        Stage.Run(0.2f);
        Assert.Equal(left, content.AnchoredPosition.Y);

        // It follows the second finger from there. Beyond its end it had moved less than the finger did.
        Input.Move(2, beside + new Vector2(0, 51));
        Input.Move(2, beside + new Vector2(0, 52));
        Stage.Step();
        Input.Move(2, beside + new Vector2(0, 452));
        Stage.Step();
        Assert.InRange(content.AnchoredPosition.Y, 100, 200);
        Input.Release(2, beside + new Vector2(0, 452));
        Stage.Run(2);
        Assert.InRange(view.VerticalPosition, 0, 1);

        // While the list is switched off it follows nobody. Then it goes on from where the finger is by now.
        Input.Press(1, at);
        Stage.Step();
        view.Enabled = false;
        Input.Move(1, at + new Vector2(0, 90));
        Stage.Step();
        view.Enabled = true;
        var before = content.AnchoredPosition.Y;
        Input.Move(1, at + new Vector2(0, 91));
        Stage.Step();
        Assert.Equal(before, content.AnchoredPosition.Y, 2f);
    }

    [Fact]
    public void A_list_follows_the_finger_runs_out_and_springs_back()
    {
        var (view, content, button) = List();
        var clicks = 0;
        button.Clicked += _ => clicks++;
        Assert.Equal(1, view.VerticalPosition, 1e-3f);
        var from = PixelOf(button.Object);
        Drag(from, from + new Vector2(0, 100), release: false);
        // Only after the first of six steps it is a drag, and the list does not jump by what it has missed.
        Assert.Equal(100 - 100 / 6f, content.AnchoredPosition.Y, 0.1f);
        Assert.True(view.Velocity.Y > 100);
        Input.Release(1, from + new Vector2(0, 100));
        Stage.Run(0.5f);
        Assert.True(content.AnchoredPosition.Y > 150, "runs on after the release");
        Assert.Equal(0, clicks);

        // Pulled beyond its upper end, it springs back.
        view.Halt();
        view.VerticalPosition = 1;
        Drag(from, from - new Vector2(0, 150), release: false);
        Assert.InRange(view.VerticalPosition, 1.05f, 1.24f);
        Input.Release(1, from);
        Stage.Run(1);
        Assert.Equal(1, view.VerticalPosition, 1e-3f);
        Assert.Equal(0, view.Velocity.Y);

        // From the lower end the wheel moves it up, by sixty units a notch.
        view.VerticalPosition = 0;
        Assert.Equal(600, content.AnchoredPosition.Y, 0.1f);
        Input.Wheel(PixelOf(view.Object), 2);
        Stage.Run(0.5f);
        Assert.Equal(480, content.AnchoredPosition.Y, 0.1f);
    }

    /// <summary>Fingers are as large in a small window, so there a tap may slip almost as many pixels.</summary>
    /// <param name="slip">Pixels.</param>
    /// <param name="expected">Clicks.</param>
    [Theory]
    [InlineData(450, 800, 9, 1)]
    [InlineData(450, 800, 11, 0)]
    [InlineData(1080, 1920, 15, 1)]
    [InlineData(1080, 1920, 17, 0)]
    public void A_tap_in_a_list_may_slip_a_little(int width, int height, float slip, int expected)
    {
        Stage.View.Resize(width, height);
        var clicks = 0;
        var button = List().Button;
        button.Clicked += _ => clicks++;
        Drag(PixelOf(button.Object), PixelOf(button.Object) + new Vector2(0, slip));
        Assert.Equal(expected, clicks);
    }

    /// <summary>
    /// A ground is a button behind a window, which closes it when pressed. It has no look of its own for that.
    /// </summary>
    [Theory]
    [InlineData(true, false, true)]
    [InlineData(false, false, false)]
    [InlineData(true, true, false)]
    public void The_wheel_reaches_a_list_behind_a_button_but_not_behind_a_ground(
        bool pressedLook,
        bool hasPicture,
        bool moves
    )
    {
        var (_, content, _) = List();
        if (hasPicture)
            Box("window", Vector2.Zero, new Vector2(100, 100)).Add<ImageView>();
        var button = Element<Button>("above", 0, 50);
        button.PressedLook = pressedLook;
        Input.Wheel(PixelOf(button.Object), -1);
        Stage.Run(0.5f);
        Assert.Equal(moves, content.AnchoredPosition != Vector2.Zero);
    }

    [Fact]
    public void The_wheel_lets_a_list_glide_to_its_edges()
    {
        var (view, content, _) = List();
        for (var i = 0; i < 3; i++)
        {
            Input.Wheel(PixelOf(view.Object), -1);
            Stage.Step();
        }

        Assert.InRange(content.AnchoredPosition.Y, 20, 100);
        Stage.Run(0.5f);
        Assert.Equal(180, content.AnchoredPosition.Y, 0.1f);
        Input.Wheel(PixelOf(view.Object), -30);
        for (var i = 0; i < 60; i++)
        {
            Stage.Step();
            Assert.InRange(content.AnchoredPosition.Y, 180, 600.1f);
        }

        Assert.Equal(600, content.AnchoredPosition.Y, 0.1f);
    }

    /// <summary>The button that comes by under the finger then is not pressed: nobody has aimed at it.</summary>
    [Fact]
    public void A_press_on_a_running_list_only_stops_it()
    {
        var (view, content, button) = List();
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

    [Theory]
    [InlineData(0, 1)]
    [InlineData(6, 0)]
    public void A_list_runs_on_as_fast_as_the_finger_was(int stepsOfRest, float share)
    {
        var (view, content, _) = List();
        content.Rect!.SizeDelta = new Vector2(300, 9000);
        var from = PixelOf(view.Object) - new Vector2(0, 100);
        Drag(from, from + new Vector2(0, 200), steps: 10, release: false);
        for (var i = 0; i < stepsOfRest; i++)
            Stage.Step();
        Input.Release(1, from + new Vector2(0, 200));
        Stage.Step();
        Assert.Equal(20 / Clock.FrameTime * share, view.Velocity.Y, 50f);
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
    public void A_quick_flick_throws_a_list_as_far_on_a_slow_machine(int stepsInPicture, int phase)
    {
        // The flick: pixels, and steps.
        const int way = 350,
            time = 5;
        var (view, content, _) = List();
        content.Rect!.SizeDelta = new Vector2(300, 9000);
        var from = PixelOf(view.Object);
        for (var step = 0; step < 200; step++)
        {
            if ((step + phase) % stepsInPicture == 0)
                for (var past = Math.Max(step - stepsInPicture + 1, 0); past <= step; past++)
                    TellOfFinger(past);
            Stage.Step();
        }

        Assert.InRange(content.AnchoredPosition.Y, 1100, 2400);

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

    [Fact]
    public void A_list_follows_one_finger_only()
    {
        var (view, content, button) = List();
        var from = PixelOf(button.Object);
        Drag(from, from + new Vector2(0, 60), release: false);
        var place = content.AnchoredPosition.Y;

        // A second finger moves up and down, and is lifted.
        Input.Press(2, from);
        Stage.Step();
        Input.Move(2, from + new Vector2(0, 100));
        Stage.Step();
        Input.Move(2, from - new Vector2(0, 100));
        Stage.Step();
        Input.Release(2, from);
        Stage.Step();
        Assert.Equal(place, content.AnchoredPosition.Y);
        Input.Move(1, from + new Vector2(0, 160));
        Stage.Step();
        Assert.Equal(place + 100, content.AnchoredPosition.Y, 0.1f);
        Assert.True(view.Velocity.Y > 0);
    }

    /// <summary>Whoever turns a tablet holds it, maybe with a finger on a list.</summary>
    [Fact]
    public void A_finger_that_rests_while_the_device_is_turned_moves_and_presses_nothing()
    {
        var (_, content, button) = List();
        var presses = 0;
        var place = content.AnchoredPosition;
        button.Clicked += _ => presses++;
        Input.Press(1, PixelOf(button.Object));
        Stage.Step();
        Stage.View.Resize(1136, 640);
        Input.Move(1, PixelOf(button.Object) + new Vector2(0, 40));
        Stage.Step();
        Input.Release(1, PixelOf(button.Object));
        Stage.Run(0.5f);
        Assert.Equal(0, presses);
        Assert.Equal(place, content.AnchoredPosition);
    }

    [Fact]
    public void What_a_list_cuts_off_cannot_be_pressed()
    {
        var (view, _, button) = List();
        var clicks = 0;
        button.Clicked += _ => clicks++;
        view.VerticalPosition = 0.5f;
        Tap(button.Object);
        Assert.Equal(0, clicks);
        view.VerticalPosition = 1;
        Tap(button.Object);
        Assert.Equal(1, clicks);
    }
}
