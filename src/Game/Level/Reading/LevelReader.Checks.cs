using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Checks that what a level says of its things fits together. If not, the level is faulty and cannot be opened.
/// </summary>
public partial class LevelReader
{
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
