using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fills the editor's level from a document. Only what the game needs as well must be there; what is missing keeps the value
/// of a new level. What cannot be read is a <see cref="LevelException"/> that names the element.
/// </summary>
internal sealed partial class DocumentReader(EditorLevel level, XDocument source)
{
    private static readonly string[] Unshown = ["BombCounter", "RockCounter", "TimeAddValue"];

    /// <summary>Elements that are one text of the level.</summary>
    private static readonly (string Element, TextOf Text)[] Texts =
    [
        ("Author", (EditorLevel level) => ref level.Author),
        ("CookiesEntryCol", (EditorLevel level) => ref level.FlowerEntryColumns), ("CandybagEntryCol", (EditorLevel level) => ref level.CandyBagEntryColumns),
        ("IngredientExitCol", (EditorLevel level) => ref level.IngredientExitColumns), ("IngredientEntryCol", (EditorLevel level) => ref level.IngredientEntryColumns),
        ("spObjCount", (EditorLevel level) => ref level.DollCount), ("ColorDiamondExitCol", (EditorLevel level) => ref level.IceBagExitColumns),
        ("BossAttackInterval", (EditorLevel level) => ref level.FirstBossAttackIntervals), ("bossHealthCount", (EditorLevel level) => ref level.FirstBossHealth),
        ("BossAttackInterval2", (EditorLevel level) => ref level.SecondBossAttackIntervals), ("bossHealthCount2", (EditorLevel level) => ref level.SecondBossHealth),
        ("smallYetiMoveCount", (EditorLevel level) => ref level.SmallYetiIntervals), ("yetiHealthToReduce", (EditorLevel level) => ref level.SmallYetiDamage),
        ("rocket2x2Health", (EditorLevel level) => ref level.SmallRocketDamage), ("rocket3x3Health", (EditorLevel level) => ref level.LargeRocketDamage),
        ("totalMatchForOnFire", (EditorLevel level) => ref level.MatchesForFire), ("rocketAdjecentCount", (EditorLevel level) => ref level.RocketBoxHits),
        ("onBoardPowers", (EditorLevel level) => ref level.PowerGeneratorSpecialsOnBoard), ("onBoardPowersGP", (EditorLevel level) => ref level.PartyPackSpecialsOnBoard),
        ("onBoardPowersGift", (EditorLevel level) => ref level.GiftBoxSpecialsOnBoard), ("onBoardReverseIds", (EditorLevel level) => ref level.MonstersGoingUp),
        ("movingObjTopExitCol", (EditorLevel level) => ref level.MonsterTopExits), ("movingObjBottomExitCol", (EditorLevel level) => ref level.MonsterBottomExits),
        ("topSpiderCounter", (EditorLevel level) => ref level.TopSpiderCount), ("topSpiderInterval", (EditorLevel level) => ref level.TopSpiderInterval),
        ("topSpiderAddMove", (EditorLevel level) => ref level.TopSpiderDelay), ("spiderBugMove", (EditorLevel level) => ref level.SpiderInterval),
        ("spiderMoveColumn", (EditorLevel level) => ref level.SpiderColumns), ("posBugMove", (EditorLevel level) => ref level.GoodBugInterval),
        ("negBugMove", (EditorLevel level) => ref level.BadBugInterval), ("PosMysteryProb", (EditorLevel level) => ref level.GoodMysteryChance),
        ("NegMysteryProb", (EditorLevel level) => ref level.BadMysteryChance), ("colorGeneratorCount", (EditorLevel level) => ref level.SprayCounts),
        .. DocumentWriter.Counts.Select(count => (count.Element, count.Text)), .. IceBagColumns.All,
    ];

    /// <summary>Switches that are on because something is there.</summary>
    private static readonly (string Element, FlagOf Flag)[] Switches =
    [
        ("rocket2x2Health", (EditorLevel level) => ref level.HasSmallRocketDamage), ("rocket3x3Health", (EditorLevel level) => ref level.HasLargeRocketDamage),
        ("onBoardReverseIds", (EditorLevel level) => ref level.HasMonstersGoingUp), ("topSpiderCounter", (EditorLevel level) => ref level.HasSpidersFromTop),
        ("wormsAdded", (EditorLevel level) => ref level.HasWorms), ("ringggIsOpen", (EditorLevel level) => ref level.HasCagedBigWorms),
    ];

