using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Knows where objects lie that cover several cells, such as rings and big bombs.</summary>
public sealed class LargeThings : PartOfBoard
{
    internal bool AreOn(Cell cell) => Board.Birds.KeepClosed(cell) || AreOn(cell, LargeKinds.AllButBirds);

    internal bool AreOn(Cell cell, LargeKinds which) =>
        (which.HasFlag(LargeKinds.Ring) && Board.Rings.AreOn(cell))
        || (which.HasFlag(LargeKinds.Worm) && Board.BigWorms.AreOn(cell))
        || (which.HasFlag(LargeKinds.BigBombRing) && Board.BigBombRings.AreOn(cell))
        || (which.HasFlag(LargeKinds.BigBomb) && Board.BigBombs.AreOn(cell))
        || (which.HasFlag(LargeKinds.Cone) && Board.Cones.AreOn(cell))
        || (which.HasFlag(LargeKinds.Popsicle) && Board.Popsicles.AreOn(cell));

    /// <summary>Rings collect sweets and take no damage; what still lies on them does.</summary>
    internal bool IsOpenRing(Cell cell) =>
        cell.Code == CellCode.UnderLargeThing && (Board.Rings.AreOn(cell) || Board.BigBombRings.AreOn(cell));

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
        var (first, last) = (cells[0].Tile.Position, cells[0].Tile.Position);
        foreach (var cell in cells)
            (first, last) = (Vector3.Min(first, cell.Tile.Position), Vector3.Max(last, cell.Tile.Position));
        return ((first + last) / 2) with { Z = FlightDepth };
    }
}
