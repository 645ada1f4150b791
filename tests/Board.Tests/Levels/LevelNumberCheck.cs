using System.Xml.Linq;
using Pelloria.Tools.LevelWorkshop;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// Compares what a level asks for with what it has, and other numbers that belong together. Where they disagree, nobody
/// can win the level, or one of them has no effect.
/// </summary>
internal sealed class LevelNumberCheck
{
    /// <summary>Large things: documents have a list of their rows and one of their columns.</summary>
    private static readonly Dictionary<int, string> ListsOfLargeThings = new()
    {
        [OrderId.CakeBox] = LargeObjectName.CakeBox + "X",
        [OrderId.Cone] = LargeObjectName.Cone + "X",
        [OrderId.BigBomb] = LargeObjectName.BigBomb + "X",
        [OrderId.Honeycomb] = LargeObjectName.Honeycomb + "X",
    };

    /// <summary>Elements with chances for each of several things, in per cent.</summary>
    private static readonly string[] ChanceLists =
    [
        "posMysterySurpriseProb", "negMysterySurpriseProb", "PosBugSurpriseProb", "NegBugSurpriseProb",
        "PosAreaPowerProb", "ColorProbForBoss2",
    ];

    private readonly XElement level;
    private readonly LevelContents contents;

    /// <summary>The ids of all that stands on cells, row by row.</summary>
    private readonly List<int> things;

    /// <summary>What enters from the top in the whole level.</summary>
    private readonly List<(int Id, int Count)> fromTop;

    private readonly List<string> faults = [];

    private LevelNumberCheck(XElement level)
    {
        this.level = level;
        contents = new LevelContents(new LevelDocument(new XDocument(level)));
        things = [.. level.Descendants("CandyTag").SelectMany(row => row.Value.Split(',')).Select(int.Parse)];
        var entries = level.Element("FromTop");
        fromTop = [.. Numbers(entries, "No").Zip(Numbers(entries, "Counts"))];
    }

    internal static List<string> FindFaults(XElement level)
    {
        LevelNumberCheck check = new(level);
        check.CheckGoals();
        check.CheckKeys();
        check.CheckPretzels();
        check.CheckIceBags();
        check.CheckColours();
        check.CheckExtras();
        check.CheckChances();
        return check.faults;
    }

    private static int[] Numbers(XElement? parent, string name) =>
        [.. (parent?.Element(name)?.Value.Split(',') ?? []).Select(int.Parse)];

    private bool AsksFor(int objective) =>
        level.Element("Objectives")!.Value.Split(',').ElementAtOrDefault(objective) == "True";

    private void RequireEnough(string what, int wanted, int there)
    {
        if (wanted > there)
            faults.Add($"{what}: {wanted} are wanted, and {there} are there or come");
    }

    // ---- Goals ----

    private void CheckGoals()
    {
        if (AsksFor(Objective.Ingredients))
            RequireEnough("ingredients", (int)level.Element("Ingredient")!, CountAll(LevelId.Ingredient));
        if (!AsksFor(Objective.Orders))
            return;
        var orders = level.Element("Orders");
        foreach (var (id, count) in Numbers(orders, "No").Zip(Numbers(orders, "Counts")))
            if (FindSupply(Order.All[id]) is { } supply)
                RequireEnough($"order {id}", count, supply);
    }

    /// <returns>null for what never runs out, such as sweets.</returns>
    private int? FindSupply(Order order)
    {
        if (ListsOfLargeThings.TryGetValue(order.Id, out var list))
            return contents.CountEntries(list);
        return order.Id switch
        {
            OrderId.GoodBug => CountAll(LevelId.GoodBug) + CountAll(LevelId.GoodEgg),
            OrderId.HoneyJar => CountAll(LevelId.HoneyJars) + CountJarsOfBees(),
            _ when order.Forms.Count > 0 => order.Forms.Sum(CountAll),
            _ => order.CountPlaced?.Invoke(contents),
        };
    }

    /// <summary>Counts a thing in all its colours, on the board and from the top.</summary>
    private int CountAll(int id) => CountAll(ThingForm.FindById(id)!);

    private int CountAll(ThingForm form)
    {
        var entering = fromTop.Where(entry => FromTopKind.Of(entry.Id)?.Form == form).Sum(entry => entry.Count);
        return things.Count(form.Ids.Contains) + entering;
    }

    private int CountJarsOfBees() =>
        level.Elements("HoneyBee").Elements("BeeCount").Sum(bee => HoneyBeePlan.Parse(bee.Value).Throws.Count);

    // ---- What things take ----

    private void CheckKeys()
    {
        var locks = things.FindAll(id => ThingForm.FindById(id)?.Id == LevelId.Locks);
        var keysOfLocks = StartCounts("LockCounter", locks.Count);
        foreach (var colour in ColourChoice.AllColours)
        {
            var wanted = locks.Zip(keysOfLocks).Where(one => one.First == IdOf(LevelId.Locks)).Sum(one => one.Second);
            var entering = fromTop.Where(entry => entry.Id == IdOf(FromTopId.Keys)).Sum(entry => entry.Count);
            RequireEnough($"keys of colour {colour}", wanted, things.Count(id => id == IdOf(LevelId.Keys)) + entering);

            int IdOf(int firstId) => firstId + colour - 1;
        }
    }

    private void CheckPretzels()
    {
        var jars = things.Count(id => id == LevelId.PretzelJar);
        RequireEnough("pretzels", StartCounts("JarCounter", jars).Sum(), CountAll(LevelId.Pretzel));
    }

    /// <summary>The numbers with which things begin. Those that the list leaves out get the usual one.</summary>
    private IEnumerable<int> StartCounts(string list, int thingCount)
    {
        var listed = Numbers(level, list);
        return Enumerable.Range(0, thingCount).Select(i => i < listed.Length ? listed[i] : StartCountSource.Default);
    }

    private void CheckIceBags()
    {
        var bags = contents.CountThings(LevelId.IceBags);
        if (level.Element("ColorDiamond")?.Value.Split('@').Length is { } listed && listed != bags)
            faults.Add($"ColorDiamond has numbers for {listed} ice bags, and there are {bags}");
    }

    // ---- Numbers without an effect ----

    private void CheckColours()
    {
        var (count, named) = ((int)level.Element("NoOfColors")!, Numbers(level.Element("ColorToDisplay"), "ColorNo"));
        if (named.Length > count)
            faults.Add($"NoOfColors is {count}, but ColorToDisplay names {named.Length}, and all of them come");
    }

    private void CheckExtras()
    {
        var isTimed = level.Element("Mode")!.Value != LevelClock.MovesMode;
        var useless = isTimed ? LevelId.ExtraMoves : LevelId.ExtraTime;
        if (CountAll(useless) > 0)
            faults.Add($"thing {useless} gives nothing {(isTimed ? "against the clock" : "without a clock")}");
    }

    /// <summary>The game evens out chances with another sum, and nobody gets what the level says.</summary>
    private void CheckChances()
    {
        foreach (var list in level.Elements().Where(one => ChanceLists.Contains(one.Name.LocalName)))
            RequireHundred(list.Name.LocalName, list.Value.Split(','));
        if (level.Element("PosMysteryProb") is { } good && level.Element("NegMysteryProb") is { } bad)
            RequireHundred("PosMysteryProb and NegMysteryProb", [good.Value, bad.Value]);
    }

    private void RequireHundred(string name, IEnumerable<string> chances)
    {
        var sum = chances.Sum(int.Parse);
        if (sum != 100)
            faults.Add($"{name}: the chances add up to {sum}, not to 100");
    }
}
