using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Finds out before a fall which columns have something to fall or to fill, without moving anything. The board waits a
/// moment before such a fall, so that players see the gaps.
/// </summary>
/// <remarks>This is an estimate. <see cref="Passages"/> decides what really falls, and looks more closely.</remarks>
public sealed class FallForecast : PartOfBoard
{
    /// <summary>Kinds that never fall. The board waits above a gap all the same, as if they would.</summary>
    private static readonly KindSet CountedAsFalling = new(PieceKind.ColourGenerator, PieceKind.Unused);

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
        var isGapBelow = false;
        foreach (var cell in FallPath.Of(column).FromBelow)
        {
            if (isGapBelow && CanFall(cell))
                return true;
            if (IsGap(cell))
                isGapBelow = true;
            else if (!LetsOthersPass(cell))
                isGapBelow = false;
        }

        return false;
    }

    private bool CanFall(Cell cell)
    {
        var isHeld = Board.LargeThings.AreOn(cell) || Board.Sticks.StandsOnStick(cell);
        if (cell.Piece == null || !cell.IsPlayable || isHeld)
            return false;

        var kind = cell.Piece.Kind();
        return !Trait.Stays.Has(kind) || CountedAsFalling.Has(kind);
    }

    /// <summary>An empty cell that can be filled. On a stick it counts as one even under a cover.</summary>
    private bool IsGap(Cell cell)
    {
        if (cell.Piece != null || Board.LargeThings.AreOn(cell))
            return false;
        if (cell.IsPlayable)
            return true;

        var isBlocked = cell.Code == CellCode.Hole || Passages.IsFilledWithoutPiece(cell.Code);
        return !isBlocked && Board.Sticks.StandsOnStick(cell);
    }

    private bool LetsOthersPass(Cell cell)
    {
        var isOnStick = Board.Sticks.StandsOnStick(cell);
        var isUnderLargeThing = Board.LargeThings.AreOn(cell);

        var isEmpty = cell.Piece == null && !Passages.IsFilledWithoutPiece(cell.Code);
        if (isEmpty)
            return !isOnStick && (isUnderLargeThing || cell.Code == CellCode.Hole);

        var kind = KindOn(cell);
        if (isUnderLargeThing || Trait.LetsPass.Has(kind))
            return true;

        // What can fall itself makes room for the others.
        return !isOnStick && !Trait.Stays.Has(kind) && !Passages.IsFixed(cell.Code);
    }
}
