using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>Goals, colours, what enters from the top, creatures, and all that may come.</summary>
internal sealed partial class DocumentWriter
{
    /// <summary>Orders that ask for a number of their kind, or with 0 for all of it.</summary>
    internal static readonly int[] MayBeWhole = [OrderId.Mine, OrderId.GoodBug];

    /// <summary>Orders that always ask for everything of their kind.</summary>
    internal static readonly HashSet<int> WholeOrders = [.. Order.All.Where(order => order.Placed is not null && !MayBeWhole.Contains(order.Id)).Select(order => order.Id)];

    /// <summary>Settings of the things, which only levels with the thing have; and what stands for an open one.</summary>
    internal static readonly (int Thing, string Element, TextOf Text, string Usual)[] Counts =
    [
        (LevelId.HoneyJars, "ColorBlast", (EditorLevel level) => ref level.colorBlastCount, "5"),
        (LevelId.PretzelJar, "JarCounter", (EditorLevel level) => ref level.JarCount, "5"),
        (LevelId.Counters, "counterObj", (EditorLevel level) => ref level.counterObjCount, "5"),
        (LevelId.BigCounters, "counterBigObj", (EditorLevel level) => ref level.counterBigObjCount, "5"),
        (LevelId.IceCreamFiller, "IceCreamFillerInterval", (EditorLevel level) => ref level.fillerCount, UsualFillerInterval),
        (LevelId.IceCreamFiller, "IceCreamFillerColumn", (EditorLevel level) => ref level.fillerCountColumn, "-1"),
        (LevelId.ColourDiamonds, "ColorDiamond", (EditorLevel level) => ref level.colorDiamondCount, ""),
        (LevelId.PartyPack, "Partypack", (EditorLevel level) => ref level.partypackCounter, "5"),
        (LevelId.GiftBoxes, "GiftCounter", (EditorLevel level) => ref level.GiftCounter, "5"),
        (LevelId.Locks, "LockCounter", (EditorLevel level) => ref level.lockCounter, "1"),
        (LevelId.ExtraMoves, "MoveAddValue", (EditorLevel level) => ref level.extraMove, "5"),
    ];

    /// <summary>Numbers between commas. Other windows ask for "/" between them, and it is typed here as well.</summary>
    private static readonly TextOf[] Lists =
    [
        (EditorLevel level) => ref level.ingredientEntryCol, (EditorLevel level) => ref level.ingredientExitCol, (EditorLevel level) => ref level.CandybagEntryCol,
        (EditorLevel level) => ref level.diamondExitCol, (EditorLevel level) => ref level.bossAttackInterval1, (EditorLevel level) => ref level.bossAttackInterval2,
        (EditorLevel level) => ref level.onBoardPowers, (EditorLevel level) => ref level.onBoardPowersGP, (EditorLevel level) => ref level.onBoardPowersGift,
        (EditorLevel level) => ref level.colorGeneratorCount, (EditorLevel level) => ref level.rocketAdjecentCount, (EditorLevel level) => ref level.smallYetiMoveCount,
        (EditorLevel level) => ref level.spiderMoveColumn, (EditorLevel level) => ref level.onBoardReverseIds,
        (EditorLevel level) => ref level.movingObjTopExitCol, (EditorLevel level) => ref level.movingObjBottomExitCol,
        .. Counts.Select(count => count.Text), .. IceBagColumns.All.Select(columns => columns.Columns),
    ];

    private void WriteObjectives()
    {
        if (level.boss1) Outside.Add("the goal Boss: the game has only Boss2");
        // The first boss and the rockets are not needed to win, so there has to be another goal.
        bool[] others = [level.jelly, level.order, level.stone, level.princess, level.ingredient, level.flower, level.specialObject, level.boss2];
        level.score = !others.Contains(true);
        if (level.score) Usual(ref level.targetScore, "1000");
        bool[] all = [level.score, level.jelly, level.order, level.stone, level.princess, level.ingredient, level.flower, level.specialObject, level.boss1, level.bears, level.boss2];
        Set("Objectives", string.Join(',', all.Select(Text)));
        if (level.score) Add("TargetScore", Score(ref level.targetScore, "1000"));
        if (!has[LevelId.RocketBoxes]) return;
        Add("rocketAdjecentCount", level.rocketAdjecentCount.Length > 0 ? level.rocketAdjecentCount : "1");
        Add("rocketDirection", string.Join(',', level.RocketDirections(things)));
    }

