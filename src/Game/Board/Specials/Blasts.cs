using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets a blast take whole lines, a square, or all sweets of one colour. Covers on its cells are hit at once; what
/// stands on the cells is queued, and the caller clears it.
/// </summary>
public sealed partial class Blasts : PartOfBoard
{
    /// <summary>
    /// The cells that blasts have gone over. Sticks between two of them are hit. Empty when no blast is under way.
    /// </summary>
    [PerStep]
    internal List<Cell> BlastedCells = [];

    /// <summary>Each cell is taken once in a cascade step, however many blasts reach it.</summary>
    [PerStep]
    private List<Cell> takenCells = [];

    /// <summary>The blast is over: what is hit next has nothing to do with it.</summary>
    internal void Forget() => BlastedCells.Clear();

    /// <summary>Hits a cell that a blast has reached, and lists it if what stands there is to be cleared.</summary>
    internal void TakeCell(Cell cell, List<Cell> toClear, bool takesCandyBags = false)
    {
        var isFirstBlast = takenCells.AddOnce(cell);
        if (!isFirstBlast)
            return;
        ListToClear(cell, toClear, takesCandyBags);
        Board.HitCell(cell);
    }

    private void ListToClear(Cell cell, List<Cell> toClear, bool takesCandyBags = false)
    {
        var kind = cell.IsPlayable ? KindOn(cell) : PieceKind.None;
        // Water drops are only hit: they leave through their trays.
        if (kind == PieceKind.WaterDrop)
            return;

        var isCleared = Trait.TakenByBlasts.Has(kind) || (takesCandyBags && kind == PieceKind.CandyBag);
        var isListed = toClear.Contains(cell) || Board.Unsettled.CellsToClear.Contains(cell);
        if (isCleared && isListed)
            return;

        var isBlastUnderWay = BlastedCells.Count > 0;
        if (isBlastUnderWay)
            BlastedCells.AddOnce(cell);
        if (isCleared)
            toClear.Add(cell);
    }

    internal void HitAll(List<Cell> cells)
    {
        foreach (var cell in cells)
            Board.HitCell(cell);
    }

    /// <summary>The special itself comes first, and as a plain sweet: so it does not go off again.</summary>
    private static void TakeOrigin(Cell cell, List<Cell> found)
    {
        if (cell.Piece != null)
            cell.Piece.SetKind(PieceKind.Sweet);
        found.Add(cell);
    }

    /// <summary>The cells wait with the matched ones. A ghost among them shows that it counts.</summary>
    private void QueueBlasted(List<Cell> cells)
    {
        foreach (var cell in cells)
        {
            if (!Board.Unsettled.AddToClear(cell))
                continue;
            if (HoldsKind(cell, PieceKind.Ghost) && !LevelScreen.Instance!.IsPowerInUse)
                Board.GhostSweets.ShowCollectedCount(cell.Tile.Position, 1);
        }
    }
}
