/*
 * Checks the engine's interface by sending fingers, keys, wheel turns and scripts to the input
 * service and looking at what buttons, toggles, sliders, text fields, lists and layouts make of
 * them. The constructor builds a canvas with a recording component on it, and the helpers put
 * elements of known size on that canvas and turn their places into window pixels for a simulated
 * finger. As a rule a test sends input, lets the stage step or run so that it takes effect, and
 * then asserts. Many expected numbers rest on the helpers' fixed sizes and on the default window,
 * where one pixel is one canvas unit.
 */
using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

public sealed class InterfaceTests : StageTest
{
    private readonly SceneObject canvas;
    private readonly InputService input;
    private readonly Screen screen;

    /// <summary>
    /// xUnit makes a new instance for each test case, so the canvas and the list of calls start
    /// empty in each of them.
    /// </summary>
    public InterfaceTests()
    {
        canvas = new SceneObject("canvas");
        canvas.Add<Canvas>();
        screen = canvas.Add<Screen>();
        input = Stage.Service<InputService>();
    }

    /// <summary>
    /// Stands on the canvas as the target of bindings. Its methods are private and nothing here
    /// calls them directly: they are found by name, so renaming one breaks the strings in the
    /// tests. What a binding passes follows from the parameter: a click hands OnClose the button
    /// but OnItem its object, while AddMoves takes the number written in the call.
    /// </summary>
    private sealed class Screen : Component
    {
        public List<string> Calls { get; } = [];

        private void OnClose(Button button) => Calls.Add("close " + button.Object.Name);

        private void OnItem(SceneObject item) => Calls.Add("item " + item.Name);

        private void AddMoves(int count) => Calls.Add("moves " + count);

        private void OnSwitch(bool on) => Calls.Add("switch " + on);

        private void OnName(string text) => Calls.Add("name " + text);

        /// <summary>
        /// A method that returns an enumerator runs over several frames. It records its call only
        /// after the first wait, so a test has to step once more before it looks.
        /// </summary>
        private IEnumerator<Wait> Slowly()
        {
            yield return Wait.Frame;
            Calls.Add("slowly");
        }
    }

    /// <summary>
    /// Without a parent the object goes on the canvas. The place is an anchored position, so it
    /// counts from the parent's centre unless the anchors are changed, as List does for its
    /// content.
    /// </summary>
    private SceneObject Box(string name, Vector2 place, Vector2 size, SceneObject? parent = null)
    {
        var made = new SceneObject(name, parent ?? canvas);
        made.AddRect().SizeDelta = size;
        made.AnchoredPosition = place;
        return made;
    }

    /// <summary>
    /// The size of 100 by 50 is part of many expected numbers: a slider's way is 100 units long,
    /// and a button ends 50 units beside and 25 above its centre. Of two elements at the same
    /// place, the one made later lies on top.
    /// </summary>
    private T Element<T>(string name, float x, float y, SceneObject? parent = null)
        where T : Component, new()
    {
        var made = Box(name, new Vector2(x, y), new Vector2(100, 50), parent);
        made.Add<ImageView>();
        return made.Add<T>();
    }

    /// <summary>
    /// The place is read at the moment of the call. Once a list has scrolled or the window has
    /// changed, the same object gives another pixel, so tests keep the result where the finger must
    /// not follow the object.
    /// </summary>
    private Vector2 PixelOf(SceneObject item) => Stage.View.ToPixel(new Vector2(item.Position.X, item.Position.Y));

    /// <summary>
    /// A tap is a drag without way: the finger is down for six moves at one place before it is let
    /// go.
    /// </summary>
    private void Tap(SceneObject item) => Drag(PixelOf(item), PixelOf(item));

    /// <summary>
    /// Plays finger 1 from its press through evenly spaced moves, with a stage step after each
    /// event. A drag of 100 pixels in 6 steps moves 16.7 a step. With release set to false the
    /// finger stays down, and the test goes on with finger 1 itself.
    /// </summary>
    private void Drag(Vector2 from, Vector2 to, int steps = 6, bool release = true)
    {
        input.Press(1, from);
        Stage.Step();
        for (var i = 1; i <= steps; i++)
        {
            input.Move(1, Vector2.Lerp(from, to, i / (float)steps));
            Stage.Step();
        }

        if (!release)
            return;
        input.Release(1, to);
        Stage.Step();
    }

