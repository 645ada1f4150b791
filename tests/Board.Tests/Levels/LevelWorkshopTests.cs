using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Tools.LevelWorkshop;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>What the workshop promises of every level in its plan, and of what it has written.</summary>
public sealed class LevelWorkshopTests
{
    private const int Distance = 40;

    /// <summary>What no level uses.</summary>
    private static readonly string[] NotPlaced =
    [
        "thing ObjectA3", "thing Painter", "thing Star",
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
        const int rest = 2;
        const double fromNeighbour = 0.4,
            inEpisode = 0.2;
        var road = new Road(Plan, seed: 1);
        List<(PlannedLevel Level, BoardLook Look)> dealt = [];
        foreach (var level in Plan.Where(level => level.Number >= first && level.Number <= last && !level.Keeps))
        {
            var document = road.Deal(level, attempt: 0);
            Assert.True(document is not null, $"no board for level {level.Number}");
            road.Note(level.Number, document);
            dealt.Add((level, new BoardLook(document)));
        }

        for (var i = 0; i < dealt.Count; i++)
            foreach (
                var other in dealt.Skip(i + 1).Where(other => other.Level.Number - dealt[i].Level.Number <= Distance)
            )
            {
                var away = other.Level.Number - dealt[i].Level.Number;
                Assert.True(
                    dealt[i].Look.DistanceTo(other.Look) >= (away == 1 ? fromNeighbour : inEpisode)
                        && (away > rest || dealt[i].Look.Kind != other.Look.Kind),
                    $"Level {dealt[i].Level.Number} and {other.Level.Number}"
                );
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
        var looks = Plan.Select(level =>
                (
                    level.Number,
                    Look: new BoardLook(File.ReadAllText(ContentFolder.At($"levels/Level-{level.Number}.xml")))
                )
            )
            .Where(one => one.Look.Kind.Length > 0)
            .ToList();
        var alike = looks.SelectMany(
            (one, i) =>
                looks
                    .Skip(i + 1)
                    .Where(other =>
                        one.Look.DistanceTo(other.Look) < (other.Number == one.Number + 1 ? fromNeighbour : least)
                    )
                    .Select(other => $"{one.Number} and {other.Number}")
        );
        Assert.Equal("", string.Join(", ", alike));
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
    public void A_place_is_refused_when_sweets_do_not_get_everywhere(string what, bool isSound, params string[] rows)
    {
        var sketch = new Sketch(rows.Length, rows[0].Length) { Idea = what };
        for (var row = 0; row < rows.Length; row++)
            for (var column = 0; column < rows[row].Length; column++)
                sketch[row, column] = rows[row][column];
        Assert.Equal(isSound, Place.Of(what, sketch) is not null);
    }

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
        Assert.Equal(
            "",
            string.Join(
                ", ",
                Places.Kinds.Where(kind =>
                    Enumerable.Range(0, drawings).Count(_ => Places.Draw(kind, random) is not null) < least
                )
            )
        );
    }

    /// <summary>Tournaments ask for nothing that their players have not learnt on the road yet.</summary>
    [Fact]
    public void Tournaments_show_what_their_players_know()
    {
        string[] always =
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
        var taught = Plan.SelectMany(level => level.Things.Select(thing => (thing, level.Number)))
            .GroupBy(one => one.thing)
            .ToDictionary(one => one.Key, one => one.Min(level => level.Number));
        Assert.Equal(
            "",
            string.Join(
                ", ",
                PlannedLevel
                    .ReadEvents(Path.Combine(Home, "events.txt"))
                    .SelectMany(level =>
                        level
                            .Things.Except(always)
                            .Where(thing => taught[thing] > level.Reached)
                            .Select(thing => $"{level.Name}: {thing}")
                    )
            )
        );
    }

    [Fact]
    public void A_floor_in_steps_is_closed_at_their_edges()
    {
        string[] rows = [".........", ".........", ".........", "1111.....", "oooo11111", "ooooooooo"];
        var sketch = new Sketch(rows.Length, rows[0].Length) { Idea = "" };
        for (var row = 0; row < rows.Length; row++)
            for (var column = 0; column < rows[row].Length; column++)
                sketch[row, column] = rows[row][column];
        Assert.Equal(
            [
                new Tools.LevelWorkshop.Cell(3, 0),
                new(3, 1),
                new(3, 2),
                new(3, 3),
                new(4, 3),
                new(4, 4),
                new(4, 5),
                new(4, 6),
                new(4, 7),
                new(4, 8),
            ],
            Place.Of("floor", sketch)!.Of(Place.FirstWall)
        );
    }

    /// <summary>Those beside a closed gap keep sweets from sliding round its corner.</summary>
    [Fact]
    public void Sugar_bars_stand_beside_closed_gaps_but_not_beside_open_ones()
    {
        const int rows = 6,
            columns = 9;
        var sketch = new Sketch(rows, columns) { Idea = "" };
        sketch.Fill(0, 0, rows, columns, Place.Field);
        (sketch[0, 0], sketch[0, columns - 1]) = (Place.Gap, Place.Closed);
        sketch.Fences.AddRange([
            (new Tools.LevelWorkshop.Cell(0, 0), new Tools.LevelWorkshop.Cell(0, 1)),
            (new Tools.LevelWorkshop.Cell(0, columns - 2), new Tools.LevelWorkshop.Cell(0, columns - 1)),
        ]);
        Assert.Equal(
            [new Tools.LevelWorkshop.Cell(0, columns - 2)],
            Place.Of("folds", sketch)!.Fences.Select(fence => fence.One)
        );
    }

    [Fact]
    public void An_easier_form_has_the_same_board_and_more_moves()
    {
        List<string> wrong = [];
        foreach (var file in Directory.GetFiles(ContentFolder.At("levels"), "*_SPL.xml"))
        {
            var (level, easier) = (
                XElement.Load(file.Replace("_SPL", "", StringComparison.Ordinal)),
                XElement.Load(file)
            );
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
            new ResultTable(file).Note(new Tuned("43", "fruit", "", "", 17, 75, 95, 110));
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
            var sticks = level
                .Elements("Stick")
                .Where(stick =>
                    Number(stick, "Block1Col") == Number(stick, "Block2Col") && !(bool)stick.Element("IsBreakable")!
                )
                .Select(stick =>
                    (
                        Row: Math.Min(Number(stick, "Block1Row"), Number(stick, "Block2Row")),
                        Column: Number(stick, "Block1Col")
                    )
                )
                .ToHashSet();
            if (sticks.Count == 0)
                continue;
            var cells = level.Descendants("BlockTag").Select(row => row.Value.Split(',')).ToArray();
            wrong.AddRange(
                sticks
                    .Where(stick => !IsWay(stick.Row, stick.Column - 1) && !IsWay(stick.Row, stick.Column + 1))
                    .Select(stick => $"{Path.GetFileName(file)}: {stick.Row + 1},{stick.Column}")
            );

            bool IsWay(int row, int column) =>
                column >= 0
                && column < cells[row].Length
                && cells[row][column] != "0"
                && !sticks.Contains((row, column));
        }

        Assert.True(wrong.Count == 0, string.Join("\n", wrong));

        static int Number(XElement stick, string name) => (int)stick.Element(name)!;
    }

    /// <summary>
    /// The game counts frozen fruit among the biscuits: beside a goal of its own, there would seem to be biscuits that
    /// nobody sees.
    /// </summary>
    [Fact]
    public void Frozen_fruit_and_biscuits_are_not_both_asked_for()
    {
        Assert.Empty(
            Directory
                .GetFiles(ContentFolder.At("levels"), "*.xml", SearchOption.AllDirectories)
                .Where(file =>
                {
                    var level = XElement.Load(file);
                    return level
                            .Element("Orders")
                            ?.Element("No")
                            ?.Value.Split(',')
                            .Contains(OrderId.FrozenFruit.ToString(CultureInfo.InvariantCulture)) == true
                        && level.Element("Objectives")?.Value.Split(',').ElementAtOrDefault(Objective.Stone) == "True";
                })
                .Select(Path.GetFileName)
        );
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
            var document = File.ReadAllText(ContentFolder.At($"levels/Level-{level.Number}.xml"));
            if (new BoardLook(document).Kind.Length == 0)
                continue;
            var (cells, things) = (Rows("BlockTag"), Rows("CandyTag"));
            for (var row = 0; row < things.Length; row++)
                for (var column = 0; column < things[row].Length; column++)
                    if (
                        things[row][column] is >= LevelId.CandyBags and < LevelId.CandyBags + 7
                        && cells.Skip(row + 1).All(below => below[column] < CellCode.FirstCell)
                    )
                        wrong.Add($"{level.Number}: {row},{column}");

            int[][] Rows(string name) =>
                [
                    .. XElement
                        .Parse(document)
                        .Descendants(name)
                        .Select(row => row.Value.Split(',').Select(int.Parse).ToArray()),
                ];
        }

        Assert.Equal("", string.Join(", ", wrong));
    }

