using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Something that a level can be about, as the plan names it: how many it takes, and how they come onto a board.</summary>
/// <param name="Usual">Cells, or sweets to collect, of a level of usual length.</param>
/// <param name="Put">Places it on cells, and asks for it.</param>
public sealed record Thing(string Name, double Usual, Action<Draft, IReadOnlyList<Cell>> Put)
{
    /// <summary>Patterns that suit it; empty is any.</summary>
    public string[] Motifs { get; init; } = [];

    /// <summary>It needs no cells from a motif: it finds its own, or has none. Told how many; false when there is no room.</summary>
    public Func<Draft, int, Random, bool>? PutFreely { get; init; }

    public bool IsJelly { get; init; }

    private static readonly string[] Low = ["floor", "core", "stripes", "checkers", "arrow", "diamond"],
        Few = ["dots", "corners", "pillars", "cross", "diamond", "arrow", "ring"];

    public static readonly Dictionary<string, Thing> All = new Thing[]
    {
        Jelly("jelly", CellCode.Jelly, 30),
        Jelly("thickjelly", CellCode.StrongJelly, 20),
        Jelly("wiredjelly", 40, 14),
        Cover("wires", CellCode.LastWired, 12),
        Cover("biscuits", 14, 18, Objective.Stone),
        Cover("thickbiscuits", 11, 12, Objective.Stone),
        Cover("wafers", CellCode.LastThreeLayer, 10, Objective.Stone),
        Ordered("boxes", 16, 10, OrderId.SixLayer),
        Ordered("clouds", 50, 12, OrderId.Parachute),
        Ordered("fruit", CellCode.FrozenFruit, 14, OrderId.FrozenFruit),

        Objects("licorice", LevelId.Licorice, 12, OrderId.Licorice),
        Objects("thicklicorice", LevelId.DoubleLicorice, 8, OrderId.Licorice),
        Objects("shells", LevelId.ShelledLicorices, 8, OrderId.ColourShell, colours: 2),
        Objects("jars", LevelId.HoneyJars, 4, OrderId.HoneyJar, colours: 2) with { Motifs = Few },
        Objects("mines", LevelId.Mine, 6, OrderId.Mine) with { Motifs = ["dots", "core", "pillars", "corners", "cross", "arrow"] },
        Objects("toys", LevelId.WobbleToys, 8, OrderId.WobbleToy, colours: 3) with { Motifs = Few },
        Objects("gifts", LevelId.GiftBoxes, 6, OrderId.Gift, colours: 2) with { Motifs = Few },
        Objects("ovens", LevelId.OvenOpen, 8, OrderId.Oven),
        Objects("butterflies", LevelId.Butterflies, 5, OrderId.Butterfly, colours: 2) with { Motifs = ["dots", "pillars", "cross", "diamond"] },
        Objects("cages", LevelId.Cage, 8, OrderId.Cage),
        Objects("packs", LevelId.PartyPack, 5, OrderId.PartyPack) with { Motifs = Few },
        Objects("pens", LevelId.RocketBoxes, 3, null, colours: 1) with { Motifs = ["corners", "dots", "pillars"] },
        Objects("locks", LevelId.Locks, 3, OrderId.Lock, colours: 2) with { Motifs = Few },
        new("flowers", 10, Flowers) { Motifs = ["dots", "checkers"] },

        Free("sweets", 30, (draft, count, _) => Sweets(draft, count, 1)),
        Free("twosweets", 26, (draft, count, _) => Sweets(draft, count, 2)),
        Free("stripes", 5, (draft, count, _) => Ask(draft, OrderId.Stripe, count)),
        Free("wrappers", 3, (draft, count, _) => Ask(draft, OrderId.Wrapper, count)),
        Free("bombs", 1, (draft, count, _) => Ask(draft, OrderId.ColourBomb, count)),
        Free("arrows", 3, (draft, _, _) => Features.Arrows(draft)),
        Free("sticks", 1, Features.Sticks),
        Free("teleports", 1, (draft, _, _) => Features.Teleports(draft)),
        Free("areas", 1, Features.PositiveAreas),
        Free("birds", 2, Features.Birds),
        Free("worms", 2, Features.BigWorms),
        Free("jams", 2, Features.JamSlices),
        Free("pineapples", 2.4, Features.Pineapples),
    }.ToDictionary(thing => thing.Name);

    private static Thing Jelly(string name, int code, int usual) => new(name, usual, (draft, cells) =>
    {
        Cover(draft, cells, code);
        draft.Ask(Objective.Jelly);
    })
    { IsJelly = code != 40 };

    private static Thing Cover(string name, int code, int usual, int? objective = null) => new(name, usual, (draft, cells) =>
    {
        Cover(draft, cells, code);
        if (objective is { } asked) draft.Ask(asked);
    })
    { Motifs = Low };

    private static Thing Ordered(string name, int code, int usual, int order) => new(name, usual, (draft, cells) =>
    {
        Cover(draft, cells, code);
        draft.Order(order, () => draft.Codes.Values.Count(other => other == code));
    })
    { Motifs = Low };

    private static void Cover(Draft draft, IReadOnlyList<Cell> cells, int code)
    {
        foreach (var cell in cells) draft.Codes[cell] = code;
    }