    private static readonly SlotGroup[] Groups =
    [
        SlotGroup.Birds, SlotGroup.Honeycombs, SlotGroup.Rings, SlotGroup.BigBombRings, SlotGroup.JamSlices, SlotGroup.Popsicles, SlotGroup.BigBombs, SlotGroup.Cones,
        SlotGroup.BigWorms, SlotGroup.PositiveAreas, SlotGroup.HiddenObjects, SlotGroup.Bears, SlotGroup.Worms,
    ];

    private readonly LevelDocument document = new(source);

    /// <summary>The codes of the cells, row by row.</summary>
    internal List<string[]> Cells { get; } = [];

    /// <summary>What stands on them; as large as the board, though the document may say less.</summary>
    internal List<string[]> Things { get; } = [];

    internal void Load()
    {
        level.Comments.AddRange(source.DescendantNodes().OfType<XComment>().Select(comment => comment.Value));
        LoadBoard();
        LoadLimits();
        LoadObjectives();
        foreach (var (element, text) in Texts) text(level) = document.Text(element, text(level));
        LoadMissingCounts();
        foreach (var (element, flag) in Switches) flag(level) |= document.Has(element);
        foreach (var name in Unshown.Where(document.Has)) level.Unshown[name] = document.Text(name);
        foreach (var group in Groups) Load(group);
        LoadFlips("PrincessFlip", level.IsBirdFlipped, "True");
        LoadFlips("bearsFlip", level.IsBearFlipped, "True");
        LoadFlips("ringggIsOpen", level.IsBigWormOpen, "1");
        level.HasBirdGoal = Truth("IsPrincessObj", level.HasBirdGoal);
        (level.AreBirdCellsFilled, level.IsBirdGlassDouble) = (Truth("FillPrincess", false), Truth("DoubleLayer", false));
        (level.AreBearCellsFilled, level.IsBearCoverDouble) = (Truth("FillBears", false), Truth("DoubleLayerBears", false));
        LoadRockets();
        LoadFromTop();
        LoadMonsters("topMovingObj", ref level.HasMonstersFromTop, level.TopMonsters, level.TopMonsterCounts, level.TopMonsterIntervals, level.TopMonsterDelays);
        LoadMonsters("bottomMovingObj", ref level.HasMonstersFromBottom, level.BottomMonsters, level.BottomMonsterCounts, level.BottomMonsterIntervals, level.BottomMonsterDelays);
        LoadLanes("SwipeRow", "RowId", ref level.HasMovingRows, level.MovingRows, level.MovingRowDirections, level.MovingRowIntervals);
        LoadLanes("SwipeCol", "ColId", ref level.HasMovingColumns, level.MovingColumns, level.MovingColumnDirections, level.MovingColumnIntervals);
        level.IsMovingByMoves = document.Text("SwipeMode", "0") != "1";
        LoadSticks();
        foreach (var list in ChanceList.All) Load(list);
        LoadColours();
        LoadColourStages();
        foreach (var name in SurpriseNames().Where(document.Has)) level.SurpriseCounts[name] = document.Text(name);
        LoadBees();
    }

    private void LoadBoard()
    {
        Cells.AddRange(document.Rows("BlockTag").Select(row => row.Value.Split(',')));
        if (Cells.Count == 0) throw new LevelException("BlockTag", "is missing");
        if (Cells.Exists(row => row.Length != Cells[0].Length)) throw new LevelException("BlockTag", "has rows of different lengths");
        foreach (var code in Cells.SelectMany(row => row)) LevelDocument.Int("BlockTag", code);
        var things = document.Rows("CandyTag").ConvertAll(row => row.Value.Split(','));
        for (var row = 0; row < Cells.Count; row++)
            Things.Add([.. Enumerable.Range(0, Cells[0].Length).Select(column => row < things.Count && column < things[row].Length ? things[row][column].Trim() : "0")]);
        (level.RowCount, level.ColumnCount) = (Text(Cells.Count), Text(Cells[0].Length));
        level.TeleportEnds.Clear();
        // Written "row_column;"; a mark may stand at the end, too.
        level.TeleportEnds.AddRange(document.Texts("teleportBlocks", [], ';').Where(end => end.Length > 0));
    }

