using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Adds what a level needs once all its things have their cells: numbers for each of them, orders that follow from
/// them, what enters from the top for them, and the colours of the level.
/// </summary>
internal sealed class DraftCompletion
{
    private readonly Draft draft;

    /// <summary>What stands on the board, row by row: so documents have the numbers of things.</summary>
    private readonly List<(Cell Cell, int Id)> things;

    private DraftCompletion(Draft draft)
    {
        this.draft = draft;
        things =
        [
            .. draft
                .Ids.OrderBy(thing => thing.Key.Row)
                .ThenBy(thing => thing.Key.Column)
                .Select(thing => (thing.Key, thing.Value)),
        ];
    }

    internal static void Complete(Draft draft)
    {
        FixSweetsBesideMatchingThings(draft);
        var completion = new DraftCompletion(draft);
        completion.FixColours();
        // Documents keep this order.
        completion.CompleteContainers();
        completion.CompletePretzelsAndCookies();
        completion.CompleteGenerators();
        completion.CompleteOrderedThings();
        completion.CompleteCreatures();
        completion.AddFromTop();
    }

    /// <summary>
    /// The first sweets are drawn without regard to gift boxes and keys, and could match with them at once. So those
    /// beside them are fixed, in colours that no box has.
    /// </summary>
    private static void FixSweetsBesideMatchingThings(Draft draft)
    {
        const int boxColours = 2;
        var otherColours = draft.Palette[boxColours..];
        var cells = draft
            .Ids.Where(thing =>
                Thing.HasColourOf(LevelId.GiftBoxes, thing.Value) || Thing.HasColourOf(LevelId.Keys, thing.Value)
            )
            .SelectMany(thing => Outline.Neighbours(thing.Key))
            .Distinct()
            .Where(draft.IsFree)
            .ToList();
        foreach (var cell in cells)
            draft.Ids[cell] = otherColours[
                (cell.Row + draft.Outline.DistanceFromMiddle(cell)) % otherColours.Length
            ];
    }

    /// <summary>The game draws the colours of a level, and does not look at what things need.</summary>
    private void FixColours()
    {
        var needsColours =
            draft.IsBossLevel
            || draft.CountOf(LevelId.DoughnutBox) + draft.CountOf(LevelId.IceCreamMachine) > 0
            || things.Exists(thing => ThingForm.FindById(thing.Id) is { HasColours: true })
            || draft.Entries.Exists(entry => FromTopKind.Of(entry.Id) is { Form.HasColours: true });
        if (!needsColours)
            return;
        const int equalChance = -1;
        draft.AddElement(
            "ColorToDisplay",
            $"<ColorNo>{string.Join(',', draft.Palette.Order())}</ColorNo>"
                + $"<ColorProb>{string.Join(',', draft.Palette.Select(_ => equalChance))}</ColorProb>"
        );
    }

    // ---- A number for each thing ----

    /// <summary>Adds an element with a number for each thing of an id; nothing if there are none.</summary>
    private void AddForEach(string element, int id, Func<Cell, int> value) =>
        AddForEach(element, thing => thing == id, value);

    /// <summary>The same for things that have an id for each colour.</summary>
    private void AddForEachColoured(string element, int firstId, Func<Cell, int> value) =>
        AddForEach(element, thing => Thing.HasColourOf(firstId, thing), value);

    private void AddForEach(string element, Func<int, bool> isWanted, Func<Cell, int> value)
    {
        var cells = things.Where(thing => isWanted(thing.Id)).Select(thing => thing.Cell).ToList();
        if (cells.Count > 0)
            draft.AddList(element, cells, value);
    }

    private void CompleteContainers()
    {
        // Neighbours hold different specials, whose numbers begin with 1.
        AddForEachColoured("ColorBlast", LevelId.HoneyJars, _ => 6);
        AddForEachColoured("GiftCounter", LevelId.GiftBoxes, _ => 1);
        AddForEachColoured("onBoardPowersGift", LevelId.GiftBoxes, cell => 1 + cell.Row % 3);
        AddForEach("Partypack", LevelId.PartyPack, _ => 4);
        AddForEach("onBoardPowersGP", LevelId.PartyPack, cell => 1 + cell.Row % 4);
        AddForEachColoured("rocketAdjecentCount", LevelId.RocketBoxes, _ => 3);
        AddForEachColoured("rocketDirection", LevelId.RocketBoxes, PenDirection);
        AddForEachColoured("LockCounter", LevelId.Locks, _ => KeysOfLock);
    }

