namespace Pelloria.Game;

/// <summary>
/// Objects that cover several cells, for questions such as "does a ring or a cone lie there?"
/// (<see cref="LargeThings.AnyOn(Cell, LargeKinds)"/>). Birds are not among them: it depends on their glass which cells
/// they cover (<see cref="Birds.AreBlocking"/>).
/// </summary>
[Flags]
internal enum LargeKinds
{
    Ring = 1,
    BigWorm = 2,
    BigBombRing = 4,
    BigBomb = 8,
    Cone = 16,
    Popsicle = 32,

    /// <summary>Those that are built like a ring.</summary>
    RingLike = Ring | BigWorm | BigBombRing,
    All = RingLike | BigBomb | Cone | Popsicle,
}
