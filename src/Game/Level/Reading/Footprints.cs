namespace Pelloria.Game;

/// <summary>
/// The cells on which the large things of one kind lie, such as all birds of a level. Levels name the upper left cell
/// of each, and its size or shape.
/// </summary>
public sealed class Footprints
{
    private readonly List<List<(int Row, int Column)>> cellsOfThings = [];

    /// <summary>For each thing, the cells on which it lies.</summary>
    public IReadOnlyList<IReadOnlyList<(int Row, int Column)>> CellsOfThings => cellsOfThings;

    /// <summary>
    /// For each thing, the number of its shape, or of its rows if it is a rectangle. Empty for kinds that have only one
    /// shape.
    /// </summary>
    internal IReadOnlyList<int> Shapes { get; private init; } = [];

    public int Count => cellsOfThings.Count;

    public bool Covers(int row, int column) => cellsOfThings.Exists(cells => cells.Contains((row, column)));

    /// <summary>The cells of one thing, once there is a board.</summary>
    internal List<Cell> CellsOf(int thing) =>
        cellsOfThings[thing].ConvertAll(cell => LevelChecks.CellAt("places of large objects", cell.Row, cell.Column));

    /// <summary>
    /// Pairs the cells of each thing with what else the level says of it.
    /// </summary>
    /// <param name="details">One for each thing. A level may have more of them, which are ignored.</param>
    internal IEnumerable<(List<Cell> Cells, T Thing)> With<T>(List<T> details) =>
        cellsOfThings.Select((_, i) => (CellsOf(i), details[i]));

    /// <summary>Finds the cells of all things of a kind.</summary>
    /// <param name="name">The element of the level that names them, for messages.</param>
    /// <param name="rows">The row of each upper left cell.</param>
    /// <param name="cellsOfThing">The cells of the first thing, the second and so on, from 0. They are counted from its
    /// upper left one.</param>
    internal static Footprints Find(
        string name,
        List<int> rows,
        List<int> columns,
        Func<int, (int Row, int Column)[]> cellsOfThing,
        IReadOnlyList<int>? shapes = null
    )
    {
        LevelChecks.RequireOneEach(name, rows, columns);
        var found = new Footprints { Shapes = shapes ?? [] };
        for (var thing = 0; thing < rows.Count; thing++)
        {
            var cells = CellShapes.OnBoard(cellsOfThing(thing), rows[thing], columns[thing]);
            if (cells.Count == 0)
                throw new LevelException(name, "something has no known shape, or lies outside the board");
            found.cellsOfThings.Add(cells);
        }

        return found;
    }

    /// <summary>Reads the places of all things of a kind that have sizes.</summary>
    /// <param name="prefix">Levels begin the names of their lists with this. "cone" reads "coneBlockX", "coneBlockY",
    /// "coneSizeRow" and "coneSizeCol".</param>
    /// <param name="cellsOfShape">The cells of a shape by its number.</param>
    internal static Footprints Read(
        LevelDocument document,
        string prefix,
        Func<int, (int Row, int Column)[]> cellsOfShape
    )
    {
        var name = prefix + "BlockX";
        var rows = document.Ints(name, []);
        var columns = document.Ints(prefix + "BlockY", []);
        var widths = document.Ints(prefix + "SizeCol", []);
        // The rows of a rectangle, or the code of a shape.
        var sizes = document.Ints(prefix + "SizeRow", []);
        LevelChecks.RequireOneEach(name, rows, sizes);
        var shapes = sizes.ConvertAll(size => ShapeCode.ShapeOrRows(name, size));
        return Find(name, rows, columns, CellsOfThing, shapes);

        (int Row, int Column)[] CellsOfThing(int thing)
        {
            if (ShapeCode.IsShape(sizes[thing]))
                return cellsOfShape(shapes[thing]);
            LevelChecks.RequireOneEach(name, rows, widths);
            return CellShapes.RectangleShape(sizes[thing], widths[thing]);
        }
    }
}
