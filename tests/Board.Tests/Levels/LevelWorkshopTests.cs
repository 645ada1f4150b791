using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Tools.LevelWorkshop;
using Xunit;
using WorkshopCell = Pelloria.Tools.LevelWorkshop.Cell;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// The workshop is the tool that makes the game's levels, after a plan with a line for each. These tests hold for the
/// boards that it draws, and for all levels that it has written.
/// </summary>
public sealed class LevelWorkshopTests
{
    /// <summary>Boards that are so many levels apart may look alike.</summary>
    private const int Distance = 40;

    /// <summary>What the game has, but no level uses.</summary>
    private static readonly string[] NotPlaced =
    [
        "thing ChameleonOfColour3", "thing Painter", "thing Star",
        "order StripeWithSpecial", "order WrapperWithSpecial", "order ColourBombWithSpecial", "order SpecialWithSpecial", "order GiftBox", "order Cherry", "order Star",
        "from the top Nothing",
    ];

    private static readonly string Home = Path.Combine(ContentFolder.Root, "..", "tools", "LevelWorkshop");
    private static readonly List<PlannedLevel> Plan = PlannedLevel.ReadAll(Path.Combine(Home, "plan.txt"));

    [Theory]
    [InlineData(41, 120)]
    [InlineData(1401, 1440)]
    public void Boards_that_are_dealt_out_keep_their_distance(int first, int last)
    {
        // How much two boards have to differ: 0 is equal, 1 has nothing in common.
        const double fromNeighbour = 0.4,
            fromOthers = 0.2;
        // Boards of one kind have so many levels between them.
        const int rest = 2;
        var road = new Road(Plan, seed: 1);
        List<(PlannedLevel Level, BoardLook Look)> dealt = [];
        foreach (var level in Plan.Where(level => level.Number >= first && level.Number <= last && !level.Keeps))
        {
            var document = road.Deal(level, attempt: 0);
            Assert.True(document is not null, $"no board for level {level.Number}");
            road.Note(level.Number, document);
            dealt.Add((level, new BoardLook(document)));
        }

        foreach (var (i, one) in dealt.Index())
            foreach (var other in dealt.Skip(i + 1))
            {
                var away = other.Level.Number - one.Level.Number;
                if (away > Distance)
                    continue;
                var difference = one.Look.DistanceTo(other.Look);
                var levels = $"level {one.Level.Number} and {other.Level.Number}";
                Assert.True(difference >= (away == 1 ? fromNeighbour : fromOthers), $"{levels} look alike");
                Assert.True(away > rest || one.Look.Kind != other.Look.Kind, $"{levels} are of one kind");
            }
    }

    /// <summary>
    /// All along the road; those of lessons, pictures and bosses, and what was made by hand, may look as they like.
    /// </summary>
    [Fact]
    public void No_two_boards_of_the_road_look_alike()
    {
        const double least = 0.08,
            fromNeighbour = 0.35;
        // Boards that the workshop has not dealt out have no kind.
        var looks = Plan.Select(level => (level.Number, Look: new BoardLook(ReadLevel(level))))
            .Where(one => one.Look.Kind.Length > 0)
            .ToList();
        List<string> alike = [];
        foreach (var (i, one) in looks.Index())
            foreach (var other in looks.Skip(i + 1))
            {
                var isNeighbour = other.Number == one.Number + 1;
                if (one.Look.DistanceTo(other.Look) < (isNeighbour ? fromNeighbour : least))
                    alike.Add($"{one.Number} and {other.Number}");
            }

        Assert.Equal("", string.Join(", ", alike));
    }

    private static string ReadLevel(PlannedLevel level) =>
        File.ReadAllText(ContentFolder.At($"levels/Level-{level.Number}.xml"));

