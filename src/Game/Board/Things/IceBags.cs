using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Ice bags, which players see as diamonds. Each has a colour and a number, which falls with every sweet of that colour
/// that is cleared anywhere. At zero the bag sinks by one cell and shows its next number. On an exit it flies to its
/// goal instead. IceBags.Ways.cs has these ways.
/// </summary>
public sealed partial class IceBags : ThingOnBoard
{
    internal static ThingRules Row => new(Post | Heavy | BlocksIceBags | Shields | BlocksCandyBags | KeepsStonesOff)
    {
        Forms =
        [
            new(LevelId.IceBags, "Candy_{c}_Diamond", at => at.Board.IceBags.Make(
                at.Piece, at.Colour, at.IsFromTop, at.Count is { } count ? Digits(count) : CountFromLevel))
            {
                HasColours = true,
                CellColour = CellColour.First,
                FromTop = [FromTopKind.One(FromTopId.IceBags) with { Fits = at => at.Board.IceBags.CanEnter(at.Cell, at.Colour) }],
            },
        ],
        Orders =
        [
            new(OrderId.IceBag, "special-object", board => ref board.IceBags.collectedIceBags, board => ref board.IceBags.iceBagText)
            {
                Asks = LevelId.IceBags,
                RocketsSeek = PieceKind.IceBag,
            },
        ],
    };

    /// <summary>The numbers that a bag shows one after the other, if the level lists none for it.</summary>
    private const string UsualCounts = "4,5,6,7,8,9,10";

    /// <summary>The only number of a bag from the top, once the level's list for these is used up.</summary>
    private const string CountOfLaterBags = "3";

    /// <summary>In the level, between the numbers of one bag and those of the next.</summary>
    private const char BetweenBags = '@';

    /// <summary>
    /// Hidden texts of a bag: the numbers that it still has to show, with "0" for each one that is used up, and all of
    /// them.
    /// </summary>
    private const string CountsToCome = "array",
        AllCounts = "arrayDefault";

    /// <summary>How the level calls the colours from 1 on.</summary>
    private static readonly string[] ColourNames = ["Blue", "Orange", "Purple", "Yellow", "Green", "Red", "Pink"];

    /// <summary>Columns where bags of each colour may enter at the top.</summary>
    private readonly List<int> blueBagEntryColumns = [],
        orangeBagEntryColumns = [],
        purpleBagEntryColumns = [],
        yellowBagEntryColumns = [],
        greenBagEntryColumns = [],
        redBagEntryColumns = [],
        pinkBagEntryColumns = [];

    /// <summary>Cells where bags leave the board.</summary>
    private readonly List<Cell> exits = [];

    /// <summary>Whether a missing bag is replaced: only after the first sweets have fallen into place.</summary>
    private bool areMissingBagsReplaced;

    /// <summary>
    /// What the level says of the bags that it places, and that have not been made yet: the numbers of each, such as
    /// "3-7".
    /// </summary>
    private readonly List<string> iceBagCounts = [];

    public readonly List<SceneObject> IceBagsOnBoard = [];

    /// <summary>The colours of these bags, in the order in which they came.</summary>
    private readonly List<int> coloursOnBoard = [];

    /// <summary>
    /// Codes of cells below which a sinking bag looks no further, although they hold nothing at the moment.
    /// </summary>
    private static readonly HashSet<int> CodesThatStopBags =
    [
        // Stones of two layers and of one, over a sweet and over none.
        9, 10, 11, 12, 13, 14,
        27, 28, 29, 30, 31, 32,
        .. CodesBetween(CellCode.FirstWired, CellCode.LastWired),
        CellCode.VacantPlain,
        CellCode.Tray,
        CellCode.DoubleWeb,
        .. CodesBetween(CellCode.FirstCloud, CellCode.LastCloud),
        .. CodesBetween(CellCode.FirstThreeLayer, CellCode.LastThreeLayer),
        .. CodesBetween(CellCode.FirstVacantThreeLayer, CellCode.LastVacantThreeLayer),
    ];

    private static IEnumerable<int> CodesBetween(int first, int last) => Enumerable.Range(first, last - first + 1);

    /// <summary>
    /// A bag has moved since the last hint. The next hint then comes a little later, so that players see first where
    /// the bag is now.
    /// </summary>
    private bool hasIceBagMoved;

    private int collectedIceBags;
    private TextView? iceBagText;

    internal IReadOnlyList<int> ColoursOnBoard => coloursOnBoard;

    internal void Read(LevelDocument level, LevelContents contents)
    {
        if (!level.Has("ColorDiamond"))
            return;
        var listed = level.Texts("ColorDiamond", BetweenBags);
        for (var i = 0; i < contents.CountThings(LevelId.IceBags); i++)
            iceBagCounts.Add(i < listed.Count && listed[i].Length > 0 ? listed[i] : DefaultCount);
    }

    internal void ReadExits(LevelDocument document)
    {
        exits.AddRange(Board.FromTop.ExitCells(document, "ColorDiamondExitCol"));
        for (var colour = 1; colour <= ColourNames.Length; colour++)
            EntriesOf(colour)
                .AddRange(Board.FromTop.EntryColumns(document, ColourNames[colour - 1] + "DiamondEntryCol"));
    }