    /// <summary>
    /// Match blends between fitting the width (0) and the height (1) of a 640 by 1136 reference. At
    /// 1280 by 1136 the width asks for a scale of 2 and the height for 1. Match 0 gives 1280 / 2 by
    /// 1136 / 2, so 640 by 568; match 0.5 takes the scale between them by ratio, the root of 2, and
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
        canvas.Require<Canvas>().Match = match;
        Stage.View.Resize(width, height);
        var size = canvas.Rect!.Size;
        Assert.Equal(x, size.X, 0.1f);
        Assert.Equal(y, size.Y, 0.1f);
        // Whatever its size in units, the canvas reaches the corner of the view, which lies 3
        // world units above the centre and as far to the side as the window's proportions say.
        var corner = canvas.ToWorld(new Vector3(canvas.Rect.Max, 0));
        Assert.Equal(3, corner.Y, 1e-3f);
        Assert.Equal(3f * width / height, corner.X, 1e-3f);
    }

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
        // The tap's last step starts the click. Slowly needs one more frame to record its call;
        // the other cases are finished by then.
        Stage.Step();
        Assert.Equal([expected], screen.Calls);
    }

    /// <summary>
    /// Between siblings the later one is on top. A higher SortingOrder beats that and also beats a
    /// changed depth, as the third tap shows; once the group is disabled, the order of siblings
    /// counts again. That gives above, below, below, above.
    /// </summary>
    [Fact]
    public void What_is_drawn_on_top_takes_the_press()
    {
        var clicks = new List<string>();
        Button Make(string name)
        {
            var made = Element<Button>(name, 0, 0);
            made.Clicked += button => clicks.Add(button.Object.Name);
            return made;
        }

        var below = Make("below");
        var above = Make("above");
        Tap(above.Object);
        below.Object.Add<SortingGroup>().SortingOrder = 1;
        Tap(above.Object);
        above.Object.LocalPosition = new Vector3(0, 0, -600);
        Tap(above.Object);
        below.Object.Require<SortingGroup>().Enabled = false;
        Tap(above.Object);
        Assert.Equal(["above", "below", "below", "above"], clicks);

        clicks.Clear();
        // A button that is not interactable still takes the press and hides what is under it. The
        // press reaches the button below only when a GroupAlpha lets touches through.
        above.Interactable = false;
        Tap(above.Object);
        Assert.Empty(clicks);
        above.Object.Add<GroupAlpha>().TakesTouches = false;
        Tap(above.Object);
        Assert.Equal(["below"], clicks);
    }

    [Fact]
    public void Presses_beside_elements_and_with_the_interface_off_go_to_the_game()
    {
        var (game, clicks) = (0, 0);
        Touches.Down += _ => game++;
        Element<Button>("button", 0, 0).Clicked += _ => clicks++;
        // The picture has an image but nothing that handles a press, so a tap on it counts as a
        // tap on the game.
        var picture = Element<SortingGroup>("picture", 0, 200).Object;
        Tap(canvas.Require("button"));
        Assert.Equal(0, game);
        Assert.Equal(1, clicks);
        Tap(picture);
        Assert.Equal(1, game);
        Assert.Equal(1, clicks);
        input.InterfaceEnabled = false;
        Tap(canvas.Require("button"));
        Assert.Equal(2, game);
        Assert.Equal(1, clicks);
    }

    /// <summary>
    /// Follows one press through leaving, returning, a release outside and the interface being
    /// switched off. None of these may count as a click, and the button must have its full scale
    /// again at the end.
    /// </summary>
    [Fact]
    public void A_press_that_slips_off_or_is_cut_short_is_no_click()
    {
        var clicks = 0;
        var button = Element<Button>("button", 0, 0);
        button.Clicked += _ => clicks++;
        // The button ends at 50, so 58 lies 8 units outside. The point is taken before the press,
        // while the button still has its full scale.
        var edge = button.Object.ToWorld(new Vector3(58, 0, 0));
        Drag(PixelOf(button.Object), PixelOf(button.Object) + new Vector2(0, 100), release: false);
        Assert.False(button.IsPressed);
        // A pressed button is smaller, but must not flicker between pressed and released at its edge.
        for (var i = 0; i < 3; i++)
        {
            input.Move(1, Stage.View.ToPixel(new Vector2(edge.X, edge.Y)) + new Vector2(0, i));
            Stage.Step();
            Assert.True(button.IsPressed);
        }

        input.Move(1, PixelOf(button.Object));
        Stage.Step();
        Assert.True(button.IsPressed);
        // The release outside and the next press come without a step between them, so both are
        // handled in order within one step.
        input.Release(1, PixelOf(button.Object) + new Vector2(0, 100));
        Drag(PixelOf(button.Object), PixelOf(button.Object), release: false);
        Assert.True(button.IsPressed);
        // Switching the interface off drops the press at once, without a step. Switching it on
        // again does not bring the press back, so the release that follows is no click.
        input.InterfaceEnabled = false;
        Assert.False(button.IsPressed);
        input.InterfaceEnabled = true;
        input.Release(1, PixelOf(button.Object));
        Stage.Step();
        Assert.Equal(0, clicks);
        Assert.Equal(Vector3.One, button.Object.LocalScale);
    }

    [Fact]
    public void A_picture_that_hangs_out_of_its_button_is_part_of_it()
    {
        var (clicks, others) = (0, 0);
        Element<Button>("other", 0, 60).Clicked += _ => others++;
        var button = Element<Button>("button", 0, 0);
        button.Clicked += _ => clicks++;
        // The badge covers 20 to 60 across and 10 to 70 up, which is mostly outside its button and
        // partly over the other one, which covers -50 to 50 and 35 to 85. It is drawn over the
        // other button, so presses there belong to the badge's parent.
        var badge = Box("badge", new Vector2(40, 40), new Vector2(40, 60), button.Object);
        badge.Add<ImageView>();
        // Its edge too: the pressed button is smaller.
        foreach (var place in (Vector2[])[new(0, 0), new(-19, 29), new(19, 29)])
        {
            var point = badge.ToWorld(new Vector3(place, 0));
            var pixel = Stage.View.ToPixel(new Vector2(point.X, point.Y));
            Drag(pixel, pixel);
        }

        Assert.Equal(3, clicks);
        Assert.Equal(0, others);
        // The finger ends at (-20, 60), off the badge and on the other button. The first button
        // loses its click because the finger left it, and the other gets none because the press
        // did not begin there.
        Drag(PixelOf(badge), PixelOf(canvas.Require("other")) - new Vector2(20, 0));
        Assert.Equal(3, clicks);
        Assert.Equal(0, others);
    }

    [Fact]
    public void A_toggle_tells_every_real_change()
    {
        var toggle = Element<Toggle>("toggle", 0, 0);
        toggle.Mark = Box("mark", Vector2.Zero, Vector2.One, toggle.Object);
        toggle.Change = [new MethodBinding("", "OnSwitch")];
        // Setting the value that is already there tells nothing, so two assignments and one tap
        // make two calls.
        toggle.IsOn = true;
        toggle.IsOn = true;
        Assert.True(toggle.Mark.ActiveSelf);
        Tap(toggle.Object);
        Assert.False(toggle.Mark.ActiveSelf);
        Assert.Equal(["switch True", "switch False"], screen.Calls);
    }

    [Fact]
    public void A_slider_follows_the_finger_along_its_way()
    {
        var slider = Element<Slider>("slider", 0, 0);
        slider.Max = 10;
        slider.WholeNumbers = true;
        slider.Handle = Box("handle", Vector2.Zero, Vector2.One, slider.Object);
        // A press beside the handle, which is only one unit wide here, sets the value from the
        // place: the middle of a way from 0 to 10 is 5. Moving 300 pixels on runs past the end and
        // stops at 10, with the handle 50 units from the centre.
        Tap(slider.Object);
        Assert.Equal(5, slider.Value);
        Drag(PixelOf(slider.Object), PixelOf(slider.Object) + new Vector2(300, 0));
        Assert.Equal(10, slider.Value);
        Assert.Equal(50, slider.Handle.LocalPosition.X);
        // From the first pixel on, and not only once it is a drag.
        slider.WholeNumbers = false;
        // Three pixels on a way of 100 units and a range of 10 add 0.3 to the 5 in the middle.
        Drag(PixelOf(slider.Object), PixelOf(slider.Object) + new Vector2(3, 0), steps: 1);
        Assert.Equal(5.3f, slider.Value, 0.01f);
        // The handle stays where it is under the finger.
        slider.Handle.Rect!.SizeDelta = new Vector2(40, 40);
        // The handle stands at 3 and reaches 20 to either side, so a press 15 beside its centre
        // grabs it. The value must stay 5.3; taken from the finger's place at 18 it would jump to
        // 6.8. From there 10 pixels add 1.
        var beside = PixelOf(slider.Handle) + new Vector2(15, 0);
        Drag(beside, beside, steps: 1);
        Assert.Equal(5.3f, slider.Value, 0.01f);
        Drag(beside, beside + new Vector2(10, 0), steps: 1);
        Assert.Equal(6.3f, slider.Value, 0.01f);
    }

    [Fact]
    public void Typed_text_goes_to_the_pressed_field_until_it_is_left()
    {
        var back = 0;
        Touches.BackPressed += () => back++;
        var field = Element<InputField>("field", 0, 0);
        field.Label = Box("label", Vector2.Zero, Vector2.One, field.Object).Add<TextView>();
        field.Limit = 3;
        field.End = [new MethodBinding("", "OnName")];
        // No field has the focus yet, so this letter is lost.
        input.Type('x');
        Tap(field.Object);
        // With a limit of 3 the text goes a, ab, a, ac, acd, and the e finds no room.
        foreach (var letter in "ab\bcde")
            input.Type(letter);
        Stage.Step();
        Assert.Equal("acd", field.Text);
        // While the field has the focus, its label may show more than the text; after leaving it
        // the two are equal.
        Assert.StartsWith("acd", field.Label.Text);
        // Back leaves the field, which calls End, and is used up by that: BackPressed is not
        // raised. The z behind it comes in the same step and already finds no field.
        input.Back();
        input.Type('z');
        Stage.Step();
        Assert.Equal("acd", field.Text);
        Assert.Equal("acd", field.Label.Text);
        Assert.Equal(0, back);
        Assert.Equal(["name acd"], screen.Calls);
        // Text set by code is cut to the limit too. The last character takes two chars, of which
        // one would still fit, but a pair is not split, so both go.
        field.Text = "ab\ud83c\udf6c";
        Assert.Equal("ab", field.Text);
        input.Back();
        Stage.Step();
        Assert.Equal(1, back);
    }

    /// <summary>
    /// Makes a field that already has the focus, with the caret behind its text. The label is 90
    /// units wide and written from the left in size 10, on which the caret test counts.
    /// </summary>
    private InputField Field(string text = "")
    {
        var field = Element<InputField>("field", 0, 0);
        field.Label = Box("label", Vector2.Zero, new Vector2(90, 40), field.Object).Add<TextView>();
        (field.Label.FontSize, field.Label.Align) = (10, TextAlign.Left);
        field.Text = text;
        field.Focus();
        return field;
    }

    [Fact]
    public void Keys_move_the_caret_select_and_use_the_clipboard()
    {
        var field = Field("Ann Bee");
        // Sends the editing keys first and the letters after them, and handles the lot in one
        // step.
        void Keys(string typed, params (EditKey Key, bool Select)[] keys)
        {
            foreach (var (key, select) in keys)
                input.Edit(key, select);
            foreach (var letter in typed)
                input.Type(letter);
            Stage.Step();
        }

        // The caret starts behind the text at 7; a word left takes it to 4, one more left to 3,
        // where the a goes in.
        Keys("a", (EditKey.WordLeft, false), (EditKey.Left, false));
        Assert.Equal("Anna Bee", field.Text);
        // From 4 the caret goes over the space to 5, selects Bee up to the end and cuts it. The
        // backspace then removes the space that is left.
        Keys("\b", (EditKey.Right, false), (EditKey.End, true), (EditKey.Cut, false));
        Assert.Equal("Anna", field.Text);
        // Bee comes back from the clipboard at the start, which gives BeeAnna with the caret at 3,
        // and Delete takes the A behind it.
        Keys("", (EditKey.Home, false), (EditKey.Paste, false), (EditKey.Delete, false));
        Assert.Equal("Beenna", field.Text);
        Assert.Equal((3, 3), field.Selection);
        Keys("x", (EditKey.SelectAll, false));
        Assert.Equal("x", field.Text);
        // A letter with an accent of its own, and one of two characters.
        field.Text = "e\u0301\ud83c\udf6c";
        // One backspace removes what the reader sees as one character: first the pair of chars,
        // then the e together with its accent.
        Keys("\b", (EditKey.End, false));
        Assert.Equal("e\u0301", field.Text);
        Keys("\b");
        Assert.Equal("", field.Text);
    }

    /// <summary>
    /// Return acts as a tap on the Confirm button and calls its bindings. If that button is not
    /// interactable, nothing is called and the field keeps the focus, so the user can go on typing.
    /// </summary>
    [Fact]
    public void Return_leaves_a_field_and_presses_the_button_of_its_form()
    {
        var field = Field("Ann");
        field.Confirm = Element<Button>("save", 0, 300);
        field.Confirm.Click = [new MethodBinding("", "OnClose")];
        input.Type('\r');
        Stage.Step();
        Assert.False(field.IsFocused);
        Assert.Equal(["close save"], screen.Calls);
        field.Confirm.Interactable = false;
        field.Focus();
        input.Type('\r');
        Stage.Step();
        Assert.Single(screen.Calls);
        Assert.True(field.IsFocused);
    }

    [Fact]
    public void Return_leads_through_a_form_to_its_button()
    {
        // The second field has both a next field and a button. The button goes first, or the c
        // would land in the first field.
        var (first, last) = (Field("Ann"), Element<InputField>("last", 0, 200));
        (first.Next, last.Next, last.Confirm) = (last, first, Element<Button>("send", 0, 300));
        last.Confirm.Click = [new MethodBinding("", "OnClose")];
        last.Confirm.Interactable = false;
        last.Changed += _ => last.Confirm.Interactable = last.Text.Length > 1;
        // The letters are sent at once but handled one after the other: the first return leads to
        // the second field; the next is refused, as one letter keeps the button off; c makes the
        // text long enough, and the last return presses the button.
        foreach (var letter in "a\rb\rc\r")
            input.Type(letter);
        Stage.Step();
        Assert.Equal("Anna", first.Text);
        Assert.Equal("bc", last.Text);
        Assert.False(last.IsFocused);
        Assert.Equal(["close send"], screen.Calls);
    }

    [Fact]
    public void A_press_places_the_caret_and_a_drag_selects()
    {
        var field = Field("abcdefgh");
        // Gives the pixel at a number of letters from the left edge of the label. The edge is at
        // -45, half of 90, and a letter is 5.2 units wide in size 10.
        Vector2 At(float letters) =>
            Stage.View.ToPixel(new Vector2(field.Label!.Object.ToWorld(new Vector3(-45 + letters * 5.2f, 0, 0)).X, 0));
        // The caret goes to the nearest gap between letters, so 2.1 becomes 2 and 5.1 becomes 5.
        // The typed character then replaces cde.
        Drag(At(2.1f), At(5.1f));
        Assert.Equal((2, 5), field.Selection);
        input.Type('-');
        Stage.Step();
        Assert.Equal("ab-fgh", field.Text);
        // A text longer than its field follows the caret.
        field.Text = new string('m', 30);
        input.Edit(EditKey.End);
        Stage.Run(0.1f);
        // Thirty letters are 156 units wide in a label of 90, so the text must shift left by 66 to
        // show its end.
        Assert.Equal(-30 * 5.2f + 90, field.Label!.Shift.X, 1f);
    }

    /// <summary>
    /// Letters that are not allowed are left out one by one, and the rest is kept. A number takes
    /// its sign only in front and a single point: in -1a.5.2- the a, the second point and the last
    /// minus are dropped, which leaves -1.52.
    /// </summary>
    [Theory]
    [InlineData(AllowedCharacters.Digits, "1a-2.3", "123")]
    [InlineData(AllowedCharacters.Number, "-1a.5.2-", "-1.52")]
    [InlineData(AllowedCharacters.LettersAndDigits, "Zoë 1!", "Zoë1")]
    [InlineData(AllowedCharacters.Address, "jü b@c.de", "jüb@c.de")]
    public void A_field_takes_only_its_letters(AllowedCharacters takes, string typed, string expected)
    {
        var field = Field();
        (field.Takes, field.Secret) = (takes, true);
        foreach (var letter in typed)
            input.Type(letter);
        Stage.Step();
        Assert.Equal(expected, field.Text);
        // A secret field shows one dot for each character, while Text keeps what was typed.
        Assert.Equal(new string('•', expected.Length), field.Label!.Text);
        field.Text = "";
        Clipboard.Copy(typed);
        input.Edit(EditKey.Paste);
        Stage.Step();
        if (takes != AllowedCharacters.Number)
            Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void An_object_tells_when_it_comes_into_the_window_and_its_list()
    {
        var (view, content, button) = List();
        // With the list at its top the object is 700 units below the middle of a view that reaches
        // down 200. Scrolled to the end, the content has moved up by 600 and the object is at
        // -100, in sight.
        var seen = Box("far", new Vector2(0, -400), new Vector2(50, 50), content).Add<InView>();
        List<bool> told = [];
        seen.Changed += told.Add;
        Stage.Step();
        Assert.Empty(told);
        view.VerticalPosition = 0;
        Stage.Step();
        // Switching the object off tells false at once, without a step. Being off, it adds nothing
        // to what the button tells afterwards.
        seen.Object.SetActive(false);
        Assert.Equal([true, false], told);
        button.Object.Add<InView>().Changed += told.Add;
        view.VerticalPosition = 1;
        Stage.Step();
        Assert.Equal([true, false, true], told);
    }

    [Fact]
    public void A_script_plays_by_itself_and_waits_for_what_it_needs()
    {
        var field = Element<InputField>("name field", 0, 300);
        Element<Button>("late", 0, 0).Click = [new MethodBinding("", "OnClose")];
        canvas.Require("late").SetActive(false);
        // Commands are separated by semicolons or line ends, and a name with a space needs quotes.
        // The last tap finds its button inactive, so the script waits there until the test
        // switches it on.
        input.Script = new InputScript(
            Stage,
            """
            # first the name
            tap "name field"; type Ann B; enter
            tap canvas/late
            """
        );
        Stage.Run(1);
        Assert.Equal("Ann B", field.Text);
        Assert.False(field.IsFocused);
        canvas.Require("late").SetActive(true);
        Stage.Run(0.1f);
        Assert.True(input.Script.Ended);
        Assert.Equal(["close late"], screen.Calls);
        // A command without its target is refused when the script is made, not when it is played.
        Assert.Throws<FormatException>(() => new InputScript(Stage, "tap"));
    }

    [Fact]
    public void A_script_waits_once_for_what_never_comes_and_leaves_the_command_out()
    {
        foreach (var name in (string[])["first", "last"])
            Element<Button>(name, 0, name == "last" ? 200 : 0).Click = [new MethodBinding("", "OnClose")];
        input.Script = new InputScript(Stage, "tap first; tap nobody; tap last");
        // Eleven seconds are longer than the script waits for a missing object. It then goes on
        // with the next command instead of stopping.
        Stage.Run(11);
        Assert.True(input.Script.Ended);
        Assert.Equal(["close first", "close last"], screen.Calls);
    }

    /// <summary>
    /// Builds a view of 300 by 400 over content 1000 high, which leaves 600 to scroll. The content
    /// hangs from the top edge, so its anchored Y is 0 at the top (VerticalPosition 1) and 600 at
    /// the end (VerticalPosition 0). The row is 300 above the content's middle, which is the middle
    /// of the view while the list is at its top.
    /// </summary>
    private (ScrollView View, SceneObject Content, Button Button) List()
    {
        var view = Box("view", Vector2.Zero, new Vector2(300, 400));
        view.Add<ImageView>();
        view.Add<ClipArea>();
        var content = Box("content", Vector2.Zero, new Vector2(300, 1000), view);
        content.Rect!.Pivot = content.Rect.AnchorMin = content.Rect.AnchorMax = new Vector2(0.5f, 1);
        // The new pivot and anchors change what the anchored position counts from, so it is set
        // again after them.
        content.AnchoredPosition = Vector2.Zero;
        var scroll = view.Add<ScrollView>();
        scroll.Content = content;
        return (scroll, content, Element<Button>("row", 0, 300, content));
    }

    /// <summary>Pixels in each step of a finger on the list.</summary>
    [Theory]
    [InlineData("20 20 20 20 20 20 20 20", 20)]
    [InlineData("25 25 25", 25)]
    [InlineData("0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 25 25 25 25", 25)]
    [InlineData("30 30 30 30 30 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 20 20 20 20", 20)]
    [InlineData("100", 20)]
    public void A_short_flick_or_one_after_a_rest_loses_no_speed(string way, float speed)
    {
        var (view, content, _) = List();
        // High enough that the list does not reach its end, which would slow it. The tests with
        // 9000 need this too.
        content.Rect!.SizeDelta = new Vector2(300, 5000);
        var at = PixelOf(view.Object) - new Vector2(0, 100);
        input.Press(1, at);
        Stage.Step();
        foreach (var step in way.Split(' '))
        {
            at += new Vector2(0, float.Parse(step, System.Globalization.CultureInfo.InvariantCulture));
            input.Move(1, at);
            Stage.Step();
        }

        input.Release(1, at);
        Stage.Step();
        // Velocity is in units a second; times the length of a frame it can be compared with the
        // pixels of one step. A rest before the flick must not lower the result, and a single jump
        // of 100 counts as 20 a step.
        Assert.InRange(view.Velocity.Y * Clock.FrameTime, speed * 0.85f, speed * 1.05f);
    }

    [Fact]
    public void A_list_stands_still_under_resting_fingers_and_follows_the_one_that_stays()
    {
        var (view, content, button) = List();
        var at = PixelOf(button.Object) - new Vector2(0, 150);
        // Caught while it springs back.
        content.AnchoredPosition = new Vector2(0, -120);
        Stage.Run(0.05f);
        input.Press(1, at);
        Stage.Step();
        var caught = content.AnchoredPosition.Y;
        Assert.InRange(caught, -110, -30);
        Stage.Run(0.5f);
        Assert.Equal(caught, content.AnchoredPosition.Y);
        // It goes on from there.
        input.Move(1, at - new Vector2(0, 20));
        Stage.Step();
        Assert.InRange(content.AnchoredPosition.Y, caught - 20, caught);

        input.Press(2, at + new Vector2(60, 0));
        Stage.Step();
        input.Move(2, at + new Vector2(60, 50));
        // The first finger goes while the second stays. The list must not jump to the second
        // finger's place, though that one has already moved by 50.
        input.Release(1, at - new Vector2(0, 20));
        Stage.Step();
        var left = content.AnchoredPosition.Y;
        Stage.Run(0.2f);
        Assert.Equal(left, content.AnchoredPosition.Y);
        input.Move(2, at + new Vector2(60, 51));
        input.Move(2, at + new Vector2(60, 52));
        Stage.Step();
        // It had been pulled out farther than it shows.
        input.Move(2, at + new Vector2(60, 452));
        Stage.Step();
        Assert.InRange(content.AnchoredPosition.Y, 100, 200);
        input.Release(2, at + new Vector2(60, 452));
        Stage.Run(2);
        Assert.InRange(view.VerticalPosition, 0, 1);

        // While it is off it follows nobody; then it counts from where the finger is.
        input.Press(1, at);
        Stage.Step();
        view.Enabled = false;
        // These 90 pixels pass while the view is off and must not be made up for later. Of the way
        // to 91 only the last pixel may count.
        input.Move(1, at + new Vector2(0, 90));
        Stage.Step();
        view.Enabled = true;
        var before = content.AnchoredPosition.Y;
        input.Move(1, at + new Vector2(0, 91));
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
        // Kept for the whole test, as the row itself moves away with the list.
        var from = PixelOf(button.Object);
        Drag(from, from + new Vector2(0, 100), release: false);
        // The list does not jump by the distance that made it a drag.
        Assert.Equal(100 - 100 / 6f, content.AnchoredPosition.Y, 0.1f);
        Assert.True(view.Velocity.Y > 100);
        input.Release(1, from + new Vector2(0, 100));
        Stage.Run(0.5f);
        Assert.True(content.AnchoredPosition.Y > 150, "runs on after the release");
        Assert.Equal(0, clicks);

        view.Halt();
        view.VerticalPosition = 1;
        Drag(from, from - new Vector2(0, 150), release: false);
        // Past the top the position goes above 1, by 1 for 600 units. The full 150 would be 1.25,
        // so the list follows the pull only in part.
        Assert.InRange(view.VerticalPosition, 1.05f, 1.24f);
        input.Release(1, from);
        Stage.Run(1);
        Assert.Equal(1, view.VerticalPosition, 1e-3f);
        Assert.Equal(0, view.Velocity.Y);
        view.VerticalPosition = 0;
        Assert.Equal(600, content.AnchoredPosition.Y, 0.1f);
        // One notch of the wheel is 60 units, so 2 notches take the list from 600 back to 480.
        input.Wheel(PixelOf(view.Object), 2);
        Stage.Run(0.5f);
        Assert.Equal(480, content.AnchoredPosition.Y, 0.1f);
    }

    /// <summary>Fingers are as large in a small window.</summary>
    [Theory]
    [InlineData(450, 800, 9, 1)]
    [InlineData(450, 800, 11, 0)]
    [InlineData(1080, 1920, 15, 1)]
    [InlineData(1080, 1920, 17, 0)]
    public void A_tap_in_a_list_may_slip_a_little(int width, int height, float slip, int expected)
    {
        Stage.View.Resize(width, height);
        var (clicks, button) = (0, List().Button);
        button.Clicked += _ => clicks++;
        // The larger window has 2.4 times the pixels, but the allowed slip grows only from about
        // 10 to about 16. With 11 pixels the finger is still on the button, whose half height is
        // 17 pixels in the small window, so the click is lost to the drag and not to leaving the
        // button.
        Drag(PixelOf(button.Object), PixelOf(button.Object) + new Vector2(0, slip));
        Assert.Equal(expected, clicks);
    }

    /// <summary>A ground that closes what lies on it shows no press.</summary>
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
        // Made after the list and before the button, so it lies between them and stops the wheel.
        // The wheel turns at (0, 50), just on the picture's upper edge; a button placed higher
        // would miss it.
        if (hasPicture)
            Box("window", Vector2.Zero, new Vector2(100, 100)).Add<ImageView>();
        var button = Element<Button>("above", 0, 50);
        button.PressedLook = pressedLook;
        input.Wheel(PixelOf(button.Object), -1);
        Stage.Run(0.5f);
        Assert.Equal(moves, content.AnchoredPosition != Vector2.Zero);
    }

    [Fact]
    public void The_wheel_lets_a_list_glide_to_its_edges()
    {
        var (view, content, _) = List();
        // Three notches add up to a goal of 180, even though each comes before the list has
        // reached the goal of the one before. After three steps the list is still on its way.
        for (var i = 0; i < 3; i++)
        {
            input.Wheel(PixelOf(view.Object), -1);
            Stage.Step();
        }

        Assert.InRange(content.AnchoredPosition.Y, 20, 100);
        Stage.Run(0.5f);
        Assert.Equal(180, content.AnchoredPosition.Y, 0.1f);
        // Thirty notches would be 1800 units. The list must stop at its end, 600, without running
        // past it or turning back on the way.
        input.Wheel(PixelOf(view.Object), -30);
        for (var i = 0; i < 60; i++)
        {
            Stage.Step();
            Assert.InRange(content.AnchoredPosition.Y, 180, 600.1f);
        }

        Assert.Equal(600, content.AnchoredPosition.Y, 0.1f);
    }

    /// <summary>Whatever comes by under the finger then: nobody has aimed at it.</summary>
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
        // Puts the row where the finger comes down, so the tap would click it if the list stood
        // still. The first tap only stops the list; the second one clicks.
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
        // 200 pixels in 10 steps are 20 a step, which is the speed expected after an immediate
        // release. After 6 steps of rest nothing of it may be left.
        Drag(from, from + new Vector2(0, 200), steps: 10, release: false);
        for (var i = 0; i < stepsOfRest; i++)
            Stage.Step();
        input.Release(1, from + new Vector2(0, 200));
        Stage.Step();
        Assert.Equal(20 / Clock.FrameTime * share, view.Velocity.Y, 50f);
    }

    /// <summary>
    /// Slow machines hear of the finger once in several steps, and of the end of a flick together with its way.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(4, 0)]
    [InlineData(5, 0)]
    [InlineData(5, 2)]
    [InlineData(5, 4)]
    [InlineData(8, 3)]
    public void A_quick_flick_throws_a_list_as_far_on_a_slow_machine(int stepsInPicture, int phase)
    {
        // The finger covers 350 pixels in 5 steps, 70 in each, and is let go in the fifth.
        const int way = 350,
            time = 5;
        var (view, content, _) = List();
        content.Rect!.SizeDelta = new Vector2(300, 9000);
        var from = PixelOf(view.Object);
        // Input arrives only in those steps where step plus phase can be divided by
        // stepsInPicture, and then brings what has gathered since the last time. With 5 and 2,
        // step 3 brings the press and three moves, and step 8 the last two moves and the release;
        // with 8 and 3, step 5 brings the whole flick.
        for (var step = 0; step < 200; step++)
        {
            // What has happened by then is told at once.
            for (
                var now = Math.Max(step - stepsInPicture + 1, 0);
                now <= step && (step + phase) % stepsInPicture == 0;
                now++
            )
            {
                if (now == 0)
                    input.Press(1, from);
                else if (now <= time)
                    input.Move(1, from + new Vector2(0, way * now / (float)time));
                if (now == time)
                    input.Release(1, from + new Vector2(0, way));
            }

            Stage.Step();
        }

        // Far more than the 350 of the finger itself, so the list must have been thrown in each
        // case. The range is the same for fast and slow machines.
        Assert.InRange(content.AnchoredPosition.Y, 1100, 2400);
    }

    [Fact]
    public void A_list_follows_one_finger_only()
    {
        var (view, content, button) = List();
        var from = PixelOf(button.Object);
        Drag(from, from + new Vector2(0, 60), release: false);
        var place = content.AnchoredPosition.Y;
        // The 0 stands for the press of the second finger, the others for its moves. None of them
        // may move the list, which belongs to the first finger.
        foreach (var y in (int[])[0, 100, -100])
        {
            if (y == 0)
                input.Press(2, from);
            else
                input.Move(2, from + new Vector2(0, y));
            Stage.Step();
        }

        input.Release(2, from);
        Stage.Step();
        Assert.Equal(place, content.AnchoredPosition.Y);
        input.Move(1, from + new Vector2(0, 160));
        Stage.Step();
        // Finger 1 goes from 60 to 160, and the list goes on by just these 100 from where it was.
        Assert.Equal(place + 100, content.AnchoredPosition.Y, 0.1f);
        Assert.True(view.Velocity.Y > 0);
    }

    /// <summary>Whoever turns a tablet holds it.</summary>
    [Fact]
    public void A_finger_that_rests_while_the_device_is_turned_moves_and_presses_nothing()
    {
        var (_, content, button) = List();
        var (presses, place) = (0, content.AnchoredPosition);
        button.Clicked += _ => presses++;
        input.Press(1, PixelOf(button.Object));
        Stage.Step();
        // The new size ends the press. The pixels after it are worked out anew, so the finger is
        // really on the button when it is let go, and still there is no click.
        Stage.View.Resize(1136, 640);
        input.Move(1, PixelOf(button.Object) + new Vector2(0, 40));
        Stage.Step();
        input.Release(1, PixelOf(button.Object));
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
        // Half of the way moves the row up by 300, above the view's edge at 200. The row is still
        // there and is tapped at its own place, but the ClipArea hides it from the finger.
        view.VerticalPosition = 0.5f;
        Tap(button.Object);
        Assert.Equal(0, clicks);
        view.VerticalPosition = 1;
        Tap(button.Object);
        Assert.Equal(1, clicks);
    }

    /// <summary>
    /// Gives the centres of the active children, counted from the group's lower left corner. This
    /// holds for groups with the pivot in their middle, as Group makes them. Hidden children are
    /// left out, so the indices can differ from those in Children.
    /// </summary>
    private List<Vector2> Places(SceneObject group) =>
        group
            .Children.Where(c => c.ActiveSelf)
            .Select(c => new Vector2(c.LocalPosition.X, c.LocalPosition.Y) + group.Rect!.Size / 2)
            .ToList();

    /// <summary>
    /// The group is 400 by 200 and its children 50 by 40, from which the expected places below
    /// follow. The layout is set up before the step in which it places the children.
    /// </summary>
    private SceneObject Group<T>(Action<T> set, int children = 3)
        where T : LayoutPart, new()
    {
        var group = Box("group", Vector2.Zero, new Vector2(400, 200));
        for (var i = 0; i < children; i++)
            Box("child", Vector2.Zero, new Vector2(50, 40), group);
        set(group.Add<T>());
        Stage.Step();
        return group;
    }

    [Fact]
    public void Rows_place_their_children_in_the_layout_turn_or_at_once()
    {
        var group = Group<HorizontalLayout>(row =>
        {
            row.Spacing = 10;
            row.Padding = new Padding(20, 0, 0, 30);
            row.Align = Alignment.LowerLeft;
        });
        // The first centre is 20 of padding plus half a width across, and 30 plus half a height
        // up. Each further one is 50 and 10 of spacing on.
        Assert.Equal([new(45, 50), new(105, 50), new(165, 50)], Places(group));
        var row = group.Require<HorizontalLayout>();
        // A hidden child takes no room, so the other two move up to the first places.
        group.Children[0].SetActive(false);
        Stage.Step();
        Assert.Equal([new(45, 50), new(105, 50)], Places(group));
        // What code moves stays until something else changes.
        group.Children[1].AnchoredPosition += new Vector2(7, 0);
        Stage.Step();
        Assert.Equal(52, Places(group)[0].X);
        row.Align = Alignment.UpperRight;
        // Rebuild places the children at once, without a step. From the right edge the last centre
        // is 400 - 25.
        row.Rebuild();
        Assert.Equal([new(315, 180), new(375, 180)], Places(group));
        // A disabled layout leaves things as they are, even when a child comes back. That child is
        // first in the list again, so the one at 315 is now at index 1.
        row.Enabled = false;
        group.Children[0].SetActive(true);
        Stage.Step();
        Assert.Equal(315, Places(group)[1].X);
    }

    [Fact]
    public void A_long_text_leaves_its_neighbours_their_width()
    {
        var group = Group<HorizontalLayout>(row => row.ControlWidth = true);
        var label = group.Children[1];
        label.Add<TextView>().Text = "Sweet";
        label.Add<LayoutItem>().LargestWidth = 200;
        Stage.Step();
        Assert.InRange(label.Rect!.Size.X, 60, 100);
        label.Require<TextView>().Text = new string('m', 50);
        Stage.Step();
        // The text alone would be far wider, but LargestWidth holds it at 200, and the neighbours
        // keep their 50.
        Assert.Equal([50, 200, 50], group.Children.Select(child => child.Rect!.Size.X));
    }

    [Fact]
    public void Columns_can_give_their_children_the_size()
    {
        var group = Group<VerticalLayout>(column =>
        {
            column.ControlWidth = column.ExpandWidth = true;
            column.ControlHeight = column.ExpandHeight = true;
            column.Spacing = 10;
        });
        // Two gaps of 10 leave 180 of the height of 200, which is 60 for each of three children.
        Assert.All(group.Children, child => Assert.Equal(new Vector2(400, 60), child.Rect!.Size));
        Assert.Equal([new(200, 170), new(200, 100), new(200, 30)], Places(group));
    }

    /// <summary>
    /// The expected numbers are pairs of X and Y. Cells are 100 by 100, so the group holds four in
    /// a row and the fifth child starts the next. With 2 rows, five children need 3 columns. With 3
    /// columns the grid stands at the left of the group, and UpperRight starts at its third column,
    /// 250, and not at the group's edge.
    /// </summary>
    [Theory]
    [InlineData(GridLimit.Flexible, 0, Corner.UpperLeft, new float[] { 50, 150, 150, 150, 250, 150, 350, 150, 50, 50 })]
    [InlineData(GridLimit.Rows, 2, Corner.LowerLeft, new float[] { 50, 50, 150, 50, 250, 50, 50, 150, 150, 150 })]
    [InlineData(GridLimit.Columns, 3, Corner.UpperRight, new float[] { 250, 150, 150, 150, 50, 150, 250, 50, 150, 50 })]
    public void Grids_fill_cells_from_their_corner(GridLimit limit, int count, Corner corner, float[] expected)
    {
        var group = Group<GridLayout>(grid => (grid.Limit, grid.Count, grid.StartCorner) = (limit, count, corner), 5);
        Assert.Equal(expected, Places(group).SelectMany(place => new[] { place.X, place.Y }));
    }

    /// <summary>
    /// Three columns hold five children, so two are left for the last row. It is aligned by itself:
    /// 200 wide in 400, it is centred at 150 and 250, or stands at the right at 250 and 350. The
    /// corner only decides which child comes first.
    /// </summary>
    [Theory]
    [InlineData(Alignment.UpperCenter, Corner.UpperLeft, new float[] { 150, 250 })]
    [InlineData(Alignment.UpperCenter, Corner.UpperRight, new float[] { 250, 150 })]
    [InlineData(Alignment.UpperRight, Corner.UpperLeft, new float[] { 250, 350 })]
    public void A_shorter_last_row_stands_where_the_grid_does(Alignment align, Corner corner, float[] expected)
    {
        var group = Group<GridLayout>(
            grid => (grid.Limit, grid.Count, grid.StartCorner, grid.Align) = (GridLimit.Columns, 3, corner, align),
            5
        );
        Assert.Equal(expected, Places(group).TakeLast(2).Select(place => place.X));
    }

    [Fact]
    public void A_rectangle_can_grow_with_the_content_of_nested_groups()
    {
        var outer = Box("outer", Vector2.Zero, Vector2.One);
        outer.Add<VerticalLayout>().Padding = new Padding(5, 5, 5, 5);
        outer.Add<ContentFit>().Height = true;
        var inner = Box("inner", Vector2.Zero, Vector2.One, outer);
        inner.Add<HorizontalLayout>();
        var fit = inner.Add<ContentFit>();
        fit.Width = fit.Height = true;
        for (var i = 0; i < 4; i++)
            Box("child", Vector2.Zero, new Vector2(50, 40), inner);
        // One step must do for both groups, so the inner size has to be known before the outer one
        // is worked out: 4 times 50 by 40 inside, and 40 plus 5 above and below outside. The outer
        // width stays 1, as only its height is fitted.
        Stage.Step();
        Assert.Equal(new Vector2(200, 40), inner.Rect!.Size);
        Assert.Equal(new Vector2(1, 50), outer.Rect!.Size);
    }

    [Fact]
    public void A_rectangle_grows_with_its_text()
    {
        var label = Box("label", Vector2.Zero, new Vector2(100, 1));
        var text = label.Add<TextView>();
        text.Text = "<color=#ff0000>Sweet</color>";
        var fit = label.Add<ContentFit>();
        fit.Width = fit.Height = true;
        Stage.Step();
        var word = label.Rect!.Size;
        text.Text = "Sweet sweet";
        Stage.Step();
        // The tags must not count as text, or the single word would measure too wide for this. Two
        // words and a space are more than twice as wide as one word, on one line of the same
        // height.
        Assert.True(label.Rect.Size.X > word.X * 2 && label.Rect.Size.Y == word.Y);
        fit.Width = false;
        text.Wrap = true;
        // With the width held at that of one word, the text has to wrap into two lines, and only
        // the height grows.
        label.Rect.SetSize(word);
        Stage.Step();
        Assert.Equal(word with { Y = word.Y * 2 }, label.Rect.Size);
    }
}
