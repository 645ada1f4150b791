using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Where a thing belongs on a board.</summary>
public enum Part
{
    /// <summary>Behind the wall, where it has to be reached.</summary>
    Room,

    /// <summary>Under the player's hands, in one row.</summary>
    Field,

    /// <summary>What walls are made of.</summary>
    Wall,

    /// <summary>What lies under or over many sweets.</summary>
    Layer,

    /// <summary>Cells in a block, which need a place for all of them.</summary>
    Large,

    /// <summary>A whole column, through which it comes down.</summary>
    Column,

    /// <summary>Nothing on the board: something to collect or to make.</summary>
    Goal,

    /// <summary>A help or a hindrance that finds its own place.</summary>
    Tool,
}

/// <summary>
/// Something that a level can be about, as the plan names it: how many it takes, and how they come onto a board.
/// </summary>
/// <param name="Usual">Cells, or sweets to collect, of a level of usual length.</param>
/// <param name="Put">Places it on cells, and asks for it.</param>
public sealed record Thing(string Name, double Usual, Action<Draft, IReadOnlyList<Cell>> Put)
{
    /// <summary>
    /// It is not given its cells: it finds its own, or has none. Told how many; false when there is no room.
    /// </summary>
    public Func<Draft, int, Random, bool>? PutFreely { get; init; }

    /// <summary>What it is for on a board.</summary>
    public Part Part { get; init; } = Part.Room;

    /// <summary>What it is called in a level's idea, in the plural.</summary>
    public string Words { get; init; } = Name;

    /// <summary>"Plates of jam" are many, "licorice" is not.</summary>
    public bool AreMany => Words.Split([" of ", " under ", " with ", " in "], StringSplitOptions.None)[0].EndsWith('s');

    /// <summary>It has a way to go, or is made of many sweets: moves that change nothing else belong to it.</summary>
    public bool TakesItsTime =>
        Part == Part.Column
        || Name
            is "wrappers"
                or "bombs"
                or "flowers"
                or "trays"
                or "pretzels"
                or "cookiejars"
                or "pens"
                or "areas"
                or "arrows"
                or "worms"
                or "cagedworms"
                or "cones";

    /// <summary>It moves down by itself, and out of the board.</summary>
    public bool Sinks { get; init; }

    /// <summary>Kinds of places that are made for it.</summary>
    public string[] Places { get; init; } = [];

    /// <summary>A level with this alone has something to win.</summary>
    public bool IsGoal =>
        Name
            is not (
                "pens"
                or "areas"
                or "arrows"
                or "sticks"
                or "teleports"
                or "wires"
                or "belts"
                or "paintpots"
                or "glasses"
                or "rainbows"
                or "doughnuts"
                or "badbugs"
                or "badeggs"
                or "spiders"
                or "mysteries"
                or "counters"
                or "bigcounters"
                or "frogs"
                or "bears"
                or "healers"
                or "mixedwires"
                or "pairs"
                or "presents"
                or "treats"
                or "litter"
                or "more"
                or "dolls"
                or "extramoves"
                or "extratime"
            );

    /// <summary>Two specials that are worth a swap.</summary>
    private static readonly (int One, int Other)[] Pairs =
    [
        (LevelId.StripeSide, LevelId.WrapperL), (LevelId.StripeUp, LevelId.ColourBomb), (LevelId.WrapperL, LevelId.WrapperT), (LevelId.WrapperL, LevelId.ColourBomb), (LevelId.ColourBomb, LevelId.ColourBomb),
    ];

    /// <summary>What may stand on the board from the start, and how many colours it has.</summary>
    private static readonly (int Id, int Step)[] Ready =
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

    /// <summary>Those with a step are families of seven colours.</summary>
    private static readonly (int Id, int Step, int Counter)[] Treats =

        [
            (FromTopId.ColourBomb, 0, 1),
            (FromTopId.StripeSide, 0, 1),
            (FromTopId.StripeUp, 0, 1),
            (FromTopId.Wrapper, 0, 1),
            (FromTopId.ExtraMoves, 0, 1),
            (FromTopId.WrapperPlus, 0, 1),
            (FromTopId.RocketSquare, 0, 1),
            (FromTopId.StripesSideOfColour, 1, 1),
            (FromTopId.StripesUpOfColour, 1, 1),
            (FromTopId.WrappersOfColour, 1, 1),
            (FromTopId.RocketSquaresOfColour, 1, 1),
            (FromTopId.PowerGenerators, 1, 1),
            (FromTopId.SeveralColourBombs, 0, 1),
            (FromTopId.SeveralStripesSide, 0, 1),
            (FromTopId.SeveralStripesUp, 0, 1),
            (FromTopId.SeveralWrappers, 0, 1),
            (FromTopId.SeveralWrapperPluses, 0, 1),
        ],
        Litter =

