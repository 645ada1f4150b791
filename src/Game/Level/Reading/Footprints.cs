using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// The cells on which the large things of one kind lie, such as all birds of a level. Levels name the upper left cell
/// of each, and its size or shape.
/// </summary>
public sealed class Footprints
{
    /// <summary>
    /// What levels write as the size of a thing has two meanings. Below this it is the number of rows of a rectangle.
    /// From here on it stands for a shape, see <see cref="ShapeNumber"/>.
    /// </summary>
    internal const int FirstShape = 100;

    /// <param name="count">How many things there are.</param>
    public Footprints(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Rows.Add([]);
            Columns.Add([]);
        }
    }

    /// <summary>For each thing, the rows of its cells.</summary>
    public List<List<int>> Rows { get; } = [];

    /// <summary>For each thing, the columns of its cells, in the same order.</summary>
    public List<List<int>> Columns { get; } = [];

    public int Count => Rows.Count;

    public bool Covers(int row, int column)
    {
        for (var i = 0; i < Rows.Count; i++)
            for (var j = 0; j < Rows[i].Count; j++)
                if (Rows[i][j] == row && Columns[i][j] == column)
                    return true;
        return false;
    }

    /// <summary>Finds the cells of all things of a kind.</summary>
    /// <param name="name">The element that names them, for messages.</param>
    /// <param name="rows">The row of each upper left cell.</param>
    /// <param name="cover">Adds the cells of thing i to the lists of rows and columns.</param>
    internal static Footprints Places(
        string name,
        List<int> rows,
        List<int> columns,
        Action<int, List<List<int>>, List<List<int>>> cover
    )
    {
        LevelReader.RequireOneEach(name, rows, columns);
        var cells = new Footprints(rows.Count);
        for (var i = 0; i < rows.Count; i++)
        {
            cover(i, cells.Rows, cells.Columns);
            if (cells.Rows[i].Count == 0)
                throw new LevelException(name, "something has no known shape, or lies outside the board");
        }

        return cells;
    }

    /// <summary>
    /// The same for things with sizes. Where a size stands for a shape, the number of the shape takes its place in the
    /// list.
    /// </summary>
    /// <param name="widths">The columns of rectangles. Not read for shapes.</param>
    /// <param name="cover">Adds the cells of thing i with a shape to the lists of rows and columns.</param>
    internal static Footprints SizedPlaces(
        string name,
        List<int> rows,
        List<int> columns,
        List<int> sizes,
        List<int> widths,
        Action<int, int, List<List<int>>, List<List<int>>> cover
    )
    {
        LevelReader.RequireOneEach(name, rows, sizes);
        return Places(name, rows, columns, (i, cellRows, cellColumns) =>
        {
            if (sizes[i] < FirstShape)
            {
                LevelReader.RequireOneEach(name, rows, widths);
                CellShapes.Cover(
                    CellShapes.RectangleShape(sizes[i], widths[i]),
                    rows[i],
                    columns[i],
                    i,
                    cellRows,
                    cellColumns
                );
                return;
            }

            sizes[i] = ShapeNumber(name, sizes[i]);
            cover(sizes[i], i, cellRows, cellColumns);
        });
    }

    /// <summary>
    /// The shape that a size stands for: what follows its first two digits. 101 is shape 1, 1019 is shape 19.
    /// </summary>
    internal static int ShapeNumber(string place, int size) =>
        LevelDocument.Int(place, size.ToString(CultureInfo.InvariantCulture)[2..]);

    /// <summary>The cells of thing i.</summary>
    internal static List<Cell> CellsOf(Footprints places, int i) =>
        [
            .. places
                .Rows[i]
                .Zip(places.Columns[i], (row, column) => LevelReader.CellAt("places of large objects", row, column)),
        ];

    /// <summary>So many cells in a line from a first one, down or to the right.</summary>
    internal static List<Cell> CellsInLine(string name, int row, int column, int length, bool isDown) =>
        [
            .. Enumerable
                .Range(0, length)
                .Select(i =>
                    isDown ? LevelReader.CellAt(name, row + i, column) : LevelReader.CellAt(name, row, column + i)
                ),
        ];
}
