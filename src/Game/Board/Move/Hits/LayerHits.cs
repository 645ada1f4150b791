using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Takes one layer off a cell that is hit. The cell's code says what covers it: stones, wire, jelly, clouds and so on.
/// </summary>
public sealed class LayerHits : BoardPart
{
    private Wires Wires => field ??= Create<Wires>();

    /// <summary>Leaves the hit to the thing whose layer covers the cell.</summary>
    internal void Hit(CellHit hit)
    {
        var cell = hit.Cell;
        // The glass over birds has codes that mean stones and stacks elsewhere.
        if (Board.BirdGlass.Hit(cell))
            return;

        switch (cell.Code)
        {
            // These two would also count as stones.
            case CellCode.UnderLargeThing:
                HitLargeThing(cell, hit.FromMatch);
                break;
            case CellCode.Snow:
                Board.SnowOnBoard.Hit(cell);
                break;

            case CellCode.TrayOrWeb:
                HitTrayOrWeb(cell);
                break;
            case CellCode.DoubleWeb:
                TakeOuterWeb(cell);
                break;
            case var code when CellCode.CountsAsStone(code):
                Board.Stones.Hit(cell, hit.FromMatch);
                break;
            case var code when CellCode.IsLayerStack(code):
                Board.LayerStacks.Hit(cell);
                break;
            case var code when CellCode.IsSpreadJam(code):
                Board.SpreadJams.Clean(cell);
                break;
            case var code when CellCode.IsWired(code):
                Wires.Cut(cell);
                break;
            case var code when CellCode.IsCloud(code):
                Board.Clouds.Hit(cell);
                break;
            case var code when CellCode.IsPlayable(code):
                Board.JellyHits.Hit(cell);
                break;
        }
    }

    /// <summary>Trays share a code with webs of one layer. Hits don't change trays.</summary>
    private void HitTrayOrWeb(Cell cell)
    {
        var isTray = Board.Trays.TraysToFill.Contains(cell.Tile);
        if (!isTray)
            Board.SpiderWebs.Tear(cell);
    }

    private static void TakeOuterWeb(Cell cell)
    {
        const string singleWeb = "spider1";
        cell.Code = CellCode.TrayOrWeb;
        ShowJelly(cell, singleWeb);
    }

    /// <summary>Hits the large thing that lies over the cell. If there is none, it is a plain stone.</summary>
    private void HitLargeThing(Cell cell, bool fromMatch)
    {
        // Sweets fill its slots, and hits do nothing to it.
        if (Board.LargeThings.IsBareBox(cell))
            return;
        // Each of these says whether it lies there.
        var hasHitOne =
            Board.Cones.Hit(cell)
            || Board.Popsicles.Hit(cell)
            || Board.BigWorms.Hit(cell)
            || Board.BigBombs.Hit(cell, fromMatch);
        if (!hasHitOne)
            Board.Stones.Hit(cell, fromMatch);
    }
}
