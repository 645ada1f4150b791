using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Finds out before a fall which columns have something to fall or to fill, without moving anything. The board waits a
/// moment before such a fall, so that players see the gaps.
/// </summary>
public sealed class FallForecast : BoardPart
{
    /// <summary>Columns that had gaps when a fall of this cascade step began.</summary>
    [PerStep]
    private List<int> columnsWithGaps = [];

    internal bool HadGaps(int column) => columnsWithGaps.Contains(column);

    /// <returns>Whether anything will fall or come in.</returns>
    internal bool RecordColumnsWithGaps()
    {
        var columns = Board.Unsettled.FallingColumns.Where(HasGaps).ToList();
        columnsWithGaps.AddRange(columns);
        return columns.Count > 0;
    }

    /// <summary>Whether new sweets can come in at the top of the column, or a piece can fall into a gap.</summary>
    internal bool HasGaps(int column)
    {
        var cells = Grid.Column(column);
        var top = cells[0];
        var canFillTop = top.Piece == null && CellCode.IsMatchable(top.Code);
        return canFillTop || HasPieceAboveGap(cells);
    }

    private bool HasPieceAboveGap(List<Cell> column)
    {
        var gaps = new ColumnGaps();
        foreach (var cell in FallPath.Of(column).FromBelow)
        {
            var passage = PassageOf(cell, gaps.HasReachable);
            if (passage == Passage.Falls)
                return true;
            gaps.Pass(cell, passage);
        }

        return false;
    }

    // ---- What a cell will do ----

    /// <summary>Kinds that never fall. The board waits above a gap all the same, as if they would.</summary>
    private static readonly KindSet CountedAsFalling = new(PieceKind.ColourGenerator, PieceKind.Unused);

    /// <summary>
    /// Asks <see cref="Passages"/>, as the fall itself does. Only a few cells count as more open than they are: then
    /// the board waits for a fall that does not come. Players know the game with these pauses.
    /// </summary>
    private Passage PassageOf(Cell cell, bool hasGap)
    {
        var kind = KindOn(cell);
        var isUnderLargeThing = Board.LargeThings.AnyOn(cell);
        if (Board.Sticks.HasStickBelow(cell))
        {
            if (cell.Piece != null && (isUnderLargeThing || Trait.AllowsFallThrough.Has(kind)))
                return Passage.Open;
            if (cell.Piece == null && !isUnderLargeThing && Passages.IsClosed(cell.Code))
                return Passage.Gap;
        }
        else if (hasGap && CountedAsFalling.Has(kind) && cell.IsPlayable && !isUnderLargeThing)
        {
            return Passage.Falls;
        }

        // Entries of teleports count as open, too.
        return Board.Passages.Of(cell, hasGap, isChain: true);
    }
}
