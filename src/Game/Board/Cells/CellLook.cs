namespace Pelloria.Game;

/// <summary>
/// How a cell looks when it is laid out, by its <see cref="CellCode"/>, and what it takes to clear it.
/// </summary>
/// <param name="Cover">Picture over the sweet; none when the cell is open.</param>
/// <param name="Jelly">Picture under it.</param>
/// <param name="Hits">Hits that the cover takes.</param>
public readonly record struct CellLook(string? Cover, string? Jelly, int Hits)
{
    public const string StrongJelly = "StrongJelly";
    public const string OneJelly = "Jelly";

    /// <summary>
    /// Stones by their codes. Each has three codes in a row: over strong jelly, over jelly, and over none. Three more
    /// are for cells without a sweet. So 6, 7 and 8 are a stone of three layers, and 24, 25 and 26 the same without a
    /// sweet.
    /// </summary>
    private static readonly (int Filled, int Vacant, string Picture, int Hits)[] Covers =
    [
        (3, 21, "FourthStoneBlock", 4),
        (6, 24, "TrippleStoneBlock_T", 3),
        (9, 27, "Health_2", 2),
        (12, 30, "Health_4", 1),
        (CellCode.FirstThreeLayer, CellCode.FirstVacantThreeLayer, "TripleStoneBlock_T", 3),
    ];

    /// <summary>Stones that look different while a season runs. Easter has none of its own.</summary>
    private static readonly Dictionary<string, string> Themed = new()
    {
        ["Health_2"] = "DoubleStoneBlock_T",
        ["Health_4"] = "SingleStoneBlock_T",
    };

    /// <summary>Codes whose cells begin without a sweet: first and last of each run.</summary>
    private static readonly (int First, int Last)[] Vacant =
    [
        (CellCode.Hole, CellCode.ChocolateFactory), (CellCode.Snow, CellCode.LastVacantStone),
        (CellCode.FirstVacantSpreadJam, CellCode.LastVacantSpreadJam), (CellCode.VacantStrongJelly, CellCode.VacantJelly),
        (CellCode.VacantPlain, CellCode.LastCloud), (CellCode.FirstVacantThreeLayer, CellCode.StarExit),
    ];

    /// <summary>Whether a cell of this code begins with a sweet.</summary>
    public static bool HasSweet(int code) => !Array.Exists(Vacant, run => code >= run.First && code <= run.Last);

    /// <summary>Layers of jelly.</summary>
    public int JellyCount =>
        Jelly switch
        {
            StrongJelly => 2,
            OneJelly => 1,
            _ => 0,
        };

    public static CellLook Of(int code)
    {
        foreach (var (filled, vacant, picture, hits) in Covers)
        {
            var isVacant = code >= vacant && code < vacant + 3;
            var place = code - (isVacant ? vacant : filled);
            if (place is >= 0 and < 3)
                return new CellLook(InSeason(picture), JellyAt(place), hits);
        }

        return code switch
        {
            >= CellCode.FirstSpreadJam and <= CellCode.LastSpreadJam => new CellLook(
                null,
                JellyAt(code - CellCode.FirstSpreadJam),
                0
            ),
            >= CellCode.FirstVacantSpreadJam and <= CellCode.LastVacantSpreadJam => new CellLook(
                null,
                JellyAt(code - CellCode.FirstVacantSpreadJam),
                0
            ),
            >= CellCode.FirstWired and <= CellCode.LastWired => new CellLook(
                "WiredBlock",
                JellyAt(code - CellCode.FirstWired),
                0
            ),
            CellCode.ChocolateFactory => new CellLook("cocolateFactory", null, 0),
            CellCode.Tray => new CellLook("tray", null, 0),
            CellCode.FrozenFruit => new CellLook(null, null, 1),
            CellCode.StrongJelly or CellCode.VacantStrongJelly => new CellLook(null, StrongJelly, 0),
            CellCode.Jelly or CellCode.VacantJelly => new CellLook(null, OneJelly, 0),
            _ => default,
        };
    }

    private static string InSeason(string picture) =>
        UserProfile.AreSeasonsOn && !UserProfile.CurrentSeason.Contains("Easter", StringComparison.Ordinal)
            ? Themed.GetValueOrDefault(picture, picture)
            : picture;

    /// <param name="place">Of a code, in the three that belong together.</param>
    private static string? JellyAt(int place) =>
        place switch
        {
            0 => StrongJelly,
            1 => OneJelly,
            _ => null,
        };
}
