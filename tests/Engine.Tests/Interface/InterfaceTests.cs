/*
 * Checks how the canvas scales, which element gets a press, and what buttons, toggles, sliders,
 * open lists and input scripts make of it. Each test builds its elements under Root, then moves a
 * finger with Tap or Drag, which step the stage after every input, or lets an InputScript act
 * while the stage runs. Results come back on two ways: methods bound by name write to Calls, and
 * handlers of Clicked and Touches count in locals of the test. Elements made later lie on top, so
 * the order in which a test makes them matters.
 */
using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Elements of the interface that are pressed: buttons, toggles and sliders. And scripts that press them by themselves.
/// </summary>
public sealed class InterfaceTests : InterfaceTest
{
    /// <summary>
    /// Match 0 keeps the width at 640 units, and 1 keeps the height at 1136. Between them the two
    /// scales are mixed as powers: at 1280 x 1136 they are 2 and 1, so 0.5 gives the root of 2, and
    /// 1280 / 1.414 is 905.1.
    /// </summary>
    [Theory]
    [InlineData(640, 1136, 0, 640, 1136)]
    [InlineData(1280, 1136, 1, 1280, 1136)]
    [InlineData(1280, 1136, 0, 640, 568)]
    [InlineData(1280, 1136, 0.5f, 905.1f, 803.2f)]
    public void The_canvas_fills_the_window_in_units_of_its_reference(
        int width,
        int height,
        float match,
        float x,
        float y
    )
    {
        Root.Require<Canvas>().Match = match;
        Stage.View.Resize(width, height);
        var size = Root.Rect!.Size;
        Assert.Equal(x, size.X, 0.1f);
        Assert.Equal(y, size.Y, 0.1f);
        // Whatever the canvas measures in its own units, its upper right corner lies 3 world units
        // above the middle, and as far to the right as the shape of the window demands.
        var corner = Root.ToWorld(new Vector3(Root.Rect.Max, 0));
        Assert.Equal(3, corner.Y, 1e-3f);
        Assert.Equal(3f * width / height, corner.X, 1e-3f);
    }

    /// <summary>
    /// The name may stand alone, or after an object or a component with a dot. The method gets what
    /// its parameter asks for: the button, its object, or the number in brackets.
    /// </summary>
    [Theory]
    [InlineData("OnClose", "close buy")]
    [InlineData("OnItem", "item buy")]
    [InlineData("canvas.AddMoves(5)", "moves 5")]
    [InlineData("Screen.Slowly", "slowly")]
    public void A_click_calls_methods_by_name(string call, string expected)
    {
        var button = Element<Button>("buy", 0, 0);
        Assert.True(MethodBinding.TryParse(call, out var binding));
        button.Click = [binding];
        Tap(button.Object);
        // Slowly waits a frame before it writes to Calls, so this extra step gives it time to
        // finish.
        Stage.Step();
        Assert.Equal([expected], Calls);
    }

    [Fact]
    public void What_is_drawn_on_top_takes_the_press()
    {
        // Two buttons at the same place. The one that was made last is on top.
        var clicks = new List<string>();
        var below = Make("below");
        var above = Make("above");
        Tap(above.Object);

        // A sorting order counts more, and more than the depth, too.
        below.Object.Add<SortingGroup>().SortingOrder = 1;
        // The order of 1 brings the lower button to the front, and moving the other one to a depth
        // of -600 below changes nothing about that.
        Tap(above.Object);
        above.Object.LocalPosition = new Vector3(0, 0, -600);
        Tap(above.Object);
        // Without its group the lower button loses its order, and the one above takes the press
        // again.
        below.Object.Require<SortingGroup>().Enabled = false;
        Tap(above.Object);
        Assert.Equal(["above", "below", "below", "above"], clicks);

        // A button that can't be used still takes the press, unless its group takes none.
        clicks.Clear();
        above.Interactable = false;
        Tap(above.Object);
        Assert.Empty(clicks);
        above.Object.Add<GroupAlpha>().TakesTouches = false;
        Tap(above.Object);
        Assert.Equal(["below"], clicks);

        Button Make(string name)
        {
            var made = Element<Button>(name, 0, 0);
            made.Clicked += button => clicks.Add(button.Object.Name);
            return made;
        }
    }

