using System.Globalization;

namespace Pelloria.Game;

/// <summary>Checks that the values of a level fit together. If they don't, the level can't be opened.</summary>
internal static class LevelChecks
{
    /// <summary>A list beside that of the things needs a value for each of them.</summary>
    internal static void RequireOneEach<T>(string name, List<int> objects, List<T> values)
    {
        if (values.Count < objects.Count)
            throw new LevelException(name, "has more objects than one of the lists beside it");
    }

    /// <summary>Finds a cell that the document names.</summary>
    /// <param name="place">The element that names it, for the message if there is no such cell.</param>
    internal static Cell CellAt(string place, int row, int column) =>
        Board.Instance!.Grid.CellAt(row, column)
        ?? throw new LevelException(
            place,
            string.Create(CultureInfo.InvariantCulture, $"there is no cell {row},{column}")
        );
}
