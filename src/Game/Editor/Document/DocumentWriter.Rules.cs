/*
 * Fills the document with a level's rules: goals, colours, orders, things from the top, surprises
 * and counts, and then looks for faults in the result. The methods share `level`, `has` and
 * `root`. Blank settings are often filled in the level itself before they are written, `has` gains
 * things that other settings bring along, and later steps look up elements already in `root`. So
 * order matters: WriteFromTop comes before WriteSurprises, both before WriteCounts, and FindFaults
 * after the writers. Percentages that can't be used leave their table out and put its name into
 * SkippedChances.
 */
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
        (LevelId.HoneyJars, "ColorBlast", (EditorLevel level) => ref level.HoneyJarNeeds, "5"),
        (LevelId.PretzelJar, "JarCounter", (EditorLevel level) => ref level.PretzelJarNeeds, "5"),
        (LevelId.Counters, "counterObj", (EditorLevel level) => ref level.CounterStartCounts, "5"),
        (LevelId.BigCounters, "counterBigObj", (EditorLevel level) => ref level.BigCounterStartCounts, "5"),
        (LevelId.IceCreamMachine, "IceCreamFillerInterval", (EditorLevel level) => ref level.CupIntervals, UsualFillerInterval),
        (LevelId.IceCreamMachine, "IceCreamFillerColumn", (EditorLevel level) => ref level.CupColumns, "-1"),
        (LevelId.IceBags, "ColorDiamond", (EditorLevel level) => ref level.IceBagCounts, ""),
        (LevelId.PartyPack, "Partypack", (EditorLevel level) => ref level.PartyPackHits, "5"),
        (LevelId.GiftBoxes, "GiftCounter", (EditorLevel level) => ref level.GiftBoxHits, "5"),
        (LevelId.Locks, "LockCounter", (EditorLevel level) => ref level.LockKeyCounts, "1"),
        (LevelId.ExtraMoves, "MoveAddValue", (EditorLevel level) => ref level.ExtraMoves, "5"),
    ];

    /// <summary>Numbers between commas. Other windows ask for "/" between them, and it is typed here as well.</summary>
    private static readonly TextOf[] Lists =
    [
        (EditorLevel level) => ref level.IngredientEntryColumns, (EditorLevel level) => ref level.IngredientExitColumns, (EditorLevel level) => ref level.CandyBagEntryColumns,
        (EditorLevel level) => ref level.IceBagExitColumns, (EditorLevel level) => ref level.FirstBossAttackIntervals, (EditorLevel level) => ref level.SecondBossAttackIntervals,
        (EditorLevel level) => ref level.PowerGeneratorSpecialsOnBoard, (EditorLevel level) => ref level.PartyPackSpecialsOnBoard, (EditorLevel level) => ref level.GiftBoxSpecialsOnBoard,
        (EditorLevel level) => ref level.SprayCounts, (EditorLevel level) => ref level.RocketBoxHits, (EditorLevel level) => ref level.SmallYetiIntervals,
        (EditorLevel level) => ref level.SpiderColumns, (EditorLevel level) => ref level.MonstersGoingUp,
        (EditorLevel level) => ref level.MonsterTopExits, (EditorLevel level) => ref level.MonsterBottomExits,
        .. Counts.Select(count => count.Text), .. IceBagColumns.All.Select(columns => columns.Columns),
    ];

    private void WriteObjectives()
    {
        if (level.HasFirstBoss) LeftOut.Add("the goal Boss: the game has only Boss2");
        // The first boss and the rockets are not needed to win, so there has to be another goal.
        bool[] others = [level.HasJellyGoal, level.HasOrders, level.HasStoneGoal, level.HasBirds, level.HasIngredientGoal, level.HasTrayGoal, level.HasFlowerGoal, level.HasSecondBoss];
        // Overwrites the designer's choice: the score is a goal exactly when none of the others is
        // on. A level with bears alone therefore gets it, with "1000" as the usual target.
        level.HasScoreGoal = !others.Contains(true);
        if (level.HasScoreGoal) Usual(ref level.TargetScore, "1000");
        // Each flag is known only by its place, so the sequence must stay. It is built after
        // HasScoreGoal has been settled, as that is the first flag.
        bool[] all = [level.HasScoreGoal, level.HasJellyGoal, level.HasOrders, level.HasStoneGoal, level.HasBirds, level.HasIngredientGoal, level.HasTrayGoal, level.HasFlowerGoal, level.HasFirstBoss, level.HasBears, level.HasSecondBoss];
        Set("Objectives", string.Join(',', all.Select(Text)));
        if (level.HasScoreGoal) Add("TargetScore", Score(ref level.TargetScore, "1000"));
        if (!has[LevelId.RocketBoxes]) return;
        Add("rocketAdjecentCount", level.RocketBoxHits.Length > 0 ? level.RocketBoxHits : "1");
        Add("rocketDirection", string.Join(',', level.RocketDirections(things)));
    }

    private void WriteObjectiveValues()
    {
        if (level.HasFirstBoss) WriteBoss("", ref level.FirstBossAttackIntervals, level.FirstBossHealth);
        if (level.HasSecondBoss) WriteBoss("2", ref level.SecondBossAttackIntervals, level.SecondBossHealth);
        if (level.HasSmallRocketDamage) Add("rocket2x2Health", level.SmallRocketDamage);
        if (level.HasLargeRocketDamage) Add("rocket3x3Health", level.LargeRocketDamage);
        if (level.HasFlowerGoal)
        {
            Add("spObjCount", level.DollCount);
            Add("CookiesEntryCol", level.FlowerEntryColumns);
        }

        if (level.HasIngredientGoal)
        {
            // Only a blank count is worked out from what the level supplies. The result stays in
            // the level, so a second run finds it as if it had been typed.
            if (level.IngredientCount.Length == 0) level.IngredientCount = OpenCount(Supply(Form.Of(LevelId.Ingredient)!));
            Add("Ingredient", level.IngredientCount);
            Add("IngredientExitCol", level.IngredientExitColumns);
            Add("IngredientEntryCol", level.IngredientEntryColumns);
        }

        // The i-th entry of IceBagColumns.All belongs to slot IceBags + i, so that list has to
        // keep the order of the slots.
        foreach (var (i, (element, columns)) in IceBagColumns.All.Index())
            if (level.ComesFromTop[FromTopId.IceBags + i]) Add(element, columns(level));
    }

    // ---- Colours ----

    private void WriteThingColours()
    {
        if (has[LevelId.IceCreamMachine] && level.HasCupColours && level.CupColours.Contains(true))
        {
            // Text that is no number gives null, which Sum passes over; WriteColours finds it
            // later. A share of -1 lifts the rule of 100: 50 and 30 are skipped, 50 and -1 are
            // written.
            var chances = Chosen(level.CupColours).Select(colour => Share(level.CupColourChances[colour])).ToArray();
            if (chances.Sum() != 100 && !chances.Contains(-1)) SkippedChances.Add("IceCreamList");
            else WriteColours("IceCreamList", "", level.CupColours, level.CupColourChances);
        }

        if (level.HasFirstBossColours) WriteColours("ColorToDisplayForBoss", "ForBoss", level.FirstBossColours, level.FirstBossColourDamage);
        if (level.HasSecondBossColours) WriteColours("ColorToDisplayForBoss2", "ForBoss2", level.SecondBossColours, level.SecondBossColourDamage);
        if (!level.HasFirstFireCondition && !level.HasSecondFireCondition) return;
        // With both conditions on, the first one wins.
        Add("onfireCondition", level.HasFirstFireCondition ? "1" : "2");
        Add("totalMatchForOnFire", level.MatchesForFire);
    }

    /// <summary>Its number in documents. In the editor's lists it comes first.</summary>
    internal const int AnyColour = -1;

    /// <summary>
    /// Writes a table of two lists in step, the colours and their numbers. Index 0 becomes
    /// AnyColour, so colours 0 and 3 give "-1,3". The result is null, and `root` is unchanged, if
    /// no colour is on or a chance is no number; only the second case is noted in SkippedChances.
    /// </summary>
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
        if (!level.HasOrders) return;
        // The orders goal needs at least one order, so order 0 is switched on where none is.
        if (!level.Orders.Contains(true)) level.Orders[0] = true;
        var all = Chosen(level.Orders);
        // Orders keep the sequence in OrdersSeen, and the others follow by number. If 5, 2 and 9
        // were seen and 1, 2 and 5 are on, this gives 5, 2, 1.
        List<int> orders = [.. level.OrdersSeen.Intersect(all), .. all.Except(level.OrdersSeen)];
        foreach (var order in orders)
        {
            // OrderChances may be shorter than Orders, so only orders with a number below its
            // length have a chance at all. A blank one becomes "-1".
            if (order < level.OrderChances.Count && level.OrderChances[order].Length == 0) level.OrderChances[order] = "-1";
            // A count of "0" asks for everything of the kind. Whole orders get it whatever was
            // typed, those in MayBeWhole only if the count is open, and other open counts follow
            // the supply. EmptyGoals relies on this "0" later.
            if (WholeOrders.Contains(order)) level.OrderCounts[order] = "0";
            else if (IsOpen(level.OrderCounts[order])) level.OrderCounts[order] = MayBeWhole.Contains(order) ? "0" : OpenCount(SupplyOf(order));
        }

        var table = new XElement("Orders", new XElement("No", string.Join(',', orders)), Column("Counts", orders, level.OrderCounts));
        // Orders without a chance are left out here, so "Prob" can have fewer entries than "No",
        // and is missing if no order has one.
        if (orders.FindAll(order => order < level.OrderChances.Count) is { Count: > 0 } colours) table.Add(Column("Prob", colours, level.OrderChances));
        root.Add(table);
        if (level.Orders[OrderId.CandyBag]) Add("CandybagEntryCol", level.CandyBagEntryColumns);
    }

    /// <summary>What an open goal asks for: no more than there is, or the usual number as long as there is none.</summary>
    private static string OpenCount(int supply)
    {
        // A supply of 4 gives "4", 25 gives "10", and 0 gives "10" too, since a goal of 0 would
        // mean something else.
        const int usual = 10;
        return Text(supply > 0 ? Math.Min(supply, usual) : usual);
    }

    /// <summary>How many the level has of what an order counts; 0 also for what never runs out.</summary>
    private int SupplyOf(int order) => Supply(Order.All[order].Forms) + order switch
    {
        OrderId.IceCream => Supply(Form.Of(LevelId.IceCreamMachine)!) * TimesInPlay(level.CupIntervals, UsualFillerInterval),
        OrderId.JellyMonster => comingMonsters,
        OrderId.Cone => Entries("coneBlockX"),
        OrderId.Ring => Entries("RingBlockX"),
        OrderId.BigBomb => Entries("BigBombBlockX"),
        OrderId.Honeycomb => Entries("ShapedHCBlockX"),
        _ => 0,
    };

    /// <summary>
    /// Counts the entries of a list already written: "3,5,5" gives 3, a missing list 0. SupplyOf
    /// therefore needs the large objects in `root` before the orders are written.
    /// </summary>
    private int Entries(string list) => root.Element(list)?.Value.Split(',').Length ?? 0;

    /// <summary>On the board and from the top.</summary>
    private int Supply(params IReadOnlyList<Form> forms)
    {
        // Slots count only while HasThingsFromTop is on; their own switches may still be set when
        // it is off.
        var slots = level.HasThingsFromTop ? Chosen(level.ComesFromTop).FindAll(slot => forms.Contains(FromTopKind.Of(slot)?.Form)) : [];
        // Cells whose text is no number are looked up as thing 0.
        return things.SelectMany(row => row).Count(id => forms.Contains(Form.Of(id.ToIntOrDefault(0)))) + slots.Sum(ComingFromTop);
    }

    /// <summary>Without those that would come when the last move has been made.</summary>
    private int ComingFromTop(int slot)
    {
        // An open count is taken as the one that WriteFromTop will fill in, so the supply is the
        // same before and after that step.
        var count = (IsOpen(level.TopCounts[slot]) ? UsualTopCount(slot) : level.TopCounts[slot]).ToIntOrDefault(0);
        // Things that come on demand or by matches count in full. Others are held back by their
        // interval: with 35 moves, a count of 10 and an interval of 10, only (35 - 1) / 10 = 3
        // come in time.
        return ComingWhenWanted.Contains(slot) || FromTopKind.Of(slot)!.ByMatches is not null ? count : Math.Min(count, TimesInPlay(level.TopIntervals[slot], UsualInterval));
    }

    /// <summary>A goal that has none of them left on the board gets the next one at once.</summary>
    private static readonly int[] ComingWhenWanted = [FromTopId.Cage, FromTopId.OvenOpen, FromTopId.OvenClosed, FromTopId.Pineapple, FromTopId.Ingredient];

    /// <summary>How often something comes before the last move; against the clock nobody can say.</summary>
    private int TimesInPlay(string intervals, string usual)
    {
        const int often = 100;
        // Takes the longest of several intervals, so the estimate stays low: "3/7" counts as 7.
        // Both separators are accepted because the text may not have gone through Several yet.
        var longest = (IsOpen(intervals) ? usual : intervals).Split(',', '/').Max(moves => moves.ToIntOrDefault(0));
        // The last move is taken off, as what comes after it is of no use. An interval of 0 or
        // without a number is raised to 1, which prevents a division by zero.
        return level.HasMoveLimit ? (level.MovesOrTime.ToIntOrDefault(0) - 1) / Math.Max(longest, 1) : often;
    }

    private const string UsualInterval = "10", UsualFillerInterval = "5";

    /// <summary>
    /// WaterDrop itself is no longer an ice bag: the upper end is open. Ice bags differ from other
    /// slots in their usual count and in how their counter is written.
    /// </summary>
    private static bool IsIceBag(int slot) => slot is >= FromTopId.IceBags and < FromTopId.WaterDrop;

    private static string UsualTopCount(int slot) => IsIceBag(slot) ? "0" : "3";

    private void WriteFromTop()
    {
        const int unknown = 9;
        if (!level.HasThingsFromTop) return;
        var slots = Chosen(level.ComesFromTop);
        // If slot 9 is the only one on, the whole table is dropped and the switch in the level
        // goes off. Beside other slots it is written like them.
        level.HasThingsFromTop = slots.Exists(slot => slot != unknown);
        if (!level.HasThingsFromTop) return;
        foreach (var slot in slots)
        {
            // From here on the thing counts as present, so that WriteSurprises and WriteCounts
            // also write the settings of things that only come from the top.
            has.AddFromTop(slot);
            var isIceBag = IsIceBag(slot);
            // Ice bags and the slots from PretzelJar to PretzelByMatches get no usual counter;
            // theirs stays as typed.
            if (!isIceBag && slot is < FromTopId.PretzelJar or > FromTopId.PretzelByMatches) Usual(level.TopCounters, slot, "1");
            Usual(level.SecondTopCounters, slot, "1");
            if (level.TopColumns[slot].Length == 0) level.TopColumns[slot] = "-1";
            Usual(level.TopCounts, slot, UsualTopCount(slot));
            Usual(level.TopIntervals, slot, UsualInterval);
            // A comma would begin the next thing's value.
            if (isIceBag) level.TopCounters[slot] = level.TopCounters[slot].Replace(',', '-');
            // Has to follow the ice bag's replacement, which would find no commas any more. An ice
            // bag's counter "2,3" ends as "2-3", while columns "1,4" become "1/4".
            foreach (var texts in (List<string>[])[level.TopCounters, level.SecondTopCounters, level.TopColumns, level.TopCounts, level.TopIntervals]) texts[slot] = Several(texts[slot]);
        }

        // All lists follow `slots`: the n-th entry of each belongs to the n-th slot in "No". That
        // is why no entry may hold a comma of its own.
        root.Add(new XElement("FromTop", new XElement("No", string.Join(',', slots)), Column("Counts", slots, level.TopCounts), Column("Interval", slots, level.TopIntervals),
            Column("Counter", slots, level.TopCounters), Column("Counter2", slots, level.SecondTopCounters), Column("Column", slots, level.TopColumns)));
    }

    /// <summary>Several numbers in one value of a list.</summary>
    private static string Several(string text) => text.Replace(',', '/');

    // ---- Creatures and surprises ----

    private void WriteSurprises()
    {
        // An open interval is written as "1", but stays open in the level.
        if (has[LevelId.GoodBug]) Add("posBugMove", IsOpen(level.GoodBugInterval) ? "1" : level.GoodBugInterval);
        if (has[LevelId.BadBug]) Add("negBugMove", IsOpen(level.BadBugInterval) ? "1" : level.BadBugInterval);
        if (level.HasGoodBugSurprises && level.GoodBugSurprises.Contains(true))
        {
            Write(ChanceList.GoodBugs);
            WriteSurpriseCounts("MoveCount", "HcCount", "partypackCount", "GiftCount", "TimeCount");
        }

        if (has[LevelId.PowerGenerators])
        {
            AddFilled("onBoardPowers", level.PowerGeneratorSpecialsOnBoard);
            Write(ChanceList.PowerGenerators);
        }

        if (has[LevelId.ColourGenerators]) Add("colorGeneratorCount", IsOpen(level.SprayCounts) ? "1" : level.SprayCounts);
        if (has[LevelId.Mysteries]) WriteMysteries();
        Write(ChanceList.FirstBoss);
        WriteSecondBoss();
        // Bad bugs leave the same things behind.
        if (has[LevelId.Counters] || has[LevelId.BadBug]) Write(ChanceList.Counters);
        if (has[LevelId.CandyBags]) Write(ChanceList.CandyBags);
        if (hasPositiveAreas) Write(ChanceList.PositiveAreas);
        // A breaker that can leave extra moves brings that thing into the level, and WriteCounts
        // then writes its "MoveAddValue".
        if (level.PowerBreakerSpecials[ExtraMovesPower]) has.Add(LevelId.ExtraMoves);
        Write(ChanceList.PowerBreakers);
    }

    private void WriteSurpriseCounts(params string[] endings)
    {
        // An ending is completed to one name for each colour, except "partypackCount", which is a
        // whole name already.
        var names = endings.SelectMany(ending => ending.StartsWith("party", StringComparison.Ordinal) ? [ending] : LevelReader.Colours.Select(colour => colour + ending));
        foreach (var name in names)
        {
            // Passes over "-1" and names already in `root`, so that an element shared by several
            // surprises is written once, by the first caller.
            if (level.SurpriseCount(name) is not (var count and not "-1") || root.Element(name) is not null) continue;
            Add(name, count);
            // Gift boxes that only a surprise brings still need their "GiftCounter", which
            // WriteCounts writes for things in `has`.
            if (name.EndsWith("GiftCount", StringComparison.Ordinal)) has.Add(LevelId.GiftBoxes);
        }
    }

    private void WriteCounts()
    {
        // The sequence of Counts is that of the elements. ExtraMoves has to stay behind PartyPack,
        // because the loop itself may add it to `has` while it handles the party pack.
        foreach (var (thing, element, text, usual) in Counts)
        {
            if (thing == LevelId.PartyPack && has[thing])
            {
                AddFilled("onBoardPowersGP", level.PartyPackSpecialsOnBoard);
                if (level.PartyPackSpecials[ExtraMovesPower]) has.Add(LevelId.ExtraMoves);
            }

            if (!has[thing]) continue;
            // `text` gives a reference to the level's own field, so Usual works on the setting
            // itself and not on a copy.
            Add(element, Usual(ref text(level), usual));
            if (thing == LevelId.IceBags) Add("ColorDiamondExitCol", level.IceBagExitColumns);
            if (thing == LevelId.PartyPack) Write(ChanceList.PartyPacks);
            if (thing != LevelId.GiftBoxes) continue;
            AddFilled("onBoardPowersGift", level.GiftBoxSpecialsOnBoard);
            Write(ChanceList.GiftBoxes);
        }
    }

    /// <summary>
    /// Only collects warnings and holds nothing back. It looks for elements in `root` and for
    /// counts that the writers fill in, so it has to run after them.
    /// </summary>
    private void FindFaults()
    {
        const int rows = 4;
        bool[] others = [level.HasJellyGoal, level.HasStoneGoal, level.HasBirds && level.HasBirdGoal, level.HasIngredientGoal, level.HasTrayGoal, level.HasFlowerGoal];
        // Each order takes a row of its own: jelly and four orders make 5 goals, one more than the
        // screen shows. The score and the first boss are not counted.
        var goals = others.Count(isOn => isOn) + (level.HasOrders ? Chosen(level.Orders).Count : 0);
        if (goals > rows) Warnings.Add($"{goals} goals: the screen shows {rows}");
        // He and the colours that hurt him stand on their icons.
        if (level.HasSecondBoss && goals > 0) Warnings.Add("The boss hides all other goals");
        // One of these elements is enough. They are looked up in the document, so a colour table
        // that was skipped doesn't count.
        string[] hurting = ["bearsBlockX", "hiddenObjBlockX", "ColorToDisplayForBoss", "ColorToDisplayForBoss2"];
        if (level.HasSecondBoss && !Array.Exists(hurting, name => root.Element(name) is not null)) Warnings.Add("Nothing hurts the boss");
        if (has[LevelId.IceBags] && !HoldsNumber(level.IceBagExitColumns)) Warnings.Add("Ice bags never leave: no ExitColumn");
        NameFaults("Nothing to do", EmptyGoals());
        // Ingredients from the top count as well, so the warning comes only if neither the board
        // nor a slot supplies one.
        List<string> missing = level.HasIngredientGoal && Supply(Form.Of(LevelId.Ingredient)!) == 0 ? ["Ingredient"] : [];
        // No level can place such sweets.
        if (level.HasOrders && level.Orders[OrderId.Cherry]) missing.Add(GameEditor.OrderName(OrderId.Cherry));
        // Of the cells that are covered twice, the next check names just the first.
        NameFaults("None ever comes", missing);
        // Only one of them could be broken.
        if (covered.GroupBy(cell => cell).FirstOrDefault(objects => objects.Skip(1).Any()) is { Key: var (row, column) }) Warnings.Add($"Two objects lie on each other at {row},{column}");
        NameFaults("Columns and intervals need \"/\" between numbers", UnreadEntries());
        var stars = LevelReader.Complete([level.Star1Score.ToIntOrDefault(0), level.Star2Score.ToIntOrDefault(0), level.Star3Score.ToIntOrDefault(0)]);
        // Equal scores are a fault too: 1000, 1000, 2000 gives the warning.
        if (stars[0] >= stars[1] || stars[1] >= stars[2]) Warnings.Add($"The scores of the stars don't rise: {string.Join(", ", stars)}");
    }

    /// <summary>Columns and intervals of what comes from outside. The game passes over any other text, and the thing never comes.</summary>
    private List<string> UnreadEntries()
    {
        var top = root.Element("FromTop");
        XElement?[] lists = [top?.Element("Interval"), top?.Element("Column"), root.Element("topMovingObjInterval"), root.Element("bottomMovingObjInterval")];
        // Commas part the entries and "/" the numbers in one entry. "3/5" and "-1" pass; "3-5" and
        // "3/" are named, the latter for the empty text after its slash. A missing list has no
        // entries.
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
        // A goal that is off has no such element, and null is not "0", so only goals that are on
        // can be named.
        List<string> goals = [.. layers.Where(layer => root.Element(layer.Element)?.Value == "0").Select(layer => layer.Name)];
        if (!level.HasOrders) return goals;
        // The placed things are counted in the document as written, not in the level, so the large
        // objects must be in `root` by now.
        var contents = new LevelContents(new LevelDocument(new XDocument(root)));
        return [.. goals, .. Chosen(level.Orders).Where(order => level.OrderCounts[order] == "0" && IsNonePlaced(order)).Select(GameEditor.OrderName)];

        bool IsNonePlaced(int order)
        {
            try
            {
                // An order whose Placed is null gives null, not 0, and is never named.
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
        // A list without a Used test is open to each level; where the test fails, nothing is
        // chosen.
        var chosen = list.Used is { } used && !used(level) ? [] : Chosen(on);
        // The "-1" for a blank weight goes into the level, not only into the document.
        foreach (var choice in chosen)
            if (weights[choice].Length == 0) weights[choice] = "-1";
        if (chosen.Count == 0) return;
        // The sum takes weights as they stand, a filled in -1 included: 60 and 40 pass, 60 and 30
        // leave both lists out.
        if (!AreNumbers(chosen, weights) || (list.MustAddUp && chosen.Sum(choice => Share(weights[choice])) != 100))
        {
            SkippedChances.Add(list.Element);
            return;
        }

        // Both lists go through `chosen` in the same sequence, which is what ties a weight to its
        // choice.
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
