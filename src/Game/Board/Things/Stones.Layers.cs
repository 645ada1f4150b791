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
    /// What a hit does to stones, by the first of their three codes: over strong jelly, over jelly, over none. So 6, 7
    /// and 8 are three layers, and become 9, 10 and 11.
    /// </summary>
    private static readonly StoneRow[] Layers =
    [
        // Over a sweet, from four layers to one.
        new(3, 6, TripleStone, 0, StoneBreak.Wafer),
        new(6, 9, DoubleStone, StonePoints, StoneBreak.Wafer),
        new(9, 12, null, StonePoints, StoneBreak.Half),
        new(12, CellCode.StrongJelly, null, StonePoints, StoneBreak.Full),
        // Over no sweet.
        new(21, 24, TripleStone, 0, StoneBreak.Wafer),
        new(24, 27, DoubleStone, 0, StoneBreak.Wafer),
        new(27, 30, null, 0, StoneBreak.Half),
        new(30, CellCode.StrongJelly, null, 0, StoneBreak.Full),
        // Wafers of three layers, over a sweet and over none.
        new(53, 9, DoubleStone, 0, StoneBreak.Wafer),
        new(56, 27, DoubleStone, 0, StoneBreak.Wafer),
    ];

    /// <summary>
    /// By cell code. Some have rules of their own: <see cref="BreakLastStone"/> and <see cref="BreakVacantPlate"/> take
    /// the last layers without jelly, and what would be four layers over strong jelly is snow.
    /// </summary>
    internal static readonly Dictionary<int, StoneHit> StoneHits = Layers
        .SelectMany(stone => new[] { stone.Over(0, StrongJelly), stone.Over(1, OneJelly), stone.Over(2, null) })
        .Where(hit => hit.Code is not (LastStone or LastVacantStone or CellCode.Snow))
        .ToDictionary(hit => hit.Code, hit => hit.Hit);

    /// <param name="Becomes">The first of the three codes after the hit.</param>
    private sealed record StoneRow(int First, int Becomes, string? Cover, int Points, StoneBreak Break)
    {
        /// <param name="place">Of a code, in the three that belong together.</param>
        public (int Code, StoneHit Hit) Over(int place, string? jelly) =>
            (First + place, new StoneHit(Becomes + place, Cover, jelly, Points, Break));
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
