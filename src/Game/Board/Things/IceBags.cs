using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Ice bags, also called colour diamonds: they collect their colour, sink cell by cell and leave through an exit.</summary>
public sealed partial class IceBags : ThingOnBoard
{
    internal static Thing Row => new(Post | Heavy | BlocksIceBags | Shields | BlocksCandyBags | KeepsStonesOff)
    {
        Forms =
        [
            new(LevelId.ColourDiamonds, "Candy_{c}_Diamond", at => at.Board.IceBags.GenerateColorDiamondCandy(
                at.Candy, at.Colour, at.IsFromTop, at.Count is { } count ? Digits(count) : CountFromLevel))
            {
                HasColours = true,
                CellColour = CellColour.First,
                FromTop = [FromTopKind.One(FromTopId.ColourDiamonds) with { Fits = at => at.Board.IceBags.CanEnter(at.Cell, at.Colour) }],
            },
        ],
        Orders =
        [
            new(OrderId.ColourDiamond, "special-object", board => ref board.IceBags.colorDiamondCounter, board => ref board.IceBags.colDiamondTxt)
            {
                Asks = LevelId.ColourDiamonds,
                RocketsSeek = ObjectKind.ColourDiamond,
            },
        ],
    };

    /// <summary>The counts of a bag for which the level lists none, and of one from the top once the list is used up.</summary>
    private const string UsualRuns = "4,5,6,7,8,9,10", RunOfLaterBags = "3";

    private const char BetweenBags = '@';

    /// <summary>Columns where colour diamonds of colours 1 to 7 may enter.</summary>
    private readonly List<int> blueDiamondEntryColumns = [], orangeDiamondEntryColumns = [], purpleDiamondEntryColumns = [],
        yellowDiamondEntryColumns = [], greenDiamondEntryColumns = [], redDiamondEntryColumns = [],
        pinkDiamondEntryColumns = [];

    /// <summary>Where any of them enters, and into which columns they are sent.</summary>
    internal readonly List<int> IceBagEntryColumns = [], IceBagExitColumns = [];

    /// <summary>Cells where they leave the board.</summary>
    internal readonly List<BlockManager> colorDiamondExitColumns = [];

    /// <summary>Each entry holds several counts joined by "@".</summary>
    private readonly List<string> ColorDiamondCountList = [];

    public readonly List<SceneObject> colorDiamondContainer = [];

    /// <summary>Colours of all that were made, and of those that are on the board.</summary>
    private readonly List<int> IcebagColors = [];

    internal readonly List<int> IcebagColorsForPlusOne = [];

    /// <summary>By their codes: cells below which a sinking bag looks no further.</summary>
    private readonly List<int> BlocksToCheck =
    [
        9, 10, 11, 12, 13, 14, 27, 28, 29, 30, 31, 32, CellCode.FirstWired, 40, CellCode.LastWired,
        CellCode.VacantPlain, CellCode.Tray, CellCode.DoubleWeb, CellCode.FirstCloud, 51, CellCode.LastCloud,
        CellCode.FirstThreeLayer, 54, CellCode.LastThreeLayer, CellCode.FirstVacantThreeLayer, 57,
        CellCode.LastVacantThreeLayer,
    ];

    /// <summary>A bag has gone on since the player was last shown a hint.</summary>
    private bool iceBagReplaced;

    public int colorDiamondCounter;
    internal TextView? colDiamondTxt;

    internal void Read(LevelDocument level, LevelContents contents)
    {
        if (!level.Has("ColorDiamond")) return;
        var runs = level.Texts("ColorDiamond", BetweenBags);
        for (var i = 0; i < contents.CountThings(LevelId.ColourDiamonds); i++) ColorDiamondCountList.Add(i < runs.Count && runs[i].Length > 0 ? runs[i] : DefaultCount);
    }

    /// <param name="entries">The columns by the name of a colour.</param>
    internal void SetExits(List<BlockManager> exits, Func<string, List<int>> entries)
    {
        colorDiamondExitColumns.AddRange(exits);
        (string Colour, List<int> Columns)[] all =
        [
            ("Blue", blueDiamondEntryColumns), ("Orange", orangeDiamondEntryColumns), ("Purple", purpleDiamondEntryColumns), ("Yellow", yellowDiamondEntryColumns),
            ("Green", greenDiamondEntryColumns), ("Red", redDiamondEntryColumns), ("Pink", pinkDiamondEntryColumns),
        ];
        foreach (var (colour, columns) in all)
        {
            columns.AddRange(entries(colour));
            IceBagEntryColumns.AddRange(columns);
        }
    }

