namespace Pelloria.Game;

/// <summary>
/// How a cell looks when it is laid out, by its <see cref="CellCode"/>, and what it takes to clear it.
/// </summary>
/// <param name="Cover">Picture over the sweet; none when the cell is open.</param>
/// <param name="Jelly">Picture under it.</param>
/// <param name="Hits">Hits that the cover takes.</param>
public readonly record struct CellLook(string? Cover = null, string? Jelly = null, int Hits = 0)
{
    public const string StrongJelly = "StrongJelly";
    public const string OneJelly = "Jelly";

    /// <summary>Pictures of stones. That of a wafer has nearly the same name as that of a stone of three.</summary>
    private const string StoneOfThree = "TrippleStoneBlock_T",
        StoneOfTwo = "Health_2",
        StoneOfOne = "Health_4",
        WaferOfThree = "TripleStoneBlock_T";

    /// <summary>
    /// What lies under a cover. Most covers have three codes in a row, one for each of these. So wire, which begins at
    /// 39, has 39 over strong jelly, 40 over jelly, and 41 over none.
    /// </summary>
    private static readonly string?[] JellyUnderCovers = [StrongJelly, OneJelly, null];

    /// <summary>These covers, with the first code of their three.</summary>
    private static readonly CoverCodes[] Covers =
    [
        new(StoneCode.Four, StoneCode.VacantFour, "FourthStoneBlock", Hits: 4),
        new(StoneCode.Three, StoneCode.VacantThree, StoneOfThree, Hits: 3),
        new(StoneCode.Two, StoneCode.VacantTwo, StoneOfTwo, Hits: 2),
        new(StoneCode.One, StoneCode.VacantOne, StoneOfOne, Hits: 1),
        new(CellCode.FirstWafer, CellCode.FirstVacantWafer, WaferOfThree, Hits: 3),
        new(CellCode.FirstWired, FirstVacant: null, "WiredBlock"),
        // Jam is drawn by its own parts.
        new(CellCode.FirstSpreadJam, CellCode.FirstVacantSpreadJam, Picture: null),
    ];

    /// <param name="First">For cells with a sweet.</param>
    /// <param name="FirstVacant">For cells without a sweet; null if there are none.</param>
    private sealed record CoverCodes(int First, int? FirstVacant, string? Picture, int Hits = 0)
    {
        /// <returns>The place of the code in <see cref="JellyUnderCovers"/>; null if it stands for another
        /// cover.</returns>
        internal int? PlaceOf(int code) => PlaceAfter(First, code) ?? PlaceAfter(FirstVacant, code);

        private static int? PlaceAfter(int? first, int code)
        {
            var place = code - first;
            return place is 0 or 1 or 2 ? place : null;
        }
    }

    /// <summary>Stones that look different while a season runs. Easter has none of its own.</summary>
    private static readonly Dictionary<string, string> PicturesInSeason = new()
    {
        [StoneOfTwo] = "DoubleStoneBlock_T",
        [StoneOfOne] = "SingleStoneBlock_T",
    };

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
        foreach (var cover in Covers)
            if (cover.PlaceOf(code) is { } place)
                return new CellLook(InSeason(cover.Picture), JellyUnderCovers[place], cover.Hits);

        return code switch
        {
            CellCode.ChocolateFactory => new CellLook("cocolateFactory"),
            CellCode.TrayOrWeb => new CellLook("tray"),
            CellCode.FrozenFruit => new CellLook(Hits: 1),
            CellCode.StrongJelly or CellCode.VacantStrongJelly => new CellLook(Jelly: StrongJelly),
            CellCode.Jelly or CellCode.VacantJelly => new CellLook(Jelly: OneJelly),
            _ => default,
        };
    }

    private static string? InSeason(string? picture)
    {
        if (picture is null || !Seasons.AreOn)
            return picture;
        var isEaster = Seasons.Current.Contains("Easter", StringComparison.Ordinal);
        return isEaster ? picture : PicturesInSeason.GetValueOrDefault(picture, picture);
    }
}
