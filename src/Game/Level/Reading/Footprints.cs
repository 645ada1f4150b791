using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// The cells on which the large things of one kind lie, such as all birds of a level. Levels name the upper left cell
/// of each, and its size or shape.
/// </summary>
public sealed class Footprints
{
    /// <summary>
    /// The size of a thing in a level has two meanings. Below this number it says how many rows a rectangle has. From
    /// here on it stands for a shape, see <see cref="ShapeNumber"/>.
    /// </summary>
    internal const int FirstShape = 100;

    /// <summary>Adds the cells of one thing to the lists of its rows and columns.</summary>
    /// <param name="thing">The number of the thing, and its place in both lists.</param>
    internal delegate void Cover(int thing, List<List<int>> rows, List<List<int>> columns);

    /// <summary>The same for a thing whose size stands for a shape.</summary>
    internal delegate void CoverShape(int shape, int thing, List<List<int>> rows, List<List<int>> columns);

    /// <param name="count">How many things there are. None of them has cells yet.</param>
    public Footprints(int count)
    {
        for (var thing = 0; thing < count; thing++)
            cellsOfThings.Add([]);
    }

    private readonly List<List<(int Row, int Column)>> cellsOfThings = [];

    /// <summary>For each thing, the cells on which it lies.</summary>
    public IReadOnlyList<IReadOnlyList<(int Row, int Column)>> CellsOfThings => cellsOfThings;

    public int Count => cellsOfThings.Count;

    public bool Covers(int row, int column) => cellsOfThings.Exists(cells => cells.Contains((row, column)));

    /// <summary>Finds the cells of all things of a kind.</summary>
    /// <param name="name">The element that names them, for messages.</param>
    /// <param name="rows">The row of each upper left cell.</param>
    internal static Footprints Places(string name, List<int> rows, List<int> columns, Cover cover)
    {
        LevelReader.RequireOneEach(name, rows, columns);
        var found = new Footprints(rows.Count);
        List<List<int>> cellRows = [.. rows.Select(_ => new List<int>())],
            cellColumns = [.. rows.Select(_ => new List<int>())];
        for (var thing = 0; thing < rows.Count; thing++)
        {
            cover(thing, cellRows, cellColumns);
            if (cellRows[thing].Count == 0)
                throw new LevelException(name, "something has no known shape, or lies outside the board");
            found.cellsOfThings[thing].AddRange(cellRows[thing].Zip(cellColumns[thing]));
        }

        return found;
    }

    /// <summary>
    /// The same for things with sizes. Where a size stands for a shape, the number of the shape takes its place in the
    /// list.
    /// </summary>
    /// <param name="widths">The columns of rectangles. Not read for shapes.</param>
    internal static Footprints SizedPlaces(
        string name,
        List<int> rows,
        List<int> columns,
        List<int> sizes,
        List<int> widths,
        CoverShape cover
    )
    {
        LevelReader.RequireOneEach(name, rows, sizes);
        return Places(name, rows, columns, CoverSized);

        void CoverSized(int thing, List<List<int>> cellRows, List<List<int>> cellColumns)
        {
            var isRectangle = sizes[thing] < FirstShape;
            if (!isRectangle)
            {
                sizes[thing] = ShapeNumber(name, sizes[thing]);
                cover(sizes[thing], thing, cellRows, cellColumns);
                return;
            }

            LevelReader.RequireOneEach(name, rows, widths);
            var rectangle = CellShapes.RectangleShape(sizes[thing], widths[thing]);
            CellShapes.Cover(rectangle, rows[thing], columns[thing], thing, cellRows, cellColumns);
        }
    }

    /// <summary>
    /// The shape that a size stands for: what follows its first two digits. 101 is shape 1, 1019 is shape 19.
    /// </summary>
    internal static int ShapeNumber(string place, int size) =>
        LevelDocument.Int(place, size.ToString(CultureInfo.InvariantCulture)[2..]);

    /// <summary>The cells of one thing.</summary>
    internal static List<Cell> CellsOf(Footprints places, int thing) =>
        places
            .cellsOfThings[thing]
            .ConvertAll(cell => LevelReader.CellAt("places of large objects", cell.Row, cell.Column));

    /// <summary>So many cells in a line from a first one, down or to the right.</summary>
    internal static List<Cell> CellsInLine(string name, int row, int column, int length, bool isDown)
    {
        List<Cell> cells = [];
        for (var step = 0; step < length; step++)
            cells.Add(
                isDown ? LevelReader.CellAt(name, row + step, column) : LevelReader.CellAt(name, row, column + step)
            );
        return cells;
    }
}
