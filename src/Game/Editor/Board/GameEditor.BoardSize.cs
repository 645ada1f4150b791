namespace Pelloria.Game;

/// <summary>Lays the cells of the board, and adds and removes rows and columns.</summary>
public sealed partial class GameEditor
{
    /// <summary>Most rows and columns that a board can get here. Files may have more.</summary>
    private const int MostLines = 9;

    private static readonly string PlainCell = Text(CellCode.Plain);

    private const string NoPiece = "0";

    /// <summary>
    /// Rows that stand on the board; <see cref="EditorLevel.RowCount"/> says how many a new one gets.
    /// </summary>
    public int RowsOnBoard { get; private set; }

    public int ColumnsOnBoard { get; private set; }

    /// <summary>Lays an empty board of the size that the level asks for.</summary>
    private void GenerateGrid()
    {
        var (rows, columns) = (RowCount.ToIntOrDefault(0), ColumnCount.ToIntOrDefault(0));
        BuildGrid(Filled(PlainCell), Filled(NoPiece));

        List<string[]> Filled(string tag) =>
            [.. Enumerable.Range(0, rows).Select(_ => Enumerable.Repeat(tag, columns).ToArray())];
    }

    /// <param name="cells">The code of each cell, row by row.</param>
    /// <param name="pieces">The id of what stands on it.</param>
    private void BuildGrid(IReadOnlyList<string[]> cells, IReadOnlyList<string[]> pieces)
    {
        Empty(CellContainer);
        Empty(PieceContainer);
        (RowsOnBoard, ColumnsOnBoard) = (cells.Count, cells.Count > 0 ? cells[0].Length : 0);
        for (var row = 0; row < cells.Count; row++)
            for (var column = 0; column < cells[row].Length; column++)
                AddCell(row, column, cells[row][column], pieces[row][column]);
        ShowChangedSize();
    }

    private void AddRow()
    {
        for (var column = 0; column < ColumnsOnBoard; column++)
            AddCell(RowsOnBoard, column, PlainCell, NoPiece);
        RowsOnBoard++;
        RowCount = Text(RowsOnBoard);
        ShowChangedSize();
    }

    private void AddColumn()
    {
        for (var row = 0; row < RowsOnBoard; row++)
            AddCell(row, ColumnsOnBoard, PlainCell, NoPiece);
        ColumnsOnBoard++;
        ColumnCount = Text(ColumnsOnBoard);
        ShowChangedSize();
    }

    public void RemoveRow()
    {
        RowsOnBoard--;
        RowCount = Text(RowsOnBoard);
        for (var column = 0; column < ColumnsOnBoard; column++)
            RemoveCell(RowsOnBoard, column);
        ShowChangedSize();
    }

    private void RemoveColumn()
    {
        ColumnsOnBoard--;
        ColumnCount = Text(ColumnsOnBoard);
        for (var row = 0; row < RowsOnBoard; row++)
            RemoveCell(row, ColumnsOnBoard);
        ShowChangedSize();
    }

    /// <summary>
    /// Teleports and large objects are kept when their cells go. They are seen again as soon as these come back.
    /// </summary>
    private void ShowChangedSize()
    {
        ShowTeleports();
        ShowBoard();
    }
}