        [
            (FromTopId.Licorice, 0, 1),
            (FromTopId.DoubleLicorice, 0, 1),
            (FromTopId.HoneyJars, 1, 5),
            (FromTopId.Mysteries, 1, 1),
            (FromTopId.Cage, 0, 1),
            (FromTopId.ClosedOven, 0, 1),
            (FromTopId.OpenOven, 0, 1),
            (FromTopId.PartyPack, 0, 4),
            (FromTopId.GiftBoxes, 1, 1),
            (FromTopId.Counters, 1, 9),
            (FromTopId.BigCounters, 1, 12),
            (FromTopId.ShelledLicorices, 1, 1),
            (FromTopId.LicoriceByMatches, 0, 1),
            (FromTopId.DoubleLicoriceByMatches, 0, 1),
            (FromTopId.SeveralIceCreamCups, 1, 1),
        ],
        More =

        [
            (FromTopId.IceCreamCupOfColour, 1, 1),
            (FromTopId.CookieDoll, 0, 1),
            (FromTopId.Sweets, 1, 1),
            (FromTopId.GoodEgg, 0, 1),
            (FromTopId.SeveralDoubleLicorices, 0, 1),
            (FromTopId.WaterDropByMatches, 0, 1),
            (FromTopId.PretzelByMatches, 0, 1),
            (FromTopId.IceBags, 1, 3),
            (FromTopId.Ingredient, 0, 1),
            (FromTopId.Pineapple, 0, 1),
            (FromTopId.PretzelJar, 0, 8),
            (FromTopId.DoughnutBox, 0, 1),
            (FromTopId.Rock, 0, 1),
        ];