    /// <param name="colours">0: the id is no family of seven.</param>
    private static Thing Objects(string name, int id, int usual, int? order, int colours = 0) => new(name, usual, (draft, cells) =>
    {
        Place(draft, cells, id, colours);
        // Two ids share an order.
        var isLicorice = order == OrderId.Licorice;
        if (order is { } asked)
            draft.Order(asked, () => draft.CountOf(id, id + (colours > 0 ? 6 : id == LevelId.OvenOpen ? 1 : 0))
                + (isLicorice ? draft.CountOf(LevelId.Licorice, LevelId.Licorice) + draft.CountOf(LevelId.DoubleLicorice, LevelId.DoubleLicorice) - draft.CountOf(id, id) : 0));
    });

    private static void Flowers(Draft draft, IReadOnlyList<Cell> cells)
    {
        Place(draft, cells, LevelId.Flower);
        draft.Ask(Objective.SpecialObjects);
        draft.Say("spObjCount", Math.Max(2, cells.Count / 3));
    }

    private static void Place(Draft draft, IReadOnlyList<Cell> cells, int id, int colours = 0)
    {
        // Neighbours differ, or some would match before the first move.
        foreach (var cell in cells)
            draft.Ids[cell] = colours > 0 ? id + draft.Palette[(cell.Row + draft.Outline.Aside(cell)) % colours] - 1
                : id == LevelId.OvenOpen ? id + cell.Row % 2 : id;
    }

    private static Thing Free(string name, double usual, Func<Draft, int, Random, bool> put) => new(name, usual, (_, _) => { }) { PutFreely = put };

    private static bool Ask(Draft draft, int order, int count)
    {
        draft.Order(order, () => count);
        return true;
    }

    private static bool Sweets(Draft draft, int count, int colours)
    {
        // Fewer are no goal.
        const int least = 15;
        foreach (var colour in draft.Palette.Take(colours)) Ask(draft, colour - 1, Math.Max(count, least));
        return true;
    }

    /// <summary>
    /// The first sweets are drawn without regard to gift boxes and keys, and could match with them at once. So those beside them are
    /// fixed, in colours that no box has.
    /// </summary>
    private static void KeepApart(Draft draft)
    {
        const int boxColours = 2;
        static bool Matches(int id) => id is >= LevelId.GiftBoxes and < LevelId.GiftBoxes + 7 or >= LevelId.Keys and < LevelId.Keys + 7;
        var cells = draft.Ids.Where(pair => Matches(pair.Value)).SelectMany(pair => Outline.Beside(pair.Key)).Distinct().Where(draft.IsFree).ToList();
        foreach (var cell in cells)
            draft.Ids[cell] = draft.Palette[boxColours + (cell.Row + draft.Outline.Aside(cell)) % (draft.Palette.Length - boxColours)];
    }

    /// <summary>The lists beside objects that need more than a place: one entry for each, in the order of the board.</summary>
    public static void Complete(Draft draft)
    {
        KeepApart(draft);
        // The game draws the colours of a level, and does not look at what these things need.
        (int First, int Last)[] coloured = [(LevelId.WobbleToys, LevelId.WobbleToys + 6), (LevelId.GiftBoxes, LevelId.GiftBoxes + 6), (LevelId.Butterflies, LevelId.Butterflies + 6),
            (LevelId.ShelledLicorices, LevelId.ShelledLicorices + 6), (LevelId.Keys, LevelId.Locks + 6), (LevelId.RocketBoxes, LevelId.RocketBoxes + 6)];
        if (Array.Exists(coloured, family => draft.CountOf(family.First, family.Last) > 0))
            draft.Say("ColorToDisplay", $"<ColorNo>{List(draft.Palette.Order())}</ColorNo><ColorProb>{List(draft.Palette.Select(_ => -1))}</ColorProb>");

        List<(int Id, int Count)> entering = [];
        var ids = draft.Ids.OrderBy(pair => pair.Key.Row).ThenBy(pair => pair.Key.Column).ToList();
        Each("ColorBlast", LevelId.HoneyJars, 7, _ => 6);
        Each("GiftCounter", LevelId.GiftBoxes, 7, _ => 1);
        Each("onBoardPowersGift", LevelId.GiftBoxes, 7, cell => 1 + cell.Row % 3);
        Each("Partypack", LevelId.PartyPack, 1, _ => 4);
        Each("onBoardPowersGP", LevelId.PartyPack, 1, cell => 1 + cell.Row % 4);
        Each("rocketAdjecentCount", LevelId.RocketBoxes, 7, _ => 3);
        // They paint up from below, down from above.
        Each("rocketDirection", LevelId.RocketBoxes, 7, cell => cell.Row >= draft.Outline.Rows / 2 ? 1 : 3);
        Each("LockCounter", LevelId.Locks, 7, _ => 4);

        // A key of each colour with every move, two buds with every move.
        foreach (var colour in ids.Select(pair => pair.Value - LevelId.Locks).Where(colour => colour is >= 0 and < 7).Distinct())
            entering.Add((FromTopId.Keys + colour, 1));
        if (draft.CountOf(LevelId.Flower, LevelId.Flower) > 0) entering.Add((FromTopId.Flower, 2));
        if (entering.Count > 0)
            draft.Say("FromTop", $"<No>{List(entering.Select(one => one.Id))}</No><Counts>{List(entering.Select(_ => 99))}</Counts>"
                + $"<Interval>{List(entering.Select(_ => 1))}</Interval><Counter>{List(entering.Select(one => one.Count))}</Counter><Column>{List(entering.Select(_ => -1))}</Column>");

        void Each(string element, int first, int family, Func<Cell, int> value)
        {
            var values = ids.Where(pair => pair.Value >= first && pair.Value < first + family).Select(pair => value(pair.Key)).ToList();
            if (values.Count > 0) draft.Say(element, List(values));
        }

        static string List(IEnumerable<int> values) => string.Join(',', values);
    }
}
