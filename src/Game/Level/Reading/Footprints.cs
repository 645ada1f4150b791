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

    private readonly List<List<(int Row, int Column)>> cellsOfThings = [];

    /// <summary>For each thing, the cells on which it lies.</summary>
    public IReadOnlyList<IReadOnlyList<(int Row, int Column)>> CellsOfThings => cellsOfThings;

    public int Count => cellsOfThings.Count;

    public bool Covers(int row, int column) => cellsOfThings.Exists(cells => cells.Contains((row, column)));

    /// <summary>Finds the cells of all things of a kind.</summary>
    /// <param name="name">The element of the level that names them, for messages.</param>
    /// <param name="rows">The row of each upper left cell.</param>
    /// <param name="shapeOf">The cells of a thing, counted from its upper left one.</param>
    internal static Footprints Find(
        string name,
        List<int> rows,
        List<int> columns,
        Func<int, (int Row, int Column)[]> shapeOf
    )
    {
        LevelChecks.RequireOneEach(name, rows, columns);
        var found = new Footprints();
        for (var thing = 0; thing < rows.Count; thing++)
        {
            var cells = CellShapes.OnBoard(shapeOf(thing), rows[thing], columns[thing]);
            if (cells.Count == 0)
                throw new LevelException(name, "something has no known shape, or lies outside the board");
            found.cellsOfThings.Add(cells);
        }

        return found;
    }

    /// <summary>Reads the places of all things of a kind that have sizes.</summary>
    /// <param name="prefix">Levels begin the names of their lists with this. "cone" reads "coneBlockX", "coneBlockY",
    /// "coneSizeRow" and "coneSizeCol".</param>
    /// <param name="shapeOf">The cells of a shape by its number.</param>
    /// <param name="shapes">The number of each thing's shape, or of its rows if it is a rectangle.</param>
    internal static Footprints Read(
        LevelDocument document,
        string prefix,
        Func<int, (int Row, int Column)[]> shapeOf,
        out List<int> shapes
    )
    {
        var name = prefix + "BlockX";
        var rows = document.Ints(name, []);
        var columns = document.Ints(prefix + "BlockY", []);
        var widths = document.Ints(prefix + "SizeCol", []);
        shapes = document.Ints(prefix + "SizeRow", []);
        return FindSized(name, rows, columns, ref shapes, widths, shapeOf);
    }

    /// <summary>The same for things with sizes.</summary>
    /// <param name="sizes">Afterwards the numbers of shapes stand in the places of their sizes.</param>
    /// <param name="widths">The columns of rectangles. Not read for shapes.</param>
    /// <param name="shapeOf">The cells of a shape by its number.</param>
    internal static Footprints FindSized(
        string name,
        List<int> rows,
        List<int> columns,
        ref List<int> sizes,
        List<int> widths,
        Func<int, (int Row, int Column)[]> shapeOf
    )
    {
        LevelChecks.RequireOneEach(name, rows, sizes);
        var written = sizes;
        var numbers = ReadNumbers(name, written);
        sizes = numbers;
        return Find(name, rows, columns, CellsOfThing);

        (int Row, int Column)[] CellsOfThing(int thing)
        {
            var isShape = written[thing] >= FirstShape;
            if (isShape)
                return shapeOf(numbers[thing]);
            LevelChecks.RequireOneEach(name, rows, widths);
            return CellShapes.RectangleShape(written[thing], widths[thing]);
        }
    }

    /// <summary>Turns 103, which stands for shape 3, into 3. Smaller numbers stay.</summary>
    internal static List<int> ReadNumbers(string name, List<int> written) =>
        written.ConvertAll(size => ReadNumber(name, size));

    internal static int ReadNumber(string name, int written) =>
        written >= FirstShape ? ShapeNumber(name, written) : written;

    /// <summary>
    /// The shape that a size stands for: what follows its first two digits. 101 is shape 1, 1019 is shape 19.
    /// </summary>
    internal static int ShapeNumber(string place, int size) =>
        LevelDocument.Int(place, size.ToString(CultureInfo.InvariantCulture)[2..]);

    /// <summary>The cells of one thing.</summary>
    internal static List<Cell> CellsOf(Footprints places, int thing) =>
        places
            .cellsOfThings[thing]
            .ConvertAll(cell => LevelChecks.CellAt("places of large objects", cell.Row, cell.Column));
}