    /// <summary>
    /// Paint pens print over the larger part of the board: in a press to the side, up from below, down from above.
    /// </summary>
    private int PenDirection(Cell cell)
    {
        const int up = 1,
            right = 2,
            down = 3,
            left = 4;
        if (draft.Place.Kind == "press")
            return draft.Place.CellsOf(Place.Core)[0].Column > cell.Column ? right : left;
        return cell.Row >= draft.Outline.Rows / 2 ? up : down;
    }

    /// <summary>A vault has a whole wall of locks.</summary>
    private int KeysOfLock => draft.Place.Kind == "vaults" ? 1 : 4;

    // ---- After level 200 ----

    private void CompletePretzelsAndCookies()
    {
        const int cookiesOfJar = 8;
        if (draft.CountOf(LevelId.PretzelJar) > 0)
            draft.LetIn(FromTopId.Pretzel, atOnce: 2, interval: 1);
        AddForEach("JarCounter", LevelId.PretzelJar, _ => 6);
        var cookieJars = draft.CountOf(LevelId.CookieJar) + draft.CountInAllColours(LevelId.CookieJars);
        if (cookieJars > 0)
            draft.Order(OrderId.Cookie, () => cookieJars * cookiesOfJar);
    }

    private void CompleteGenerators()
    {
        AddForEachColoured("colorGeneratorCount", LevelId.ColourGenerators, _ => 4);
        AddForEachColoured("onBoardPowers", LevelId.PowerGenerators, cell => 1 + cell.Row % 4);
        CompleteHoneyBees();
        if (draft.CountOf(LevelId.DoughnutBox) > 0)
            draft.AddElement(
                "ColorToDisplayDC",
                $"<ColorNoDC>{draft.Palette[0]}</ColorNoDC><ColorProbDC>100</ColorProbDC><ColorCountDC>5</ColorCountDC>"
            );
    }

    private void CompleteHoneyBees()
    {
        const int hitsToFree = 3,
            jarsToMake = 2,
            sweetsOfJar = 5,
            anyColumn = -1;
        var bees = draft.CountInAllColours(LevelId.HoneyBees);
        if (bees == 0)
            return;
        var eachBee = $"<BeeCount>{hitsToFree}_{jarsToMake}_{sweetsOfJar}_{anyColumn}</BeeCount>";
        draft.AddElement("HoneyBee", string.Concat(Enumerable.Repeat(eachBee, bees)));
        draft.Order(OrderId.HoneyJar, () => bees * jarsToMake + draft.CountInAllColours(LevelId.HoneyJars));
    }

    private void CompleteOrderedThings()
    {
        const int cupsOfMachine = 3;
        AddForEach("IceCreamFillerInterval", LevelId.IceCreamMachine, _ => 2);
        var machines = draft.CountOf(LevelId.IceCreamMachine);
        if (machines > 0)
            draft.Order(OrderId.IceCream, () => machines * cupsOfMachine);

        var bags = draft.CountInAllColours(LevelId.CandyBags);
        if (bags > 0)
        {
            // One that has sunk out of the board is followed by another.
            draft.Order(OrderId.CandyBag, () => bags);
            draft.LetIn(FromTopId.CandyBags + draft.Palette[0] - 1, atOnce: 1, interval: 4);
        }

        CompleteMonsters();
    }

    private void CompleteMonsters()
    {
        var monsters = draft.CountInAllColours(LevelId.JellyMonsters);
        if (monsters == 0)
            return;
        draft.Order(OrderId.JellyMonster, () => monsters);
        var areRising = draft.Place.Kind == "balloons";
        if (areRising)
            draft.AddElement("onBoardReverseIds", string.Join(',', Enumerable.Range(1, monsters)));
        var columns = things
            .Where(thing => Thing.HasColourOf(LevelId.JellyMonsters, thing.Id))
            .Select(thing => thing.Cell.Column);
        draft.AddElement(
            areRising ? "movingObjTopExitCol" : "movingObjBottomExitCol",
            string.Join(',', columns.Distinct().Order())
        );
    }

    // ---- Creatures and surprises ----

    /// <summary>A stripe, a wrapper or a honey jar, and in per cent how often each comes.</summary>
    private const string GoodSurprises = "9,17,33",
        GoodChances = "40,30,30";

    private const string BadSurprises = "6,15",
        BadChances = "50,50";

