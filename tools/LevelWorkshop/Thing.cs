using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Something that a level can be about, as the plan names it: how many it takes, and how they come onto a board. The
/// list of them stands in `Thing.All.cs`.
/// </summary>
/// <param name="Name">One word, for the plan.</param>
/// <param name="Usual">How many cells it takes, or sweets to collect, in a level of usual length.</param>
/// <param name="Put">Puts it on some cells, and asks for it. Does nothing if it has <see cref="TryPut"/>.</param>
public sealed partial record Thing(string Name, double Usual, Action<Draft, IReadOnlyList<Cell>> Put)
{
    /// <summary>Things in several colours have seven ids, one after the other.</summary>
    internal const int Colours = 7;

    /// <summary>Whether an id is one of the seven of a thing.</summary>
    /// <param name="firstId">That of colour 1.</param>
    internal static bool HasColourOf(int firstId, int id) => id >= firstId && id < firstId + Colours;

    /// <summary>
    /// Puts as many as it is told onto the board. It finds the cells itself, or needs none. False when there is no
    /// room. null for a thing that is given its cells.
    /// </summary>
    public Func<Draft, int, Random, bool>? TryPut { get; init; }

    // ---- What it is for ----

    public Part Part { get; init; } = Part.Room;

    /// <summary>What it is called in the idea of a level: "plates of jam".</summary>
    public string Words { get; init; } = Name;

    /// <summary>Whether the idea speaks of many: "plates of jam" are, "licorice" is not.</summary>
    public bool IsPlural
    {
        get
        {
            var noun = Words.Split([" of ", " under ", " with ", " in "], StringSplitOptions.None)[0];
            return noun.EndsWith('s');
        }
    }

    /// <summary>A level with this alone has something to win.</summary>
    public bool IsGoal { get; init; } = true;

    /// <summary>
    /// It has a way to go, or is made of many sweets: moves that change nothing else belong to it, and are not dull.
    /// </summary>
    public bool TakesItsTime { get; init; }

    /// <summary>It moves down by itself, and out of the board.</summary>
    public bool Sinks { get; init; }

    /// <summary>Kinds of places that are made for it.</summary>
    public string[] Places { get; init; } = [];

    internal static bool IsBoss(string name) => name is "boss" or "snowboss";

    // ---- Cells with a cover ----

    private static void Cover(Draft draft, IReadOnlyList<Cell> cells, int code)
    {
        foreach (var cell in cells)
            draft.Codes[cell] = code;
    }

    private static Thing Jelly(string name, int code, int usual) =>
        new(name, usual, (draft, cells) =>
        {
            Cover(draft, cells, code);
            draft.AskFor(Objective.Jelly);
        })
        {
            Part = Part.Layer,
        };

    /// <param name="objective">null if nobody asks for it.</param>
    private static Thing Cover(string name, int code, int usual, int? objective = null) =>
        new(name, usual, (draft, cells) =>
        {
            Cover(draft, cells, code);
            if (objective is { } asked)
                draft.AskFor(asked);
        })
        {
            Part = Part.Wall,
        };

    private static Thing OrderedCover(string name, int code, int usual, int order) =>
        new(name, usual, (draft, cells) =>
        {
            Cover(draft, cells, code);
            draft.Order(order, () => draft.Codes.Values.Count(other => other == code));
        })
        {
            Part = Part.Wall,
        };

    /// <summary>
    /// A cover that is thin in the middle and thicker towards the sides: whoever looks first opens the middle.
    /// </summary>
    /// <param name="codes">From the middle to the sides.</param>
    private static Thing Mixed(string name, int usual, int[] codes, int? objective = null, int? order = null) =>
        new(name, usual, (draft, cells) =>
        {
            var widest = Math.Max(1, cells.Max(draft.Outline.DistanceFromMiddle));
            foreach (var cell in cells)
            {
                var step = draft.Outline.DistanceFromMiddle(cell) * codes.Length / (widest + 1);
                draft.Codes[cell] = codes[Math.Min(step, codes.Length - 1)];
            }

            if (objective is { } asked)
                draft.AskFor(asked);
            // The jelly under wafers is not asked for.
            if (cells.Select(cell => draft.Codes[cell]).Any(code => !CellCode.IsWafer(code) && HasJelly(code)))
                draft.AskFor(Objective.Jelly);
            if (order is { } wanted)
                draft.Order(wanted, () => draft.Codes.Values.Count(codes.Contains));
        })
        {
            Part = Part.Wall,
        };

    private static bool HasJelly(int code) => CellLook.Of(code).JellyCount > 0;

    // ---- Things on single cells ----

