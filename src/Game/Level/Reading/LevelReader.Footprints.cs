using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Finds the cells on which large things will lie, unless that is known since their places were read. The cells are
/// made after that, because those under large things get other codes.
/// </summary>
public partial class LevelReader
{
    private void FindFootprints()
    {
        Board.HiddenObjects.FindCells(document);
        Board.Bears.FindCells(document);
    }

    // ---- Checks of what the document says ----

    /// <summary>A list beside that of the things needs a value for each of them.</summary>
    internal static void RequireOneEach<T>(string name, List<int> objects, List<T> values)
    {
        if (values.Count < objects.Count)
            throw new LevelException(name, "has more objects than one of the lists beside it");
    }

    /// <summary>A cell that the document names. If there is none, the level is faulty.</summary>
    /// <param name="place">The element that names the cell.</param>
    internal static Cell CellAt(string place, int row, int column) =>
        Board.Grid.CellAt(row, column)
        ?? throw new LevelException(
            place,
            string.Create(CultureInfo.InvariantCulture, $"there is no cell {row},{column}")
        );
}
