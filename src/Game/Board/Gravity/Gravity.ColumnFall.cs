namespace Pelloria.Game;

/// <summary>
/// Lets one column fall: a scan from its lowest cell up moves every object into the lowest gap that it can reach, and
/// what stays empty at the top is filled. Gaps that nothing above can reach are left to <see cref="FillFromSides"/>. A
/// chain of teleports falls as if it were one long column.
/// </summary>
public sealed partial class Gravity
{
    /// <summary>The gaps that a scan has found so far, on its way up a column.</summary>
    private sealed class ColumnGaps
    {
        /// <summary>Those that can be reached from above, the lowest first.</summary>
        internal List<Cell> Reachable { get; } = [];

        /// <summary>Those below a cell that nothing passes.</summary>
        internal List<Cell> CutOff { get; } = [];

        internal bool AreReachable => Reachable.Count > 0;

        internal Cell Lowest => Reachable[0];

        /// <summary>The scan goes on to the next cell above.</summary>
        internal void Pass(Cell cell, Passage passage)
        {
            // What stood here has filled the lowest gap, and left a new one.
            if (passage == Passage.Falls)
                Reachable.RemoveAt(0);
            if (passage is Passage.Closed or Passage.GapWithFloor)
            {
                CutOff.AddRange(Reachable);
                Reachable.Clear();
            }

            if (passage is Passage.Falls or Passage.Gap or Passage.GapWithFloor)
                Reachable.Add(cell);
        }
    }

    internal void LetColumnFall(int column) => LetCellsFall(Grid.Column(column), chain: null);

    internal void LetChainFall(TeleportChain chain) => LetCellsFall(chain.Path, chain);

    private void LetCellsFall(List<Cell> column, TeleportChain? chain)
    {
        var gaps = new ColumnGaps();
        for (var i = column.Count - 1; i >= 0; i--)
        {
            var cell = column[i];
            var passage = PassageOf(cell, isChain: chain is not null, gaps.AreReachable);
            if (passage == Passage.Falls)
                FallInto(gaps.Lowest, cell, chain);
            gaps.Pass(cell, passage);
        }

        if (gaps.AreReachable)
            FillFromTop(gaps.Reachable, chain);
        foreach (var gap in gaps.CutOff)
            AddSideFillCandidates(sideFillCells, gap);
    }

    /// <summary>Whether the column has something to fall or to fill.</summary>
    internal bool HasGaps(int columnIndex)
    {
        var column = Grid.Column(columnIndex);
        if (column[0].Piece == null && CellCode.IsMatchable(column[0].Code))
            return true;
        var gaps = new ColumnGaps();
        for (var i = column.Count - 1; i >= 0; i--)
        {
            var passage = LookAhead(column[i], gaps.AreReachable);
            if (passage == Passage.Falls)
                return true;
            gaps.Pass(column[i], passage);
        }

        return false;
    }

    private void FallInto(Cell gap, Cell cell, TeleportChain? chain)
    {
        if (chain is not null && chain.HasExitBetween(cell, gap))
            Board.Teleports.FallThrough(cell, gap, chain);
        else
            MoveToGap(cell, gap, passesArrows: true);
        Board.Unsettled.AddLanded(gap);
    }

    /// <summary>A plain fall: the object belongs to the new cell at once.</summary>
    private void MoveToGap(Cell cell, Cell gap, bool passesArrows)
    {
        var falling = cell.Piece;
        Board.MovePiece(
            falling,
            gap,
            Board.MoveTime,
            resetsDepth: true,
            passesArrows: passesArrows && cell.Column == gap.Column
        );
        gap.Piece = falling;
        VacateCell(cell);
    }

    /// <summary>Empties a cell whose object is somewhere else from now on, or gone.</summary>
    internal static void VacateCell(Cell cell)
    {
        cell.Piece = null;
        cell.Code = CellCode.Emptied(cell.Code);
    }
}