    public static readonly Dictionary<string, Thing> All = new Thing[]
    {
        Jelly("jelly", CellCode.Jelly, 30),
        Jelly("thickjelly", CellCode.StrongJelly, 20),
        Jelly("wiredjelly", 40, 14),
        Cover("wires", CellCode.LastWired, 12) with { Part = Part.Layer },
        Cover("biscuits", 14, 18, Objective.Stone),
        Cover("thickbiscuits", 11, 12, Objective.Stone) with { Words = "thick biscuits" },
        Cover("wafers", CellCode.LastWafer, 10, Objective.Stone),
        Ordered("boxes", 16, 10, OrderId.LayerStack) with { Words = "boxes" },
        Ordered("clouds", 50, 12, OrderId.Cloud),
        Ordered("fruit", CellCode.FrozenFruit, 14, OrderId.FrozenFruit) with { Words = "frozen fruit" },

        Objects("licorice", LevelId.Licorice, 12, OrderId.Licorice),
        Objects("thicklicorice", LevelId.DoubleLicorice, 8, OrderId.Licorice) with { Words = "thick licorice" },
        Objects("shells", LevelId.ShelledLicorices, 8, OrderId.ShelledLicorice, colours: 2) with { Words = "shelled licorice" },
        Objects("jars", LevelId.HoneyJars, 4, OrderId.HoneyJar, colours: 2) with { Words = "honey jars", Places = ["fence"] },
        Objects("mines", LevelId.Mine, 6, OrderId.Mine) with { Part = Part.Field },
        Objects("toys", LevelId.WobbleToys, 8, OrderId.WobbleToy, colours: 3) with { Words = "wobble toys" },
        Objects("gifts", LevelId.GiftBoxes, 6, OrderId.Gift, colours: 2) with { Words = "gift boxes" },
        Objects("ovens", LevelId.OvenOpen, 8, OrderId.Oven) with { Part = Part.Field },
        Objects("butterflies", LevelId.Butterflies, 5, OrderId.Butterfly, colours: 2) with { Part = Part.Field },
        Objects("cages", LevelId.Cage, 8, OrderId.Cage),
        Objects("packs", LevelId.PartyPack, 5, OrderId.PartyPack) with { Words = "party packs" },
        Objects("pens", LevelId.RocketBoxes, 3, null, colours: 1) with { Part = Part.Field, Words = "paint pens", Places = ["press"] },
        Objects("locks", LevelId.Locks, 3, OrderId.Lock, colours: 2),
        new("flowers", 10, Flowers) { Part = Part.Field, Words = "buds" },

        Free("sweets", 30, (draft, count, _) => Sweets(draft, count, 1)) with { Part = Part.Goal },
        Free("twosweets", 26, (draft, count, _) => Sweets(draft, count, 2)) with { Part = Part.Goal },
        Free("stripes", 5, (draft, count, _) => Ask(draft, OrderId.Stripe, count)) with { Part = Part.Goal },
        Free("wrappers", 2, Wrappers) with { Part = Part.Goal },
        Free("bombs", 1, (draft, count, _) => Ask(draft, OrderId.ColourBomb, count)) with { Part = Part.Goal },
        Free("arrows", 3, (draft, _, _) => Features.Arrows(draft)) with { Part = Part.Tool, Places = ["neck"] },
        Free("sticks", 1, (draft, _, _) => draft.Place.Fences.Count > 0) with { Part = Part.Tool, Places = ["fence", "folds"] },
        Free("teleports", 1, (draft, _, _) => draft.Place.Teleports.Count > 0) with { Part = Part.Tool, Places = ["crossing", "stairs"] },
        Free("areas", 1, Features.PositiveAreas) with { Part = Part.Tool, Places = ["shelves"] },
        Free("birds", 2, Features.Birds) with { Places = ["giant"] },
        Free("worms", 2, Features.BigWorms) with { Words = "big worms" },
        Free("jams", 2, Features.JamSlices) with { Words = "plates of jam" },
        Free("pineapples", 2.4, Features.Pineapples) with { Part = Part.Column },

        Free("ingredients", 2, LaterFeatures.Ingredients) with { Part = Part.Column, Words = "fruit", Places = ["crossing"] },
        Objects("pretzels", LevelId.PretzelJar, 3, OrderId.PretzelJar) with { Part = Part.Field, Words = "pretzel jars" },
        Objects("cookiejars", LevelId.CookieJar, 3, null) with { Part = Part.Field, Words = "cookie jars" },
        new("trays", 2, Trays) { Part = Part.Field, Words = "trays", Places = ["spout"] },
        Free("boss", 135, (draft, count, _) => LaterFeatures.Boss(draft, count, interval: 0)) with { Part = Part.Goal },
        Free("snowboss", 125, (draft, count, _) => LaterFeatures.Boss(draft, count, interval: 4)) with { Part = Part.Goal },
        Free("bears", 2, LaterFeatures.Bears),
        Free("healers", 1, LaterFeatures.Healers),
        Free("icebags", 2, LaterFeatures.IceBags) with { Part = Part.Column, Words = "ice bags", Places = ["shafts"] },
        Free("honeycombs", 4, LaterFeatures.Honeycombs) with { Places = ["fence"] },
        Free("cakes", 3, LaterFeatures.Cakes),
        Free("bombrings", 2, LaterFeatures.BombRings) with { Words = "bomb cakes" },
        Free("popsicles", 4, LaterFeatures.Popsicles),
        Free("bigbombs", 1, LaterFeatures.BigBombs) with { Words = "big bombs" },
        Free("cones", 2, LaterFeatures.Cones),
        Free("cagedworms", 2, LaterFeatures.CagedWorms) with { Words = "caged worms" },
        Free("hidden", 3, LaterFeatures.HiddenSweets) with { Words = "sweets under paper" },
        Free("belts", 1, LaterFeatures.Belts) with { Part = Part.Tool, Places = ["bakery"] },
        Objects("paintpots", LevelId.ColourGenerators, 2, null, colours: 1) with { Part = Part.Field, Words = "paint pots" },
        Objects("glasses", LevelId.PowerGenerators, 3, null, colours: 2) with { Part = Part.Field, Words = "glasses with specials" },
        Objects("rainbows", LevelId.RainbowGenerator, 2, null) with { Part = Part.Field, Words = "rainbow rings" },
        Objects("bees", LevelId.HoneyBees, 2, null, colours: 2) with { Words = "honey bees" },
        Objects("breakers", LevelId.PowerBreaker, 5, OrderId.PowerBreaker) with { Words = "balls in shells" },
        Objects("lockers", LevelId.LockerCake, 10, OrderId.LockerCake) with { Words = "boxed cakes" },
        Objects("doughnuts", LevelId.DoughnutBox, 4, null) with { Part = Part.Field, Words = "doughnut boxes" },
        Objects("yogurts", LevelId.IceCreamMachine, 2, null) with { Part = Part.Field, Words = "yogurt machines" },
        Objects("bags", LevelId.CandyBags, 4, null, colours: 2) with { Words = "candy bags", Sinks = true },
        Free("monsters", 2, LaterFeatures.Monsters) with { Part = Part.Column, Words = "jelly monsters" },
        Objects("goodbugs", LevelId.GoodBug, 3, OrderId.GoodBug) with { Words = "good bugs" },
        Objects("badeggs", LevelId.BadEgg, 2, null) with { Part = Part.Field, Words = "eggs of bad bugs" },
        Objects("badbugs", LevelId.BadBug, 2, null) with { Part = Part.Field, Words = "bad bugs" },
        Objects("spiders", LevelId.Spider, 2, null) with { Part = Part.Field },
        Objects("mysteries", LevelId.Mysteries, 5, null, colours: 3) with { Part = Part.Field },
        Objects("counters", LevelId.Counters, 3, null, colours: 2) with { Part = Part.Field },
        Objects("bigcounters", LevelId.BigCounters, 2, null, colours: 2) with { Part = Part.Field, Words = "big counters" },
        Ordered("spreadjam", CellCode.LastSpreadJam, 5, OrderId.SpreadJam) with { Part = Part.Room, Words = "spreading jam" },
        Free("frogs", 1, Frogs) with { Part = Part.Tool },

        // Mixes of what is known: several thicknesses and what lies under them, specials that stand ready or fall in.
        Mixed("mixedbiscuits", 14, [14, 11, 8], Objective.Stone) with { Words = "thin and thick biscuits" },
        Mixed("mixedwafers", 8, [55, 54], Objective.Stone) with { Words = "thick wafers" },
        Mixed("mixedboxes", 9, [15, 16, 17], null, OrderId.LayerStack) with { Words = "low and tall boxes" },
        Mixed("mixedclouds", 10, [50, 51, 52], null, OrderId.Cloud) with { Words = "thin and thick clouds" },
        Mixed("mixedwires", 12, [39, 40, 41], null) with { Part = Part.Layer },
        Mixed("mixedjam", 5, [20, 19, 18], null, OrderId.SpreadJam) with { Part = Part.Room, Words = "spreading jam" },
        Mixed("mixedjelly", 24, [42, 43], null) with { Part = Part.Layer },
        Free("pairs", 1, ReadyPairs) with { Part = Part.Tool },
        new("presents", 4, Presents) { Words = "ready specials" },
        Free("treats", 1, (draft, _, _) => FallIn(draft, Treats)) with { Part = Part.Tool },
        Free("litter", 1, (draft, _, _) => FallIn(draft, Litter)) with { Part = Part.Tool },
        // Falls in where the level has to do with it.
        Free("more", 1, (draft, _, _) => FallIn(draft, More)) with { Part = Part.Tool },
        Objects("extramoves", LevelId.ExtraMoves, 3, null) with { Part = Part.Field, Words = "extra moves" },
        Objects("extratime", LevelId.ExtraTime, 2, null) with { Part = Part.Field, Words = "extra time" },
        Objects("dolls", LevelId.CookieDoll, 4, null) with { Part = Part.Field, Words = "cookie dolls" },
        Objects("baskets", LevelId.CookieJars, 2, null, colours: 2) with { Part = Part.Field, Words = "fruit baskets" },
        Objects("eggs", LevelId.GoodEgg, 3, OrderId.GoodBug) with { Words = "eggs of good bugs" },
    }.ToDictionary(thing => thing.Name);