    /// <param name="id">Of <see cref="LevelId"/>; of colour 1, if it has colours.</param>
    /// <param name="order">null if no order asks for it.</param>
    /// <param name="colours">In how many it stands on a board; 0 for a thing without colours.</param>
    private static Thing Single(string name, int id, int usual, int? order, int colours = 0) =>
        new(name, usual, (draft, cells) =>
        {
            PutSingles(draft, cells, id, colours);
            if (order is { } asked)
                draft.Order(asked, () => CountFor(asked, draft, id, hasColours: colours > 0));
        });

    private static void PutSingles(Draft draft, IReadOnlyList<Cell> cells, int id, int colours = 0)
    {
        foreach (var cell in cells)
            draft.Ids[cell] = id switch
            {
                // Each vault has a key of its own.
                LevelId.Locks when draft.Place.Kind == "vaults" => id
                    + draft.Palette[draft.Place.MarkOf(cell) - Place.FirstWall]
                    - 1,
                // Neighbours differ, or some would match before the first move.
                _ when colours > 0 => id
                    + draft.Palette[(cell.Row + draft.Outline.DistanceFromMiddle(cell)) % colours]
                    - 1,
                // Every other row has closed ones.
                LevelId.OvenOpen => cell.Row % 2 == 0 ? LevelId.OvenOpen : LevelId.OvenClosed,
                _ => id,
            };
    }

    private static int CountFor(int order, Draft draft, int id, bool hasColours) =>
        order switch
        {
            // These orders take two ids.
            OrderId.Oven => draft.CountOf(LevelId.OvenOpen) + draft.CountOf(LevelId.OvenClosed),
            OrderId.Licorice => draft.CountOf(LevelId.Licorice) + draft.CountOf(LevelId.DoubleLicorice),
            _ when hasColours => draft.CountInAllColours(id),
            _ => draft.CountOf(id),
        };

    private static void PutBuds(Draft draft, IReadOnlyList<Cell> cells)
    {
        const int budsForTwoDolls = 8;
        PutSingles(draft, cells, LevelId.Flower);
        draft.AskFor(Objective.Flowers);
        draft.AddElement("spObjCount", cells.Count >= budsForTwoDolls ? 2 : 1);
    }

    /// <summary>Drops come from the top; three in a row fill a tray a little.</summary>
    private static void PutTrays(Draft draft, IReadOnlyList<Cell> cells)
    {
        Cover(draft, cells, CellCode.TrayOrWeb);
        draft.AskFor(Objective.Tray);
        draft.AddElement("FlowerObjectiveCount", cells.Count);
        draft.LetIn(FromTopId.WaterDrop, atOnce: 2, interval: 1);
    }

    // ---- Specials that stand ready ----

    /// <summary>
    /// What may stand on a board from the start. A step leads from one colour to the next; 0 without colours.
    /// </summary>
    private static readonly (int Id, int Step)[] ReadySpecials =
    [
        (LevelId.ColourBomb, 0),
        (LevelId.StripeUp, 0),
        (LevelId.WrapperL, 0),
        (LevelId.WrapperT, 0),
        (LevelId.WrapperPlus, 0),
        (LevelId.RocketSquare, 0),
        (LevelId.WrapperPluses, 1),
        (LevelId.ColouredSpecials, 3),
        (LevelId.ColouredSpecials + 1, 3),
        (LevelId.ColouredSpecials + 2, 3),
        (LevelId.RocketSquares, 1),
    ];

    /// <summary>Two specials that are worth a swap.</summary>
    private static readonly (int One, int Other)[] ReadyPairs =
    [
        (LevelId.StripeSide, LevelId.WrapperL),
        (LevelId.StripeUp, LevelId.ColourBomb),
        (LevelId.WrapperL, LevelId.WrapperT),
        (LevelId.WrapperL, LevelId.ColourBomb),
        (LevelId.ColourBomb, LevelId.ColourBomb),
    ];

    private static void PutReadySpecials(Draft draft, IReadOnlyList<Cell> cells)
    {
        var (id, step) = ReadySpecials[draft.Number % ReadySpecials.Length];
        foreach (var cell in cells)
        {
            var colour = draft.Palette[(cell.Row + draft.Outline.DistanceFromMiddle(cell)) % 2];
            draft.Ids[cell] = id + step * (colour - 1);
        }
    }

    /// <summary>
    /// A present. Nobody asks for them: now and then both pairs go off by themselves, and the level would be lost.
    /// </summary>
    private static bool PutReadyPairs(Draft draft, int count, Random random)
    {
        var (one, other) = ReadyPairs[draft.Number % ReadyPairs.Length];
        var twoAcross = CellShapes.RectangleShape(rows: 1, columns: 2);
        if (RoomFinder.TakeNext(draft, twoAcross, isPair: true, random) is not { } corners)
            return false;
        foreach (var corner in corners)
        {
            draft.Ids[corner] = one;
            draft.Ids[corner with { Column = corner.Column + 1 }] = other;
        }

        return true;
    }