    private void WriteObjectiveValues()
    {
        if (level.boss1) WriteBoss("", ref level.bossAttackInterval1, level.bossHealthCount1);
        if (level.boss2) WriteBoss("2", ref level.bossAttackInterval2, level.bossHealthCount2);
        if (level.rocket2x2Health) Add("rocket2x2Health", level.rocket2x2HealthValue);
        if (level.rocket3x3Health) Add("rocket3x3Health", level.rocket3x3HealthValue);
        if (level.specialObject)
        {
            Add("spObjCount", level.spObjCount);
            Add("CookiesEntryCol", level.CookiesEntryCol);
        }

        if (level.ingredient)
        {
            if (level.targetIngredient.Length == 0) level.targetIngredient = OpenCount(Supply(Form.Of(LevelId.Ingredient)!));
            Add("Ingredient", level.targetIngredient);
            Add("IngredientExitCol", level.ingredientExitCol);
            Add("IngredientEntryCol", level.ingredientEntryCol);
        }

        foreach (var (i, (element, columns)) in IceBagColumns.All.Index())
            if (level.top[FromTopId.ColourDiamonds + i]) Add(element, columns(level));
    }

    // ---- Colours ----

    private void WriteObjectColours()
    {
        if (has[LevelId.IceCreamFiller] && level.specifyIceCreamToDisplay && level.IceCreamList.Contains(true))
        {
            var chances = Chosen(level.IceCreamList).Select(colour => Share(level.IceCreamProb[colour])).ToArray();
            if (chances.Sum() != 100 && !chances.Contains(-1)) SkippedChances.Add("IceCreamList");
            else WriteColours("IceCreamList", "", level.IceCreamList, level.IceCreamProb);
        }

        if (level.BossAttackIceCreamHealth) WriteColours("ColorToDisplayForBoss", "ForBoss", level.ColorToDisplayForBoss, level.ColorToDisplayProbForBoss);
        if (level.Boss2AttackIceCreamHealth) WriteColours("ColorToDisplayForBoss2", "ForBoss2", level.ColorToDisplayForBoss2, level.ColorToDisplayProbForBoss2);
        if (!level.onFireOne && !level.onFireTwo) return;
        Add("onfireCondition", level.onFireOne ? "1" : "2");
        Add("totalMatchForOnFire", level.totalMatchForOnFire);
    }

    /// <summary>Its number in documents. In the editor's lists it comes first.</summary>
    internal const int AnyColour = -1;

    private XElement? WriteColours(string name, string ending, List<bool> colours, List<string> chances)
    {
        var chosen = Chosen(colours);
        if (chosen.Count == 0) return null;
        if (!AreNumbers(chosen, chances))
        {
            SkippedChances.Add(name);
            return null;
        }

        var table = new XElement(name, new XElement("ColorNo" + ending, string.Join(',', chosen.Select(colour => colour == 0 ? AnyColour : colour))), Column("ColorProb" + ending, chosen, chances));
        root.Add(table);
        return table;
    }

    // ---- Orders and what enters from the top ----

    private void WriteOrders()
    {
        if (!level.order) return;
        if (!level.Orders.Contains(true)) level.Orders[0] = true;
        var all = Chosen(level.Orders);
        List<int> orders = [.. level.OrdersSeen.Intersect(all), .. all.Except(level.OrdersSeen)];
        foreach (var order in orders)
        {
            if (order < level.OrdersProb.Count && level.OrdersProb[order].Length == 0) level.OrdersProb[order] = "-1";
            if (WholeOrders.Contains(order)) level.OrdersCount[order] = "0";
            else if (IsOpen(level.OrdersCount[order])) level.OrdersCount[order] = MayBeWhole.Contains(order) ? "0" : OpenCount(SupplyOf(order));
        }

        var table = new XElement("Orders", new XElement("No", string.Join(',', orders)), Column("Counts", orders, level.OrdersCount));
        if (orders.FindAll(order => order < level.OrdersProb.Count) is { Count: > 0 } colours) table.Add(Column("Prob", colours, level.OrdersProb));
        root.Add(table);
        if (level.Orders[OrderId.CandyBag]) Add("CandybagEntryCol", level.CandybagEntryCol);
    }

