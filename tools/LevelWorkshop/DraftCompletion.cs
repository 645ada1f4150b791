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
        FromTopLists.Add(draft);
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
            draft.Ids[cell] = otherColours[draft.Outline.ChessColour(cell, otherColours.Length)];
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
        const int sweetsOfJar = 6,
            hitsOfGiftBox = 1,
            hitsOfPartyPack = 4,
            hitsOfPen = 3;
        AddForEachColoured("ColorBlast", LevelId.HoneyJars, _ => sweetsOfJar);
        AddForEachColoured("GiftCounter", LevelId.GiftBoxes, _ => hitsOfGiftBox);
        AddForEachColoured("onBoardPowersGift", LevelId.GiftBoxes, cell => SpecialIn(cell, kinds: 3));
        AddForEach("Partypack", LevelId.PartyPack, _ => hitsOfPartyPack);
        AddForEach("onBoardPowersGP", LevelId.PartyPack, cell => SpecialIn(cell, kinds: 4));
        AddForEachColoured("rocketAdjecentCount", LevelId.RocketBoxes, _ => hitsOfPen);
        AddForEachColoured("rocketDirection", LevelId.RocketBoxes, PenDirection);
        AddForEachColoured("LockCounter", LevelId.Locks, _ => FromTopLists.KeysOfLock(draft));
    }

    /// <summary>The special that is hidden in a thing: another one in each row.</summary>
    /// <param name="kinds">How many of <see cref="SpecialType"/> take turns, from the first on.</param>
    private static int SpecialIn(Cell cell, int kinds) => 1 + cell.Row % kinds;

    /// <summary>
    /// Paint pens print over the larger part of the board: in a press to the side, up from below, down from above.
    /// </summary>
    private int PenDirection(Cell cell)
    {
        const int up = 1,
            right = 2,
            down = 3,
            left = 4;
        if (draft.Place.Kind == PlaceKind.Press)
            return draft.Place.CellsOf(Place.Core)[0].Column > cell.Column ? right : left;
        return cell.Row >= draft.Outline.Rows / 2 ? up : down;
    }

    private void CompletePretzelsAndCookies()
    {
        const int cookiesOfJar = 8;
        if (draft.CountOf(LevelId.PretzelJar) > 0)
            draft.LetIn(FromTopId.Pretzel, atOnce: 2, interval: 1);
        AddForEach("JarCounter", LevelId.PretzelJar, _ => FromTopLists.PretzelsOfJar);
        var cookieJars = draft.CountOf(LevelId.CookieJar) + draft.CountInAllColours(LevelId.CookieJars);
        if (cookieJars > 0)
            draft.Order(OrderId.Cookie, () => cookieJars * cookiesOfJar);
    }

    private void CompleteGenerators()
    {
        const int sweetsToSpray = 4;
        AddForEachColoured("colorGeneratorCount", LevelId.ColourGenerators, _ => sweetsToSpray);
        AddForEachColoured("onBoardPowers", LevelId.PowerGenerators, cell => SpecialIn(cell, kinds: 4));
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
        const int cupsOfMachine = 3,
            movesOfCup = 2;
        AddForEach("IceCreamFillerInterval", LevelId.IceCreamMachine, _ => movesOfCup);
        var machines = draft.CountOf(LevelId.IceCreamMachine);
        if (machines > 0)
            draft.Order(OrderId.IceCream, () => machines * cupsOfMachine);

        var bags = draft.CountInAllColours(LevelId.CandyBags);
        if (bags > 0)
        {
            // One that has sunk out of the board is followed by another.
            draft.Order(OrderId.CandyBag, () => bags);
            draft.LetIn(draft.IdInColour(FromTopId.CandyBags, 0), atOnce: 1, interval: 4);
        }

        CompleteMonsters();
    }

    private void CompleteMonsters()
    {
        var monsters = draft.CountInAllColours(LevelId.JellyMonsters);
        if (monsters == 0)
            return;
        draft.Order(OrderId.JellyMonster, () => monsters);
        var areRising = draft.Place.Kind == PlaceKind.Balloons;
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
        const int startOfCounter = 9,
            startOfBigCounter = 12,
            movesOfJump = 3;
        CompleteGoodBugs();
        CompleteBadBugs();
        AddForEachColoured("counterObj", LevelId.Counters, _ => startOfCounter);
        AddForEachColoured("counterBigObj", LevelId.BigCounters, _ => startOfBigCounter);
        if (draft.CountOf(LevelId.Spider) > 0)
            draft.AddElement("spiderBugMove", movesOfJump);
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
}
