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

    /// <summary>The cells through which things fall, from the highest to the lowest.</summary>
    /// <param name="Chain">The teleports between them; null for a plain column.</param>
    private sealed record FallPath(List<Cell> Cells, TeleportChain? Chain)
    {
        internal bool IsChain => Chain is not null;

        internal IEnumerable<Cell> FromBelow => Cells.AsEnumerable().Reverse();

        /// <summary>Whether something that falls from one of the cells to another comes through a teleport.</summary>
        internal bool HasTeleportBetween(Cell from, Cell to) => Chain is not null && Chain.HasExitBetween(from, to);
    }

    private FallPath ColumnOf(int column) => new(Grid.Column(column), Chain: null);

    private static FallPath PathOf(TeleportChain chain) => new(chain.Path, chain);

    internal void LetColumnFall(int column) => LetFall(ColumnOf(column));

    internal void LetChainFall(TeleportChain chain) => LetFall(PathOf(chain));

    private void LetFall(FallPath path)
    {
        var gaps = new ColumnGaps();
        foreach (var cell in path.FromBelow)
        {
            var passage = PassageOf(cell, path.IsChain, gaps.AreReachable);
            if (passage == Passage.Falls)
                FallInto(gaps.Lowest, cell, path);
            gaps.Pass(cell, passage);
        }

        if (gaps.AreReachable)
            FillFromTop(gaps.Reachable, path.Chain);
        foreach (var gap in gaps.CutOff)
            AddSideFillCandidates(sideFillCells, gap);
    }

    private void FallInto(Cell gap, Cell cell, FallPath path)
    {
        if (path.HasTeleportBetween(cell, gap))
            Board.Teleports.FallThrough(cell, gap, path.Chain!);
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