    private static Thing Jelly(string name, int code, int usual) => new(name, usual, (draft, cells) =>
        {
            Cover(draft, cells, code);
            draft.Ask(Objective.Jelly);
        })
    { Part = Part.Layer };

    private static Thing Cover(string name, int code, int usual, int? objective = null) =>
        new(name, usual, (draft, cells) =>
        {
            Cover(draft, cells, code);
            if (objective is { } asked)
                draft.Ask(asked);
        })
        { Part = Part.Wall };

    private static Thing Ordered(string name, int code, int usual, int order) => new(name, usual, (draft, cells) =>
        {
            Cover(draft, cells, code);
            draft.Order(order, () => draft.Codes.Values.Count(other => other == code));
        })
    { Part = Part.Wall };

    private static void Cover(Draft draft, IReadOnlyList<Cell> cells, int code)
    {
        foreach (var cell in cells)
            draft.Codes[cell] = code;
    }

    /// <param name="colours">0: the id is no family of seven.</param>
    private static Thing Objects(string name, int id, int usual, int? order, int colours = 0) =>
        new(name, usual, (draft, cells) =>
        {
            Stand(draft, cells, id, colours);
            // Two ids share an order.
            var isLicorice = order == OrderId.Licorice;
            if (order is { } asked)
                draft.Order(asked, () => draft.CountOf(
                        id,
                        id
                            + (
                                colours > 0 ? 6
                                : id == LevelId.OvenOpen ? 1
                                : 0
                            )
                    )
                    + (
                        isLicorice
                            ? draft.CountOf(LevelId.Licorice, LevelId.Licorice)
                                + draft.CountOf(LevelId.DoubleLicorice, LevelId.DoubleLicorice)
                                - draft.CountOf(id, id)
                            : 0
                    ));
        });

