using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hits on objects that stand on several cells. A popsicle, a big worm and a big bomb take one hit in a cascade step,
/// however many of their cells are reached; the first cell keeps their health.
/// </summary>
public partial class GamePlay
{
    internal const string Health = "health";

    /// <summary>The group that a cell belongs to, -1 for none.</summary>
    internal static int GroupOf(List<List<BlockManager>> groups, BlockManager cell)
    {
        for (var i = 0; i < groups.Count; i++)
            if (groups[i].Contains(cell)) return i;
        return -1;
    }

    /// <summary>Rings collect candies and take no damage; what still lies on them does.</summary>
    private bool IsOpenRing(BlockManager cell) =>
        cell._BlockType == LastVacantStone && (GroupOf(Rings.ringggBlocksList, cell) >= 0 || GroupOf(BigBombRings.newringggBlocksList, cell) >= 0);

    /// <summary>The last cover over a vacant cell: it is part of a shape, or a plain stone.</summary>
    private void HitShape(BlockManager cell, bool fromMatch)
    {
        if (IsOpenRing(cell)) return;
        if (GroupOf(Cones.coneBlocks, cell) is >= 0 and var cone) Cones.HitCone(cone, cell);
        else if (GroupOf(Popsicles.iceCreamBlocksList, cell) is >= 0 and var popsicle) HitOnce(popsicle, Popsicles.doneIceCreams, Popsicles.completedIceCream, () => Popsicles.HitPopsicle(popsicle));
        else if (GroupOf(BigWorms.ringggWormBlocksList, cell) is >= 0 and var worm) HitOnce(worm, BigWorms.doneBiGWorms, BigWorms.completedBigWorms, () => BigWorms.HitBigWorm(worm));
        else if (GroupOf(BigBombs.bigBombBlocksList, cell) is >= 0 and var bomb) HitOnce(bomb, BigBombs.doneBigBomb, BigBombs.completedBigBomb, () => BigBombs.HitBigBomb(bomb, fromMatch));
        else BreakVacantPlate(cell);
    }

    private static void HitOnce(int group, List<int> hitInThisStep, List<int> completed, Action hit)
    {
        if (!completed.Contains(group) && hitInThisStep.AddOnce(group)) hit();
    }

    /// <summary>Writes the new health; at the end its text goes and the shape is complete.</summary>
    internal static void SetHealth(SceneObject first, int health, int group, List<int> completed)
    {
        first.SetCount(Health, health);
        if (health > 0) return;
        first.ShowPart(Health, false);
        completed.AddOnce(group);
    }

    private void BreakVacantPlate(BlockManager cell)
    {
        if (!FreeMegaBlast(cell))
        {
            BreakPlate(cell);
            ShowJelly(cell, null);
        }

        if (GroupOf(Birds.princessBlocksList, cell) is >= 0 and var bird) Birds.BreakBirdGlass(cell, bird);
        else CountStone();
    }

    private static void BringForward(BlockManager cell, string child)
    {
        var hidden = cell._Block.Find(child);
        if (hidden != null) hidden.LocalPosition = new Vector3(0, 0, -0.001f);
    }
}
