using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fills the editor's level, which is a new one, from a document. Only what the game needs as well must be there; the
/// rest keeps the value of a new level. What cannot be read is a <see cref="LevelException"/> that names the element.
/// </summary>
internal sealed partial class DocumentReader(EditorLevel level, XDocument source)
{
    private readonly LevelDocument document = new(source);

    /// <summary>The codes of the cells, row by row.</summary>
    internal List<string[]> Cells { get; } = [];

    /// <summary>The ids of what stands on the cells. As large as the board, though the document may say less.</summary>
    internal List<string[]> Things { get; } = [];

    internal void Load()
    {
        level.Comments.AddRange(source.DescendantNodes().OfType<XComment>().Select(comment => comment.Value));
        LoadBoard();
        LoadLimits();
        LoadObjectives();
        LoadTexts();
        LoadMissingCounts();
        foreach (var group in SlotGroup.All)
            Load(group);
        LoadFlags();
        LoadRocketBoxes();
        LoadRocketSquares();
        LoadFromTop();
        foreach (var edge in level.MonsterEdges)
            Load(edge);
        Load(level.RowLanes);
        Load(level.ColumnLanes);
        level.IsMovingByMoves = document.Text("SwipeMode", "0") != "1";
        LoadSticks();
        foreach (var list in ChanceList.All)
            Load(list);
        LoadColours();
        LoadColourStages();
        LoadSurpriseCounts();
        LoadBees();
    }

    private void LoadBoard()
    {
        Cells.AddRange(document.Rows("BlockTag").Select(row => row.Value.Split(',')));
        if (Cells.Count == 0)
            throw new LevelException("BlockTag", "is missing");
        if (Cells.Exists(row => row.Length != Cells[0].Length))
            throw new LevelException("BlockTag", "has rows of different lengths");
        foreach (var code in Cells.SelectMany(row => row))
            LevelDocument.Int("BlockTag", code);
        var things = document.Rows("CandyTag").ConvertAll(row => row.Value.Split(','));
        for (var row = 0; row < Cells.Count; row++)
        {
            var ids = row < things.Count ? things[row] : [];
            Things.Add([
                .. Enumerable
                    .Range(0, Cells[0].Length)
                    .Select(column => column < ids.Length ? ids[column].Trim() : "0"),
            ]);
        }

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
        if (stars.Count < 3)
            throw new LevelException("Star", "needs three scores");
        (level.Star1Score, level.Star2Score, level.Star3Score) = (stars[0], stars[1], stars[2]);
    }

    // ---- Goals ----

    private void LoadObjectives()
    {
        const int all = 11,
            needed = 3;
        var isOn = document.Bools("Objectives");
        if (isOn.Count < needed)
            throw new LevelException("Objectives", "needs at least three entries");
        isOn.AddRange(Enumerable.Repeat(false, all));
        // In the order in which the game numbers its objectives.
        (level.HasScoreGoal, level.HasJellyGoal, level.HasOrders, level.HasStoneGoal) = (
            isOn[0],
            isOn[1],
            isOn[2],
            isOn[3]
        );
        (level.HasBirds, level.HasIngredientGoal, level.HasTrayGoal, level.HasFlowerGoal) = (
            isOn[4],
            isOn[5],
            isOn[6],
            isOn[7]
        );
        (level.HasFirstBoss, level.HasBears, level.HasSecondBoss) = (isOn[8], isOn[9], isOn[10]);
        if (level.HasScoreGoal)
            level.TargetScore = document.Text("TargetScore");
        if (level.HasIngredientGoal)
            level.IngredientCount = document.Text("Ingredient");
        if (level.HasOrders)
            LoadOrders(document.Element("Orders"));
    }

    private void LoadOrders(LevelDocument orders)
    {
        var (ids, counts, shares) = (orders.Ints("No"), orders.Texts("Counts"), orders.Texts("Prob", []));
        foreach (var (i, id) in ids.Index())
        {
            CheckPlace("Orders/No", id, level.Orders.Count);
            level.Orders[id] = true;
            level.OrdersSeen.Add(id);
            level.OrderCounts[id] = At("Orders/Counts", counts, i);
            if (i < shares.Count && id < level.OrderChances.Count)
                level.OrderChances[id] = shares[i];
        }
    }

    // ---- Counts ----

    /// <summary>
    /// Where the level doesn't say how many, the things have numbers of their own, not those that the editor gives to
    /// new ones.
    /// </summary>
    private void LoadMissingCounts()
    {
        var ids = Things.SelectMany(row => row).Select(id => id.ToIntOrDefault(0)).ToList();
        var gifts = ids.Count(id => id is >= LevelId.GiftBoxes and < LevelId.GiftBoxes + EditorLevel.Colours);
        if (gifts > 0 && !document.Has("GiftCounter"))
            level.GiftBoxHits = string.Join(',', Enumerable.Repeat("1", gifts));
        if (Has(LevelId.Locks) && !document.Has("LockCounter"))
            level.LockKeyCounts = "5";
        if ((Has(LevelId.GoodBug) || Has(LevelId.GoodEgg)) && !document.Has("posBugMove"))
            level.GoodBugInterval = "2";

        bool Has(int thing) => ids.Exists(id => Form.Of(id)?.Id == thing);
    }