    private static void Flowers(Draft draft, IReadOnlyList<Cell> cells)
    {
        Stand(draft, cells, LevelId.Flower);
        draft.Ask(Objective.Flowers);
        draft.AddElement("spObjCount", cells.Count > 7 ? 2 : 1);
    }

    /// <summary>Drops come from the top; three in a row fill a tray a little.</summary>
    private static void Trays(Draft draft, IReadOnlyList<Cell> cells)
    {
        Cover(draft, cells, CellCode.TrayOrWeb);
        draft.Ask(Objective.Tray);
        draft.AddElement("FlowerObjectiveCount", cells.Count);
        draft.LetIn(FromTopId.WaterDrop, 2, 1);
    }

    /// <summary>
    /// A present. Nobody asks for them: now and then both pairs go off by themselves, and the level would be lost.
    /// </summary>
    private static bool ReadyPairs(Draft draft, int count, Random random)
    {
        var (one, other) = Pairs[draft.Number % Pairs.Length];
        if (Features.Find(draft, Features.Block(1, 2), isPair: true, random) is not { } corners)
            return false;
        foreach (var corner in corners)
            (draft.Ids[corner], draft.Ids[corner with { Column = corner.Column + 1 }]) = (one, other);
        return true;
    }

    private static void Presents(Draft draft, IReadOnlyList<Cell> cells)
    {
        var (id, step) = Ready[draft.Number % Ready.Length];
        foreach (var cell in cells)
            draft.Ids[cell] = id + step * (draft.Palette[(cell.Row + draft.Outline.Aside(cell)) % 2] - 1);
    }

    private static bool FallIn(Draft draft, (int Id, int Step, int Counter)[] kinds)
    {
        var (id, step, counter) = kinds[draft.Number % kinds.Length];
        draft.LetIn(id + step * (draft.Palette[0] - 1), counter, 3);
        return true;
    }

    /// <summary>
    /// Thin in the middle and thicker towards the sides: whoever looks first opens the middle. What lies over jelly or
    /// is jelly asks for it.
    /// </summary>
    private static Thing Mixed(string name, int usual, int[] codes, int? objective, int? order = null) =>
        new(name, usual, (draft, cells) =>
        {
            var half = Math.Max(1, cells.Max(draft.Outline.Aside));
            foreach (var cell in cells)
                draft.Codes[cell] = codes[
                    Math.Min(draft.Outline.Aside(cell) * codes.Length / (half + 1), codes.Length - 1)
                ];
            int[] overJelly = [3, 4, 6, 7, 9, 10, 12, 13, 18, 19, 22, 24, 25, 27, 28, 30, 31, 39, 40, 42, 43, 44, 45];
            var used = cells.Select(cell => draft.Codes[cell]).ToHashSet();
            if (objective is { } asked)
                draft.Ask(asked);
            if (used.Overlaps(overJelly))
                draft.Ask(Objective.Jelly);
            if (order is { } wanted)
                draft.Order(wanted, () => draft.Codes.Values.Count(codes.Contains));
        })
        { Part = Part.Wall };

