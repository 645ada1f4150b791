namespace Pelloria.Game;

/// <summary>
/// What holds things up on their way down: objects of several cells and sticks. Not every object stops every kind of
/// movement, so callers name those that do.
/// </summary>
public partial class GamePlay
{
    [Flags]
    private enum LargeObjects
    {
        Ring = 1,
        Worm = 2,
        BigBombRing = 4,
        BigBomb = 8,
        Cone = 16,
        IceCream = 32,
        Rings = Ring | Worm | BigBombRing,
        AllButBirds = Rings | BigBomb | Cone | IceCream,
    }

    private bool IsUnder(BlockManager cell, LargeObjects which) =>
        (which.HasFlag(LargeObjects.Ring) && Rings.AreOn(cell))
        || (which.HasFlag(LargeObjects.Worm) && BigWorms.AreOn(cell))
        || (which.HasFlag(LargeObjects.BigBombRing) && BigBombRings.AreOn(cell))
        || (which.HasFlag(LargeObjects.BigBomb) && BigBombs.AreOn(cell))
        || (which.HasFlag(LargeObjects.Cone) && Cones.AreOn(cell))
        || (which.HasFlag(LargeObjects.IceCream) && Popsicles.AreOn(cell));

    private bool IsUnderAnything(BlockManager cell) => Birds.AreOn(cell) || IsUnder(cell, LargeObjects.AllButBirds);

    internal static bool Holds(List<List<BlockManager>> groups, BlockManager cell)
    {
        foreach (var group in groups)
            if (group.Contains(cell)) return true;
        return false;
    }

    /// <summary>What enters the cell leaves its column through a teleport.</summary>
    private bool IsTeleportEntry(BlockManager cell)
    {
        foreach (var chain in teleportObjectsList)
            for (var i = 0; i < chain.Count; i += 2)
                if (chain[i] == cell) return true;
        return false;
    }

    /// <summary>The exits of a chain that something passes on its way from one place of the chain to another.</summary>
    private List<BlockManager> ExitsBetween(int chain, int from, int to)
    {
        List<BlockManager> passed = [];
        var path = teleportColumns[chain];
        var teleports = teleportObjectsList[chain];
        for (var i = from + 1; i <= to; i++)
            if (teleports.IndexOf(path[i]) % 2 == 1) passed.Add(path[i]);
        return passed;
    }
}