    /// <summary>They match only each other, and would fill the board.</summary>
    [Theory]
    [InlineData("locks", FromTopId.Keys, FromTopId.Keys + 6)]
    [InlineData("pretzels", FromTopId.Pretzel, FromTopId.Pretzel)]
    public void What_falls_in_for_locks_and_jars_ends_soon_after_them(string thing, int first, int last)
    {
        const int levels = 5,
            most = 60;
        var road = new Road(Plan, seed: 1);
        List<int> counts = [];
        foreach (
            var document in Plan.Where(level => !level.Keeps && level.Things.Contains(thing))
                .Take(levels)
                .Select(level => road.Deal(level, attempt: 0))
                .OfType<string>()
        )
        {
            var entering = XElement.Parse(document).Element("FromTop")!;
            int[] Read(string name) => [.. entering.Element(name)!.Value.Split(',').Select(int.Parse)];
            counts.AddRange(
                Read("No")
                    .Zip(Read("Counts"))
                    .Where(one => one.First >= first && one.First <= last)
                    .Select(one => one.Second)
            );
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
            // Where fewer colours are named than there are, the others are drawn as the level begins.
            if (
                level.Element("ColorToDisplay")?.Element("ColorNo")?.Value.Split(',') is not { } colours
                || colours.Length != (int)level.Element("NoOfColors")!
            )
                continue;
            wrong.AddRange(
                level
                    .Descendants("CandyTag")
                    .SelectMany(row => row.Value.Split(','))
                    .Select(int.Parse)
                    .Distinct()
                    .Where(id =>
                        ThingForm.Of(id) is { HasColours: true } form
                        && !colours.Contains(form.ColourOf(id).ToString(CultureInfo.InvariantCulture))
                    )
                    .Select(id => $"{Path.GetFileName(file)}: {id}")
            );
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
        var unused = Missing("thing", typeof(LevelId), "CandyTag")
            .Concat(Missing("order", typeof(OrderId), "Orders/No"))
            .Concat(Missing("from the top", typeof(FromTopId), "FromTop/No"));
        Assert.Equal(string.Join(", ", NotPlaced), string.Join(", ", unused));

        IEnumerable<string> Missing(string what, Type names, string element)
        {
            var path = element.Split('/');
            var used = levels
                .SelectMany(level =>
                    path[..^1]
                        .Aggregate(level.Elements(), (found, name) => found.Where(one => one.Name == name).Elements())
                        .Concat(level.Descendants(path[^1]))
                )
                .Where(found => found.Name == path[^1] && (path.Length == 1 || found.Parent!.Name == path[0]))
                .SelectMany(found => found.Value.Split(','))
                .Select(int.Parse)
                .ToHashSet();
            var all = names
                .GetFields()
                .Where(field => field.IsLiteral && !field.Name.StartsWith("Last", StringComparison.Ordinal))
                .Select(field => (field.Name, Id: (int)field.GetRawConstantValue()!))
                .OrderBy(one => one.Id)
                .ToList();
            // A name stands for the ids up to the next one, seven at most.
            return all.Where(
                    (one, i) =>
                        !Enumerable
                            .Range(one.Id, Math.Min(7, i + 1 < all.Count ? all[i + 1].Id - one.Id : 1))
                            .Any(used.Contains)
                )
                .Select(one => $"{what} {one.Name}");
        }
    }

    private static int TakeLimit(XElement level)
    {
        var limit = level.Element("NoOfMoves") ?? level.Element("TotalTime")!;
        limit.Remove();
        return (int)limit;
    }
}
