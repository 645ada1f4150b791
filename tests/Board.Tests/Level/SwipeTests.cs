using System.Numerics;
using Pelloria.Engine;
using Pelloria.Game.Tests.Boards;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>A finger or the mouse on the board: which touches swap two sweets, and which do nothing.</summary>
public sealed class SwipeTests : BoardTest
{
    /// <summary>Pixels; more than a swipe takes on an upright screen of 640 x 1136.</summary>
    private const int Way = 40;

    /// <summary>A board on which no swap of its middle sweet, of colour 5, matches anything.</summary>
    private const string Plain = "1 2 3 / 4 5 4 / 3 2 1";

    private InputService Input => Stage.Service<InputService>();

    /// <summary>Builds the board in the level's screen, ready for the player.</summary>
    private Board Open(string text = Plain)
    {
        var board = Build(text);
        ScreenStack.Instance.PushScreen(LevelScreen.Instance!.Object);
        board.Object.Add<BoardInput>();
        Stage.Step();
        return board;
    }

    /// <summary>Presses on a cell and moves the finger, which stays down.</summary>
    /// <param name="cell">Where the finger is put down.</param>
    /// <param name="x">Pixels to the right.</param>
    /// <param name="y">Pixels up.</param>
    /// <param name="aside">Pixels from the middle of the cell to where the finger is put down.</param>
    private void Drag(string cell, float x, float y, Vector2 aside = default)
    {
        var start = PixelOf(cell) + aside;
        Input.Press(0, start);
        Stage.Step();
        Input.Move(0, start + new Vector2(x, y));
        Stage.Step();
    }

    /// <summary>The middle of a cell in the window.</summary>
    private Vector2 PixelOf(string cell)
    {
        var place = At(cell).Tile.Position;
        return Stage.View.ToPixel(new Vector2(place.X, place.Y));
    }

    [Theory]
    [InlineData(0, Way, "0,1", Board.VerticalSwipe)]
    [InlineData(0, -Way, "2,1", Board.VerticalSwipe)]
    [InlineData(-Way, 0, "1,0", Board.HorizontalSwipe)]
    [InlineData(Way, 0, "1,2", Board.HorizontalSwipe)]
    [InlineData(Way, Way, "1,2", Board.HorizontalSwipe)]
    public void A_swipe_swaps_with_the_neighbour_before_the_finger_is_lifted(int x, int y, string target, int axis)
    {
        var board = Open();
        var dragged = At("1,1").Piece;

        Drag("1,1", x, y);

        Assert.Same(dragged, At(target).Piece);
        Assert.Equal(axis, board.SwipeAxis);
        Assert.False(InputController.IsInputEnabled);
    }

    [Theory]
    [InlineData(PieceKind.Licorice)]
    [InlineData(PieceKind.CollectorJar)]
    public void Obstacles_that_are_loose_can_be_moved_into_a_match(int kind)
    {
        Open($"1 2 3 / 4 5:{kind} 4 / 3 2 1");
        var dragged = At("1,1").Piece;
        Drag("1,1", Way, 0);
        Assert.Same(dragged, At("1,2").Piece);
    }

    [Fact]
    public void A_click_on_each_of_two_neighbours_swaps_them()
    {
        var board = Open();
        board.Object.Add<ClickSwap>();
        Stage.Step();
        var chosen = At("1,1").Piece;
        // The cell 0,0 is no neighbour: it is chosen in place of the first one.
        Click("1,1");
        Click("0,0");
        Assert.Same(At("0,0"), ClickSwap.SelectedCell);

        Click("1,1");
        Click("1,2");
        Assert.Same(chosen, At("1,2").Piece);
        Assert.Null(ClickSwap.SelectedCell);

        void Click(string cell)
        {
            Drag(cell, 0, 0);
            Input.Release(0, PixelOf(cell));
            Stage.Step();
        }
    }

    [Fact]
    public void A_swipe_is_longer_than_the_least_way()
    {
        Open();
        var input = Stage.FindFirst<BoardInput>()!;
        Assert.Equal(15, input.SwipeThreshold.X);
        Assert.Equal(35, input.SwipeThreshold.Y);

        Drag("1,1", 15, 35);
        Assert.True(InputController.IsInputEnabled);
        Input.Move(0, input.TouchStart!.Value + new Vector2(16, 0));
        Stage.Step();
        Assert.False(InputController.IsInputEnabled);
    }