    private static bool Frogs(Draft draft, int count, Random random)
    {
        draft.AddElement("RockCounter", 2);
        draft.LetIn(FromTopId.Frog, 1, 3);
        return true;
    }

    private static void Stand(Draft draft, IReadOnlyList<Cell> cells, int id, int colours = 0)
    {
        // Each vault has a key of its own. Elsewhere neighbours differ, or some would match before the first move.
        foreach (var cell in cells)
            draft.Ids[cell] =
                id == LevelId.Locks && draft.Place.Kind == "vaults"
                    ? id + draft.Palette[draft.Place.MarkOf(cell) - Place.FirstWall] - 1
                : colours > 0 ? id + draft.Palette[(cell.Row + draft.Outline.Aside(cell)) % colours] - 1
                : id == LevelId.OvenOpen ? id + cell.Row % 2
                : id;
    }

    private static Thing Free(string name, double usual, Func<Draft, int, Random, bool> put) =>
        new(name, usual, (_, _) => { }) { PutFreely = put, Part = Part.Large };

    private static bool Ask(Draft draft, int order, int count)
    {
        draft.Order(order, () => count);
        return true;
    }

    /// <summary>One lies ready: waiting for the last one is what would lose the level.</summary>
    private static bool Wrappers(Draft draft, int count, Random random)
    {
        var field = draft.Place.Of(Place.Field).FindAll(draft.IsFree);
        if (field.Count > 0)
            draft.Ids[field.OrderBy(draft.Outline.Aside).ThenByDescending(cell => cell.Row).First()] = LevelId.WrapperL;
        return Ask(draft, OrderId.Wrapper, count);
    }

    private static bool Sweets(Draft draft, int count, int colours)
    {
        // Fewer are no goal.
        const int least = 15;
        foreach (var colour in draft.Palette.Take(colours))
            Ask(draft, colour - 1, Math.Max(count, least));
        return true;
    }

    /// <summary>
    /// The first sweets are drawn without regard to gift boxes and keys, and could match with them at once. So those
    /// beside them are fixed, in colours that no box has.
    /// </summary>
    private static void KeepApart(Draft draft)
    {
        const int boxColours = 2;
        static bool Matches(int id) =>
            id is >= LevelId.GiftBoxes and < LevelId.GiftBoxes + 7 or >= LevelId.Keys and < LevelId.Keys + 7;
        var cells = draft
            .Ids.Where(pair => Matches(pair.Value))
            .SelectMany(pair => Outline.Beside(pair.Key))
            .Distinct()
            .Where(draft.IsFree)
            .ToList();
        foreach (var cell in cells)
            draft.Ids[cell] = draft.Palette[
                boxColours + (cell.Row + draft.Outline.Aside(cell)) % (draft.Palette.Length - boxColours)
            ];
    }