    /// <summary>What an open goal asks for: no more than there is, or the usual number as long as there is none.</summary>
    private static string OpenCount(int supply)
    {
        const int usual = 10;
        return Text(supply > 0 ? Math.Min(supply, usual) : usual);
    }

    /// <summary>How many the level has of what an order counts; 0 also for what never runs out.</summary>
    private int SupplyOf(int order) => Supply(Order.All[order].Forms) + order switch
    {
        OrderId.IceCream => Supply(Form.Of(LevelId.IceCreamFiller)!) * TimesInPlay(level.fillerCount, UsualFillerInterval),
        OrderId.JellyMonster => comingMonsters,
        OrderId.Cone => Entries("coneBlockX"),
        OrderId.Ring => Entries("RingBlockX"),
        OrderId.BigBomb => Entries("BigBombBlockX"),
        OrderId.ShapedHoneycomb => Entries("ShapedHCBlockX"),
        _ => 0,
    };

    private int Entries(string list) => root.Element(list)?.Value.Split(',').Length ?? 0;

    /// <summary>On the board and from the top.</summary>
    private int Supply(params IReadOnlyList<Form> forms)
    {
        var slots = level.fromTop ? Chosen(level.top).FindAll(slot => forms.Contains(FromTopKind.Of(slot)?.Form)) : [];
        return things.SelectMany(row => row).Count(id => forms.Contains(Form.Of(id.TryParseInt(0)))) + slots.Sum(ComingFromTop);
    }

    /// <summary>Without those that would come when the last move has been made.</summary>
    private int ComingFromTop(int slot)
    {
        var count = (IsOpen(level.topCount[slot]) ? UsualTopCount(slot) : level.topCount[slot]).TryParseInt(0);
        return ComingWhenWanted.Contains(slot) || FromTopKind.Of(slot)!.ByMatches is not null ? count : Math.Min(count, TimesInPlay(level.topInterval[slot], UsualInterval));
    }

    /// <summary>A goal that has none of them left on the board gets the next one at once.</summary>
    private static readonly int[] ComingWhenWanted = [FromTopId.Cage, FromTopId.OvenOpen, FromTopId.OvenClosed, FromTopId.Pineapple, FromTopId.Ingredient];

    /// <summary>How often something comes before the last move; against the clock nobody can say.</summary>
    private int TimesInPlay(string intervals, string usual)
    {
        const int often = 100;
        var longest = (IsOpen(intervals) ? usual : intervals).Split(',', '/').Max(moves => moves.TryParseInt(0));
        return level.moves ? (level.moveORtime.TryParseInt(0) - 1) / Math.Max(longest, 1) : often;
    }

    private const string UsualInterval = "10", UsualFillerInterval = "5";

    private static bool IsIceBag(int slot) => slot is >= FromTopId.ColourDiamonds and < FromTopId.WaterDrop;

    private static string UsualTopCount(int slot) => IsIceBag(slot) ? "0" : "3";

    private void WriteFromTop()
    {
        const int unknown = 9;
        if (!level.fromTop) return;
        var slots = Chosen(level.top);
        level.fromTop = slots.Exists(slot => slot != unknown);
        if (!level.fromTop) return;
        foreach (var slot in slots)
        {
            has.AddFromTop(slot);
            var isIceBag = IsIceBag(slot);
            if (!isIceBag && slot is < FromTopId.PretzelJar or > FromTopId.PretzelByMatches) Usual(level.topCounter, slot, "1");
            Usual(level.topCounter2, slot, "1");
            if (level.topColumn[slot].Length == 0) level.topColumn[slot] = "-1";
            Usual(level.topCount, slot, UsualTopCount(slot));
            Usual(level.topInterval, slot, UsualInterval);
            // A comma would begin the next thing's value.
            if (isIceBag) level.topCounter[slot] = level.topCounter[slot].Replace(',', '-');
            foreach (var texts in (List<string>[])[level.topCounter, level.topCounter2, level.topColumn, level.topCount, level.topInterval]) texts[slot] = Several(texts[slot]);
        }

        root.Add(new XElement("FromTop", new XElement("No", string.Join(',', slots)), Column("Counts", slots, level.topCount), Column("Interval", slots, level.topInterval),
            Column("Counter", slots, level.topCounter), Column("Counter2", slots, level.topCounter2), Column("Column", slots, level.topColumn)));
    }

