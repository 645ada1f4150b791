using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows one object of several cells in the level editor, with the templates that the game has for it. All cells are
/// counted from the one that the object's row and column name.
/// </summary>
/// <param name="firstCell">The place of the upper left cell of the board or the grid.</param>
internal sealed class LargeObjectView(LargeObject thing, SceneObject container, EditorBoard board, Vector2 firstCell)
{
    /// <summary>In front of what stands on the cells, or nothing of the object would be seen.</summary>
    private const float Depth = -2;

    /// <summary>The cells of the object, without those that stick out of the board.</summary>
    internal IEnumerable<(int Row, int Column)> CellsInside
    {
        get
        {
            var (row, column) = thing.Position;
            return thing.Cells.Where(cell => row + cell.Row < board.Rows && column + cell.Column < board.Columns);
        }
    }

    /// <summary>Puts a template into the middle of all its cells.</summary>
    /// <param name="template">Its name in the folder of the board.</param>
    /// <returns>null if the object has no cells, or there is no such template.</returns>
    internal SceneObject? SpawnInMiddle(string template)
    {
        var cells = thing.Cells;
        if (cells.Length == 0)
            return null;
        var (lastRow, lastColumn) = (cells.Max(cell => cell.Row), cells.Max(cell => cell.Column));
        return Spawn(template, lastRow / 2f, lastColumn / 2f);
    }

    /// <summary>Puts a template on one of its cells.</summary>
    internal SceneObject? SpawnOnCell(string template, int row = 0, int column = 0) => Spawn(template, row, column);

    private SceneObject? Spawn(string template, float row, float column)
    {
        if (Templates.Load("Prefabs/GamePlay/" + template) is not { } prefab)
            return null;
        var place =
            firstCell + new Vector2(thing.Position.Column + column, -thing.Position.Row - row) * CellGrid.CellSize;
        // Some templates are animated and count their places from what holds them.
        var holder = new SceneObject(template, container)
        {
            LocalPosition = new Vector3(place, Depth),
            LocalScale = new Vector3(CellGrid.CellSize / Board.CellSize, CellGrid.CellSize / Board.CellSize, 1),
        };
        var shown = prefab.Spawn(holder);
        shown.Name = template;
        shown.LocalPosition = Vector3.Zero;
        return shown;
    }
}
