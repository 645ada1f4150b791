using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// A grid of cells in the level editor. Each cell is a scene object that is named after its row and column, counted
/// from 0 at the upper left: "Block_2_4".
/// </summary>
internal sealed class CellGrid(SceneObject container, string cellName, Vector3 firstCell)
{
    /// <summary>From the middle of a cell to that of the next one.</summary>
    internal const float CellSize = 0.7f;

    internal SceneObject Container => container;

    internal SceneObject Add(string template, int row, int column)
    {
        var cell = Templates.Load(template)!.Spawn(container);
        cell.Name = NameOf(row, column);
        cell.LocalPosition = firstCell + new Vector3(column, -row, 0) * CellSize;
        return cell;
    }

    /// <returns>null if there is no such cell.</returns>
    internal SceneObject? Find(int row, int column) => container.Find(NameOf(row, column));

    internal SceneObject Require(int row, int column) => container.Require(NameOf(row, column));

    internal void Remove(int row, int column) => EngineObject.Destroy(Find(row, column));

    internal void Clear()
    {
        foreach (var cell in container.Children.ToArray())
            EngineObject.Destroy(cell);
    }

    internal static (int Row, int Column) PositionOf(SceneObject cell)
    {
        var parts = cell.Name.Split('_');
        return (parts[1].ToIntOrDefault(0), parts[2].ToIntOrDefault(0));
    }

    private string NameOf(int row, int column) => $"{cellName}_{Text(row)}_{Text(column)}";
}
