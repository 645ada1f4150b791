using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hits on objects that cover several cells: the cells of one object are a group. Popsicles, big worms and big bombs
/// take one hit in a cascade step, however many of their cells are reached.
/// </summary>
public partial class Board
{
    /// <summary>The text on the first cell of such an object that says how many hits it still takes.</summary>
    internal const string Health = "health";

    /// <summary>The place in the list of the group that a cell belongs to, -1 for none.</summary>
    internal static int GroupOf(List<List<Cell>> groups, Cell cell) => groups.FindIndex(group => group.Contains(cell));

    /// <summary>Rings collect sweets and take no damage; what still lies on them does.</summary>
    internal bool IsOpenRing(Cell cell) =>
        cell.Code == LastVacantStone && (Rings.AreOn(cell) || BigBombRings.AreOn(cell));

    /// <summary>
    /// Hits the last cover over a vacant cell. It is part of an object of several cells, or a plain stone.
    /// </summary>
    private void HitShape(Cell cell, bool fromMatch)
    {
        if (IsOpenRing(cell))
            return;
        var isPartOfShape =
            Cones.Hit(cell) || Popsicles.Hit(cell) || BigWorms.Hit(cell) || BigBombs.Hit(cell, fromMatch);
        if (!isPartOfShape)
            Stones.BreakVacantPlate(cell);
    }

    /// <summary>Hits the object on a cell, unless it was hit in this step or has no health left.</summary>
    /// <param name="groups">The cells of all objects of this sort.</param>
    /// <param name="hitInThisStep">Places of the groups that were hit. A list with [PerStep], which each step begins
    /// anew.</param>
    /// <param name="completed">Places of the groups without any health left.</param>
    /// <param name="hit">Does the hit. Called with the place of the object's group.</param>
    /// <returns>Whether such an object is on the cell.</returns>
    internal static bool HitOnce(
        List<List<Cell>> groups,
        Cell cell,
        List<int> hitInThisStep,
        List<int> completed,
        Action<int> hit
    )
    {
        var group = GroupOf(groups, cell);
        if (group < 0)
            return false;
        var isFirstHit = !completed.Contains(group) && hitInThisStep.AddOnce(group);
        if (isFirstHit)
            hit(group);
        return true;
    }

    /// <summary>
    /// Writes the health that is left. At 0 its text goes, and the group is added to the completed ones.
    /// </summary>
    internal static void SetHealth(SceneObject first, int health, int group, List<int> completed)
    {
        first.SetCount(Health, health);
        if (health > 0)
            return;
        first.ShowPart(Health, false);
        completed.AddOnce(group);
    }

    /// <summary>Shows a hidden part of a cell in front of the cell.</summary>
    internal static void BringForward(Cell cell, string child)
    {
        var hidden = cell.Tile.Find(child);
        if (hidden != null)
            hidden.LocalPosition = new Vector3(0, 0, -0.001f);
    }
}
