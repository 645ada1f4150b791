namespace Pelloria.Game;

/// <summary>
/// What a hit does to <see cref="Stones"/>: it breaks the top layer, and the jelly below them stays as it is. So two
/// layers over jelly become one layer over jelly, and that becomes jelly.
/// </summary>
internal static class StoneLayers
{
    /// <summary>Pictures of three and of two layers. That of one comes with its <see cref="StoneBreak"/>.</summary>
    private const string ThreeLayers = "TrippleStoneBlock_T",
        TwoLayers = "Health_2";

    /// <summary>What can lie below stones, in the order of their codes (<see cref="StoneCode"/>).</summary>
    private static readonly string?[] Jellies = [CellLook.StrongJelly, CellLook.OneJelly, null];

    /// <summary>What a hit does to so many layers, whatever jelly lies below them.</summary>
    /// <param name="Code">Of their cells, over strong jelly.</param>
    /// <param name="Becomes">What is left of them, over strong jelly, too.</param>
    /// <param name="Cover">The new picture of the stones; null if <see cref="StoneBreaks"/> shows what is left.</param>
    private sealed record LayerBreak(int Code, int Becomes, StoneBreak Break, string? Cover = null, int Points = 0);

    private static readonly LayerBreak[] Breaks =
    [
        // Over a sweet.
        new(StoneCode.Four, Becomes: StoneCode.Three, StoneBreak.UpperLayer, ThreeLayers),
        // Stars follow from these points: "LevelWorkshop --tune" finds them anew.
        new(StoneCode.Three, Becomes: StoneCode.Two, StoneBreak.UpperLayer, TwoLayers, Points: 1000),
        new(StoneCode.Two, Becomes: StoneCode.One, StoneBreak.Half, Points: 1000),
        new(StoneCode.One, Becomes: CellCode.StrongJelly, StoneBreak.Full, Points: 1000),
        // Over a vacant cell. The last one leaves a cell with a sweet, for the next fall brings one.
        new(StoneCode.VacantFour, Becomes: StoneCode.VacantThree, StoneBreak.UpperLayer, ThreeLayers),
        new(StoneCode.VacantThree, Becomes: StoneCode.VacantTwo, StoneBreak.UpperLayer, TwoLayers),
        new(StoneCode.VacantTwo, Becomes: StoneCode.VacantOne, StoneBreak.Half),
        new(StoneCode.VacantOne, Becomes: CellCode.StrongJelly, StoneBreak.Full),
        // Wafers look different, but what is left of them are two stones. help_wafers says "three bites thick".
        new(CellCode.FirstWafer, Becomes: StoneCode.Two, StoneBreak.UpperLayer, TwoLayers),
        new(CellCode.FirstVacantWafer, Becomes: StoneCode.VacantTwo, StoneBreak.UpperLayer, TwoLayers),
    ];

    /// <summary>Hits until nothing of a cover is left. Covers that are no stones take none.</summary>
    /// <param name="code">Of its cell, over strong jelly.</param>
    internal static int CountHits(int code) =>
        Array.Find(Breaks, row => row.Code == code) is { } hit ? 1 + CountHits(hit.Becomes) : 0;

    /// <param name="code">
    /// Any but that of a single layer without jelly below it. There nothing is left, and <see cref="Stones"/> looks
    /// after the cell.
    /// </param>
    internal static StoneHit HitOn(int code)
    {
        var found = Breaks.First(row => code >= row.Code && code < row.Code + Jellies.Length);
        var jelly = code - found.Code;
        return new StoneHit(found.Becomes + jelly, found.Cover, Jellies[jelly], found.Points, found.Break);
    }
}
