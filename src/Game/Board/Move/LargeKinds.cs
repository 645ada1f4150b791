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