    private void CompleteCreatures()
    {
        CompleteGoodBugs();
        CompleteBadBugs();
        AddForEachColoured("counterObj", LevelId.Counters, _ => 9);
        AddForEachColoured("counterBigObj", LevelId.BigCounters, _ => 12);
        if (draft.CountOf(LevelId.Spider) > 0)
            draft.AddElement("spiderBugMove", 3);
        if (draft.CountInAllColours(LevelId.Mysteries) == 0)
            return;
        draft.Lines.Add(
            $"<posMysterySurprise>{GoodSurprises}</posMysterySurprise>"
                + $"<posMysterySurpriseProb>{GoodChances}</posMysterySurpriseProb><PosMysteryProb>70</PosMysteryProb>"
        );
        draft.Lines.Add(
            $"<negMysterySurprise>{BadSurprises}</negMysterySurprise>"
                + $"<negMysterySurpriseProb>{BadChances}</negMysterySurpriseProb><NegMysteryProb>30</NegMysteryProb>"
        );
    }

    private void CompleteGoodBugs()
    {
        var hasBugs = draft.CountOf(LevelId.GoodBug) > 0;
        var hasEggs =
            draft.CountOf(LevelId.GoodEgg) > 0 || draft.Entries.Exists(entry => entry.Id == FromTopId.GoodEgg);
        if (hasBugs)
            draft.AddElement("posBugMove", 2);
        if (!hasBugs && !hasEggs)
            return;
        draft.AddElement("PosBugSurprise", GoodSurprises);
        draft.AddElement("PosBugSurpriseProb", GoodChances);
    }

    private void CompleteBadBugs()
    {
        var hasBugs = draft.CountOf(LevelId.BadBug) + draft.CountOf(LevelId.BadEgg) > 0;
        // They leave the same things behind.
        var hasCounters =
            draft.CountInAllColours(LevelId.Counters) + draft.CountInAllColours(LevelId.BigCounters) > 0;
        if (hasBugs)
            draft.AddElement("negBugMove", 3);
        if (!hasBugs && !hasCounters)
            return;
        draft.AddElement("NegBugSurprise", BadSurprises);
        draft.AddElement("NegBugSurpriseProb", BadChances);
    }

    // ---- From the top ----

    private void AddFromTop()
    {
        AddKeysForLocks();
        if (draft.CountOf(LevelId.Flower) > 0)
            draft.LetIn(FromTopId.Flower, atOnce: 2, interval: 1);
        if (draft.Entries.Count == 0)
            return;
        // Sorted, as the level editor writes them.
        var entries = draft.Entries.OrderBy(entry => entry.Id).ToList();
        draft.AddElement(
            "FromTop",
            $"<No>{Join(entry => entry.Id)}</No><Counts>{Join(entry => CountInAll(entry.Id))}</Counts>"
                + $"<Interval>{Join(entry => entry.Interval)}</Interval>"
                + $"<Counter>{Join(entry => entry.AtOnce)}</Counter><Column>{Join(entry => entry.Column)}</Column>"
        );

        string Join(Func<Draft.Entry, int> value) => string.Join(',', entries.Select(value));
    }

    /// <summary>With every move a key enters for each colour of the locks.</summary>
    private void AddKeysForLocks()
    {
        for (var colour = 0; colour < Thing.Colours; colour++)
            if (draft.CountOf(LevelId.Locks + colour) > 0)
                draft.LetIn(FromTopId.Keys + colour, atOnce: 1, interval: 1);
    }

    /// <summary>
    /// How many of a thing enter in the whole level. What no lock or jar needs any more matches only its own kind and
    /// would fill the board; so would buds once the dolls are there. And who gets more moves again and again can't
    /// lose.
    /// </summary>
    private int CountInAll(int id)
    {
        const int noEnd = 99;
        if (id is >= FromTopId.Keys and < FromTopId.Keys + Thing.Colours)
            return CountKeys(id - FromTopId.Keys);
        return id switch
        {
            FromTopId.Flower => 34,
            FromTopId.ExtraMoves => 1,
            FromTopId.Pretzel or FromTopId.PretzelByMatches => CountPretzels() ?? noEnd,
            _ => noEnd,
        };
    }

    /// <returns>null if more jars enter, too.</returns>
    private int? CountPretzels()
    {
        const int pretzelsOfJar = 6,
            spare = 8;
        var doJarsEnter = draft.Entries.Exists(entry => entry.Id == FromTopId.PretzelJar);
        return doJarsEnter ? null : pretzelsOfJar * draft.CountOf(LevelId.PretzelJar) + spare;
    }

    /// <param name="colour">From 0 on.</param>
    private int CountKeys(int colour)
    {
        var needed = draft.CountOf(LevelId.Locks + colour) * KeysOfLock;
        var onBoard = draft.CountOf(LevelId.Keys + colour);
        // Some are cleared beside no lock.
        var spare = Math.Max(2, KeysOfLock);
        return needed - onBoard + spare;
    }
}