    internal void MarkExits()
    {
        foreach (var cell in exits)
            if (!Board.Teleports.IsTeleportEntry(cell))
                AddPart(cell.Tile, "Prefabs/GamePlay/Fish_Trempoline2", Exit, new Vector3(0, -0.48f, -1));
    }

    // ---- From the top ----

    internal void ReplaceMissingBags() => areMissingBagsReplaced = true;

    /// <summary>No bag is left, and one that enters in this column can sink down to an exit.</summary>
    internal bool AreMissedIn(int column) =>
        areMissingBagsReplaced
        && IceBagsOnBoard.Count == 0
        && exits.Exists(cell => cell.Column == column)
        && Enumerable.Range(1, ColourNames.Length).Any(colour => EntriesOf(colour).Contains(column));

    private bool CanEnter(Cell cell, int colour) =>
        cell.Row == 0 && (Board.FromTop.IsIceBagForced || EntriesOf(colour).Contains(cell.Column));

    private List<int> EntriesOf(int colour) =>
        colour switch
        {
            1 => blueBagEntryColumns,
            2 => orangeBagEntryColumns,
            3 => purpleBagEntryColumns,
            4 => yellowBagEntryColumns,
            5 => greenBagEntryColumns,
            6 => redBagEntryColumns,
            _ => pinkBagEntryColumns,
        };

    // ---- Making ----

    /// <param name="counter">The first number that the bag shows; <see cref="CountFromLevel"/> takes what the level
    /// lists.</param>
    public void Make(SceneObject piece, int colour, bool fromTop, string counter)
    {
        Recolour(piece, colour);
        var plain = piece.PlainName();
        coloursOnBoard.AddOnce(piece.Colour());
        var (shown, toCome, all) = CountsOf(fromTop ? FromTopId.IceBags + piece.Colour() - 1 : null, counter);
        var number = ShowCountOn(piece, shown, -0.01f).Object;
        number.Name = ShownNumber;
        var check = AddPart(number, "GamePlay/check", Check, -CountCorner with { Z = -0.001f });
        if (check != null)
        {
            SetPicture(check, plain + "_Check");
            check.SetActive(false);
        }

        Remember(piece, Need, shown);
        Remember(piece, Total, Counting);
        Remember(piece, CountsToCome, toCome);
        Remember(piece, AllCounts, all);
        SetPicture(piece, plain + "_Diamond");
        piece.Name = plain + ",diamond";
        piece.SetKind(PieceKind.IceBag);
        IceBagsOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    /// <param name="fromTop">The id of a bag that enters from the top; none for one that stands on the board as the
    /// level begins.</param>
    /// <param name="given">The number to show, or <see cref="CountFromLevel"/>.</param>
    private (string Shown, string ToCome, string All) CountsOf(int? fromTop, string given)
    {
        if (fromTop is null && given != CountFromLevel)
            return (given, UsualCounts, UsualCounts);
        var listed = fromTop is { } id
            ? Board.FromTop.TakeCountsOfBag(id, BetweenBags, CountOfLaterBags)
            : TakeCountsOfLevel();
        if (listed is null)
            return (DefaultCount, UsualCounts, UsualCounts);

        var counts = listed.Split(',', '-');
        var next = Array.FindIndex(counts, count => count.ToIntOrDefault(0) > 0);
        if (next < 0)
            return (DefaultCount, UsualCounts, UsualCounts);
        var shown = counts[next];
        counts[next] = "0";
        return (shown, string.Join(',', counts), listed);
    }

    private string? TakeCountsOfLevel()
    {
        if (iceBagCounts.Count == 0)
            return null;
        var first = iceBagCounts[0];
        iceBagCounts.RemoveAt(0);
        return first;
    }

    // ---- Sweets for the bags ----

    /// <summary>A sweet has been cleared. It flies to the bag of its colour that needs the fewest.</summary>
    internal void Feed(SceneObject piece)
    {
        if (IceBagsOnBoard.Count == 0)
            return;
        Serve(
            Needing(IceBagsOnBoard, bag => bag.Colour() == piece.Colour()),
            Sweets.UnitsOf(piece),
            (bag, left, needs) =>
            {
                bag.SetCount(Need, needs);
                if (SmallCopy(piece, FlightDepth, themed: true) is not { } copy)
                    return;
                PendingFlights.Add(copy);
                SendInto(copy, bag.Position with { Z = FlightDepth }, 0.7f, 0.5f, 0, () =>
                    LandInBag(new FlightArrival(copy, bag == null ? null : bag.Find(ShownNumber), left))
                );
            }
        );
    }

    /// <param name="arrival">Its target is the number on the bag.</param>
    private void LandInBag(FlightArrival arrival)
    {
        if (Board.Collectors.TakeSharedSplash())
            StartClip(BoardClips.Instance.CollectorSplash);
        var number = arrival.Target == null ? null : arrival.Target.Get<TextView>();
        if (number != null)
            ShowCount(number, number.Text.ToIntOrDefault(0) - Math.Max(arrival.Count, 1));
        if (arrival.FlyingCopy == null)
            return;
        PendingFlights.Land(arrival.FlyingCopy);
        ParticleSpawner.ParticlePool.Despawn(arrival.FlyingCopy);
    }
}