    private void LoadSurpriseCounts()
    {
        var ofColours = new[] { "MoveCount", "HcCount", "GiftCount", "TimeCount" }.SelectMany(ending =>
            LevelReader.Colours.Select(colour => colour + ending)
        );
        foreach (var name in ofColours.Append("partypackCount").Where(document.Has))
            level.SurpriseCounts[name] = document.Text(name);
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
        if (
            group.Lists.Where(list => list.IsSize).ToArray() is [var size, var width, ..]
            && document.Has(size.Element)
            && !document.Has(width.Element)
        )
            group.Read(level, width, document.Texts(size.Element));
        // Birds and rockets are switched on by the objectives.
        if (group.Used is { } used && group != SlotGroup.Birds && group != SlotGroup.Bears)
            used(level) |= isThere;
    }

    private void LoadFlags()
    {
        LoadFlags("PrincessFlip", level.IsBirdFlipped, "True");
        LoadFlags("bearsFlip", level.IsBearFlipped, "True");
        LoadFlags("ringggIsOpen", level.IsBigWormOpen, "1");
        level.HasBirdGoal = Truth("IsPrincessObj", level.HasBirdGoal);
        level.AreBirdCellsFilled = Truth("FillPrincess", false);
        level.IsBirdGlassDouble = Truth("DoubleLayer", false);
        level.AreBearCellsFilled = Truth("FillBears", false);
        level.IsBearCoverDouble = Truth("DoubleLayerBears", false);
    }

    /// <param name="on">What the document writes for true.</param>
    private void LoadFlags(string name, List<bool> flags, string on)
    {
        foreach (var (i, text) in document.Texts(name, []).Index().Take(flags.Count))
            flags[i] = text.Trim().Equals(on, StringComparison.OrdinalIgnoreCase);
    }

    // ---- What enters from the top ----

    private void LoadFromTop()
    {
        if (document.ElementOrNull("FromTop") is not { } rules)
            return;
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

    /// <summary>Brings the entries of a document to the places of their ids.</summary>
    /// <param name="counted">Kinds that always have an entry. If there are fewer entries than ids, they are only for
    /// these.</param>
    private static void Fill(
        List<string> to,
        List<string> texts,
        List<int> ids,
        (int First, int Last)[]? counted = null
    )
    {
        var owners =
            counted is null || texts.Count == ids.Count
                ? ids
                : ids.FindAll(id => Array.Exists(counted, kind => id >= kind.First && id <= kind.Last));
        foreach (var (id, text) in owners.Zip(texts))
            to[id] = text;
    }

    // ---- What may come ----

    private void Load(ChanceList list)
    {
        if (!document.Has(list.Element))
            return;
        if (list.Used is { } used)
            used(level) = true;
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
        LoadColours(
            "ColorToDisplayDC",
            "DC",
            ref level.HasDoughnutColours,
            level.DoughnutColours,
            level.DoughnutColourChances,
            level.DoughnutCounts
        );
        LoadColours("IceCreamList", "", ref level.HasCupColours, level.CupColours, level.CupColourChances);
        LoadColours(
            "ColorToDisplayForBoss",
            "ForBoss",
            ref level.HasFirstBossColours,
            level.FirstBossColours,
            level.FirstBossColourDamage
        );
        LoadColours(
            "ColorToDisplayForBoss2",
            "ForBoss2",
            ref level.HasSecondBossColours,
            level.SecondBossColours,
            level.SecondBossColourDamage
        );
        if (!document.Has("onfireCondition"))
            return;
        level.HasFirstFireCondition = document.Text("onfireCondition") == "1";
        level.HasSecondFireCondition = !level.HasFirstFireCondition;
    }

    /// <param name="ending">In this table the names of the lists end so: "ColorNoForBoss".</param>
    private void LoadColours(
        string name,
        string ending,
        ref bool isUsed,
        List<bool> colours,
        List<string> numbers,
        List<string>? counts = null
    )
    {
        if (document.ElementOrNull(name) is not { } table)
            return;
        isUsed = true;
        foreach (var (i, number) in table.Ints("ColorNo" + ending).Index())
        {
            var colour = number == DocumentWriter.AnyColour ? 0 : number;
            CheckPlace(name, colour, colours.Count);
            colours[colour] = true;
            numbers[colour] = At(name, table.Texts("ColorProb" + ending), i);
            if (counts is not null)
                counts[colour] = At(name, table.Texts("ColorCount" + ending), i);
        }
    }

    // ---- What all use ----

    private bool Truth(string name, bool otherwise) => document.Has(name) ? document.Bool(name) : otherwise;

    private static string At(string name, List<string> texts, int i) =>
        i < texts.Count ? texts[i] : throw new LevelException(name, "has too few entries");

    private static void CheckPlace(string name, int id, int count)
    {
        if (id < 0 || id >= count)
            throw new LevelException(name, $"{id} is unknown");
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