    /// <summary>From now on a bag is sent into the column of an exit.</summary>
    internal void NoteExits() => IceBagExitColumns.AddRange(colorDiamondExitColumns.Select(cell => cell._ColumnID));

    private bool CanEnter(BlockManager cell, int colour) =>
        cell._RowID == 0 && (Board.FromTop.isIceBagForced || EntriesOf(colour).Contains(cell._ColumnID));

    private List<int> EntriesOf(int colour) => colour switch
    {
        1 => blueDiamondEntryColumns,
        2 => orangeDiamondEntryColumns,
        3 => purpleDiamondEntryColumns,
        4 => yellowDiamondEntryColumns,
        5 => greenDiamondEntryColumns,
        6 => redDiamondEntryColumns,
        _ => pinkDiamondEntryColumns,
    };

    /// <summary>An ice bag asks for one count after the other. What is used up of them reads "0".</summary>
    public void GenerateColorDiamondCandy(SceneObject Candy, int candyNo, bool fromTop, string counter)
    {
        Recolour(Candy, candyNo);
        var plain = Candy.PlainName();
        IcebagColors.AddOnce(Candy.Colour());
        IcebagColorsForPlusOne.AddOnce(Candy.Colour());
        var (shown, left, all) = RunsOf(fromTop ? FromTopId.ColourDiamonds + Candy.Colour() - 1 : null, counter);
        var number = Goals.ShowRemaining(Candy, shown, -0.01f).Object;
        number.Name = ShownNumber;
        var check = AddPart(number, "GamePlay/check", Check, -CountCorner with { Z = -0.001f });
        if (check != null)
        {
            SetPicture(check, plain + "_Check");
            check.SetActive(false);
        }

        Remember(Candy, Need, shown);
        Remember(Candy, Total, DefaultCount);
        Remember(Candy, "array", left);
        Remember(Candy, "arrayDefault", all);
        SetPicture(Candy, plain + "_Diamond");
        Candy.Name = plain + ",diamond";
        Candy.SetKind(ObjectKind.ColourDiamond);
        colorDiamondContainer.Add(Candy);
        setCandyScale(Candy);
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
        else if (ColorDiamondCountList.Count == 0) return (DefaultCount, UsualRuns, UsualRuns);
        else
        {
            runs = ColorDiamondCountList[0];
            ColorDiamondCountList.RemoveAt(0);
        }

        var counts = runs.Split(',', '-');
        var next = Array.FindIndex(counts, count => count.TryParseInt(0) > 0);
        if (next < 0) return (DefaultCount, UsualRuns, UsualRuns);
        var shown = counts[next];
        counts[next] = "0";
        return (shown, string.Join(',', counts), runs);
    }

    internal void Feed(SceneObject candy)
    {
        if (colorDiamondContainer.Count == 0) return;
        Serve(Needing(colorDiamondContainer, diamond => diamond.Colour() == candy.Colour()), Sweets.UnitsOf(candy), (diamond, left, needs) =>
        {
            diamond.SetCount(Need, needs);
            if (SmallCopy(candy, FlightDepth, themed: true) is not { } copy) return;
            InTheAir.Add(copy);
            SendInto(copy, diamond.Position with { Z = FlightDepth }, 0.7f, 0.5f, 0,
                () => destroyCandiesForColorDiamond(new collectCandyComplete(copy, diamond == null ? null : diamond.Find(ShownNumber), null, left)));
        });
    }

    /// <summary>A sweet has reached its bag. With the last one of a run the bag goes on, or at an exit it leaves the board.</summary>
    private void destroyCandiesForColorDiamond(collectCandyComplete ccc)
    {
        if (!Board.splashDone)
        {
            Board.splashDone = true;
            StartClip(GamePlaySounds.instance.honeyCombSplash);
        }

        var number = ccc.targetObj == null ? null : ccc.targetObj.Get<TextView>();
        if (number != null) ShowCount(number, number.Text.TryParseInt(0) - Math.Max(ccc.countToReduce, 1));
        if (ccc.candySmall == null) return;
        InTheAir.Land(ccc.candySmall);
        ParticleSpawner.ParticlePool.Despawn(ccc.candySmall);
    }

    internal void ReadExits(LevelDocument document) =>
        SetExits(Board.FromTop.ExitCells(document, "ColorDiamondExitCol"), colour => Board.FromTop.EntryColumns(document, colour + "DiamondEntryCol"));

    internal void MarkExits()
    {
        foreach (var cell in colorDiamondExitColumns)
            if (!Board.Teleports.IsTeleportEntry(cell)) CellMaker.AddMark("Prefabs/GamePlay/Fish_Trempoline2", cell, null, new Vector3(0, -0.48f, -1));
    }
}
