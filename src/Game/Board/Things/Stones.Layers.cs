using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What a hit does to stones, layer by layer: the code that the cell gets, and what is seen, heard and won.
/// </summary>
public sealed partial class Stones
{
    /// <summary>Pictures of three and of two layers.</summary>
    private const string TripleStone = "TrippleStoneBlock_T",
        DoubleStone = "Health_2";

    private const int StonePoints = 1000;

    /// <summary>
    /// Codes of cells with stones. Each is the first of three: over strong jelly, over jelly, and over none. So 6, 7
    /// and 8 are three layers.
    /// </summary>
    internal const int FourLayers = 3,
        ThreeLayers = 6,
        TwoLayers = 9,
        OneLayer = 12;

    /// <summary>The same for cells without a sweet.</summary>
    internal const int FourVacantLayers = 21,
        ThreeVacantLayers = 24,
        TwoVacantLayers = 27,
        OneVacantLayer = 30;

    private static readonly StoneRow[] Layers =
    [
        new(FourLayers, ThreeLayers, TripleStone, Points: 0, StoneBreak.Wafer),
        new(ThreeLayers, TwoLayers, DoubleStone, StonePoints, StoneBreak.Wafer),
        new(TwoLayers, OneLayer, Cover: null, StonePoints, StoneBreak.Half),
        new(OneLayer, CellCode.StrongJelly, Cover: null, StonePoints, StoneBreak.Full),

        new(FourVacantLayers, ThreeVacantLayers, TripleStone, Points: 0, StoneBreak.Wafer),
        new(ThreeVacantLayers, TwoVacantLayers, DoubleStone, Points: 0, StoneBreak.Wafer),
        new(TwoVacantLayers, OneVacantLayer, Cover: null, Points: 0, StoneBreak.Half),
        new(OneVacantLayer, CellCode.StrongJelly, Cover: null, Points: 0, StoneBreak.Full),

        // Wafers look different, but what is left of them is a stone of two layers.
        new(CellCode.FirstThreeLayer, TwoLayers, DoubleStone, Points: 0, StoneBreak.Wafer),
        new(CellCode.FirstVacantThreeLayer, TwoVacantLayers, DoubleStone, Points: 0, StoneBreak.Wafer),
    ];

    /// <summary>
    /// By cell code. Some have rules of their own: <see cref="BreakLastStone"/> and <see cref="BreakVacantPlate"/> take
    /// the last layers without jelly, and what would be four layers over strong jelly is snow.
    /// </summary>
    internal static readonly Dictionary<int, StoneHit> StoneHits = Layers
        .SelectMany(stone => stone.OverEachJelly())
        .Where(hit => hit.Code is not (LastStone or LastVacantStone or CellCode.Snow))
        .ToDictionary(hit => hit.Code, hit => hit.Hit);

    /// <summary>What a hit does to three codes that belong together.</summary>
    /// <param name="First">Of these codes.</param>
    /// <param name="Becomes">The first of the three codes after the hit.</param>
    private sealed record StoneRow(int First, int Becomes, string? Cover, int Points, StoneBreak Break)
    {
        public IEnumerable<(int Code, StoneHit Hit)> OverEachJelly()
        {
            string?[] jellies = [StrongJelly, OneJelly, null];
            return jellies.Select((jelly, i) => (First + i, new StoneHit(Becomes + i, Cover, jelly, Points, Break)));
        }
    }

    /// <param name="Becomes">The code after the hit.</param>
    /// <param name="Cover">New picture of the stones. Without one, the break brings it.</param>
    /// <param name="Jelly">Picture of the jelly beneath; none for a cell without.</param>
    internal readonly record struct StoneHit(int Becomes, string? Cover, string? Jelly, int Points, StoneBreak Break);

    /// <summary>What is seen and heard of a hit.</summary>
    internal enum StoneBreak
    {
        /// <summary>One of two layers breaks.</summary>
        Half,

        /// <summary>The last layer breaks.</summary>
        Full,

        /// <summary>One of three or more layers breaks.</summary>
        Wafer,
    }
}
