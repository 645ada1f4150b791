using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Tools.LevelWorkshop;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>Rules that all level files of the game keep.</summary>
public sealed class ShippedLevelTests
{
    /// <summary>What the game has, but no level uses.</summary>
    private static readonly string[] NotPlaced =
    [
        "thing ChameleonOfColour3", "thing Painter", "thing Star",
        "order StripeWithSpecial", "order WrapperWithSpecial", "order ColourBombWithSpecial", "order SpecialWithSpecial",
        "order GiftBox", "order Cherry", "order Star",
        "from the top Nothing",
    ];

    private static readonly string Home = Path.Combine(ContentFolder.Root, "..", "tools", "LevelWorkshop");

    internal static readonly List<PlannedLevel> Plan = PlannedLevel.ReadAll(Path.Combine(Home, "plan.txt"));

    /// <summary>
    /// Nothing falls through a lying stick, so what comes in below it has to slide round it, unless matches can break
    /// the stick.
    /// </summary>
    [Fact]
    public void Cells_below_sticks_can_be_filled()
    {
        List<string> wrong = [];
        foreach (var file in Directory.GetFiles(ContentFolder.At("levels"), "*.xml"))
        {
            var level = XElement.Load(file);
            var sticks = LastingSticksBelow(level);
            if (sticks.Count == 0)
                continue;
            var cells = level.Descendants("BlockTag").Select(row => row.Value.Split(',')).ToArray();
            foreach (var (row, column) in sticks)
            {
                var rowBelow = row + 1;
                if (!IsWayDown(row, column - 1) && !IsWayDown(row, column + 1))
                    wrong.Add($"{Path.GetFileName(file)}: {rowBelow},{column}");
            }

            // Sweets can fall through this cell, and slide from there to below the stick beside it.
            bool IsWayDown(int row, int column) =>
                column >= 0
                && column < cells[row].Length
                && cells[row][column] != $"{CellCode.Hole}"
                && !sticks.Contains((row, column));
        }

        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    /// <summary>
    /// The game counts frozen fruit among the biscuits: beside a goal of its own, there would seem to be biscuits that
    /// nobody sees.
    /// </summary>
    [Fact]
    public void Frozen_fruit_and_biscuits_are_not_both_asked_for()
    {
        var files = Directory.GetFiles(ContentFolder.At("levels"), "*.xml", SearchOption.AllDirectories);
        Assert.Empty(files.Where(AsksForBoth).Select(Path.GetFileName));

        static bool AsksForBoth(string file)
        {
            var level = XElement.Load(file);
            var orders = level.Element("Orders")?.Element("No")?.Value.Split(',') ?? [];
            var objectives = level.Element("Objectives")?.Value.Split(',') ?? [];
            return orders.Contains($"{OrderId.FrozenFruit}")
                && objectives.ElementAtOrDefault(Objective.Stone) == "True";
        }
    }

    [Fact]
    public void Numbers_of_a_level_agree()
    {
        var files = Directory.GetFiles(ContentFolder.At("levels"), "*.xml", SearchOption.AllDirectories);
        List<string> wrong = [];
        foreach (var file in files)
            wrong.AddRange(
                LevelNumberCheck.FindFaults(XElement.Load(file)).Select(fault => $"{Path.GetFileName(file)}: {fault}")
            );
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    /// <summary>A butterfly or a shell of a colour that never falls would wait for ever.</summary>
    [Fact]
    public void Things_have_colours_that_fall()
    {
        List<string> wrong = [];
        foreach (var file in Directory.GetFiles(ContentFolder.At("levels"), "*.xml", SearchOption.AllDirectories))
        {
            var level = XElement.Load(file);
            var named = level.Element("ColorToDisplay")?.Element("ColorNo")?.Value.Split(',').Select(int.Parse);
            var colours = named?.ToHashSet() ?? [];
            // Where fewer colours are named than there are, the others are drawn as the level begins.
            if (colours.Count != (int)level.Element("NoOfColors")!)
                continue;
            var things = level.Descendants("CandyTag").SelectMany(row => row.Value.Split(',')).Select(int.Parse);
            foreach (var id in things.Distinct())
                if (ThingForm.FindById(id) is { HasColours: true } form && !colours.Contains(form.ColourOf(id)))
                    wrong.Add($"{Path.GetFileName(file)}: {id}");
        }

        Assert.Equal("", string.Join(", ", wrong));
    }

    [Fact]
    public void An_easier_form_has_the_same_board_and_more_moves()
    {
        List<string> wrong = [];
        foreach (var file in Directory.GetFiles(ContentFolder.At("levels"), "*_SPL.xml"))
        {
            var level = XElement.Load(file.Replace("_SPL", "", StringComparison.Ordinal));
            var easier = XElement.Load(file);
            // Taken out, so that the rest can be compared.
            var (moves, more) = (TakeLimit(level), TakeLimit(easier));
            if (more <= moves)
                wrong.Add($"{Path.GetFileName(file)}: {more} moves or seconds, and the usual form has {moves}");
            if (!XNode.DeepEquals(level, easier))
                wrong.Add($"{Path.GetFileName(file)}: more than its moves or seconds differs from the usual form");
        }

        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    /// <summary>
    /// Who changes a level draws its sheet anew, and learns which plays are too old: content/levels/README.md.
    /// </summary>
    [Fact]
    public void Sheets_have_the_moves_and_stars_of_each_level()
    {
        List<string> old = [];
        var sheets = Directory.GetFiles(Path.Combine(ContentFolder.Root, "..", "docs", "levels"), "*.md");
        foreach (var row in sheets.SelectMany(File.ReadLines))
        {
            // | 12 | 25 | 80 % | 95 % | 5000, 10000, 15000 | birds |
            var entries = row.Split('|', StringSplitOptions.TrimEntries);
            if (entries.Length < 6 || !int.TryParse(entries[1], out var number))
                continue;
            var level = XElement.Load(ContentFolder.At($"levels/Level-{number}.xml"));
            var stars = level.Element("Star")!.Value.Replace(",", ", ", StringComparison.Ordinal);
            if (entries[2] != $"{TakeLimit(level)}" || entries[5] != stars)
                old.Add($"{number}");
        }

        Assert.True(old.Count == 0, $"Run tools/LevelSheets and tools/LevelWorkshop: {string.Join(", ", old)}");
    }

    /// <summary>Tournaments ask for nothing that their players have not learnt on the road yet.</summary>
    [Fact]
    public void Tournaments_show_what_their_players_know()
    {
        string[] understoodByAll =
        [
            "biscuits",
            "thickbiscuits",
            "clouds",
            "boxes",
            "fruit",
            "wafers",
            "jelly",
            "thickjelly",
            "wiredjelly",
            "sweets",
            "twosweets",
            "stripes",
            "wrappers",
            "sticks",
            "wires",
            "arrows",
            "teleports",
        ];
        // The level of the road that has a thing first.
        var firstLevels = Plan.SelectMany(level => level.Things.Select(thing => (Thing: thing, level.Number)))
            .GroupBy(one => one.Thing)
            .ToDictionary(one => one.Key, one => one.Min(level => level.Number));
        List<string> unknown = [];
        foreach (var level in PlannedLevel.ReadEvents(Path.Combine(Home, "events.txt")))
        {
            var tooNew = level.Things.Except(understoodByAll).Where(thing => firstLevels[thing] > level.Reached);
            unknown.AddRange(tooNew.Select(thing => $"{level.Name}: {thing}"));
        }

        Assert.Equal("", string.Join(", ", unknown));
    }

    [Fact]
    public void Every_thing_is_used_somewhere()
    {
        var levels = Directory
            .GetFiles(ContentFolder.At("levels"), "Level-*.xml")
            .Where(file => !file.Contains("_SPL", StringComparison.Ordinal))
            .Select(XElement.Load)
            .ToList();
        var things = levels.SelectMany(level => level.Descendants("CandyTag"));
        var orders = levels.Select(level => level.Element("Orders")?.Element("No"));
        var fromTop = levels.Select(level => level.Element("FromTop")?.Element("No"));
        string[] unused =
        [
            .. Missing(typeof(LevelId), things).Select(name => $"thing {name}"),
            .. Missing(typeof(OrderId), orders).Select(name => $"order {name}"),
            .. Missing(typeof(FromTopId), fromTop).Select(name => $"from the top {name}"),
        ];
        Assert.Equal(string.Join(", ", NotPlaced), string.Join(", ", unused));
    }

    /// <summary>The cells that have a lying stick below them which nothing breaks.</summary>
    private static HashSet<(int Row, int Column)> LastingSticksBelow(XElement level)
    {
        HashSet<(int, int)> found = [];
        foreach (var stick in level.Elements("Stick"))
        {
            var (row, column) = (Number("Block1Row"), Number("Block1Col"));
            var (otherRow, otherColumn) = (Number("Block2Row"), Number("Block2Col"));
            if (column == otherColumn && !(bool)stick.Element("IsBreakable")!)
                found.Add((Math.Min(row, otherRow), column));

            int Number(string name) => (int)stick.Element(name)!;
        }

        return found;
    }

    /// <summary>The names of constants whose ids stand in none of the elements.</summary>
    private static IEnumerable<string> Missing(Type names, IEnumerable<XElement?> elements)
    {
        const int mostOfFamily = 7;
        var used = elements.OfType<XElement>().SelectMany(ids => ids.Value.Split(',')).Select(int.Parse).ToHashSet();
        var all = names
            .GetFields()
            .Where(field => field.IsLiteral && !field.Name.StartsWith("Last", StringComparison.Ordinal))
            .Select(field => (field.Name, Id: (int)field.GetRawConstantValue()!))
            .OrderBy(one => one.Id)
            .ToList();
        foreach (var (i, (name, id)) in all.Index())
        {
            // A name stands for the ids up to the next one, seven at most.
            var next = i + 1 < all.Count ? all[i + 1].Id : id + 1;
            var family = Enumerable.Range(id, Math.Min(mostOfFamily, next - id));
            if (!family.Any(used.Contains))
                yield return name;
        }
    }

    /// <summary>Removes the number of moves or seconds from a level, and gives it.</summary>
    private static int TakeLimit(XElement level)
    {
        var limit = level.Element("NoOfMoves") ?? level.Element("TotalTime")!;
        limit.Remove();
        return (int)limit;
    }
}
