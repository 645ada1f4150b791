using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hits on objects that stand on several cells. A popsicle, a big worm and a big bomb take one hit in a cascade step,
/// however many of their cells are reached; the first cell keeps their health.
/// </summary>
public partial class Board
{
    internal const string Health = "health";

    /// <summary>The group that a cell belongs to, -1 for none.</summary>
    internal static int GroupOf(List<List<Cell>> groups, Cell cell)
    {
        for (var i = 0; i < groups.Count; i++)
            if (groups[i].Contains(cell)) return i;
        return -1;
    }

    /// <summary>Rings collect sweets and take no damage; what still lies on them does.</summary>
    internal bool IsOpenRing(Cell cell) =>
        cell.Code == LastVacantStone && (Rings.AreOn(cell) || BigBombRings.AreOn(cell));

    /// <summary>The last cover over a vacant cell: it is part of a shape, or a plain stone.</summary>
    private void HitShape(Cell cell, bool fromMatch)
    {
        if (IsOpenRing(cell)) return;
        if (!(Cones.Hit(cell) || Popsicles.Hit(cell) || BigWorms.Hit(cell) || BigBombs.Hit(cell, fromMatch))) Stones.BreakVacantPlate(cell);
    }

    /// <param name="hit">Gets the number of the object on the cell.</param>
    /// <returns>Whether there is one.</returns>
    internal static bool HitOnce(List<List<Cell>> groups, Cell cell, List<int> hitInThisStep, List<int> completed, Action<int> hit)
    {
        var group = GroupOf(groups, cell);
        if (group < 0) return false;
        if (!completed.Contains(group) && hitInThisStep.AddOnce(group)) hit(group);
        return true;
    }

    /// <summary>Writes the new health; at the end its text goes and the shape is complete.</summary>
    internal static void SetHealth(SceneObject first, int health, int group, List<int> completed)
    {
        first.SetCount(Health, health);
        if (health > 0) return;
        first.ShowPart(Health, false);
        completed.AddOnce(group);
    }

    internal static void BringForward(Cell cell, string child)
    {
        var hidden = cell.Tile.Find(child);
        if (hidden != null) hidden.LocalPosition = new Vector3(0, 0, -0.001f);
    }
}
