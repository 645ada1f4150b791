using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Tools.LevelWorkshop;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// The workshop is the tool that makes the game's levels, after a plan with a line for each. Boards that it deals out
/// differ from those around them.
/// </summary>
public sealed class DealtBoardTests
{
    /// <summary>Boards that are so many levels apart may look alike.</summary>
    private const int Distance = 40;

    private static readonly List<PlannedLevel> Plan = ShippedLevelTests.Plan;

    [Theory]
    [InlineData(41, 120)]
    [InlineData(1401, 1440)]
    public void Boards_that_are_dealt_out_keep_their_distance(int first, int last)
    {
        // How much two boards have to differ: 0 is equal, 1 has nothing in common.
        const double neighboursDiffer = 0.4,
            othersDiffer = 0.2;
        // Boards of one kind have so many levels between them.
        const int rest = 2;
        var road = new Road(Plan, seed: 1);
        List<(PlannedLevel Level, BoardLook Look)> dealt = [];
        var inRange = Plan.Where(level => level.Number >= first && level.Number <= last);
        foreach (var level in inRange.Where(level => !level.HasBoardByHand))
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
                Assert.True(difference >= (away == 1 ? neighboursDiffer : othersDiffer), $"{levels} look alike");
                Assert.True(away > rest || one.Look.Kind != other.Look.Kind, $"{levels} are of one kind");
            }
    }

    /// <summary>
    /// Compares the levels of the game all along their road. The boards of lessons, pictures and bosses, and those that
    /// were made by hand, may look as they like.
    /// </summary>
    [Fact]
    public void No_two_boards_of_the_road_look_alike()
    {
        // In the finished road only boards that players would take for each other are a fault. What is dealt out anew
        // has to differ more, see above.
        const double neighboursDiffer = 0.35,
            othersDiffer = 0.08;
        // Boards that the workshop has not dealt out have no kind.
        var looks = Plan.Select(level => (level.Number, Look: new BoardLook(ReadLevel(level))))
            .Where(one => one.Look.Kind.Length > 0)
            .ToList();
        List<string> alike = [];
        foreach (var (i, one) in looks.Index())
            foreach (var other in looks.Skip(i + 1))
            {
                var isNeighbour = other.Number == one.Number + 1;
                if (one.Look.DistanceTo(other.Look) < (isNeighbour ? neighboursDiffer : othersDiffer))
                    alike.Add($"{one.Number} and {other.Number}");
            }

        Assert.Equal("", string.Join(", ", alike));
    }

    /// <summary>
    /// A bag at the foot would sink out of the board with the first move, and the room in which it was to wait would be
    /// empty.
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
        // Where "more" lets further jars in, pretzels are wanted to the end.
        var documents = Plan.Where(level => !level.HasBoardByHand && level.Things.Contains(thing))
            .Where(level => !level.Things.Contains("more"))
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

    private static string ReadLevel(PlannedLevel level) =>
        File.ReadAllText(ContentFolder.At($"levels/Level-{level.Number}.xml"));

    /// <summary>The numbers in all elements of this name, an array for each.</summary>
    private static int[][] Rows(string document, string name) =>
        [.. XElement.Parse(document).Descendants(name).Select(row => row.Value.Split(',').Select(int.Parse).ToArray())];
}
