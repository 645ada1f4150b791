namespace Pelloria.Game;

/// <summary>
/// Lets the objects of the board fall into the gaps below them, and new sweets come in from above. Gaps that nothing
/// above can reach are left to <see cref="SideFill"/>. <see cref="Board.LetPiecesFall"/> says when.
/// </summary>
public sealed class Gravity : BoardPart
{
    /// <summary>
    /// All columns, not only those that were touched. Chains go first: what lies below an exit is theirs.
    /// </summary>
    internal void DropEverything()
    {
        List<TeleportChain> chains = [.. Board.Teleports.Chains];
        ShuffleList(chains);
        foreach (var chain in chains)
            DropChain(chain);
        List<int> columns = [.. Enumerable.Range(0, Grid.ColumnCount)];
        ShuffleList(columns);
        foreach (var column in columns)
            DropColumn(column);
    }

    internal void DropColumn(int column) => DropAlong(FallPath.Of(Grid.Column(column)));

    internal void DropChain(TeleportChain chain) => DropAlong(FallPath.Of(chain));

    /// <summary>
    /// Goes from the lowest cell up, and moves every object into the lowest gap that it can reach. What stays empty at
    /// the top is filled.
    /// </summary>
    private void DropAlong(FallPath path)
    {
        var gaps = new ColumnGaps();
        foreach (var cell in path.FromBelow)
        {
            var passage = Board.Passages.Of(cell, gaps.HasReachable, path.IsChain);
            if (passage == Passage.Falls)
                FallInto(gaps.Lowest, cell, path, passesArrows: true);
            gaps.Pass(cell, passage);
        }

        if (gaps.HasReachable)
            Board.Refill.FillFromTop(gaps.Reachable, path.Chain);
        gaps.CutOff.ForEach(Board.SideFill.AddGapAfterFall);
    }

    /// <summary>The object on a cell falls into a gap of the same path, also through teleports.</summary>
    /// <param name="passesArrows">Arrows above the gap make a special of a sweet that falls through them
    /// (<see cref="PlusCells"/>).</param>
    internal void FallInto(Cell gap, Cell cell, FallPath path, bool passesArrows)
    {
        if (path.HasTeleportBetween(cell, gap))
            Board.Teleports.FallThrough(cell, gap, path.Chain!);
        else
            MoveToGap(cell, gap, passesArrows);
        Board.Unsettled.AddLanded(gap);
    }

    /// <summary>Moves an object straight into a gap. It belongs to its new cell at once.</summary>
    /// <param name="passesArrows">As for <see cref="FallInto"/>. What moves to another column never passes any.</param>
    internal void MoveToGap(Cell cell, Cell gap, bool passesArrows)
    {
        var moving = cell.Piece;
        var fallsThroughArrows = passesArrows && cell.Column == gap.Column;
        Board.PieceMotion.Fall(moving, gap, Board.MoveTime, fallsThroughArrows);
        gap.Piece = moving;
        VacateCell(cell);
    }

    /// <summary>Empties a cell whose object is somewhere else from now on, or gone.</summary>
    internal static void VacateCell(Cell cell)
    {
        cell.Piece = null;
        cell.Code = CellCode.Emptied(cell.Code);
    }
}
