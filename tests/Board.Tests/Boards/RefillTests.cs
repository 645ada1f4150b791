using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Where cells have become empty, new sweets come in.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2, "-" an empty cell and "x" a hole.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class RefillTests : BoardTest
{
    [Fact]
    public void A_candy_is_made_when_no_spare_is_left()
    {
        var board = Build($"1 / -\nrefill 5\n{NoShuffle}");
        board.Set("spares", "");
        FallToRest(board);
        Assert.Equal("51", FirstColumn(board));
    }

    private const string ConeInMiddle = "cone",
        BirdInMiddle = "bird";

    /// <summary>
    /// The column "1 2 - - -" is refilled with 6, 7 and 5. In its middle is a cone, or a bird without glass.
    /// </summary>
    /// <param name="fillsBirds">Whether sweets come to the cells of birds that have lost their glass.</param>
    [Theory]
    [InlineData(ConeInMiddle, false, "76-12")]
    [InlineData(BirdInMiddle, false, "76-12")]
    [InlineData(BirdInMiddle, true, "57612")]
    public void Cells_of_cones_stay_empty_and_so_may_those_of_birds(string inMiddle, bool fillsBirds, string expected)
    {
        var board = Build($"1 / 2 / - / - / -\nrefill 6 7 5\n{NoShuffle}\nset areFreedCellsFilled {fillsBirds}");
        if (inMiddle == ConeInMiddle)
            board.Cones.Add(new Cone([At("2,0")]));
        else
            AddFreeBird(board, At("2,0"));
        FallToRest(board);
        Assert.Equal(expected, FirstColumn(board));
    }

    [Fact]
    public void New_candies_come_one_above_the_other_out_of_an_arrow_cell()
    {
        var board = Build("x / - / - / - / 1");
        board.PlusCells.ArrowCells.Add(At("0,0"));
        board.Cones.Add(new Cone([At("2,0")]));
        board.Gravity.DropColumn(0);

        // They begin one and two cells above the arrows. The cell of the cone gets none.
        Assert.Equal(1, CellsAboveArrows("3,0"), 3);
        Assert.Equal(2, CellsAboveArrows("1,0"), 3);
        Assert.True(At("2,0").Piece == null);

        static float CellsAboveArrows(string place) =>
            (At(place).Piece!.Position.Y - At("0,0").Tile.Position.Y) / Board.CellSize;
    }

    [Fact]
    public void A_conveyor_row_closes_up_and_is_filled_where_it_is_free()
    {
        // The mine stays where it is. The 1 passes it, so the first cell becomes free.
        var board = Build("1 2:Mine 3 -\nrefill 7");
        var free = board.ConveyorRefill.CloseUp([.. Enumerable.Reverse(board.Grid.Rows[0])], isRow: true);
        Assert.Equal([At("0,0")], free);

        board.ConveyorRefill.FillInPlace(free);
        Assert.Equal([7, 2, 1, 3], board.Grid.Rows[0].Select(cell => cell.Piece!.Colour()));
        // Above a row that has moved, any column may have to fall.
        Assert.Equal([0, 1, 2, 3], board.Unsettled.FallingColumns.Order());
    }

    private static void AddFreeBird(Board board, Cell cell)
    {
        var bird = new Bird([cell]);
        bird.CellsWithGlass.Clear();
        board.Birds.Add(bird);
    }

    /// <summary>Colours from the top down, "-" for an empty cell.</summary>
    private static string FirstColumn(Board board) =>
        string.Concat(board.Grid.Column(0).Select(cell => cell.Piece == null ? "-" : $"{cell.Piece.Colour()}"));
}
