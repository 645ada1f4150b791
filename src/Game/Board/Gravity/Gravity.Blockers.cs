namespace Pelloria.Game;

/// <summary>
/// Says whether a cell lies under an object that covers several cells, such as a ring or a big bomb. Not every such
/// object stops every kind of movement, so callers name those that do.
/// </summary>
public sealed partial class Gravity
{
    [Flags]
    private enum LargeThings
    {
        Ring = 1,
        Worm = 2,
        BigBombRing = 4,
        BigBomb = 8,
        Cone = 16,
        Popsicle = 32,
        Rings = Ring | Worm | BigBombRing,
        AllButBirds = Rings | BigBomb | Cone | Popsicle,
    }

    private bool IsUnder(Cell cell, LargeThings which) =>
        (which.HasFlag(LargeThings.Ring) && Board.Rings.AreOn(cell))
        || (which.HasFlag(LargeThings.Worm) && Board.BigWorms.AreOn(cell))
        || (which.HasFlag(LargeThings.BigBombRing) && Board.BigBombRings.AreOn(cell))
        || (which.HasFlag(LargeThings.BigBomb) && Board.BigBombs.AreOn(cell))
        || (which.HasFlag(LargeThings.Cone) && Board.Cones.AreOn(cell))
        || (which.HasFlag(LargeThings.Popsicle) && Board.Popsicles.AreOn(cell));

    internal bool IsUnderAnything(Cell cell) => Board.Birds.AreOn(cell) || IsUnder(cell, LargeThings.AllButBirds);
}