    /// <summary>Several numbers in one value of a list.</summary>
    private static string Several(string text) => text.Replace(',', '/');

    // ---- Creatures and surprises ----

    private void WriteSurprises()
    {
        if (has[LevelId.GoodBug]) Add("posBugMove", IsOpen(level.posBugMove) ? "1" : level.posBugMove);
        if (has[LevelId.BadBug]) Add("negBugMove", IsOpen(level.negBugMove) ? "1" : level.negBugMove);
        if (level.PosBugProb && level.posBugSurprise.Contains(true))
        {
            Write(ChanceList.GoodBugs);
            WriteSurpriseCounts("MoveCount", "HcCount", "partypackCount", "GiftCount", "TimeCount");
        }

        if (has[LevelId.PowerGenerators])
        {
            AddFilled("onBoardPowers", level.onBoardPowers);
            Write(ChanceList.PowerGenerators);
        }

        if (has[LevelId.ColourGenerators]) Add("colorGeneratorCount", IsOpen(level.colorGeneratorCount) ? "1" : level.colorGeneratorCount);
        if (has[LevelId.Mysteries]) WriteMysteries();
        Write(ChanceList.FirstBoss);
        WriteSecondBoss();
        // Bad bugs leave the same things behind.
        if (has[LevelId.Counters] || has[LevelId.BadBug]) Write(ChanceList.Counters);
        if (has[LevelId.CandyBags]) Write(ChanceList.CandyBags);
        if (hasGoodAreas) Write(ChanceList.GoodAreas);
        if (level.powerBlockPowerList[ExtraMovesPower]) has.Add(LevelId.ExtraMoves);
        Write(ChanceList.PowerBlocks);
    }

    private void WriteSurpriseCounts(params string[] endings)
    {
        var names = endings.SelectMany(ending => ending.StartsWith("party", StringComparison.Ordinal) ? [ending] : LevelReader.Colours.Select(colour => colour + ending));
        foreach (var name in names)
        {
            if (level.SurpriseCount(name) is not (var count and not "-1") || root.Element(name) is not null) continue;
            Add(name, count);
            if (name.EndsWith("GiftCount", StringComparison.Ordinal)) has.Add(LevelId.GiftBoxes);
        }
    }

    private void WriteCounts()
    {
        foreach (var (thing, element, text, usual) in Counts)
        {
            if (thing == LevelId.PartyPack && has[thing])
            {
                AddFilled("onBoardPowersGP", level.onBoardPowersGP);
                if (level.powerList[ExtraMovesPower]) has.Add(LevelId.ExtraMoves);
            }

            if (!has[thing]) continue;
            Add(element, Usual(ref text(level), usual));
            if (thing == LevelId.ColourDiamonds) Add("ColorDiamondExitCol", level.diamondExitCol);
            if (thing == LevelId.PartyPack) Write(ChanceList.PartyPacks);
            if (thing != LevelId.GiftBoxes) continue;
            AddFilled("onBoardPowersGift", level.onBoardPowersGift);
            Write(ChanceList.GiftBoxes);
        }
    }

