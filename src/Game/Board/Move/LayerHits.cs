using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Takes one layer off a cell that is hit. The cell's code says what covers it: stones, wire, jelly, clouds and so on.
/// </summary>
public sealed class LayerHits : PartOfBoard
{
    /// <summary>The picture of a web that has one layer left.</summary>
    private const string SingleWeb = "spider1";

    /// <summary>Leaves the hit to the thing whose layer covers the cell.</summary>
    internal void Hit(CellHit hit)
    {
        var cell = hit.Cell;
        switch (cell.Code)
        {
            case var code when BirdGlass.IsGlass(code) && Board.Birds.HaveGlassOn(cell):
                Board.BirdGlass.Hit(cell);
                break;
            case CellCode.UnderLargeThing:
                HitShape(cell, hit.FromMatch);
                break;
            case var code when CellCode.IsLayerStack(code):
                Board.LayerStacks.Hit(cell);
                break;
            case var code when CellCode.IsSpreadJam(code):
                Board.SpreadJams.Clean(cell);
                break;
            case CellCode.Snow:
                Board.SnowOnBoard.Hit(cell);
                break;
            case var code when CellCode.IsWired(code):
                Board.Wires.Cut(cell);
                break;
            case var code when CellCode.IsPlayable(code):
                Board.Jelly.HitJelly(cell);
                break;
            // Trays and webs of one layer share a code. Hits don't change trays.
            case CellCode.TrayOrWeb:
                Board.SpiderWebs.Tear(cell);
                break;
            case CellCode.DoubleWeb:
                cell.Code = CellCode.TrayOrWeb;
                ShowJelly(cell, SingleWeb);
                break;
            case var code when CellCode.IsCloud(code):
                Board.Clouds.Hit(cell);
                break;
            case var code when CellCode.IsStone(code):
                Board.Stones.Hit(cell, hit.FromMatch);
                break;
        }
    }

    /// <summary>
    /// Hits the last cover over a vacant cell. It is part of an object of several cells, or a plain stone.
    /// </summary>
    private void HitShape(Cell cell, bool fromMatch)
    {
        if (Board.LargeThings.IsOpenRing(cell))
            return;
        var isPartOfShape =
            Board.Cones.Hit(cell)
            || Board.Popsicles.Hit(cell)
            || Board.BigWorms.Hit(cell)
            || Board.BigBombs.Hit(cell, fromMatch);
        if (!isPartOfShape)
            Board.Stones.Hit(cell, fromMatch);
    }
}