    /// <summary>
    /// A drawing of a board, a text for each row: "." is a cell of the field, "o" one of a room, "1" a wall between
    /// them, "#" a closed gap, and a space an open one.
    /// </summary>
    private static Sketch Draw(string idea, params string[] rows)
    {
        var sketch = new Sketch(rows.Length, rows[0].Length) { Idea = idea };
        for (var row = 0; row < rows.Length; row++)
            for (var column = 0; column < rows[row].Length; column++)
                sketch[row, column] = rows[row][column];
        return sketch;
    }

    [Theory]
    [InlineData("three steps to the side under a neck", false, "....", "####", ".   ", "....", "....")]
    [InlineData(
        "a room that widens by one a row",
        true,
        ".....",
        ".....",
        ".....",
        ".....",
        ".....",
        "##.##",
        " ... ",
        "....."
    )]
    [InlineData("too few sweets to begin", false, ".....", ".....", "11111", "ooooo", "ooooo")]
    [InlineData(
        "a floor over a room",
        true,
        ".........",
        ".........",
        ".........",
        "111111111",
        "ooooooooo",
        "ooooooooo"
    )]
    public void A_place_is_refused_when_sweets_do_not_get_everywhere(string what, bool isSound, params string[] rows) =>
        Assert.Equal(isSound, Place.Of(what, Draw(what, rows)) is not null);

    /// <summary>
    /// A drawing that comes out useless is drawn again; a kind that hardly ever comes out would not be seen on the
    /// road.
    /// </summary>
    [Fact]
    public void Each_kind_of_place_can_be_drawn()
    {
        const int drawings = 100,
            least = 10;
        var random = new Random(1);
        var tooRare = Places.Kinds.Where(kind => CountUseful(kind) < least);
        Assert.Equal("", string.Join(", ", tooRare));

        int CountUseful(string kind) => Enumerable.Range(0, drawings).Count(_ => Places.Draw(kind, random) is not null);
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
    public void A_floor_in_steps_is_closed_at_their_edges()
    {
        var sketch = Draw("", ".........", ".........", ".........", "1111.....", "oooo11111", "ooooooooo");
        var wall = Place.Of("floor", sketch)!.Of(Place.FirstWall);

        // The lower step begins one column earlier than it was drawn. Else sweets would slide through at the corner.
        WorkshopCell[] upperStep = [new(3, 0), new(3, 1), new(3, 2), new(3, 3)];
        WorkshopCell[] lowerStep = [new(4, 3), new(4, 4), new(4, 5), new(4, 6), new(4, 7), new(4, 8)];
        Assert.Equal([.. upperStep, .. lowerStep], wall);
    }

    /// <summary>The bars beside a closed gap keep sweets from sliding round its corner.</summary>
    [Fact]
    public void Sugar_bars_stand_beside_closed_gaps_but_not_beside_open_ones()
    {
        const int rows = 6,
            columns = 9;
        var sketch = new Sketch(rows, columns) { Idea = "" };
        sketch.Fill(0, 0, rows, columns, Place.Field);
        (sketch[0, 0], sketch[0, columns - 1]) = (Place.Gap, Place.Closed);
        var besideClosedGap = new WorkshopCell(0, columns - 2);
        sketch.Fences.Add((new WorkshopCell(0, 0), new WorkshopCell(0, 1)));
        sketch.Fences.Add((besideClosedGap, new WorkshopCell(0, columns - 1)));
        Assert.Equal([besideClosedGap], Place.Of("folds", sketch)!.Fences.Select(fence => fence.One));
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
            if (more <= moves || !XNode.DeepEquals(level, easier))
                wrong.Add($"{Path.GetFileName(file)}: {more} after {moves}");
        }

        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    [Fact]
    public void Of_two_rows_that_a_merge_has_left_the_newer_one_counts()
    {
        var file = Path.GetTempFileName();
        try
        {
            File.WriteAllLines(
                file,
                ["head", "41,20,70,90,jelly,110", "42,18,60,90,sweets", "41,28,90,90,jelly", "42,24,71,92,sweets,110"]
            );
            // Levels 41 and 42 have two rows each. A third level is noted.
            var tuned = new Tuned(
                Level: "43",
                Things: "fruit",
                Document: "",
                EasyDocument: "",
                Limit: 17,
                SimpleWins: 75,
                GoodWins: 95,
                Plays: 110
            );
            new ResultTable(file).Note(tuned);
            Assert.Equal(
                ["41,20,70,90,jelly,110", "42,24,71,92,sweets,110", "43,17,75,95,fruit,110"],
                File.ReadLines(file).Skip(1)
            );
        }
        finally
        {
            File.Delete(file);
        }
    }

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
                if (!IsWayDown(row, column - 1) && !IsWayDown(row, column + 1))
                    wrong.Add($"{Path.GetFileName(file)}: {row + 1},{column}");

            // Sweets can fall through this cell, and slide from there to below the stick beside it.
            bool IsWayDown(int row, int column) =>
                column >= 0
                && column < cells[row].Length
                && cells[row][column] != $"{CellCode.Hole}"
                && !sticks.Contains((row, column));
        }

        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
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