    private void FindFaults()
    {
        const int rows = 4;
        bool[] others = [level.jelly, level.stone, level.princess && level.isPrincessObj, level.ingredient, level.flower, level.specialObject];
        var goals = others.Count(isOn => isOn) + (level.order ? Chosen(level.Orders).Count : 0);
        if (goals > rows) Warnings.Add($"{goals} goals: the screen shows {rows}");
        // He and the colours that hurt him stand on their icons.
        if (level.boss2 && goals > 0) Warnings.Add("The boss hides all other goals");
        string[] hurting = ["bearsBlockX", "hiddenObjBlockX", "ColorToDisplayForBoss", "ColorToDisplayForBoss2"];
        if (level.boss2 && !Array.Exists(hurting, name => root.Element(name) is not null)) Warnings.Add("Nothing hurts the boss");
        if (has[LevelId.ColourDiamonds] && !HoldsNumber(level.diamondExitCol)) Warnings.Add("Ice bags never leave: no ExitColumn");
        NameFaults("Nothing to do", EmptyGoals());
        List<string> missing = level.ingredient && Supply(Form.Of(LevelId.Ingredient)!) == 0 ? ["Ingredient"] : [];
        // No level can place such sweets.
        if (level.order && level.Orders[OrderId.Cherry]) missing.Add(GameEditor.OrderName(OrderId.Cherry));
        NameFaults("None ever comes", missing);
        // Only one of them could be broken.
        if (covered.GroupBy(cell => cell).FirstOrDefault(objects => objects.Skip(1).Any()) is { Key: var (row, column) }) Warnings.Add($"Two objects lie on each other at {row},{column}");
        NameFaults("Columns and intervals need \"/\" between numbers", UnreadEntries());
        var stars = LevelReader.Complete([level.star1.TryParseInt(0), level.star2.TryParseInt(0), level.star3.TryParseInt(0)]);
        if (stars[0] >= stars[1] || stars[1] >= stars[2]) Warnings.Add($"The scores of the stars don't rise: {string.Join(", ", stars)}");
    }

    /// <summary>Columns and intervals of what comes from outside. The game passes over any other text, and the thing never comes.</summary>
    private List<string> UnreadEntries()
    {
        var top = root.Element("FromTop");
        XElement?[] lists = [top?.Element("Interval"), top?.Element("Column"), root.Element("topMovingObjInterval"), root.Element("bottomMovingObjInterval")];
        return [.. lists.SelectMany(list => list?.Value.Split(',') ?? []).Where(entry => !Array.TrueForAll(entry.Split('/'), number => int.TryParse(number, CultureInfo.InvariantCulture, out _)))];
    }

    private void NameFaults(string fault, List<string> goals)
    {
        if (goals.Count > 0) Warnings.Add($"{fault}: {string.Join(", ", goals)}");
    }

    /// <summary>Goals that ask for all there is, where there is none. The game takes them for met.</summary>
    private List<string> EmptyGoals()
    {
        (string Element, string Name)[] layers = [("JellyObjectiveCount", "Snow"), ("StoneObjectiveCount", "Wallnut"), ("FlowerObjectiveCount", "Ice Tray")];
        List<string> goals = [.. layers.Where(layer => root.Element(layer.Element)?.Value == "0").Select(layer => layer.Name)];
        if (!level.order) return goals;
        var contents = new LevelContents(new LevelDocument(new XDocument(root)));
        return [.. goals, .. Chosen(level.Orders).Where(order => level.OrdersCount[order] == "0" && IsNonePlaced(order)).Select(GameEditor.OrderName)];

        bool IsNonePlaced(int order)
        {
            try
            {
                return Order.All[order].Placed?.Invoke(contents) == 0;
            }
            catch (LevelException)
            {
                // What the game can't read is no reason not to save.
                return false;
            }
        }
    }

    /// <summary>Choices and their percentages. Without any the game has its own: that is no reason to warn.</summary>
    private void Write(ChanceList list)
    {
        var (on, weights) = (list.On(level), list.Weights(level));
        var chosen = list.Used is { } used && !used(level) ? [] : Chosen(on);
        foreach (var choice in chosen)
            if (weights[choice].Length == 0) weights[choice] = "-1";
        if (chosen.Count == 0) return;
        if (!AreNumbers(chosen, weights) || (list.MustAddUp && chosen.Sum(choice => Share(weights[choice])) != 100))
        {
            SkippedChances.Add(list.Element);
            return;
        }

        Add(list.Element, string.Join(',', chosen.Select(list.Code)));
        root.Add(Column(list.Shares, chosen, weights));
    }

    /// <summary>"100," would give the game one chance more than there are things.</summary>
    private static bool AreNumbers(List<int> chosen, List<string> texts) => chosen.TrueForAll(i => Share(texts[i]) is not null);

    /// <summary>Shares may have a decimal point.</summary>
    private static decimal? Share(string text) =>
        decimal.TryParse(text, NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint | NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite, CultureInfo.InvariantCulture, out var share) ? share : null;

    /// <summary>Numbers of what is on.</summary>
    private static List<int> Chosen(List<bool> on) => [.. Enumerable.Range(0, on.Count).Where(i => on[i])];
}
