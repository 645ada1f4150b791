using System.Globalization;

namespace Pelloria.Game;

/// <summary>Finds the cells that objects of several cells will cover, before the cells are made: they look different.</summary>
public partial class LevelReader
{
    private void FindFootprints()
    {
        FindBigWorms();
        FindRings();
        FindNewRings();
        FindCones();
        FindPopsicles();
        FindBigBombs();
        FindBirds();
        FindWorms();
        FindPictures();
    }

    private static Footprints Places(string name, List<int> rows, List<int> columns, Action<int, List<List<int>>, List<List<int>>> cover)
    {
        RequireOneEach(name, rows, columns);
        var cells = new Footprints(rows.Count);
        for (var i = 0; i < rows.Count; i++)
        {
            cover(i, cells.Rows, cells.Columns);
            if (cells.Rows[i].Count == 0) throw new LevelException(name, "something has no known shape, or lies outside the board");
        }

        return cells;
    }

    /// <summary>Rectangles, or shapes whose numbers then replace the sizes.</summary>
    private static Footprints SizedPlaces(string name, List<int> rows, List<int> columns, List<int> sizes, List<int> widths,
        Action<int, int, List<List<int>>, List<List<int>>> cover)
    {
        RequireOneEach(name, rows, sizes);
        return Places(name, rows, columns, (i, cellRows, cellColumns) =>
        {
            if (sizes[i] < FirstShape)
            {
                RequireOneEach(name, rows, widths);
                Level.Cover(GameProcess.Block(sizes[i], widths[i]), rows[i], columns[i], i, cellRows, cellColumns);
                return;
            }

            sizes[i] = ShapeNumber(name, sizes[i]);
            cover(sizes[i], i, cellRows, cellColumns);
        });
    }

    internal static void RequireOneEach<T>(string name, List<int> objects, List<T> values)
    {
        if (values.Count < objects.Count) throw new LevelException(name, "has more objects than one of the lists beside it");
    }

    /// <summary>Sizes: below this the number of rows of a rectangle, from here on a shape.</summary>
    private const int FirstShape = 100;

    /// <summary>101 is shape 1, 1019 is shape 19: what follows the first two digits.</summary>
    private static int ShapeNumber(string place, int size) =>
        LevelDocument.Int(place, size.ToString(CultureInfo.InvariantCulture)[2..]);

    /// <summary>Cells in a row, down or to the right.</summary>
    private static List<BlockManager> CellsInLine(string name, int row, int column, int length, bool isDown) =>
        [.. Enumerable.Range(0, length).Select(i => isDown ? Cell(name, row + i, column) : Cell(name, row, column + i))];

    private static List<BlockManager> CellsOf(Footprints places, int i) =>
        [.. places.Rows[i].Zip(places.Columns[i], (row, column) => Cell("places of large objects", row, column))];
}
