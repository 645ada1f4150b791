namespace Pelloria.Game;

/// <summary>Finds out before a fall which columns have something to fall or to fill, without moving anything.</summary>
public sealed partial class Gravity
{
    /// <summary>Columns that had gaps when a fall of this cascade step began.</summary>
    [PerStep]
    private List<int> columnsWithGaps = [];

    internal bool HadGaps(int column) => columnsWithGaps.Contains(column);

    /// <returns>Whether anything will fall or come in.</returns>
    internal bool NoteColumnsToFall()
    {
        var columns = Board.Unsettled.FallingColumns.Where(HasGaps).ToList();
        columnsWithGaps.AddRange(columns);
        return columns.Count > 0;
    }

    /// <summary>Whether the column has something to fall or to fill.</summary>
    internal bool HasGaps(int columnIndex)
    {
        var column = Grid.Column(columnIndex);
        var top = column[0];
        var canFillTop = top.Piece == null && CellCode.IsMatchable(top.Code);
        if (canFillTop)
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

    /// <summary>
    /// Says what a cell will do in a fall. This is not always what <see cref="PassageOf"/> decides then: colour
    /// generators fall here, for example. How long the board waits depends on it, so they must not be made alike.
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
}