    /// <summary>Each swipe begins near the edge of a sweet, and leaves it.</summary>
    /// <param name="cells">The way, in widths of a cell.</param>
    [Theory]
    [InlineData(1366, 768, 0.3f, false)]
    [InlineData(1366, 768, 0.36f, true)]
    [InlineData(640, 1136, 0.36f, true)]
    public void A_third_of_a_sweet_is_far_enough_in_every_window(int width, int height, float cells, bool isSwipe)
    {
        Stage.View.Resize(width, height);
        Open().Object.LocalScale = new Vector3(0.7f, 0.7f, 1);
        Stage.Step();
        var size = Stage.View.PixelsPerUnit * (At("1,2").Tile.Position.X - At("1,1").Tile.Position.X);
        var way = width > height ? new Vector2(cells * size, 0) : new Vector2(0, cells * size);
        Drag("1,1", way.X, way.Y, aside: Vector2.Normalize(way) * size * 0.45f);
        Assert.Equal(isSwipe, !InputController.IsInputEnabled);
    }

    [Theory]
    [InlineData(Plain, "0,1", 0, Way)] // off the board
    [InlineData("1 x 3 / 4 5 4 / 3 2 1", "1,1", 0, Way)] // no cell
    [InlineData("1 - 3 / 4 5 4 / 3 2 1", "1,1", 0, Way)] // no object
    [InlineData("1 0:Rock 3 / 4 5 4 / 3 2 1", "1,1", 0, Way)]
    [InlineData(Plain + "\nstick 0,1 1,1 2", "1,1", 0, Way)] // a stick keeps the two apart
    public void A_swipe_that_can_not_be_made_does_nothing_and_ends_the_touch(string text, string cell, int x, int y)
    {
        var board = Open(text);
        var before = board.Grid.Select(one => one.Piece).ToList();

        Drag(cell, x, y);

        Assert.True(InputController.IsInputEnabled);
        Assert.Equal(before, board.Grid.Select(one => one.Piece));
        Assert.Null(Stage.FindFirst<BoardInput>()!.TouchStart);
    }

    /// <summary>Whoever turns a tablet holds it, maybe with a finger on the board.</summary>
    [Fact]
    public void A_finger_that_rests_while_the_device_is_turned_moves_nothing()
    {
        var board = Open();
        board.Object.Add<ClickSwap>();
        Stage.Step();
        Drag("1,1", 0, 0);

        // After the turn the resting finger is over another sweet.
        Stage.View.Resize(1136, 640);
        var now = PixelOf("0,1");
        Input.Move(0, now);
        Stage.Step();
        Assert.True(InputController.IsInputEnabled);
        Input.Release(0, now);
        Stage.Run(0.1f);
        Assert.Null(ClickSwap.SelectedCell);
    }

    [Theory]
    [InlineData("closed")]
    [InlineData("paused")]
    [InlineData("cloud")]
    [InlineData("window")]
    [InlineData("power")]
    [InlineData("lesson")]
    public void The_board_takes_no_swipe_while_something_holds_it(string what)
    {
        Open();
        var dragged = At("1,1").Piece;
        if (what == "closed")
            InputController.Instance.DisableInput();
        if (what == "paused")
            LevelScreen.Instance!.Pauses.For(what);
        if (what == "cloud")
            CloudWait.Instance.DisableTouch();
        if (what == "window")
            ScreenStack.Instance.PushScreen(new SceneObject("Settings"));
        if (what == "power")
            LevelScreen.Instance!.DisablePowers();
        if (what == "lesson")
            At("1,2").Tile.Require<HitArea>().Enabled = false;

        Drag("1,1", Way, 0);

        Assert.Same(dragged, At("1,1").Piece);
    }

    [Fact]
    public void A_touch_that_was_not_taken_does_not_go_on_with_an_earlier_one()
    {
        Open();
        var first = PixelOf("1,1");
        Input.Press(0, first);
        Stage.Step();
        InputController.Instance.DisableInput();
        Input.Release(0, first);
        Stage.Step();
        Drag("0,0", 2, 0);
        InputController.Instance.EnableInput();
        Input.Move(0, first + new Vector2(Way, 0));
        Stage.Step();
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void A_second_finger_does_not_pull_the_sweet_of_the_first()
    {
        Open();
        var one = At("0,0").Piece;
        var other = At("2,2").Piece;
        Drag("0,0", 2, 0);
        Input.Press(1, PixelOf("2,2"));
        Stage.Step();
        Input.Move(0, new Vector2(600, 600));
        Stage.Step();
        Assert.Same(one, At("0,0").Piece);
        Assert.Same(other, At("2,2").Piece);
    }
}
