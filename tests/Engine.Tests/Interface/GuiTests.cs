using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// The plain windows of developer tools, drawn anew in each frame by code. This one has a toggle, buttons, and a sheet
/// with twenty fields, of which five are seen.
/// </summary>
public sealed class GuiTests : StageTest
{
    /// <summary>A point in the first field. Each field is 20 points high.</summary>
    private const float FieldsX = 290,
        FirstFieldY = 10,
        ThirdFieldY = 50;

    private readonly InputService input;
    private readonly Tool tool;

    public GuiTests()
    {
        Stage.View.Resize(960, 640);
        input = Stage.Service<InputService>();
        var item = new SceneObject("tool");
        tool = item.Add<Tool>();
        item.Add<GuiLayer>();
        Stage.Run(0.1f);
    }

    private sealed class Tool : Component
    {
        internal string[] Counts { get; } = [.. Enumerable.Range(0, 20).Select(i => $"{i}")];

        internal bool IsOn { get; private set; }

        internal List<string> Clicks { get; } = [];

        internal Vector2 Offset { get; set; }

        internal int Window { get; set; } = 1;

        private void OnGui() => Gui.Window(Window, new GuiArea(0, 0, 480, 320), "", Window == 1 ? First : Second);

        private void First()
        {
            IsOn = Gui.Toggle(new GuiArea(10, 10, 100, 20), IsOn, "More");
            if (IsOn && Gui.Button(new GuiArea(10, 40, 100, 20), "Extra"))
                Clicks.Add("extra");
            if (Gui.Button(new GuiArea(10, 70, 100, 20), "Next"))
                Window = 2;
            Offset = Gui.BeginScroll(new GuiArea(200, 0, 200, 100), Offset, new Vector2(190, 400));
            for (var i = 0; i < Counts.Length; i++)
                Counts[i] = Gui.TextField(new GuiArea(0, i * 20, 100, 20), Counts[i], 3);
            Gui.EndScroll();
        }

        private void Second()
        {
            if (Gui.Button(new GuiArea(10, 70, 100, 20), "Delete"))
                Clicks.Add("delete");
        }
    }

    /// <summary>
    /// Points are counted from the upper left corner, pixels from the lower one. A point is two pixels.
    /// </summary>
    private static Vector2 PixelAt(float x, float y) => new(x * 2, 640 - y * 2);

    /// <summary>Presses a point.</summary>
    private void Tap(float x, float y)
    {
        var pixel = PixelAt(x, y);
        input.Press(1, pixel);
        Stage.Step();
        input.Release(1, pixel);
        Stage.Run(0.1f);
    }

    [Fact]
    public void Controls_tell_what_the_player_does()
    {
        // The toggle "More" brings the button "Extra". It is the first button now: the other one must not take its
        // clicks.
        Tap(20, 20);
        Assert.True(tool.IsOn);
        Tap(20, 50);
        Assert.Equal(["extra"], tool.Clicks);

        // "Next" opens the second window, which has "Delete" at the same place.
        Tap(20, 80);
        Assert.Equal(2, tool.Window);
        Assert.Equal(["extra"], tool.Clicks);
        Tap(20, 80);
        Assert.Equal(["extra", "delete"], tool.Clicks);
    }

    /// <summary>The sheet is four times as high as what is seen of it. Its bar stands at its right edge.</summary>
    /// <param name="way">Points down.</param>
    /// <param name="offset">How far the sheet is moved up then.</param>
    [Theory]
    [InlineData(398, 5, 37.5f, 150)]
    [InlineData(300, 95, -60, 60)]
    public void A_sheet_follows_its_bar_or_the_hand_on_it(float x, float y, float way, float offset)
    {
        var from = PixelAt(x, y);
        input.Press(1, from);
        Stage.Step();
        for (var share = 1; share <= 10; share++)
        {
            input.Move(1, PixelAt(x, y + way * share / 10));
            Stage.Step();
        }

        Stage.Run(0.3f);
        input.Release(1, PixelAt(x, y + way));
        Stage.Run(0.1f);
        Assert.Equal(offset, tool.Offset.Y, 10f);
    }

    [Fact]
    public void Typed_text_stays_with_its_field()
    {
        Tap(FieldsX, ThirdFieldY);
        foreach (var letter in "9876")
            input.Type(letter);
        Stage.Run(0.1f);
        Assert.Equal("987", tool.Counts[2]);

        // The program may change the text while the player is in the field.
        tool.Counts[2] = "5";
        Stage.Run(0.1f);
        Assert.Equal("5", tool.Counts[2]);

        // Six fields further down, the first one that is seen is the seventh.
        input.Wheel(PixelAt(250, 20), -4);
        Stage.Run(0.5f);
        Assert.Equal(120, tool.Offset.Y, 0.5f);
        Tap(FieldsX, FirstFieldY);
        input.Type('7');
        Stage.Run(0.1f);
        Assert.Equal("7", tool.Counts[6]);
        tool.Offset = Vector2.Zero;
        Stage.Run(0.1f);
        Assert.Equal(0, tool.Offset.Y);
        Assert.Equal("7,8,9", string.Join(',', tool.Counts[7..10]));
    }

    [Fact]
    public void The_tabulator_leads_through_all_fields_that_are_seen()
    {
        // From the third of the five fields to the last one. Those behind it are not reached.
        Tap(FieldsX, ThirdFieldY);
        foreach (var letter in "678")
        {
            input.Type(letter);
            input.Edit(EditKey.NextField);
            Stage.Run(0.1f);
        }

        input.Type('9');
        Stage.Run(0.1f);
        Assert.Equal("0,1,6,7,8,5,6", string.Join(',', tool.Counts[..7]));
    }

    /// <summary>"-1" fills many a field: whoever presses it and types means another value.</summary>
    /// <param name="expected">What is there when the player has typed "9".</param>
    /// <param name="later">Seconds to another press: a double click, or a second one that puts the caret there.</param>
    [Theory]
    [InlineData("9")]
    [InlineData("9", 0.1f)]
    [InlineData("9-1", 0.5f)]
    public void A_press_selects_the_whole_value(string expected, params float[] later)
    {
        tool.Counts[2] = "-1";
        Stage.Step();
        Tap(202, 50);
        foreach (var wait in later)
        {
            Stage.Run(wait);
            Tap(202, 50);
        }

        input.Type('9');
        Stage.Run(0.1f);
        Assert.Equal(expected, tool.Counts[2]);
    }

    [Fact]
    public void A_drag_that_enters_a_field_selects_from_where_it_began()
    {
        // From just beside the third field to its end.
        Vector2 from = PixelAt(202, ThirdFieldY),
            to = PixelAt(295, ThirdFieldY);
        input.Press(1, from);
        Stage.Step();
        input.Move(1, to);
        Stage.Step();
        input.Release(1, to);
        input.Type('9');
        Stage.Run(0.1f);
        Assert.Equal("9", tool.Counts[2]);
    }
}