    private void LoadLimits()
    {
        level.ColourCount = document.Text("NoOfColors");
        level.HasMoveLimit = document.Text("Mode") == "Moves";
        level.MovesOrTime = document.Text(level.HasMoveLimit ? "NoOfMoves" : "TotalTime");
        var stars = document.Texts("Star");
        if (stars.Count < 3) throw new LevelException("Star", "needs three scores");
        (level.Star1Score, level.Star2Score, level.Star3Score) = (stars[0], stars[1], stars[2]);
    }

    private void LoadObjectives()
    {
        var all = document.Bools("Objectives");
        if (all.Count < 3) throw new LevelException("Objectives", "needs at least three entries");
        all.AddRange(Enumerable.Repeat(false, 11));
        (level.HasScoreGoal, level.HasJellyGoal, level.HasOrders, level.HasStoneGoal) = (all[0], all[1], all[2], all[3]);
        (level.HasBirds, level.HasIngredientGoal, level.HasTrayGoal, level.HasFlowerGoal) = (all[4], all[5], all[6], all[7]);
        (level.HasFirstBoss, level.HasBears, level.HasSecondBoss) = (all[8], all[9], all[10]);
        if (level.HasScoreGoal) level.TargetScore = document.Text("TargetScore");
        if (level.HasIngredientGoal) level.IngredientCount = document.Text("Ingredient");
        if (!level.HasOrders) return;
        var orders = document.Element("Orders");
        var (ids, counts, shares) = (orders.Ints("No"), orders.Texts("Counts"), orders.Texts("Prob", []));
        foreach (var (i, id) in ids.Index())
        {
            CheckPlace("Orders/No", id, level.Orders.Count);
            level.Orders[id] = true;
            level.OrdersSeen.Add(id);
            level.OrderCounts[id] = At("Orders/Counts", counts, i);
            if (i < shares.Count && id < level.OrderChances.Count) level.OrderChances[id] = shares[i];
        }
    }

    /// <summary>Where the level doesn't say how many, the things have numbers of their own, not those that the editor gives to new ones.</summary>
    private void LoadMissingCounts()
    {
        var has = new Presence();
        foreach (var id in Things.SelectMany(row => row)) has.AddFromCell(id);
        var gifts = Things.SelectMany(row => row).Count(id => id.ToIntOrDefault(0) is >= LevelId.GiftBoxes and < LevelId.GiftBoxes + 7);
        if (gifts > 0 && !document.Has("GiftCounter")) level.GiftBoxHits = string.Join(',', Enumerable.Repeat("1", gifts));
        if (has[LevelId.Locks] && !document.Has("LockCounter")) level.LockKeyCounts = "5";
        if (has[LevelId.GoodBug] && !document.Has("posBugMove")) level.GoodBugInterval = "2";
    }

    // ---- Objects of several cells ----

    private void Load(SlotGroup group)
    {
        var isThere = false;
        foreach (var list in group.Lists.Where(list => document.Has(list.Element)))
        {
            group.Read(level, list, document.Texts(list.Element, list.Between));
            isThere = true;
        }

        // The game looks at the first size alone.
        if (group.Lists.Where(list => list.IsSize).ToArray() is [var size, var width, ..] && document.Has(size.Element) && !document.Has(width.Element))
            group.Read(level, width, document.Texts(size.Element));
        if (group.Used is { } used) used(level) |= isThere && group != SlotGroup.Birds && group != SlotGroup.Bears;
    }

    private void LoadFlips(string name, List<bool> flips, string on)
    {
        foreach (var (i, text) in document.Texts(name, []).Index().Take(flips.Count)) flips[i] = text.Trim().Equals(on, StringComparison.OrdinalIgnoreCase);
    }

