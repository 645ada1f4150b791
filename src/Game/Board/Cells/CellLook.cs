namespace Pelloria.Game;

/// <summary>How a cell of a code looks at the start, and what it takes to clear it.</summary>
/// <param name="Cover">Picture over the sweet; none when the cell is open.</param>
/// <param name="Jelly">Picture under it.</param>
/// <param name="Hits">Hits that the cover takes.</param>
public readonly record struct CellLook(string? Cover, string? Jelly, int Hits)
{
    public const string StrongJelly = "StrongJelly";
    public const string OneJelly = "Jelly";

    /// <summary>
    /// Covers by their first code. Each has three codes in a row: over strong jelly, over jelly, over none; and three
    /// more for cells without a sweet.
    /// </summary>
    private static readonly (int Filled, int Vacant, string Picture, int Hits)[] Covers =
    [
        (3, 21, "FourthStoneBlock", 4),
        (6, 24, "TrippleStoneBlock_T", 3),
        (9, 27, "Health_2", 2),
        (12, 30, "Health_4", 1),
        (CellCode.FirstThreeLayer, CellCode.FirstVacantThreeLayer, "TripleStoneBlock_T", 3),
    ];

    /// <summary>Layers of jelly.</summary>
    public int JellyCount => Jelly switch
    {
        StrongJelly => 2,
        OneJelly => 1,
        _ => 0,
    };

    public static CellLook Of(int code)
    {
        foreach (var (filled, vacant, picture, hits) in Covers)
        {
            var place = code >= vacant && code < vacant + 3 ? code - vacant : code - filled;
            if (place is >= 0 and < 3) return new CellLook(picture, JellyAt(place), hits);
        }

        return code switch
        {
            CellCode.StrongJelly or CellCode.VacantStrongJelly => new CellLook(null, StrongJelly, 0),
            CellCode.Jelly or CellCode.VacantJelly => new CellLook(null, OneJelly, 0),
            _ => default,
        };
    }

    private static string? JellyAt(int place) => place switch
    {
        0 => StrongJelly,
        1 => OneJelly,
        _ => null,
    };
}
