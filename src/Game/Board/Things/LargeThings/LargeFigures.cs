using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Where the figures of things belong that cover several cells.</summary>
internal static class LargeFigures
{
    /// <summary>
    /// Hangs an object on the first of its cells, in the middle of its shape and as near as the covers of cells.
    /// </summary>
    internal static SceneObject? Spawn(string template, string name, Cell first, (int Row, int Column)[] shape)
    {
        var made = AddPart(first.Tile, "Prefabs/GamePlay/" + template, name, Vector3.Zero);
        if (made == null)
            return null;
        var middle = new Vector3(shape.Max(cell => cell.Column), -shape.Max(cell => cell.Row), 0) / 2 * CellSize;
        made.LocalPosition = middle with { Z = first.Cover!.Object.LocalPosition.Z };
        return made;
    }

    /// <summary>The middle of an object, in front of everything on the board.</summary>
    internal static Vector3 CentreOf(List<Cell> cells)
    {
        var (lowerLeft, upperRight) = (cells[0].Tile.Position, cells[0].Tile.Position);
        foreach (var place in cells.Select(cell => cell.Tile.Position))
            (lowerLeft, upperRight) = (Vector3.Min(lowerLeft, place), Vector3.Max(upperRight, place));
        return ((lowerLeft + upperRight) / 2) with { Z = FlightDepth };
    }
}
