using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What all blasts share, whatever their shape (<see cref="LineBlast"/>, <see cref="SquareBlast"/>): a cell is hit once
/// in a cascade step. Its cover is hit at once; what stands on it is queued, and the caller clears it.
/// </summary>
public sealed class Blasts : PartOfBoard
{
    /// <summary>The cells that the present blasts have gone over. Empty when no blast is under way.</summary>
    [PerStep]
    private List<Cell> passedCells = [];

    /// <summary>Each cell is taken once in a cascade step, however many blasts reach it.</summary>
    [PerStep]
    private List<Cell> takenCells = [];

    /// <summary>A blast along a line begins on the cell.</summary>
    internal void BeginAt(Cell cell) => passedCells.AddOnce(cell);

    /// <summary>
    /// Whether a blast has gone over the cell. A stick between two such cells is hit, one at the rim of the blast is
    /// not.
    /// </summary>
    internal bool HavePassed(Cell cell) => passedCells.Contains(cell);

    /// <summary>The blast is over: what is hit next has nothing to do with it.</summary>
    internal void Forget() => passedCells.Clear();

    /// <summary>
    /// Lists the cell of the special that goes off. From now on it is a plain sweet, or it would go off again.
    /// </summary>
    internal static void TakeOrigin(Cell cell, List<Cell> toClear)
    {
        if (cell.Piece != null)
            cell.Piece.SetKind(PieceKind.Sweet);
        toClear.Add(cell);
    }

    /// <summary>Hits a cell that a blast has reached, and lists it if what stands there is to be cleared.</summary>
    internal void TakeCell(Cell cell, List<Cell> toClear, bool takesCandyBags = false)
    {
        if (TakeWithoutHit(cell, toClear, takesCandyBags))
            Board.HitCell(cell);
    }

    /// <summary>The same for blasts that hit the cell later.</summary>
    /// <returns>False if a blast has taken the cell before.</returns>
    internal bool TakeWithoutHit(Cell cell, List<Cell> toClear, bool takesCandyBags = false)
    {
        var isNew = takenCells.AddOnce(cell);
        if (isNew)
            NoteTaken(cell, toClear, takesCandyBags);
        return isNew;
    }

    /// <summary>Notes that the blast has passed, and lists the cell if what stands there is to be cleared.</summary>
    private void NoteTaken(Cell cell, List<Cell> toClear, bool takesCandyBags)
    {
        var kind = cell.IsPlayable ? KindOn(cell) : PieceKind.None;
        // Water drops are only hit: they leave through their trays.
        if (kind == PieceKind.WaterDrop)
            return;

        var isCleared = Trait.TakenByBlasts.Has(kind) || (takesCandyBags && kind == PieceKind.CandyBag);
        var isListed = toClear.Contains(cell) || Board.Unsettled.CellsToClear.Contains(cell);
        if (isCleared && isListed)
            return;

        // A square alone notes nothing, and so hits all sticks at its cells, also those at its rim.
        var isLineUnderWay = passedCells.Count > 0;
        if (isLineUnderWay)
            passedCells.AddOnce(cell);
        if (isCleared)
            toClear.Add(cell);
    }

    internal void HitAll(List<Cell> cells)
    {
        foreach (var cell in cells)
            Board.HitCell(cell);
    }

    /// <summary>
    /// The cells wait with the matched ones until the caller clears them. Their sweets are seen to leave at once, the
    /// nearest first.
    /// </summary>
    internal void Queue(List<Cell> cells, Cell origin)
    {
        foreach (var cell in cells)
        {
            if (!Board.Unsettled.AddToClear(cell))
                continue;
            // A ghost shows that it counts.
            if (HoldsKind(cell, PieceKind.Ghost) && !LevelScreen.Instance!.IsPowerInUse)
                Board.GhostCounts.Show(cell.Tile.Position, 1);
        }

        StartRoutine(Board.SleepingSweets.FollowBlast(origin, cells));
    }
}
