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

    internal void TakeCell(Cell cell, List<Cell> taken, bool takesCandyBags = false)
    {
        if (Admit(cell, taken, takesCandyBags))
            Board.HitCell(cell);
    }

    /// <summary>Lists the cell if a blast takes what stands on it.</summary>
    /// <returns>Whether the cell is to be hit: not if a blast of this step has taken it before.</returns>
    private bool Admit(Cell cell, List<Cell> taken, bool takesCandyBags = false)
    {
        var isFirstBlast = takenCells.AddOnce(cell);
        if (!isFirstBlast)
            return false;
        var kind = cell.IsPlayable && cell.Piece != null ? cell.Piece.Kind() : PieceKind.None;
        // Water drops are only hit: they leave through their trays.
        if (kind == PieceKind.WaterDrop)
            return true;

        var canBeTaken = Trait.TakenByBlasts.Has(kind) || (takesCandyBags && kind == PieceKind.CandyBag);
        var isListed = taken.Contains(cell) || Board.Unsettled.CellsToClear.Contains(cell);
        if (canBeTaken && isListed)
            return true;
        if (BlastedCells.Count > 0)
            BlastedCells.AddOnce(cell);
        if (canBeTaken)
            taken.Add(cell);
        return true;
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
