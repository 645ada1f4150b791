using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Ice bags, also called colour diamonds: they collect their colour, sink cell by cell and leave through an exit.</summary>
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
            new(OrderId.IceBag, "special-object", board => ref board.IceBags.IceBagCount, board => ref board.IceBags.IceBagText)
            {
                Asks = LevelId.IceBags,
                RocketsSeek = PieceKind.IceBag,
            },
        ],
    };

    /// <summary>The counts of a bag for which the level lists none, and of one from the top once the list is used up.</summary>
    private const string UsualRuns = "4,5,6,7,8,9,10", RunOfLaterBags = "3";

    private const char BetweenBags = '@';

    /// <summary>Columns where ice bags of colours 1 to 7 may enter.</summary>
    private readonly List<int> blueBagEntryColumns = [], orangeBagEntryColumns = [], purpleBagEntryColumns = [],
        yellowBagEntryColumns = [], greenBagEntryColumns = [], redBagEntryColumns = [],
        pinkBagEntryColumns = [];

    /// <summary>Where any of them enters, and into which columns they are sent.</summary>
    internal readonly List<int> IceBagEntryColumns = [], IceBagExitColumns = [];

    /// <summary>Cells where they leave the board.</summary>
    internal readonly List<Cell> IceBagExits = [];

    /// <summary>Each entry holds several counts joined by "@".</summary>
    private readonly List<string> iceBagCounts = [];

    public readonly List<SceneObject> IceBagsOnBoard = [];

    internal readonly List<int> IceBagColoursOnBoard = [];

    /// <summary>By their codes: cells below which a sinking bag looks no further.</summary>
    private readonly List<int> codesThatStopBags =
    [
        9, 10, 11, 12, 13, 14, 27, 28, 29, 30, 31, 32, CellCode.FirstWired, 40, CellCode.LastWired,
        CellCode.VacantPlain, CellCode.Tray, CellCode.DoubleWeb, CellCode.FirstCloud, 51, CellCode.LastCloud,
        CellCode.FirstThreeLayer, 54, CellCode.LastThreeLayer, CellCode.FirstVacantThreeLayer, 57,
        CellCode.LastVacantThreeLayer,
    ];

    /// <summary>A bag has gone on since the player was last shown a hint.</summary>
    private bool hasIceBagMoved;

    public int IceBagCount;
    internal TextView? IceBagText;

    internal void Read(LevelDocument level, LevelContents contents)
    {
        if (!level.Has("ColorDiamond")) return;
        var runs = level.Texts("ColorDiamond", BetweenBags);
        for (var i = 0; i < contents.CountThings(LevelId.IceBags); i++) iceBagCounts.Add(i < runs.Count && runs[i].Length > 0 ? runs[i] : DefaultCount);
    }

    /// <param name="entries">The columns by the name of a colour.</param>
    internal void SetExits(List<Cell> exits, Func<string, List<int>> entries)
    {
        IceBagExits.AddRange(exits);
        (string Colour, List<int> Columns)[] all =
        [
            ("Blue", blueBagEntryColumns), ("Orange", orangeBagEntryColumns), ("Purple", purpleBagEntryColumns), ("Yellow", yellowBagEntryColumns),
            ("Green", greenBagEntryColumns), ("Red", redBagEntryColumns), ("Pink", pinkBagEntryColumns),
        ];
        foreach (var (colour, columns) in all)
        {
            columns.AddRange(entries(colour));
            IceBagEntryColumns.AddRange(columns);
        }
    }

    /// <summary>From now on a bag is sent into the column of an exit.</summary>
    internal void NoteExits() => IceBagExitColumns.AddRange(IceBagExits.Select(cell => cell.Column));

    private bool CanEnter(Cell cell, int colour) =>
        cell.Row == 0 && (Board.FromTop.IsIceBagForced || EntriesOf(colour).Contains(cell.Column));

    private List<int> EntriesOf(int colour) => colour switch
    {
        1 => blueBagEntryColumns,
        2 => orangeBagEntryColumns,
        3 => purpleBagEntryColumns,
        4 => yellowBagEntryColumns,
        5 => greenBagEntryColumns,
        6 => redBagEntryColumns,
        _ => pinkBagEntryColumns,
    };

    /// <summary>An ice bag asks for one count after the other. What is used up of them reads "0".</summary>
    public void Make(SceneObject piece, int colour, bool fromTop, string counter)
    {
        Recolour(piece, colour);
        var plain = piece.PlainName();
        IceBagColoursOnBoard.AddOnce(piece.Colour());
        var (shown, left, all) = RunsOf(fromTop ? FromTopId.IceBags + piece.Colour() - 1 : null, counter);
        var number = Goals.ShowRemaining(piece, shown, -0.01f).Object;
        number.Name = ShownNumber;
        var check = AddPart(number, "GamePlay/check", Check, -CountCorner with { Z = -0.001f });
        if (check != null)
        {
            SetPicture(check, plain + "_Check");
            check.SetActive(false);
        }

        Remember(piece, Need, shown);
        Remember(piece, Total, DefaultCount);
        Remember(piece, "array", left);
        Remember(piece, "arrayDefault", all);
        SetPicture(piece, plain + "_Diamond");
        piece.Name = plain + ",diamond";
        piece.SetKind(PieceKind.IceBag);
        IceBagsOnBoard.Add(piece);
        ResetPieceScale(piece);
    }

    /// <summary>The count to show, the counts that follow it, and all of them.</summary>
    private (string Shown, string Left, string All) RunsOf(int? fromTop, string given)
    {
        string runs;
        if (fromTop is { } id)
        {
            if (Board.FromTop.TakeCounts(id, BetweenBags, RunOfLaterBags) is not { } row) return (DefaultCount, UsualRuns, UsualRuns);
            runs = row;
        }
        else if (given != CountFromLevel) return (given, UsualRuns, UsualRuns);
        else if (iceBagCounts.Count == 0) return (DefaultCount, UsualRuns, UsualRuns);
        else
        {
            runs = iceBagCounts[0];
            iceBagCounts.RemoveAt(0);
        }

        var counts = runs.Split(',', '-');
        var next = Array.FindIndex(counts, count => count.ToIntOrDefault(0) > 0);
        if (next < 0) return (DefaultCount, UsualRuns, UsualRuns);
        var shown = counts[next];
        counts[next] = "0";
        return (shown, string.Join(',', counts), runs);
    }

    internal void Feed(SceneObject piece)
    {
        if (IceBagsOnBoard.Count == 0) return;
        Serve(Needing(IceBagsOnBoard, bag => bag.Colour() == piece.Colour()), Sweets.UnitsOf(piece), (bag, left, needs) =>
        {
            bag.SetCount(Need, needs);
            if (SmallCopy(piece, FlightDepth, themed: true) is not { } copy) return;
            PendingFlights.Add(copy);
            SendInto(copy, bag.Position with { Z = FlightDepth }, 0.7f, 0.5f, 0,
                () => LandInBag(new FlightArrival(copy, bag == null ? null : bag.Find(ShownNumber), null, left)));
        });
    }

    /// <summary>A sweet has reached its bag. With the last one of a run the bag goes on, or at an exit it leaves the board.</summary>
    private void LandInBag(FlightArrival arrival)
    {
        if (Board.Collectors.NoteSplash()) StartClip(BoardClips.Instance.CollectorSplash);
        var number = arrival.Target == null ? null : arrival.Target.Get<TextView>();
        if (number != null) ShowCount(number, number.Text.ToIntOrDefault(0) - Math.Max(arrival.Count, 1));
        if (arrival.FlyingCopy == null) return;
        PendingFlights.Land(arrival.FlyingCopy);
        ParticleSpawner.ParticlePool.Despawn(arrival.FlyingCopy);
    }

    internal void ReadExits(LevelDocument document) =>
        SetExits(Board.FromTop.ExitCells(document, "ColorDiamondExitCol"), colour => Board.FromTop.EntryColumns(document, colour + "DiamondEntryCol"));

    internal void MarkExits()
    {
        foreach (var cell in IceBagExits)
            if (!Board.Teleports.IsTeleportEntry(cell)) CellMaker.AddMark("Prefabs/GamePlay/Fish_Trempoline2", cell, null, new Vector3(0, -0.48f, -1));
    }
}
