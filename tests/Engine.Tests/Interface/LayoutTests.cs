using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>Rows, columns and grids that place what is in them, and rectangles that grow with it.</summary>
public sealed class LayoutTests : InterfaceTest
{
    /// <summary>Where the middles of the group's children are, from its lower left corner.</summary>
    private static List<Vector2> Places(SceneObject group) =>
        group
            .Children.Where(c => c.ActiveSelf)
            .Select(c => new Vector2(c.LocalPosition.X, c.LocalPosition.Y) + group.Rect!.Size / 2)
            .ToList();

    /// <summary>Makes a group of 400 x 200 units, with children of 50 x 40.</summary>
    /// <param name="set">Changes the part that lays them out.</param>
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
    public void Rows_place_their_children_once_a_frame_or_at_once()
    {
        var group = Group<HorizontalLayout>(row =>
        {
            row.Spacing = 10;
            row.Padding = new Padding(20, 0, 0, 30);
            row.Align = Alignment.LowerLeft;
        });
        Assert.Equal([new(45, 50), new(105, 50), new(165, 50)], Places(group));

        // A hidden child leaves no gap.
        var row = group.Require<HorizontalLayout>();
        group.Children[0].SetActive(false);
        Stage.Step();
        Assert.Equal([new(45, 50), new(105, 50)], Places(group));

        // What code moves stays until something else changes.
        group.Children[1].AnchoredPosition += new Vector2(7, 0);
        Stage.Step();
        Assert.Equal(52, Places(group)[0].X);

        // A row can also be laid out at once, and when it is off its children stay.
        row.Align = Alignment.UpperRight;
        row.Rebuild();
        Assert.Equal([new(315, 180), new(375, 180)], Places(group));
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
        label.Add<LayoutItem>().MaxWidth = 200;
        Stage.Step();
        Assert.InRange(label.Rect!.Size.X, 60, 100);
        label.Require<TextView>().Text = new string('m', 50);
        Stage.Step();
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
        Assert.All(group.Children, child => Assert.Equal(new Vector2(400, 60), child.Rect!.Size));
        Assert.Equal([new(200, 170), new(200, 100), new(200, 30)], Places(group));
    }

    /// <param name="count">Of rows or columns, if they are limited.</param>
    /// <param name="expected">The places of five children.</param>
    [Theory]
    [InlineData(GridLimit.Flexible, 0, Corner.UpperLeft, "50,150 150,150 250,150 350,150 50,50")]
    [InlineData(GridLimit.Rows, 2, Corner.LowerLeft, "50,50 150,50 250,50 50,150 150,150")]
    [InlineData(GridLimit.Columns, 3, Corner.UpperRight, "250,150 150,150 50,150 250,50 150,50")]
    public void Grids_fill_cells_from_their_corner(GridLimit limit, int count, Corner corner, string expected)
    {
        var group = Group<GridLayout>(grid => (grid.Limit, grid.Count, grid.StartCorner) = (limit, count, corner), 5);
        Assert.Equal(expected, string.Join(' ', Places(group).Select(place => $"{place.X},{place.Y}")));
    }

    /// <summary>Five children in three columns.</summary>
    /// <param name="expected">How far to the right the last two stand.</param>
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
        Stage.Step();

        // Four children beside each other, and five units of padding above and below.
        Assert.Equal(new Vector2(200, 40), inner.Rect!.Size);
        Assert.Equal(new Vector2(1, 50), outer.Rect!.Size);
    }

    /// <summary>Sums of places are never exact: "Play" lies a hair above "Leave the game".</summary>
    [Fact]
    public void Buttons_in_one_row_have_letters_of_one_size()
    {
        Stage.TextMeasure = new LongTextsAreSmall();
        var window = Box("window", Vector2.Zero, new Vector2(600, 400));
        window.Add<EvenLabels>();
        var play = AddButton("Play", height: 6.01f);
        var leave = AddButton("Leave the game", height: 5.99f);
        var help = AddButton("Help", height: 90);
        Stage.Step();
        Assert.Equal([6, 6, 0], [play.MaxFontSize, leave.MaxFontSize, help.MaxFontSize]);

        TextView AddButton(string text, float height)
        {
            var button = Box("button", new Vector2(0, height), new Vector2(100, 40), window);
            button.Add<Button>();
            var label = Box("label", Vector2.Zero, new Vector2(90, 30), button).Add<TextView>();
            label.Text = text;
            return label;
        }
    }

    private sealed class LongTextsAreSmall : ITextMeasure
    {
        public Vector2 Measure(TextView text, float width) => Vector2.One;

        public float FittedSize(TextView text) => 20 - text.Text.Length;

        public void FindCaretPositions(TextView text, List<Vector2> places) { }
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
        Assert.True(label.Rect.Size.X > word.X * 2 && label.Rect.Size.Y == word.Y);

        // With the width of one word, the second one needs another line.
        fit.Width = false;
        text.Wrap = true;
        label.Rect.SetSize(word);
        Stage.Step();
        Assert.Equal(word with { Y = word.Y * 2 }, label.Rect.Size);
    }
}
