namespace Pelloria.Game;

/// <summary>
/// Takes one layer off a cell that is hit. The cell's code says what covers it: stones, wire, jelly, clouds and so on.
/// </summary>
public partial class Board
{
    // Aliases for the classes of things, which import the static members of Board.
    internal const string StrongJelly = CellLook.StrongJelly;
    internal const string OneJelly = CellLook.OneJelly;
    internal const int LastStone = CellCode.LastStone;

    /// <summary>The code of two stones over a vacant cell. They can be the glass over a bird.</summary>
    internal const int TwoVacantStones = 29;

    /// <summary>The code of a single stone over a vacant cell, or of any other object of several cells.</summary>
    internal const int LastVacantStone = CellCode.LastVacantStone;

    /// <summary>The picture of a web that has one layer left.</summary>
    private const string SingleWeb = "spider1";

    /// <summary>The hidden text of a thing that says how many hits it still takes.</summary>
    internal const string Health = "health";

    /// <summary>Leaves the hit to the thing whose layer covers the cell.</summary>
    private void HitLayer(CellHit hit)
    {
        var cell = hit.Cell;
        switch (cell.Code)
        {
            case TwoVacantStones when Birds.HaveGlassOn(cell):
                Birds.CrackGlass(cell);
                break;
            case LevelReader.SingleGlass when Birds.HaveGlassOn(cell):
                Birds.BreakSingleGlass(cell);
                break;
            case LastStone:
                Stones.BreakLastStone(cell, hit.FromMatch);
                break;
            case LastVacantStone:
                HitShape(cell, hit.FromMatch);
                break;
            case var code when CellCode.IsLayerStack(code):
                LayerStacks.Hit(cell);
                break;
            case var code when CellCode.IsSpreadJam(code):
                SpreadJams.Clean(cell);
                break;
            case CellCode.Snow:
                SnowOnBoard.Hit(cell);
                break;
            case >= CellCode.FirstWired and <= CellCode.LastWired:
                Wires.Cut(cell);
                break;
            case >= CellCode.StrongJelly and <= CellCode.VacantPlain:
                Jelly.HitJelly(cell);
                break;
            // Trays and webs of one layer share a code. Hits don't change trays.
            case CellCode.TrayOrWeb:
                SpiderWebs.Tear(cell);
                break;
            case CellCode.DoubleWeb:
                cell.Code = CellCode.TrayOrWeb;
                ShowJelly(cell, SingleWeb);
                break;
            case >= CellCode.FirstCloud and <= CellCode.LastCloud:
                Clouds.Hit(cell);
                break;
            default:
                if (StoneLayers.Hits.TryGetValue(cell.Code, out var stone))
                    Stones.HitStone(cell, stone);
                break;
        }
    }

    /// <summary>
    /// Hits the last cover over a vacant cell. It is part of an object of several cells, or a plain stone.
    /// </summary>
    private void HitShape(Cell cell, bool fromMatch)
    {
        if (LargeThings.IsOpenRing(cell))
            return;
        var isPartOfShape =
            Cones.Hit(cell) || Popsicles.Hit(cell) || BigWorms.Hit(cell) || BigBombs.Hit(cell, fromMatch);
        if (!isPartOfShape)
            Stones.BreakVacantPlate(cell);
    }
}
