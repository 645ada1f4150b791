using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Some levels hide pictures, each across several cells. Hits tear what covers them, and the player gets a picture once
/// nothing of it is covered any more.
/// </summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class HiddenObjectTests : LevelPlayTest
{
    [Fact]
    public void A_hidden_object_is_ready_once_all_its_covers_are_torn()
    {
        Build("1 2 / 3 4\ncodes / Jelly . / . .");
        List<Cell> cells = [At("0,0"), At("0,1")];
        foreach (var cell in cells)
        {
            var hidden = cell.Tile.Add<HiddenObjectCell>();
            (hidden.CoversLeft, hidden.AllCells) = (1, cells);
        }

        Board.HitCell(cells[0]);
        Assert.Empty(Board.HiddenObjects.ReadyHiddenObjects);
        Board.HitCell(cells[1]);
        Assert.Equal(cells[0], Assert.Single(Board.HiddenObjects.ReadyHiddenObjects));

        // The hit was for the cover alone: the jelly is still there.
        Assert.Equal(CellCode.Jelly, cells[0].Code);
    }

    /// <summary>
    /// The picture lies across three cells, under two layers of paper. Each layer has a piece for every cell.
    /// </summary>
    [Fact]
    public void Torn_paper_shows_which_neighbours_are_gone()
    {
        const string upper = "layer1",
            lower = "layer2";
        Open("hidden-object");
        Cell[] cells = [At("2,1"), At("2,2"), At("2,3")];

        // The middle cell loses its upper piece, so the pieces on both sides of it have a torn edge.
        Board.HiddenObjects.TearCover(cells[1]);
        Assert.False(PieceOfPaper(upper, cell: 1).Enabled);
        Assert.True(PieceOfPaper(lower, cell: 1).Enabled);
        Assert.Equal("wrap-top-torn-cream", PieceOfPaper(upper, cell: 0).Sprite);
        Assert.Equal("wrap-bottom-torn-cream", PieceOfPaper(upper, cell: 2).Sprite);

        // The picture is ready when all three cells have lost both pieces.
        foreach (var cell in cells)
        {
            Assert.Empty(Board.HiddenObjects.ReadyHiddenObjects);
            Board.HiddenObjects.TearCover(cell);
            Board.HiddenObjects.TearCover(cell);
        }

        Assert.Equal([cells[0]], Board.HiddenObjects.ReadyHiddenObjects);

        // The paper of all three hangs below the first cell.
        BoardSprite PieceOfPaper(string layer, int cell) =>
            cells[0].Tile.Require($"{HiddenObjects.Picture}/root/{layer}/{cell}").Require<BoardSprite>();
    }
}
