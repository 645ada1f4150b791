namespace Pelloria.Game;

/// <summary>
/// Lets one column fall: a scan from its lowest cell up moves every object into the lowest gap that it can reach, and
/// what stays empty at the top is filled. Gaps that nothing above can reach are left to <see cref="FillFromSides"/>. A
/// chain of teleports falls as if it were one long column.
/// </summary>
public sealed partial class Gravity
{
    /// <summary>What a scan from below makes of a cell.</summary>
    private enum Passage
    {
        /// <summary>The cell's object goes to the lowest gap.</summary>
        Falls,

        /// <summary>Nothing moves here, but things fall past it.</summary>
        Open,

        /// <summary>Nothing gets below it.</summary>
        Closed,

        /// <summary>The cell is empty and can be filled.</summary>
        Gap,

        /// <summary>A gap that can be filled, with a floor that nothing passes.</summary>
        GapWithFloor,
    }

    internal void LetColumnFall(int column) => LetCellsFall(Grid.Column(column), chain: null);

    internal void LetChainFall(TeleportChain chain) => LetCellsFall(chain.Path, chain);

    private void LetCellsFall(List<Cell> column, TeleportChain? chain)
    {
        List<Cell> gaps = [],
            cutOff = [];
        for (var i = column.Count - 1; i >= 0; i--)
        {
            var cell = column[i];
            var passage = PassageOf(cell, IsUnderAnything(cell), isChain: chain is not null, gaps.Count > 0);
            if (passage == Passage.Falls)
                FallInto(gaps[0], cell, chain);
            KeepGaps(passage, cell, gaps, cutOff);
        }

        if (gaps.Count > 0)
            FillFromTop(gaps, chain);
        foreach (var hole in cutOff)
            AddSideFillCandidates(sideFillCells, hole);
    }

    /// <summary>Brings the gaps up to date before the scan goes on to the next cell above.</summary>
    /// <param name="gaps">Those that can be reached from above, the lowest first. What fell has filled the lowest and
    /// left a new one.</param>
    /// <param name="cutOff">Gets those below a cell that nothing passes.</param>
    private void KeepGaps(Passage passage, Cell cell, List<Cell> gaps, List<Cell> cutOff)
    {
        if (passage == Passage.Falls)
        {
            Board.Unsettled.AddLanded(gaps[0]);
            gaps.RemoveAt(0);
        }

        if (passage is Passage.Closed or Passage.GapWithFloor)
        {
            cutOff.AddRange(gaps);
            gaps.Clear();
        }

        if (passage is Passage.Falls or Passage.Gap or Passage.GapWithFloor)
            gaps.Add(cell);
    }

    /// <summary>Whether the column has something to fall or to fill.</summary>
    internal bool HasGaps(int columnIndex)
    {
        var column = Grid.Column(columnIndex);
        if (column[0].Piece == null && CellCode.IsMatchable(column[0].Code))
            return true;
        var gaps = 0;
        for (var i = column.Count - 1; i >= 0; i--)
        {
            switch (LookAhead(column[i], gaps > 0))
            {
                case Passage.Falls:
                    return true;
                case Passage.Closed:
                    gaps = 0;
                    break;
                case Passage.Gap:
                    gaps++;
                    break;
                case Passage.GapWithFloor:
                    gaps = 1;
                    break;
            }
        }

        return false;
    }

    /// <summary>A plain fall: the object belongs to the new cell at once.</summary>
    private void MoveToGap(Cell cell, Cell emptyCell, bool passesArrows)
    {
        var falling = cell.Piece;
        Board.MovePiece(
            falling,
            emptyCell,
            Board.MoveTime,
            resetsDepth: true,
            passesArrows: passesArrows && cell.Column == emptyCell.Column
        );
        emptyCell.Piece = falling;
        VacateCell(cell);
    }

    /// <summary>Empties a cell whose object is somewhere else from now on, or gone.</summary>
    internal static void VacateCell(Cell cell)
    {
        cell.Piece = null;
        cell.Code = CellCode.Emptied(cell.Code);
    }

    private void FallInto(Cell gap, Cell cell, TeleportChain? chain)
    {
        if (chain is not null && chain.HasExitBetween(cell, gap))
            Board.Teleports.FallThrough(cell, gap, chain);
        else
            MoveToGap(cell, gap, passesArrows: true);
    }

