using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Questions that many parts of the game ask a board: about neighbours, the middle of a line, colours and pictures.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2 and "x" a hole.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class BoardQueryTests : BoardTest
{
    [Fact]
    public void Cells_are_linked_to_their_neighbours_holes_included()
    {
        Build("1 x 2 / 3 4 5 / 6 7 1");
        Assert.Equal("0,1 1,0", Write([At("0,0").Neighbours]));
        Assert.Equal("1,0 1,2 2,1 0,1", Write([At("1,1").Neighbours]));
        Assert.Same(At("0,0"), At("1,1").UpLeft);
        Assert.Same(At("2,2"), At("1,1").DownRight);
        Assert.Null(At("2,2").UpRight);

        // The middle of the board is at 0,0, so the first cell lies one cell to the left of it and one above.
        Assert.Equal(-Board.CellSize, At("0,0").Tile.LocalPosition.X, 4);
        Assert.Equal(Board.CellSize, At("0,0").Piece!.LocalPosition.Y, 4);
    }

    [Fact]
    public void An_object_that_is_on_no_cell_gets_the_first_playable_one_with_an_object()
    {
        var board = Build("x 2 3 / 4 5 6 / codes / Hole Stone . / . . .");
        var stranger = new SceneObject("Candy_1");
        Assert.Null(board.Grid.FindCell(stranger));
        Assert.Same(At("0,2"), board.Grid.FindCellOrFirst(stranger));
        Assert.Same(At("1,1"), board.Grid.FindCellOrFirst(At("1,1").Piece));

        // The sweet under the stone fills its cell, but does not count.
        Assert.Equal(4, board.Grid.CountPlainSweets());
        Assert.Equal("0,1 0,2 1,0 1,1 1,2", Write([board.Grid.GetFilledCells()]));

        // Without an object, the first cell is passed over.
        EngineObject.Destroy(At("0,2").Piece);
        Assert.Same(At("1,0"), board.Grid.FindCellOrFirst(stranger));
    }

    [Fact]
    public void A_second_board_leaves_the_level_alone()
    {
        var board = Build("1 2 3");
        var second = board.Object.Add<Board>();
        var controller = board.Object.Add<LevelController>();
        var finder = board.Object.Add<HintFinder>();
        Stage.Step();
        Assert.True(second == null && controller == null && finder == null);
        Assert.True(board.Object != null && Board.Instance == board && HintFinder.Instance != null);
    }

    [Fact]
    public void A_new_colour_drops_markers_and_the_spares_keep_the_balance()
    {
        var board = Build("3:StripeUp 2 6:Ghost / colours 7");
        int Spares(int colour) => board.SpareSweets.All.Count(spare => spare.Colour() == colour);
        var stripe = At("0,0").Piece!;
        stripe.Name += ",marked";

        // A spare of colour 5 becomes one of colour 3, so that no colour gets rarer.
        var (threes, fives) = (Spares(3), Spares(5));
        board.PieceLook.ExchangeColour(stripe, 5);
        Assert.Equal("Candy_5", stripe.Name);
        Assert.Equal("Candy_5_Stripe_Up", stripe.Require<BoardSprite>().Sprite);
        Assert.Equal(threes + 1, Spares(3));
        Assert.Equal(fives - 1, Spares(5));

        // Ghosts have no colour to change.
        board.PieceLook.ExchangeColour(At("0,2").Piece!, 4);
        Assert.Equal("Candy_1,ghost", At("0,2").Piece!.Name);
    }

    /// <param name="expected">The colours of the first spares. Those that are left over keep theirs.</param>
    [Theory]
    [InlineData(20, "11223344556677")]
    [InlineData(5, "11111")]
    public void Spares_are_recoloured_in_equal_runs(int count, string expected)
    {
        var board = Build("1 2 3 4 5 / 1 2 3 4 5 / 1 2 3 4 5");
        while (board.SpareSweets.All.Count > count)
            board.SpareSweets.TakeSpare();
        var before = Colours();
        board.SpareSweets.ResetColours();
        Assert.Equal(expected, Colours()[..expected.Length]);
        Assert.Equal(before[expected.Length..], Colours()[expected.Length..]);

        string Colours() => string.Concat(board.SpareSweets.All.Select(spare => spare.Colour()));
    }

    [Fact]
    public void An_unknown_sprite_changes_nothing()
    {
        Build("1");
        var sprite = At("0,0").Piece!.Require<BoardSprite>();
        Assert.False(sprite.SetSprite("candy_1"));
        Assert.Equal("Candy_1", sprite.Sprite);

        // A number that no picture has leaves the present one.
        sprite.OwnSprites = ["a", "", "b", "a"];
        sprite.SpriteId = 7;
        Assert.Equal("a", sprite.Sprite);
        Assert.Equal(0, sprite.SpriteId);
        Assert.Equal(-1, sprite.GetSpriteIdByName(""));
        sprite.SpriteId = -1;
        Assert.Equal("a", sprite.Sprite);
    }
}
