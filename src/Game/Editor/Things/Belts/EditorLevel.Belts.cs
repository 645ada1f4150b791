namespace Pelloria.Game;

/// <summary>The rows and columns of the board that move, in the level editor.</summary>
public sealed partial class EditorLevel
{
    public bool HasMovingRows;

    /// <summary>One for each of nine rows, however many the board has.</summary>
    public readonly List<BeltSettings> MovingRows = ListOf<BeltSettings>(EditorBoard.MaxSize);

    public bool HasMovingColumns;
    public readonly List<BeltSettings> MovingColumns = ListOf<BeltSettings>(EditorBoard.MaxSize);

    /// <summary>Whether intervals are moves; otherwise they are seconds.</summary>
    public bool IsMovingByMoves = true;

    /// <summary>
    /// The angle of the belt below a cell of the board; null if there is none. Where two belts cross, that of the
    /// column lies above, as in the game.
    /// </summary>
    internal float? BeltAngle(int row, int column)
    {
        const float left = -90,
            right = 90,
            up = 180,
            down = 0;
        // A file may have a larger board than there are settings for.
        if (HasMovingColumns && MovingColumns.ElementAtOrDefault(column) is { IsOn: true } movingColumn)
            return movingColumn.Direction == BeltSettings.ToFirst ? up : down;
        if (HasMovingRows && MovingRows.ElementAtOrDefault(row) is { IsOn: true } movingRow)
            return movingRow.Direction == BeltSettings.ToFirst ? left : right;
        return null;
    }

    internal void CompleteBelts(SavedBoard board)
    {
        if (HasMovingRows)
            Complete(MovingRows, board.Rows);
        if (HasMovingColumns)
            Complete(MovingColumns, board.Columns);
    }

    /// <param name="count">How many rows or columns the board has.</param>
    private static void Complete(List<BeltSettings> lines, int count)
    {
        // The designer has switched belts on, but chosen no line: then it is the first one.
        if (!lines.Take(count).Any(line => line.IsOn))
            lines[0].IsOn = true;
        foreach (var line in lines.Take(count).Where(line => line.IsOn))
            line.Interval = TypedText.OrDefault(line.Interval, DefaultInterval);
    }
}
