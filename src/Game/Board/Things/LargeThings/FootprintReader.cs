namespace Pelloria.Game;

/// <summary>
/// Finds the cells on which large things lie. Levels name the upper left cell of each, and its size or shape. Their
/// names call the row X and the column Y.
/// </summary>
internal static class FootprintReader
{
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
        var rows = document.GetInts(name, []);
        var columns = document.GetInts(prefix + "BlockY", []);
        // A rectangle has a height and a width here. Any other thing has the code of its shape in place of the height,
        // and needs no width.
        var heightsOrCodes = document.GetInts(prefix + "SizeRow", []);
        var widths = document.GetInts(prefix + "SizeCol", []);

        LevelChecks.RequireOneEach(name, rows, heightsOrCodes);
        var shapes = heightsOrCodes.ConvertAll(one => ShapeCode.ShapeOrRows(name, one));
        return Find(name, rows, columns, CellsOfThing, shapes);

        (int Row, int Column)[] CellsOfThing(int thing)
        {
            if (ShapeCode.IsShape(heightsOrCodes[thing]))
                return cellsOfShape(shapes[thing]);
            LevelChecks.RequireOneEach(name, rows, widths);
            return CellShapes.RectangleShape(heightsOrCodes[thing], widths[thing]);
        }
    }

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
        return new Footprints
        {
            CellsOfThings = [.. rows.Select((_, thing) => CellsOnBoard(thing))],
            Shapes = shapes ?? [],
        };

        List<(int Row, int Column)> CellsOnBoard(int thing)
        {
            var cells = CellShapes.OnBoard(cellsOfThing(thing), rows[thing], columns[thing]);
            return cells.Count > 0
                ? cells
                : throw new LevelException(name, "something has no known shape, or lies outside the board");
        }
    }
}