    // ---- What enters and moves ----

    private void LoadFromTop()
    {
        if (document.ElementOrNull("FromTop") is not { } rules) return;
        level.HasThingsFromTop = true;
        var ids = rules.Ints("No");
        foreach (var id in ids)
        {
            CheckPlace("FromTop/No", id, EditorLevel.FromTopSlots);
            level.ComesFromTop[id] = true;
        }

        Fill(level.TopCounts, rules.Texts("Counts"), ids);
        Fill(level.TopIntervals, rules.Texts("Interval"), ids);
        Fill(level.TopCounters, rules.Texts("Counter", []), ids, FromTop.Counted);
        Fill(level.SecondTopCounters, rules.Texts("Counter2", []), ids, FromTop.CountedTwice);
        Fill(level.TopColumns, rules.Texts("Column", []), ids);
    }

    /// <summary>A list with fewer entries than there are ids has them only for kinds that are counted.</summary>
    private static void Fill(List<string> to, List<string> texts, List<int> ids, (int First, int Last)[]? counted = null)
    {
        var owners = counted is null || texts.Count == ids.Count ? ids : ids.FindAll(id => Array.Exists(counted, kind => id >= kind.First && id <= kind.Last));
        foreach (var (id, text) in owners.Zip(texts)) to[id] = text;
    }

    // ---- What may come ----

    private void Load(ChanceList list)
    {
        if (!document.Has(list.Element)) return;
        if (list.Used is { } used) used(level) = true;
        var weights = document.Texts(list.Shares);
        foreach (var (i, code) in document.Ints(list.Element).Index())
        {
            var choice = list.Choice(code, level);
            if (choice < 0)
            {
                Log.Warn($"{list.Element}: {code} is unknown and is left out");
                continue;
            }

            list.On(level)[choice] = true;
            list.Weights(level)[choice] = At(list.Shares, weights, i);
        }
    }

    private void LoadColours()
    {
        LoadColours("ColorToDisplayDC", "DC", ref level.HasDoughnutColours, level.DoughnutColours, level.DoughnutColourChances, level.DoughnutCounts);
        LoadColours("IceCreamList", "", ref level.HasCupColours, level.CupColours, level.CupColourChances);
        LoadColours("ColorToDisplayForBoss", "ForBoss", ref level.HasFirstBossColours, level.FirstBossColours, level.FirstBossColourDamage);
        LoadColours("ColorToDisplayForBoss2", "ForBoss2", ref level.HasSecondBossColours, level.SecondBossColours, level.SecondBossColourDamage);
        if (!document.Has("onfireCondition")) return;
        (level.HasFirstFireCondition, level.HasSecondFireCondition) = document.Text("onfireCondition") == "1" ? (true, false) : (false, true);
    }

    private void LoadColours(string name, string ending, ref bool isUsed, List<bool> colours, List<string> shares, List<string>? counts = null)
    {
        if (document.ElementOrNull(name) is not { } table) return;
        isUsed = true;
        foreach (var (i, number) in table.Ints("ColorNo" + ending).Index())
        {
            var colour = number == DocumentWriter.AnyColour ? 0 : number;
            CheckPlace(name, colour, colours.Count);
            colours[colour] = true;
            shares[colour] = At(name, table.Texts("ColorProb" + ending), i);
            if (counts is not null) counts[colour] = At(name, table.Texts("ColorCount" + ending), i);
        }
    }

    private static IEnumerable<string> SurpriseNames() =>
        new[] { "MoveCount", "HcCount", "GiftCount", "TimeCount" }.SelectMany(ending => LevelReader.Colours.Select(colour => colour + ending)).Append("partypackCount");

    // ---- Helpers ----

    private bool Truth(string name, bool otherwise) => document.Has(name) ? document.Bool(name) : otherwise;

    private static string At(string name, List<string> texts, int i) => i < texts.Count ? texts[i] : throw new LevelException(name, "has too few entries");

    private static void CheckPlace(string name, int id, int count)
    {
        if (id < 0 || id >= count) throw new LevelException(name, $"{id} is unknown");
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
