namespace Pelloria.Game;

/// <summary>
/// What holds things up on their way down: objects of several cells and sticks. Not every object stops every kind
/// of movement, so callers name those that do.
/// </summary>
public sealed partial class Gravity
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
        (which.HasFlag(LargeObjects.Ring) && Board.Rings.AreOn(cell))
        || (which.HasFlag(LargeObjects.Worm) && Board.BigWorms.AreOn(cell))
        || (which.HasFlag(LargeObjects.BigBombRing) && Board.BigBombRings.AreOn(cell))
        || (which.HasFlag(LargeObjects.BigBomb) && Board.BigBombs.AreOn(cell))
        || (which.HasFlag(LargeObjects.Cone) && Board.Cones.AreOn(cell))
        || (which.HasFlag(LargeObjects.IceCream) && Board.Popsicles.AreOn(cell));

    internal bool IsUnderAnything(BlockManager cell) => Board.Birds.AreOn(cell) || IsUnder(cell, LargeObjects.AllButBirds);
}