    /// <summary>
    /// The lists beside objects that need more than a place: one entry for each, in the order of the board.
    /// </summary>
    public static void Complete(Draft draft)
    {
        KeepApart(draft);
        // The game draws the colours of a level, and does not look at what things need.
        if (
            draft.IsBossLevel
            || draft.CountOf(LevelId.DoughnutBox, LevelId.DoughnutBox)
                + draft.CountOf(LevelId.IceCreamMachine, LevelId.IceCreamMachine)
                > 0
            || draft.Ids.Values.Any(id => ThingForm.FindById(id) is { HasColours: true })
            || draft.Entering.Exists(one => FromTopKind.Of(one.Id) is { Form.HasColours: true })
        )
            draft.AddElement(
                "ColorToDisplay",
                $"<ColorNo>{List(draft.Palette.Order())}</ColorNo><ColorProb>{List(draft.Palette.Select(_ => -1))}</ColorProb>"
            );

        List<(int Id, int Count, int Interval, int Column)> entering = [];
        var ids = draft.Ids.OrderBy(pair => pair.Key.Row).ThenBy(pair => pair.Key.Column).ToList();
        Each("ColorBlast", LevelId.HoneyJars, 7, _ => 6);
        Each("GiftCounter", LevelId.GiftBoxes, 7, _ => 1);
        Each("onBoardPowersGift", LevelId.GiftBoxes, 7, cell => 1 + cell.Row % 3);
        Each("Partypack", LevelId.PartyPack, 1, _ => 4);
        Each("onBoardPowersGP", LevelId.PartyPack, 1, cell => 1 + cell.Row % 4);
        Each("rocketAdjecentCount", LevelId.RocketBoxes, 7, _ => 3);
        // They paint over the larger part of the board: in a press to the side, up from below, down from above.
        const int up = 1,
            right = 2,
            down = 3,
            left = 4;
        Each("rocketDirection", LevelId.RocketBoxes, 7, cell => draft.Place.Kind == "press"
                ? draft.Place.Of(Place.Core)[0].Column > cell.Column
                    ? right
                    : left
                : cell.Row >= draft.Outline.Rows / 2
                    ? up
                    : down);
        // A vault has a whole wall of them.
        var keysOfLock = draft.Place.Kind == "vaults" ? 1 : 4;
        Each("LockCounter", LevelId.Locks, 7, _ => keysOfLock);
        CompleteLater(draft, Each);

        // A key of each colour with every move, two buds with every move.
        foreach (
            var colour in ids.Select(pair => pair.Value - LevelId.Locks)
                .Where(colour => colour is >= 0 and < 7)
                .Distinct()
        )
            entering.Add((FromTopId.Keys + colour, 1, 1, -1));
        if (draft.CountOf(LevelId.Flower, LevelId.Flower) > 0)
            entering.Add((FromTopId.Flower, 2, 1, -1));
        entering.AddRange(draft.Entering);
        // As the level editor writes them.
        entering.Sort((one, next) => one.Id.CompareTo(next.Id));
        if (entering.Count > 0)
            draft.AddElement(
                "FromTop",
                $"<No>{List(entering.Select(one => one.Id))}</No><Counts>{List(entering.Select(one => InAll(one.Id)))}</Counts>"
                    + $"<Interval>{List(entering.Select(one => one.Interval))}</Interval><Counter>{List(entering.Select(one => one.Count))}</Counter><Column>{List(entering.Select(one => one.Column))}</Column>"
            );

        void Each(string element, int first, int family, Func<Cell, int> value)
        {
            var values = ids.Where(pair => pair.Value >= first && pair.Value < first + family)
                .Select(pair => value(pair.Key))
                .ToList();
            if (values.Count > 0)
                draft.AddElement(element, List(values));
        }

        // What no lock or jar needs any more matches only its own kind and would fill the board; so would buds once the
        // dolls are there. And who gets more moves again and again can't lose.
        int InAll(int id) =>
            id switch
            {
                FromTopId.Flower => 34,
                FromTopId.ExtraMoves => 1,
                FromTopId.Pretzel
                or FromTopId.PretzelByMatches when !entering.Exists(one => one.Id == FromTopId.PretzelJar) => 6
                    * draft.CountOf(LevelId.PretzelJar, LevelId.PretzelJar)
                    + 8,
                >= FromTopId.Keys and < FromTopId.Keys + 7 => KeysFor(id - FromTopId.Keys),
                _ => 99,
            };

        // Some are cleared beside no lock.
        int KeysFor(int colour) =>
            draft.CountOf(LevelId.Locks + colour, LevelId.Locks + colour) * keysOfLock
            - draft.CountOf(LevelId.Keys + colour, LevelId.Keys + colour)
            + Math.Max(2, keysOfLock);

        static string List(IEnumerable<int> values) => string.Join(',', values);
    }

