namespace Pelloria.Game;

/// <summary>
/// How a cell looks when it is laid out, by its <see cref="CellCode"/>, and what it adds to the goals of jelly and
/// stones.
/// </summary>
/// <param name="Cover">Picture over the sweet; none when the cell is open.</param>
/// <param name="Jelly">Picture under it.</param>
/// <param name="Hits">
/// Hits that the cell adds to the goal of stones; 0 for covers that do not count, such as wire.
/// </param>
public readonly record struct CellLook(string? Cover = null, string? Jelly = null, int Hits = 0)
{
    public const string StrongJelly = "StrongJelly";
    public const string OneJelly = "Jelly";

    /// <summary>Stones of one and of two layers. They look different while a season runs.</summary>
    private const string OneStone = "Health_4",
        TwoStones = "Health_2";

    /// <summary>These two pictures really differ by one letter.</summary>
    private const string ThreeStones = "TrippleStoneBlock_T",
        Wafer = "TripleStoneBlock_T";

    /// <summary>Codes that are not here have no cover, or one that another class draws.</summary>
    private static readonly Dictionary<int, CellLook> Looks = new([
        .. Stones(StoneCode.One, StoneCode.VacantOne, OneStone),
        .. Stones(StoneCode.Two, StoneCode.VacantTwo, TwoStones),
        .. Stones(StoneCode.Three, StoneCode.VacantThree, ThreeStones),
        .. Stones(StoneCode.Four, StoneCode.VacantFour, "FourthStoneBlock"),
        .. Stones(CellCode.FirstWafer, CellCode.FirstVacantWafer, Wafer),
        .. OverEachJelly(CellCode.FirstWired, "WiredBlock"),
        // Jam is drawn by its own parts.
        .. OverEachJelly(CellCode.FirstSpreadJam, cover: null),
        .. OverEachJelly(CellCode.FirstVacantSpreadJam, cover: null),
        new(CellCode.ChocolateFactory, new CellLook("cocolateFactory")),
        new(CellCode.TrayOrWeb, new CellLook("tray")),
        new(CellCode.FrozenFruit, new CellLook(Hits: 1)),
        new(CellCode.StrongJelly, new CellLook(Jelly: StrongJelly)),
        new(CellCode.VacantStrongJelly, new CellLook(Jelly: StrongJelly)),
        new(CellCode.Jelly, new CellLook(Jelly: OneJelly)),
        new(CellCode.VacantJelly, new CellLook(Jelly: OneJelly)),
    ]);

    /// <summary>They look the same over a sweet and over a vacant cell.</summary>
    private static IEnumerable<KeyValuePair<int, CellLook>> Stones(int code, int vacantCode, string cover) =>
        [.. OverEachJelly(code, cover), .. OverEachJelly(vacantCode, cover)];

    /// <summary>
    /// Most covers have three codes in a row. So wire, which begins at 39, has 39 over strong jelly, 40 over jelly, and
    /// 41 over none.
    /// </summary>
    private static IEnumerable<KeyValuePair<int, CellLook>> OverEachJelly(int firstCode, string? cover)
    {
        var hits = StoneLayers.CountHits(firstCode);
        return
        [
            new(firstCode, new CellLook(cover, StrongJelly, hits)),
            new(firstCode + 1, new CellLook(cover, OneJelly, hits)),
            new(firstCode + 2, new CellLook(cover, Jelly: null, hits)),
        ];
    }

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
        var look = Looks.GetValueOrDefault(code);
        return look with { Cover = InSeason(look.Cover) };
    }

    private static string? InSeason(string? cover)
    {
        var looksDifferent = cover is OneStone or TwoStones && Seasons.AreOn;
        // Easter has no stones of its own.
        if (!looksDifferent || Seasons.Current.Contains("Easter", StringComparison.Ordinal))
            return cover;
        return cover == OneStone ? "SingleStoneBlock_T" : "DoubleStoneBlock_T";
    }
}
