using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What all blasts share, whatever their shape (<see cref="LineBlast"/>, <see cref="SquareBlast"/>). Each cell is taken
/// once in a cascade step, however many blasts reach it: its cover is hit at once, and what stands there is cleared
/// when the blast is over.
/// </summary>
/// <remarks>Each blast has a list of the cells that it clears. In the end <see cref="QueueToClear"/> adds them to the
/// board's own list.</remarks>
public sealed class Blasts : BoardPart
{
    [PerStep]
    private List<Cell> takenCells = [];

    /// <summary>
    /// Lists the cell of the special that goes off. From now on it is a plain sweet, or it would go off again.
    /// </summary>
    internal static void AddOrigin(Cell cell, List<Cell> toClear)
    {
        if (cell.Piece != null)
            cell.Piece.SetKind(PieceKind.Sweet);
        toClear.Add(cell);
    }

    /// <summary>A blast has reached a cell: takes it, and hits it at once.</summary>
    internal void TakeAndHit(Cell cell, List<Cell> toClear, bool takesCandyBags = false)
    {
        if (TryTake(cell, toClear, takesCandyBags))
            Board.HitCell(cell);
    }

    /// <summary>
    /// Takes a cell, and lists it if what stands there is to be cleared. The caller hits it, at once or later with
    /// <see cref="HitAll"/>.
    /// </summary>
    /// <returns>False if a blast has taken the cell before: then it is not hit again.</returns>
    internal bool TryTake(Cell cell, List<Cell> toClear, bool takesCandyBags = false)
    {
        if (!takenCells.AddOnce(cell))
            return false;

        var kind = cell.IsPlayable ? KindOn(cell) : PieceKind.None;
        var isCleared = Trait.ClearedByBlasts.Has(kind) || (takesCandyBags && kind == PieceKind.CandyBag);
        if (isCleared)
            AddToClear(cell, toClear);
        // Water drops are only hit: they leave through their trays.
        else if (kind != PieceKind.WaterDrop)
            Board.BlastTrail.ExtendTo(cell);
        return true;
    }

    /// <summary>What this blast or another one clears already is left to that.</summary>
    private void AddToClear(Cell cell, List<Cell> toClear)
    {
        if (toClear.Contains(cell) || Board.Unsettled.CellsToClear.Contains(cell))
            return;
        Board.BlastTrail.ExtendTo(cell);
        toClear.Add(cell);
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
    internal void QueueToClear(List<Cell> blasted, Cell origin)
    {
        foreach (var cell in blasted)
        {
            if (!Board.Unsettled.AddToClear(cell))
                continue;
            // A ghost shows that it counts.
            if (HoldsKind(cell, PieceKind.Ghost) && !ArePowersDisabled)
                Board.GhostCounts.Show(cell.Tile.Position, 1);
        }

        StartRoutine(Board.EarlyHiddenSweets.FollowBlast(origin, blasted, Board.Unsettled.CellsToClear));
    }
}
