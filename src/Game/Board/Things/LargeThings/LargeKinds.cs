namespace Pelloria.Game;

/// <summary>
/// Objects that cover several cells, for questions such as "does a cake box or a cone lie there?"
/// (<see cref="LargeThings.AnyOn(Cell, LargeKinds)"/>). Birds are not among them: it depends on their glass which cells
/// they cover (<see cref="Birds.AreBlocking"/>).
/// </summary>
[Flags]
internal enum LargeKinds
{
    CakeBox = 1,
    BigWorm = 2,
    SlottedBomb = 4,
    BigBomb = 8,
    Cone = 16,
    Popsicle = 32,

    /// <summary>Those that are built like a cake box.</summary>
    BoxLike = CakeBox | BigWorm | SlottedBomb,
    All = BoxLike | BigBomb | Cone | Popsicle,
}