    /// <summary>
    /// It sinks out of the board with the first move, and a room that it was to wait in would be empty.
    /// </summary>
    [Fact]
    public void No_candy_bag_begins_at_the_foot_of_a_board_that_was_dealt_out()
    {
        List<string> wrong = [];
        foreach (var level in Plan)
        {
            var document = ReadLevel(level);
            var isDealtOut = new BoardLook(document).Kind.Length > 0;
            if (!isDealtOut)
                continue;
            var (cells, things) = (Rows(document, "BlockTag"), Rows(document, "CandyTag"));
            for (var row = 0; row < things.Length; row++)
                for (var column = 0; column < things[row].Length; column++)
                {
                    var isBag = things[row][column] is >= LevelId.CandyBags and < LevelId.CandyBags + 7;
                    var isAtFoot = cells.Skip(row + 1).All(below => CellCode.IsHole(below[column]));
                    if (isBag && isAtFoot)
                        wrong.Add($"{level.Number}: {row},{column}");
                }
        }

        Assert.Equal("", string.Join(", ", wrong));
    }

    /// <summary>The numbers in all elements of this name, an array for each.</summary>
    private static int[][] Rows(string document, string name) =>
        [.. XElement.Parse(document).Descendants(name).Select(row => row.Value.Split(',').Select(int.Parse).ToArray())];

    /// <summary>
    /// Keys and pretzels match only each other. Without an end they would fill the board once all locks and jars are
    /// gone.
    /// </summary>
    /// <param name="first">The first id of what falls in, which is colour 1.</param>
    [Theory]
    [InlineData("locks", FromTopId.Keys, FromTopId.Keys + 6)]
    [InlineData("pretzels", FromTopId.Pretzel, FromTopId.Pretzel)]
    public void What_falls_in_for_locks_and_jars_ends_soon_after_them(string thing, int first, int last)
    {
        const int levels = 5,
            most = 60;
        var road = new Road(Plan, seed: 1);
        var documents = Plan.Where(level => !level.Keeps && level.Things.Contains(thing))
            .Take(levels)
            .Select(level => road.Deal(level, attempt: 0))
            .OfType<string>();
        List<int> counts = [];
        foreach (var document in documents)
        {
            var entering = XElement.Parse(document).Element("FromTop")!;
            var ids = entering.Element("No")!.Value.Split(',').Select(int.Parse);
            var countOfEach = entering.Element("Counts")!.Value.Split(',').Select(int.Parse);
            foreach (var (id, count) in ids.Zip(countOfEach))
                if (id >= first && id <= last)
                    counts.Add(count);
        }

        Assert.NotEmpty(counts);
        Assert.All(counts, count => Assert.InRange(count, 2, most));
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
                if (ThingForm.Of(id) is { HasColours: true } form && !colours.Contains(form.ColourOf(id)))
                    wrong.Add($"{Path.GetFileName(file)}: {id}");
        }

        Assert.Equal("", string.Join(", ", wrong));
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