    /// <summary>
    /// Decides what happens at a cell of a column that falls, also when the column is arranged after a slide.
    /// </summary>
    /// <param name="isCovered">A thing of several cells holds the cell's object, and others fall past.</param>
    /// <param name="hasGap">There is a gap below that the object can reach.</param>
    /// <param name="paintersFall">Painters fall only after a slide.</param>
    private Passage PassageOf(Cell cell, bool isCovered, bool isChain, bool hasGap, bool paintersFall = false)
    {
        var code = cell.Code;
        var hasFloor = Board.Sticks.StandsOnStick(cell) || (!isChain && Board.Teleports.IsTeleportEntry(cell));
        if (cell.Piece == null)
        {
            if (!IsFilledWithoutPiece(code))
                return EmptyCellPassage(code, isCovered, hasFloor);
            return isCovered ? Passage.Open : Passage.Closed;
        }

        if (hasFloor)
            return Passage.Closed;
        var kind = cell.Piece.Kind();
        var canFall = !Trait.Stays.Has(kind) || (paintersFall && kind == PieceKind.Painter);
        if (canFall && hasGap && cell.IsPlayable && !isCovered)
            return Passage.Falls;
        var isLoose = canFall && !IsFixed(code);
        return isCovered || isLoose || Trait.LetsPass.Has(kind) ? Passage.Open : Passage.Closed;
    }

    /// <summary>
    /// Decides the same for <see cref="HasGaps"/>, but not always alike: colour generators fall here, for example. How
    /// long the board waits depends on it.
    /// </summary>
    private Passage LookAhead(Cell cell, bool hasGap)
    {
        var code = cell.Code;
        var isCovered = IsUnderAnything(cell);
        var hasFloor = Board.Sticks.StandsOnStick(cell);
        if (cell.Piece == null && !IsFilledWithoutPiece(code))
            return hasFloor && !isCovered && code != CellCode.Hole
                ? Passage.GapWithFloor
                : EmptyCellPassage(code, isCovered, hasFloor);

        var kind = cell.Piece == null ? PieceKind.None : cell.Piece.Kind();
        var falls = !Trait.Stays.Has(kind) || kind is PieceKind.Piece30 or PieceKind.ColourGenerator;
        if (cell.IsPlayable && falls && !isCovered && !hasFloor && hasGap)
            return Passage.Falls;
        if (!IsFixed(code) && !hasFloor && !Stops(kind))
            return Passage.Open;
        return isCovered || Trait.LetsPass.Has(kind) ? Passage.Open : Passage.Closed;
    }

    private static bool Stops(int kind) => Trait.Stays.Has(kind) && !Trait.LetsPass.Has(kind);

    private static Passage EmptyCellPassage(int code, bool isCovered, bool hasFloor)
    {
        if (isCovered || code == CellCode.Hole)
            return hasFloor ? Passage.Closed : Passage.Open;
        if (code >= CellCode.DoubleWeb)
            return Passage.Closed;
        if (hasFloor)
            return Passage.GapWithFloor;
        return CellCode.IsPlayable(code) ? Passage.Gap : Passage.Closed;
    }

    /// <summary>Stones and layers that fill a cell though no object stands there.</summary>
    private static bool IsFilledWithoutPiece(int code) =>
        code is CellCode.HoleWithoutFrame or CellCode.FirstCell or >= CellCode.Snow and <= CellCode.LastVacantSpreadJam;

    private static bool IsFixed(int code) =>
        code
            is >= CellCode.HoleWithoutFrame
                and <= CellCode.LastWired
                or >= CellCode.Tray
                and <= CellCode.LastVacantThreeLayer;

    /// <summary>
    /// Lists a gap, and all cells beside it and above from which something may slide into it, in several steps.
    /// </summary>
    private void AddSideFillCandidates(List<Cell> candidates, Cell hole)
    {
        if (!hole.IsPlayable)
            return;
        candidates.AddOnce(hole);
        for (var row = hole.Row; row >= 0; row--)
        {
            for (var distance = 1; distance <= Grid.ColumnCount / 2; distance++)
            {
                if (Grid.CellAt(row, hole.Column - distance) is { IsPlayable: true } left)
                    candidates.AddOnce(left);
                if (Grid.CellAt(row, hole.Column + distance) is { IsPlayable: true } right)
                    candidates.AddOnce(right);
            }
        }
    }
}
