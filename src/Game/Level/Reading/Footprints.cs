using System.Globalization;
namespace Pelloria.Game;

/// <summary>The cells that the objects of one kind cover; entry i of both lists belongs to object i.</summary>
public sealed class Footprints
{
    /// <summary>Sizes: below this the number of rows of a rectangle, from here on a shape.</summary>
    internal const int FirstShape = 100;

    /// <param name="count">Number of objects.</param>
    public Footprints(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Rows.Add([]);
            Columns.Add([]);
        }
    }

    public List<List<int>> Rows { get; } = [];

    public List<List<int>> Columns { get; } = [];

    public int Count => Rows.Count;

    public bool Covers(int row, int column)
    {
        for (var i = 0; i < Rows.Count; i++)
            for (var j = 0; j < Rows[i].Count; j++)
                if (Rows[i][j] == row && Columns[i][j] == column) return true;
        return false;
    }

    internal static Footprints Places(string name, List<int> rows, List<int> columns, Action<int, List<List<int>>, List<List<int>>> cover)
    {
        LevelReader.RequireOneEach(name, rows, columns);
        var cells = new Footprints(rows.Count);
        for (var i = 0; i < rows.Count; i++)
        {
            cover(i, cells.Rows, cells.Columns);
            if (cells.Rows[i].Count == 0) throw new LevelException(name, "something has no known shape, or lies outside the board");
        }

        return cells;
    }

    /// <summary>Rectangles, or shapes whose numbers then replace the sizes.</summary>
    internal static Footprints SizedPlaces(string name, List<int> rows, List<int> columns, List<int> sizes, List<int> widths,
        Action<int, int, List<List<int>>, List<List<int>>> cover)
    {
        LevelReader.RequireOneEach(name, rows, sizes);
        return Places(name, rows, columns, (i, cellRows, cellColumns) =>
        {
            if (sizes[i] < FirstShape)
            {
                LevelReader.RequireOneEach(name, rows, widths);
                CellShapes.Cover(CellShapes.RectangleShape(sizes[i], widths[i]), rows[i], columns[i], i, cellRows, cellColumns);
                return;
            }

            sizes[i] = ShapeNumber(name, sizes[i]);
            cover(sizes[i], i, cellRows, cellColumns);
        });
    }

    /// <summary>101 is shape 1, 1019 is shape 19: what follows the first two digits.</summary>
    internal static int ShapeNumber(string place, int size) =>
        LevelDocument.Int(place, size.ToString(CultureInfo.InvariantCulture)[2..]);

    internal static List<Cell> CellsOf(Footprints places, int i) =>
        [.. places.Rows[i].Zip(places.Columns[i], (row, column) => LevelReader.CellAt("places of large objects", row, column))];

    /// <summary>Cells in a row, down or to the right.</summary>
    internal static List<Cell> CellsInLine(string name, int row, int column, int length, bool isDown) =>
        [.. Enumerable.Range(0, length).Select(i => isDown ? LevelReader.CellAt(name, row + i, column) : LevelReader.CellAt(name, row, column + i))];
}
