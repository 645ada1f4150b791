namespace Pelloria.Game;

/// <summary>
/// What a hit does to <see cref="Stones"/>, layer by layer: the code that the cell gets, and what is seen, heard and
/// won.
/// </summary>
internal static class StoneLayers
{
    /// <summary>
    /// Codes of cells with so many layers of stone. Each is the first of three: over strong jelly, over jelly, and over
    /// none. So 6, 7 and 8 are three layers.
    /// </summary>
    internal const int Four = 3,
        Three = 6,
        Two = 9,
        One = 12;

    /// <summary>The same for cells without a sweet.</summary>
    internal const int FourVacant = 21,
        ThreeVacant = 24,
        TwoVacant = 27,
        OneVacant = 30;

    /// <summary>Pictures of three and of two layers.</summary>
    private const string TripleStone = "TrippleStoneBlock_T",
        DoubleStone = "Health_2";

    private const int StonePoints = 1000;

    private static readonly LayerBreak[] Layers =
    [
        new(Four, Three, TripleStone, Points: 0, StoneBreak.Wafer),
        new(Three, Two, DoubleStone, StonePoints, StoneBreak.Wafer),
        new(Two, One, Cover: null, StonePoints, StoneBreak.Half),
        new(One, CellCode.StrongJelly, Cover: null, StonePoints, StoneBreak.Full),

        new(FourVacant, ThreeVacant, TripleStone, Points: 0, StoneBreak.Wafer),
        new(ThreeVacant, TwoVacant, DoubleStone, Points: 0, StoneBreak.Wafer),
        new(TwoVacant, OneVacant, Cover: null, Points: 0, StoneBreak.Half),
        new(OneVacant, CellCode.StrongJelly, Cover: null, Points: 0, StoneBreak.Full),

        // Wafers look different, but what is left of them is a stone of two layers.
        new(CellCode.FirstWafer, Two, DoubleStone, Points: 0, StoneBreak.Wafer),
        new(CellCode.FirstVacantWafer, TwoVacant, DoubleStone, Points: 0, StoneBreak.Wafer),
    ];

    /// <summary>
    /// What a hit does, by the code of the cell. For example, 10 is two layers over jelly, and becomes 13, a single
    /// layer over jelly.
    /// </summary>
    internal static readonly Dictionary<int, StoneHit> Hits = Layers
        .SelectMany(stone => stone.OverEachJelly())
        .Where(hit => !HasOwnRule(hit.Code))
        .ToDictionary(hit => hit.Code, hit => hit.Hit);

    /// <summary>
    /// <see cref="Stones.BreakLastStone"/> and <see cref="Stones.BreakLastVacantStone"/> take the last layers without
    /// jelly. What would be four layers over strong jelly without a sweet is snow.
    /// </summary>
    private static bool HasOwnRule(int code) => code is CellCode.LastStone or CellCode.LastVacantStone or CellCode.Snow;

    /// <summary>What a hit does to stones with so many layers, over strong jelly, over jelly and over none.</summary>
    /// <param name="First">The first of their three codes.</param>
    /// <param name="Becomes">The first of the three codes after the hit.</param>
    private sealed record LayerBreak(int First, int Becomes, string? Cover, int Points, StoneBreak Break)
    {
        public IEnumerable<(int Code, StoneHit Hit)> OverEachJelly()
        {
            string?[] jellies = [CellLook.StrongJelly, CellLook.OneJelly, null];
            return jellies.Select((jelly, i) => (First + i, new StoneHit(Becomes + i, Cover, jelly, Points, Break)));
        }
    }
}
