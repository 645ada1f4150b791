using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>A list follows a finger, and springs back at its ends.</summary>
public sealed class ScrollListTests : ScrollListTest
{
    [Fact]
    public void A_list_follows_the_finger_runs_out_and_springs_back()
    {
        var (view, content, button) = MakeList();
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
        view.StopScrolling();
        view.VerticalPosition = 1;
        Drag(from, from - new Vector2(0, 150), release: false);
        Assert.InRange(view.VerticalPosition, 1.05f, 1.24f);
        Input.Release(1, from);
        Stage.Run(1);
        Assert.Equal(1, view.VerticalPosition, 1e-3f);
        Assert.Equal(0, view.Velocity.Y);

        // The wheel leads back from the lower end.
        view.VerticalPosition = 0;
        Assert.Equal(LowerEnd, content.AnchoredPosition.Y, 0.1f);
        Input.Wheel(PixelOf(view.Object), 2);
        Stage.Run(0.5f);
        Assert.Equal(LowerEnd - 2 * WheelStep, content.AnchoredPosition.Y, 0.1f);
    }

    /// <summary>The list was pulled too far, and springs back.</summary>
    [Fact]
    public void A_finger_that_catches_a_list_holds_it_and_moves_it_from_there()
    {
        var (_, content, button) = MakeList();
        var at = PixelOf(button.Object) - new Vector2(0, 150);
        var caught = Catch(content, at);
        Stage.Run(0.5f);
        Assert.Equal(caught, content.AnchoredPosition.Y);

        Input.Move(1, at - new Vector2(0, 20));
        Stage.Step();
        Assert.InRange(content.AnchoredPosition.Y, caught - 20, caught);
    }

    [Fact]
    public void When_the_first_finger_is_lifted_the_list_follows_the_second()
    {
        var (view, content, button) = MakeList();
        var at = PixelOf(button.Object) - new Vector2(0, 150);
        var beside = at + new Vector2(60, 0);
        Catch(content, at);
        Input.Press(2, beside);
        Stage.Step();
        Input.Move(2, beside + new Vector2(0, 50));
        Input.Release(1, at);
        Stage.Step();
        var left = content.AnchoredPosition.Y;
        Stage.Run(0.2f);
        Assert.Equal(left, content.AnchoredPosition.Y);

        // The second finger takes hold of the list with its next small move. Beyond its end a list moves less than the
        // finger does.
        const int way = 400;
        var hold = beside + new Vector2(0, 52);
        Input.Move(2, hold);
        Stage.Step();
        Input.Move(2, hold + new Vector2(0, way));
        Stage.Step();
        Assert.InRange(content.AnchoredPosition.Y, 100, 200);
        Input.Release(2, hold + new Vector2(0, way));
        Stage.Run(2);
        Assert.InRange(view.VerticalPosition, 0, 1);
    }

    [Fact]
    public void A_list_that_was_switched_off_goes_on_from_where_the_finger_is_by_then()
    {
        var (view, content, button) = MakeList();
        var at = PixelOf(button.Object) - new Vector2(0, 150);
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
    public void A_list_follows_one_finger_only()
    {
        var (view, content, button) = MakeList();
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
        var (_, content, button) = MakeList();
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
        var button = MakeList().Button;
        button.Clicked += _ => clicks++;
        Drag(PixelOf(button.Object), PixelOf(button.Object) + new Vector2(0, slip));
        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void What_a_list_cuts_off_cannot_be_pressed()
    {
        var (view, _, button) = MakeList();
        var clicks = 0;
        button.Clicked += _ => clicks++;
        view.VerticalPosition = 0.5f;
        Tap(button.Object);
        Assert.Equal(0, clicks);
        view.VerticalPosition = 1;
        Tap(button.Object);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void An_object_tells_when_it_comes_into_view_or_goes()
    {
        var (view, content, button) = MakeList();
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

    /// <summary>Pulls the list beyond its upper end, and puts a finger on it while it springs back.</summary>
    /// <returns>Where it stands then.</returns>
    private float Catch(SceneObject content, Vector2 finger)
    {
        content.AnchoredPosition = new Vector2(0, -120);
        Stage.Run(0.05f);
        Input.Press(1, finger);
        Stage.Step();
        Assert.InRange(content.AnchoredPosition.Y, -110, -30);
        return content.AnchoredPosition.Y;
    }
}
