using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What all blasts share, whatever their shape (<see cref="LineBlast"/>, <see cref="SquareBlast"/>). Each cell is taken
/// once in a cascade step, however many blasts reach it: its cover is hit at once, and what stands there is cleared
/// when the blast is over.
/// </summary>
/// <remarks>Blasts list the cells that they clear, and add them to the board's own list with
/// <see cref="Queue"/>.</remarks>
public sealed class Blasts : PartOfBoard
{
    [PerStep]
    private List<Cell> takenCells = [];

    /// <summary>
    /// Lists the cell of the special that goes off. From now on it is a plain sweet, or it would go off again.
    /// </summary>
    internal static void TakeOrigin(Cell cell, List<Cell> blasted)
    {
        if (cell.Piece != null)
            cell.Piece.SetKind(PieceKind.Sweet);
        blasted.Add(cell);
    }

    /// <summary>Hits a cell that a blast has reached, and lists it if what stands there is to be cleared.</summary>
    internal void TakeCell(Cell cell, List<Cell> blasted, bool takesCandyBags = false)
    {
        if (TakeWithoutHit(cell, blasted, takesCandyBags))
            Board.HitCell(cell);
    }

    /// <summary>The same for blasts that hit the cell later.</summary>
    /// <returns>False if a blast has taken the cell before.</returns>
    internal bool TakeWithoutHit(Cell cell, List<Cell> blasted, bool takesCandyBags = false)
    {
        if (!takenCells.AddOnce(cell))
            return false;
        AddIfCleared(cell, blasted, takesCandyBags);
        return true;
    }

    private void AddIfCleared(Cell cell, List<Cell> blasted, bool takesCandyBags)
    {
        var kind = cell.IsPlayable ? KindOn(cell) : PieceKind.None;
        // Water drops are only hit: they leave through their trays.
        if (kind == PieceKind.WaterDrop)
            return;

        var isCleared = Trait.TakenByBlasts.Has(kind) || (takesCandyBags && kind == PieceKind.CandyBag);
        var isListed = blasted.Contains(cell) || Board.Unsettled.CellsToClear.Contains(cell);
        if (isCleared && isListed)
            return;
        Board.BlastTrail.GoOnTo(cell);
        if (isCleared)
            blasted.Add(cell);
    }

    internal void HitAll(List<Cell> cells)
    {
        foreach (var cell in cells)
            Board.HitCell(cell);
    }

    /// <summary>
    /// Adds the cells of a blast to those that the caller clears next. Their sweets are seen to leave at once, the
    /// nearest first.
    /// </summary>
    internal void Queue(List<Cell> blasted, Cell origin)
    {
        foreach (var cell in blasted)
        {
            if (!Board.Unsettled.AddToClear(cell))
                continue;
            // A ghost shows that it counts.
            if (HoldsKind(cell, PieceKind.Ghost) && !LevelScreen.Instance!.ArePowersShut)
                Board.GhostCounts.Show(cell.Tile.Position, 1);
        }

        StartRoutine(Board.SleepingSweets.FollowBlast(origin, blasted));
    }
}
