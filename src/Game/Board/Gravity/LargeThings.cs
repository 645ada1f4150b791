using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Objects that cover several cells. Not each of them stops every kind of movement.</summary>
[Flags]
internal enum LargeKinds
{
    Ring = 1,
    Worm = 2,
    BigBombRing = 4,
    BigBomb = 8,
    Cone = 16,
    Popsicle = 32,

    /// <summary>Everything that is built like a ring.</summary>
    Rings = Ring | Worm | BigBombRing,
    AllButBirds = Rings | BigBomb | Cone | Popsicle,
}

/// <summary>Says whether a cell lies under an object that covers several cells, such as a ring or a big bomb.</summary>
public sealed class LargeThings : PartOfBoard
{
    internal bool AreOn(Cell cell) => Board.Birds.AreOn(cell) || AreOn(cell, LargeKinds.AllButBirds);

    internal bool AreOn(Cell cell, LargeKinds which) =>
        (which.HasFlag(LargeKinds.Ring) && Board.Rings.AreOn(cell))
        || (which.HasFlag(LargeKinds.Worm) && Board.BigWorms.AreOn(cell))
        || (which.HasFlag(LargeKinds.BigBombRing) && Board.BigBombRings.AreOn(cell))
        || (which.HasFlag(LargeKinds.BigBomb) && Board.BigBombs.AreOn(cell))
        || (which.HasFlag(LargeKinds.Cone) && Board.Cones.AreOn(cell))
        || (which.HasFlag(LargeKinds.Popsicle) && Board.Popsicles.AreOn(cell));
}