    /// <summary>The same for what comes after level 200.</summary>
    private static void CompleteLater(Draft draft, Action<string, int, int, Func<Cell, int>> each)
    {
        var wanted = draft.Palette[0];
        int Of(int id) => draft.CountOf(id, id + 6);

        if (draft.CountOf(LevelId.PretzelJar, LevelId.PretzelJar) > 0)
            draft.LetIn(FromTopId.Pretzel, 2, 1);
        each("JarCounter", LevelId.PretzelJar, 1, _ => 6);
        if (draft.CountOf(LevelId.CookieJar, LevelId.CookieJar) + Of(LevelId.CookieJars) is var jars and > 0)
            draft.Order(OrderId.Cookie, () => jars * 8);
        each("colorGeneratorCount", LevelId.ColourGenerators, 7, _ => 4);
        each("onBoardPowers", LevelId.PowerGenerators, 7, cell => 1 + cell.Row % 4);
        if (Of(LevelId.HoneyBees) is var bees and > 0)
        {
            // Hits until it is free, jars that it makes, their counts, and any column.
            const int hits = 3,
                made = 2;
            draft.AddElement(
                "HoneyBee",
                string.Concat(Enumerable.Repeat($"<BeeCount>{hits}_{made}_5_-1</BeeCount>", bees))
            );
            draft.Order(OrderId.HoneyJar, () => bees * made + Of(LevelId.HoneyJars));
        }

        if (draft.CountOf(LevelId.DoughnutBox, LevelId.DoughnutBox) > 0)
            draft.AddElement(
                "ColorToDisplayDC",
                $"<ColorNoDC>{wanted}</ColorNoDC><ColorProbDC>100</ColorProbDC><ColorCountDC>5</ColorCountDC>"
            );
        each("IceCreamFillerInterval", LevelId.IceCreamMachine, 1, _ => 2);
        if (draft.CountOf(LevelId.IceCreamMachine, LevelId.IceCreamMachine) is var machines and > 0)
            draft.Order(OrderId.IceCream, () => machines * 3);
        if (Of(LevelId.CandyBags) is var bags and > 0)
        {
            // One that has sunk out of the board is followed by another.
            draft.Order(OrderId.CandyBag, () => bags);
            draft.LetIn(FromTopId.CandyBags + wanted - 1, 1, 4);
        }

        if (Of(LevelId.JellyMonsters) is var monsters and > 0)
        {
            draft.Order(OrderId.JellyMonster, () => monsters);
            var isRising = draft.Place.Kind == "balloons";
            if (isRising)
                draft.AddElement("onBoardReverseIds", string.Join(',', Enumerable.Range(1, monsters)));
            draft.AddElement(
                isRising ? "movingObjTopExitCol" : "movingObjBottomExitCol",
                string.Join(
                    ',',
                    draft
                        .Ids.Where(pair =>
                            pair.Value >= LevelId.JellyMonsters && pair.Value < LevelId.JellyMonsters + 7
                        )
                        .Select(pair => pair.Key.Column)
                        .Distinct()
                        .Order()
                )
            );
        }

        var hasBugs = draft.CountOf(LevelId.GoodBug, LevelId.GoodBug) > 0;
        if (
            hasBugs
            || draft.CountOf(LevelId.GoodEgg, LevelId.GoodEgg) > 0
            || draft.Entering.Exists(one => one.Id == FromTopId.GoodEgg)
        )
            SaySurprises(draft, hasBugs ? "posBugMove" : null, 2, "PosBugSurprise");
        if (draft.CountOf(LevelId.BadBug, LevelId.BadBug) + draft.CountOf(LevelId.BadEgg, LevelId.BadEgg) > 0)
            SaySurprises(draft, "negBugMove", 3, "NegBugSurprise");
        else if (Of(LevelId.Counters) + Of(LevelId.BigCounters) > 0)
            SaySurprises(draft, null, 0, "NegBugSurprise");
        each("counterObj", LevelId.Counters, 7, _ => 9);
        each("counterBigObj", LevelId.BigCounters, 7, _ => 12);
        if (draft.CountOf(LevelId.Spider, LevelId.Spider) > 0)
            draft.AddElement("spiderBugMove", 3);
        if (Of(LevelId.Mysteries) > 0)
            draft.Lines.AddRange([
                "<posMysterySurprise>9,17,33</posMysterySurprise><posMysterySurpriseProb>40,30,30</posMysterySurpriseProb><PosMysteryProb>70</PosMysteryProb>",
                "<negMysterySurprise>6,15</negMysterySurprise><negMysterySurpriseProb>50,50</negMysterySurpriseProb><NegMysteryProb>30</NegMysteryProb>",
            ]);
    }

    /// <param name="interval">The element that says after how many moves they jump.</param>
    private static void SaySurprises(Draft draft, string? interval, int moves, string element)
    {
        if (interval is not null)
            draft.AddElement(interval, moves);
        draft.AddElement(element, element[0] == 'P' ? "9,17,33" : "6,15");
        draft.AddElement(element + "Prob", element[0] == 'P' ? "40,30,30" : "50,50");
    }
}