    // ---- What needs no cells ----

    private static Thing Free(string name, double usual, Func<Draft, int, Random, bool> tryPut) =>
        new(name, usual, (_, _) => { }) { TryPut = tryPut, Part = Part.Large };

    private static Thing Goal(string name, int usual, int order) =>
        Free(name, usual, (draft, count, _) => Ask(draft, order, count)) with { Part = Part.Goal };

    private static bool Ask(Draft draft, int order, int count)
    {
        draft.Order(order, () => count);
        return true;
    }

    private static bool AskForSweets(Draft draft, int count, int colours)
    {
        // Fewer are no goal.
        const int least = 15;
        foreach (var colour in draft.Palette.Take(colours))
            Ask(draft, OrderId.OfSweet(colour), Math.Max(count, least));
        return true;
    }

    /// <summary>One wrapper lies ready: waiting for the last one is what would lose the level.</summary>
    private static bool AskForWrappers(Draft draft, int count, Random random)
    {
        var field = draft.Place.CellsOf(Place.Field).FindAll(draft.IsFree);
        if (field.Count > 0)
        {
            var lowestInMiddle = field
                .OrderBy(draft.Outline.DistanceFromMiddle)
                .ThenByDescending(cell => cell.Row)
                .First();
            draft.Ids[lowestInMiddle] = LevelId.WrapperL;
        }

        return Ask(draft, OrderId.Wrapper, count);
    }

    /// <summary>The boss asks for sweets of two colours, and beaten he wins the level.</summary>
    /// <param name="interval">Moves from one throw of snow to the next; 0 is none.</param>
    private static bool AddBoss(Draft draft, int hits, int interval)
    {
        const int colours = 2;
        draft.IsBossLevel = true;
        draft.AskFor(Objective.BossHealth);
        draft.AddElement("BossAttackInterval2", interval);
        draft.AddElement("bossHealthCount2", hits);
        draft.AddElement(
            "ColorToDisplayForBoss2",
            $"<ColorNoForBoss2>{string.Join(',', draft.Palette.Take(colours).Order())}</ColorNoForBoss2>"
                + "<ColorProbForBoss2>50,50</ColorProbForBoss2>"
        );
        return true;
    }

    // ---- Tools ----

    /// <summary>Sweets that fall through arrows become special.</summary>
    private static bool PutArrows(Draft draft)
    {
        var isNeck = draft.Place.Kind == "neck";
        var field = draft.Place.CellsOf(Place.Field);
        if (field.Count == 0)
            return false;
        var lowestRow = field.Max(cell => cell.Row);
        // The neck is the lowest row of its field.
        var row = isNeck ? lowestRow : lowestRow / 2 + 1;
        var cells = field.FindAll(cell => cell.Row == row && draft.IsFree(cell));
        foreach (var cell in isNeck ? cells : Arrangement.Spread(cells, count: 3))
            draft.Ids[cell] = LevelId.PlusArrow;
        return cells.Count > 0;
    }

    /// <summary>Adds a part of the field where every match makes a special, unless the place has one.</summary>
    private static bool AddSpecialArea(Draft draft)
    {
        if (draft.Place.SpecialArea is not null)
            return true;
        (int Height, int Width)[] sizes =
            draft.Place.Kind == "shelves" ? [(8, 5), (7, 5), (6, 5)] : [(4, 5), (3, 7), (3, 5)];
        foreach (var (height, width) in sizes)
            if (RoomFinder.FindOpenArea(draft, CellShapes.RectangleShape(height, width)) is { } corner)
            {
                draft.Lines.AddRange(PlaceElements.Of(new SpecialArea(corner, height, width)));
                return true;
            }

        return false;
    }

    /// <summary>The lowest row without a gap moves on by itself, unless the place has belts.</summary>
    private static bool AddBelt(Draft draft, Random random)
    {
        if (draft.Place.Lanes.Count > 0)
            return true;
        var board = draft.Outline;
        for (var row = board.Rows - 1; row > 0; row--)
        {
            var isFree = Enumerable.Range(0, board.Columns).All(column => draft.IsFree(new Cell(row, column)));
            if (!isFree)
                continue;
            draft.AddElement(
                "SwipeRow",
                $"<RowId>{row}</RowId><Direction>{random.Next(2)}</Direction><Interval>2</Interval>"
            );
            draft.AddElement("SwipeMode", 0);
            return true;
        }

        return false;
    }

    private static bool LetFrogsIn(Draft draft)
    {
        draft.AddElement("RockCounter", 2);
        draft.LetIn(FromTopId.Frog, atOnce: 1, interval: 3);
        return true;
    }
}
