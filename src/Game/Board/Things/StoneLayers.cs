namespace Pelloria.Game;

/// <summary>
/// What a hit does to <see cref="Stones"/>, layer by layer: the code that the cell gets, and what is seen, heard and
/// won.
/// </summary>
internal static class StoneLayers
{
    private const int MostLayers = 4;

    /// <summary>
    /// Stones of so many layers have three codes in a row: over strong jelly, over jelly, and over none. This is the
    /// first of them. For three layers it is 6, so 7 is three layers over jelly.
    /// </summary>
    internal static int CodeOf(int layers) => CellCode.FirstStone + 3 * (MostLayers - layers);

    /// <summary>
    /// The same for cells without a sweet. Only the first code of four layers is never a stone: it means snow, which
    /// breaks in its own way (<see cref="SnowOnBoard"/>).
    /// </summary>
    internal static int VacantCodeOf(int layers) => CellCode.Snow + 3 * (MostLayers - layers);

    /// <summary>Whether a cell of this code has one or two layers, with or without a sweet.</summary>
    internal static bool HasOneOrTwo(int code) =>
        (code >= CodeOf(2) && code <= CellCode.LastStone)
        || (code >= VacantCodeOf(2) && code <= CellCode.LastVacantStone);

    /// <summary>Pictures of three and of two layers.</summary>
    private const string ThreeLayers = "TrippleStoneBlock_T",
        TwoLayers = "Health_2";

    private static readonly LayerBreak[] Breaks =
    [
        new(CodeOf(4), Becomes: CodeOf(3), ThreeLayers, Points: 0, StoneBreak.Wafer),
        new(CodeOf(3), Becomes: CodeOf(2), TwoLayers, Points: 1000, StoneBreak.Wafer),
        new(CodeOf(2), Becomes: CodeOf(1), Cover: null, Points: 1000, StoneBreak.Half),
        new(CodeOf(1), Becomes: CellCode.StrongJelly, Cover: null, Points: 1000, StoneBreak.Full),

        new(VacantCodeOf(4), Becomes: VacantCodeOf(3), ThreeLayers, Points: 0, StoneBreak.Wafer),
        new(VacantCodeOf(3), Becomes: VacantCodeOf(2), TwoLayers, Points: 0, StoneBreak.Wafer),
        new(VacantCodeOf(2), Becomes: VacantCodeOf(1), Cover: null, Points: 0, StoneBreak.Half),
        // The next fall brings a sweet, so the cell gets the code of one that has it.
        new(VacantCodeOf(1), Becomes: CellCode.StrongJelly, Cover: null, Points: 0, StoneBreak.Full),

        // Wafers have three layers and look different, but what is left of them is a stone of two.
        new(CellCode.FirstWafer, Becomes: CodeOf(2), TwoLayers, Points: 0, StoneBreak.Wafer),
        new(CellCode.FirstVacantWafer, Becomes: VacantCodeOf(2), TwoLayers, Points: 0, StoneBreak.Wafer),
    ];

    private static readonly Dictionary<int, StoneHit> HitsByCode = Breaks
        .SelectMany(layer => layer.OverEachJelly())
        .ToDictionary(hit => hit.Code, hit => hit.Hit);

    /// <summary>What a hit does to a cell of this code. Single layers without jelly are not among them.</summary>
    internal static StoneHit HitOn(int code) => HitsByCode[code];

    /// <summary>A row of the table above: what a hit does to stones with so many layers.</summary>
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
