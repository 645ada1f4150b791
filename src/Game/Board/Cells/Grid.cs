using System.Collections;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The cells of a board, and what can be asked of them. It knows no rule of the game, and changes no cell.
/// </summary>
public sealed class Grid : BoardPart, IEnumerable<Cell>
{
    /// <summary>By rows, the top row first. Every place has a cell, holes too.</summary>
    private List<List<Cell>> rows = [];

    /// <summary>The size of the grid, which levels say before the first row.</summary>
    private int rowCount,
        columnCount;

    private List<Cell> usableAtStart = [];

    public int RowCount => rowCount;

    public int ColumnCount => columnCount;

    /// <summary>The top row first.</summary>
    public IReadOnlyList<List<Cell>> Rows => rows;

    /// <summary>All but the holes, as they were when the level began.</summary>
    internal IReadOnlyList<Cell> UsableAtStart => usableAtStart;

    public bool IsEmpty => rows.Count == 0;

    public Cell this[int row, int column] => rows[row][column];

    internal Cell Last => rows[^1][^1];

    /// <summary>From the top.</summary>
    internal List<Cell> Column(int column) => rows.ConvertAll(row => row[column]);

    /// <summary>Row by row from the top, each from the left.</summary>
    public IEnumerator<Cell> GetEnumerator() => rows.SelectMany(row => row).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void SetSize(int rows, int columns) => (rowCount, columnCount) = (rows, columns);

    internal void AddRow(List<Cell> cells) => rows.Add(cells);

    /// <summary>All rows are there.</summary>
    internal void Complete()
    {
        usableAtStart = CellsWhere(cell => !cell.IsHole);
    }

    /// <summary>None outside the grid.</summary>
    internal Cell? CellAt(int row, int column) =>
        row >= 0 && row < rows.Count && column >= 0 && column < rows[row].Count ? rows[row][column] : null;

    /// <summary>Playable cells with a plain sweet.</summary>
    internal List<Cell> GetPlainSweetCells() => CellsWhere(HoldsPlainSweet);

    internal int CountPlainSweets()
    {
        var count = 0;
        foreach (var row in rows)
            foreach (var cell in row)
                if (HoldsPlainSweet(cell))
                    count++;
        return count;
    }

    /// <summary>Every cell with an object, whatever covers it.</summary>
    internal List<Cell> GetFilledCells() => CellsWhere(cell => cell.Piece != null);

    internal Cell? FindCell(SceneObject? piece) => FirstCell(cell => cell.Piece == piece);

    /// <summary>
    /// The cell of a piece. For one that is on no cell, such as a spare sweet, it is the first playable cell with any
    /// piece: callers want a place to go on from.
    /// </summary>
    internal Cell? FindCellOrFirst(SceneObject? piece) =>
        FindCell(piece) ?? FirstCell(cell => cell.IsPlayable && cell.Piece != null);

    /// <summary>The up to eight cells around one.</summary>
    internal static IEnumerable<Cell> NeighboursOf(Cell cell) =>
        cell.Neighbours.Concat(new[] { cell.DownLeft, cell.UpLeft, cell.UpRight, cell.DownRight }.OfType<Cell>());

    public List<Cell> CellsWhere(Func<Cell, bool> test)
    {
        List<Cell> found = [];
        foreach (var row in rows)
            foreach (var cell in row)
                if (test(cell))
                    found.Add(cell);
        return found;
    }

    internal Cell? FirstCell(Func<Cell, bool> test)
    {
        foreach (var row in rows)
            foreach (var cell in row)
                if (test(cell))
                    return cell;
        return null;
    }

    /// <summary>The lowest cell of each column that something can get to.</summary>
    internal IEnumerable<Cell> LowestCells() =>
        Enumerable.Range(0, ColumnCount).Select(column => EndCell(column, fromTop: false)).OfType<Cell>();

    /// <summary>
    /// The first or the last cell of a column that something can get to. None if there is no such cell.
    /// </summary>
    internal Cell? EndCell(int column, bool fromTop)
    {
        var cells = Column(column).Where(cell => CellCode.CanBeReached(cell.Code));
        return fromTop ? cells.FirstOrDefault() : cells.LastOrDefault();
    }
}
