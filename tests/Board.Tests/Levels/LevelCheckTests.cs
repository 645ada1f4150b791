using System.Globalization;
using Pelloria.Engine;
using Pelloria.Tools.LevelCheck;
using Xunit;

namespace Pelloria.Game.Tests.Levels;

/// <summary>
/// The short form of the level check: the first levels and a sample of the others are played, and nothing may go wrong.
/// Before that the workshop has played each of them about a hundred times.
/// </summary>
public sealed class LevelCheckTests
{
    private const int Plays = 2;

    public static TheoryData<string> Levels =>
    [
        .. Directory.GetFiles(Path.Combine(ContentFolder.Root, "levels"), "Level-*.xml")
            .Select(file => Path.GetFileNameWithoutExtension(file)["Level-".Length..])
            .Where(IsInSample)
            .OrderBy(name => int.TryParse(name, CultureInfo.InvariantCulture, out var number) ? number : int.MaxValue),
    ];

    private static bool IsInSample(string name)
    {
        const int allUpTo = 40,
            oneIn = 31,
            oneEasierFormIn = 97;
        var number = int.Parse(name.Split('_')[0], CultureInfo.InvariantCulture);
        var isEasierForm = name.Contains('_');
        return isEasierForm ? number % oneEasierFormIn == 1 : number <= allUpTo || number % oneIn == 1;
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void Level_can_be_played_to_its_end(string level)
    {
        for (var seed = 1; seed <= Plays; seed++)
        {
            var play = LevelPlay.Run(ContentFolder.At($"levels/Level-{level}.xml"), seed);
            Assert.True(play.Fault is null, $"seed {seed}: {play.Fault}");
            Assert.True(play.Moves > 0, $"seed {seed}: over before the first move");
        }
    }

    /// <summary>
    /// Slicers, flowers, frogs and rocket boxes: each of them has once taken a goal away or left something undone.
    /// </summary>
    [Theory]
    [InlineData(1048)] // slicers, and birds
    [InlineData(648)] // slicers, and worms
    [InlineData(623)] // flowers
    [InlineData(1993)] // frogs
    [InlineData(1043)] // rocket boxes
    public void No_goal_gets_out_of_reach(int level)
    {
        const int plays = 20;
        var options = PlayOptions.Default with { SkipsClosing = true };
        for (var seed = 1; seed <= plays; seed++)
        {
            var play = LevelPlay.Run(ContentFolder.At($"levels/Level-{level}.xml"), seed, options);
            Assert.True(play.Fault is null, $"seed {seed}: {play.Fault}");
        }
    }

    /// <summary>A level that could be played, but the screen has no room for its five orders.</summary>
    private const string FiveOrders = """
        <Star>1000,2000,3000</Star><Mode>Moves</Mode><NoOfMoves>9</NoOfMoves>
        <Objectives>False,False,True</Objectives>
        <Orders><No>0,1,2,3,4</No><Counts>9,9,9,9,9</Counts></Orders>
        <Block>
          <BlockTag>46,46,46,46</BlockTag>
          <BlockTag>46,46,46,46</BlockTag>
          <BlockTag>46,46,46,46</BlockTag>
          <BlockTag>46,46,46,46</BlockTag>
        </Block>
        """;

    [Theory]
    [InlineData("", "is missing")]
    [InlineData(FiveOrders, "asks for 5 things")]
    public void A_level_that_cannot_be_read_or_shown_is_a_fault(string content, string fault)
    {
        var file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        File.WriteAllText(file, $"<Level><NoOfColors>4</NoOfColors>{content}</Level>");
        try
        {
            Assert.Contains(fault, LevelPlay.Run(file, seed: 1).Fault, StringComparison.Ordinal);
        }
        finally
        {
            File.Delete(file);
        }
    }
}
