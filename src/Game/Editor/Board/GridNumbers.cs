using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// The numbers beside the rows and above the columns of a grid in the level editor. Designers type them in many
/// windows.
/// </summary>
internal static class GridNumbers
{
    /// <param name="firstCell">The place of the upper left cell.</param>
    /// <param name="distance">From the middle of the first cells to the numbers.</param>
    internal static void Add(SceneObject container, int rows, int columns, Vector2 firstCell, float distance)
    {
        for (var row = 0; row < rows; row++)
            AddNumber(container, "row", row, firstCell + new Vector2(-distance, -row * CellGrid.CellSize));
        for (var column = 0; column < columns; column++)
            AddNumber(container, "col", column, firstCell + new Vector2(column * CellGrid.CellSize, distance));
    }

    private static void AddNumber(SceneObject container, string name, int number, Vector2 place)
    {
        var label = Templates.Load("Prefabs/GamePlay/TextContainer1")?.Spawn(container);
        if (label == null)
            return;
        label.Name = name + Text(number);
        label.LocalPosition = new Vector3(place, 0);
        label.Require<TextView>().Text = Text(number);
    }
}