    [Fact]
    public void Presses_beside_elements_and_with_the_interface_off_go_to_the_game()
    {
        var pressesOfGame = 0;
        var clicks = 0;
        Touches.Down += _ => pressesOfGame++;
        Element<Button>("button", 0, 0).Clicked += _ => clicks++;
        // This has an image but nothing that handles a press, so a tap on it reaches the game.
        var picture = Element<SortingGroup>("picture", 0, 200).Object;
        Tap(Root.Require("button"));
        Assert.Equal(0, pressesOfGame);
        Assert.Equal(1, clicks);
        Tap(picture);
        Assert.Equal(1, pressesOfGame);
        Assert.Equal(1, clicks);
        Input.InterfaceEnabled = false;
        Tap(Root.Require("button"));
        Assert.Equal(2, pressesOfGame);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_press_beside_an_open_list_only_closes_it()
    {
        var heardByGame = 0;
        Touches.Down += _ => heardByGame++;
        Touches.Moved += _ => heardByGame++;
        Touches.Up += _ => heardByGame++;
        var choice = Element<DropDown>("choice", 0, 0);
        choice.List = Box("list", new Vector2(0, -50), new Vector2(100, 50), choice.Object);
        choice.Row = Box("row", Vector2.Zero, new Vector2(100, 50), choice.List);
        choice.List.SetActive(false);
        choice.Open();
        Assert.True(choice.IsOpen);
        // Starts near a corner of the window, far from the list in the middle. Down, moves and up
        // share one counter, so it stays 0 only if the whole gesture is kept from the game.
        Drag(new Vector2(5, 5), new Vector2(90, 90));
        Assert.False(choice.IsOpen);
        Assert.Equal(0, heardByGame);
    }

    [Fact]
    public void A_press_that_slips_off_or_is_cut_short_is_no_click()
    {
        var clicks = 0;
        var button = Element<Button>("button", 0, 0);
        button.Clicked += _ => clicks++;
        // The button reaches 50 to the right, and a finger may slip off by a tenth of its whole width.
        var edge = button.Object.ToWorld(new Vector3(50 + 8, 0, 0));
        // The button reaches only 25 units up, so 100 pixels lead well off it. The finger stays
        // down for the moves that follow.
        Drag(PixelOf(button.Object), PixelOf(button.Object) + new Vector2(0, 100), release: false);
        Assert.False(button.IsPressed);

        // A pressed button is smaller, but must not flicker between pressed and released at its edge.
        for (var i = 0; i < 3; i++)
        {
            // 58 lies between the edge at 50 and the limit at 50 + 10. The finger moves up a pixel
            // each time, so that the button has to judge a new place in each frame.
            Input.Move(1, Stage.View.ToPixel(new Vector2(edge.X, edge.Y)) + new Vector2(0, i));
            Stage.Step();
            Assert.True(button.IsPressed);
        }

        Input.Move(1, PixelOf(button.Object));
        Stage.Step();
        Assert.True(button.IsPressed);
        // The button was pressed until now, but the finger is lifted outside it, and that place
        // decides: no click.
        Input.Release(1, PixelOf(button.Object) + new Vector2(0, 100));

        // Switching the interface off ends the press.
        Drag(PixelOf(button.Object), PixelOf(button.Object), release: false);
        Assert.True(button.IsPressed);
        Input.InterfaceEnabled = false;
        // The press ends at once, without a step of the stage.
        Assert.False(button.IsPressed);
        Input.InterfaceEnabled = true;
        // The interface is on again and the finger is over the button, but its press was ended
        // before, so lifting it is no click.
        Input.Release(1, PixelOf(button.Object));
        Stage.Step();
        Assert.Equal(0, clicks);
        Assert.Equal(Vector3.One, button.Object.LocalScale);
    }

    [Fact]
    public void A_picture_that_hangs_out_of_its_button_is_part_of_it()
    {
        var clicks = 0;
        var others = 0;
        // This button covers heights from 35 to 85, and the badge reaches from 10 to 70. The badge
        // therefore lies partly over it, and its presses must still go to its own parent.
        Element<Button>("other", 0, 60).Clicked += _ => others++;
        var button = Element<Button>("button", 0, 0);
        button.Clicked += _ => clicks++;
        var badge = Box("badge", new Vector2(40, 40), new Vector2(40, 60), button.Object);
        badge.Add<ImageView>();
        // Its edge too: the pressed button is smaller.
        foreach (var place in (Vector2[])[new(0, 0), new(-19, 29), new(19, 29)])
        {
            // Worked out anew for each place, from the badge's own middle: -19, 29 is one unit
            // inside its upper left corner, as it measures 40 x 60.
            var point = badge.ToWorld(new Vector3(place, 0));
            var pixel = Stage.View.ToPixel(new Vector2(point.X, point.Y));
            Drag(pixel, pixel);
        }

        Assert.Equal(3, clicks);
        Assert.Equal(0, others);

        // A press that slips from the picture onto the other button is no click of either.
        Drag(PixelOf(badge), PixelOf(Root.Require("other")) - new Vector2(20, 0));
        Assert.Equal(3, clicks);
        Assert.Equal(0, others);
    }

    [Fact]
    public void A_toggle_tells_every_real_change()
    {
        var toggle = Element<Toggle>("toggle", 0, 0);
        toggle.Mark = Box("mark", Vector2.Zero, Vector2.One, toggle.Object);
        toggle.Change = [new MethodBinding("", "OnSwitch")];
        toggle.IsOn = true;
        // Sets the same value again, which must not call OnSwitch a second time.
        toggle.IsOn = true;
        Assert.True(toggle.Mark.ActiveSelf);
        Tap(toggle.Object);
        Assert.False(toggle.Mark.ActiveSelf);
        Assert.Equal(["switch True", "switch False"], Calls);
    }

    [Fact]
    public void A_slider_follows_the_finger_along_its_way()
    {
        var slider = Element<Slider>("slider", 0, 0);
        slider.Max = 10;
        slider.WholeNumbers = true;
        slider.Handle = Box("handle", Vector2.Zero, Vector2.One, slider.Object);
        Tap(slider.Object);
        Assert.Equal(5, slider.Value);
        // Goes far past the right end: the value stops at Max, and the handle at 50, half the
        // slider's width.
        Drag(PixelOf(slider.Object), PixelOf(slider.Object) + new Vector2(300, 0));
        Assert.Equal(10, slider.Value);
        Assert.Equal(50, slider.Handle.LocalPosition.X);

        // The slider moves from the first pixel on, not only once the way is long enough for a drag.
        slider.WholeNumbers = false;
        // The press in the middle sets 5, and 3 of 100 units on the way to 10 add 0.3.
        Drag(PixelOf(slider.Object), PixelOf(slider.Object) + new Vector2(3, 0), steps: 1);
        Assert.Equal(5.3f, slider.Value, 0.01f);

        // Whoever presses the handle beside its middle does not move it by that.
        slider.Handle.Rect!.SizeDelta = new Vector2(40, 40);
        // The handle reaches 20 to each side, so 15 beside its middle is still on it. If the value
        // jumped to the finger, it would be 6.8.
        var beside = PixelOf(slider.Handle) + new Vector2(15, 0);
        Drag(beside, beside, steps: 1);
        Assert.Equal(5.3f, slider.Value, 0.01f);
        // Only the way from the press counts: 10 of 100 units add 1 to 5.3.
        Drag(beside, beside + new Vector2(10, 0), steps: 1);
        Assert.Equal(6.3f, slider.Value, 0.01f);
    }

    [Fact]
    public void A_script_plays_by_itself_and_waits_for_what_it_needs()
    {
        var field = Element<InputField>("name field", 0, 300);
        Element<Button>("late", 0, 0).Click = [new MethodBinding("", "OnClose")];
        // While it is hidden, the script has to wait at its last command.
        Root.Require("late").SetActive(false);
        Input.Script = new InputScript(
            Stage,
            """
            # first the name
            tap "name field"; type Ann B; enter
            tap canvas/late
            """
        );
        // Long enough to type the name and enter it, after which the script stands still before
        // the hidden button.
        Stage.Run(1);
        Assert.Equal("Ann B", field.Text);
        Assert.False(field.IsFocused);
        Root.Require("late").SetActive(true);
        Stage.Run(0.1f);
        Assert.True(Input.Script.HasEnded);
        Assert.Equal(["close late"], Calls);
        // A command without its target is refused when the script is made, not when it is played.
        Assert.Throws<FormatException>(() => new InputScript(Stage, "tap"));
    }

    [Fact]
    public void A_script_waits_once_for_what_never_comes_and_leaves_the_command_out()
    {
        foreach (var name in (string[])["first", "last"])
            Element<Button>(name, 0, name == "last" ? 200 : 0).Click = [new MethodBinding("", "OnClose")];
        Input.Script = new InputScript(Stage, "tap first; tap nobody; tap last");
        // The time has to cover the whole wait for "nobody", after which the script goes on with
        // the last button instead of stopping.
        Stage.Run(11);
        Assert.True(Input.Script.HasEnded);
        Assert.Equal(["close first", "close last"], Calls);
    }
}
