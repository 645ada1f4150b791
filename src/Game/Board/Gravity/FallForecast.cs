using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Finds out before a fall which columns have something to fall or to fill, without moving anything. The board waits a
/// moment before such a fall, so that players see the gaps.
/// </summary>
public sealed class FallForecast : PartOfBoard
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
    internal bool HasGaps(int column)
    {
        var cells = Grid.Column(column);
        var top = cells[0];
        var canFillTop = top.Piece == null && CellCode.IsMatchable(top.Code);
        if (canFillTop)
            return true;

        var gaps = new ColumnGaps();
        for (var i = cells.Count - 1; i >= 0; i--)
        {
            var passage = PassageOf(cells[i], gaps.AreReachable);
            if (passage == Passage.Falls)
                return true;
            gaps.Pass(cells[i], passage);
        }

        return false;
    }

    /// <summary>
    /// What a cell will probably do. The fall itself asks <see cref="Passages.Of"/>, which decides some cases in
    /// another way: colour generators fall here, but not there. They must not be made alike, because how long the board
    /// waits depends on this one.
    /// </summary>
    private Passage PassageOf(Cell cell, bool hasGap)
    {
        var code = cell.Code;
        var isCovered = Board.LargeThings.AreOn(cell);
        var hasFloor = Board.Sticks.StandsOnStick(cell);
        if (cell.Piece == null && !Passages.IsFilledWithoutPiece(code))
        {
            var isGapWithFloor = hasFloor && !isCovered && code != CellCode.Hole;
            return isGapWithFloor ? Passage.GapWithFloor : Passages.OfEmptyCell(code, isCovered, hasFloor);
        }

        var kind = KindOn(cell);
        var fallsOnlyInForecast = kind is PieceKind.Piece30 or PieceKind.ColourGenerator;
        var falls = !Trait.Stays.Has(kind) || fallsOnlyInForecast;
        if (cell.IsPlayable && falls && !isCovered && !hasFloor && hasGap)
            return Passage.Falls;

        var isLoose = !Trait.Stays.Has(kind) && !Passages.IsFixed(code) && !hasFloor;
        var letsOthersPass = isCovered || isLoose || Trait.LetsPass.Has(kind);
        return letsOthersPass ? Passage.Open : Passage.Closed;
    }
}
