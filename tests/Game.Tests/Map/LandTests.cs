using System.Globalization;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// Checks that each land of the road has all of its parts. What is missing would be seen only by who plays there.
/// </summary>
public sealed class LandTests
{
    private const int LandSize = 40;

    private static readonly EpisodeTable Table = GameData.Load<EpisodeTable>("EpisodeLastLevels")!;

    /// <summary>The numbers of the lands. The first one is 1.</summary>
    private static IEnumerable<int> Lands => Enumerable.Range(1, Table.EpisodeLevels.Count);

    /// <summary>The names of level files, such as "Level-12". Those with "_SPL" are easier.</summary>
    private static readonly HashSet<string> Levels =
    [
        .. Directory
            .GetFiles(ContentFolder.At("levels"), "Level-*.xml")
            .Select(file => Path.GetFileNameWithoutExtension(file)),
    ];

    [Fact]
    public void The_table_says_with_which_level_each_land_ends()
    {
        Assert.Equal(Table.EpisodeLevels.Count, Table.TotalEpisodes);
        Assert.Equal(
            Lands.Select(land => (land, LandSize, LastLevel: land * LandSize)),
            Table.EpisodeLevels.Select(land => (land.Number, land.LevelCount, land.LastLevel))
        );
    }

    /// <summary>Names are shown when a land opens, and the first one is open from the start.</summary>
    [Fact]
    public void Every_land_has_a_name()
    {
        var texts = TextTable.Read(TextTable.PathOf("EN")).ById;
        var names = Lands.Skip(1).Select(land => $"txt_Episode_{land}");
        Assert.Empty(names.Except(texts.Keys));
    }

    [Fact]
    public void Every_land_has_a_treasure_that_the_game_can_give()
    {
        var treasures = GameData.Load<EpisodeRewardTable>("EpisodeRewards")!.EpisodeRewardDetails;
        Assert.All(Lands, land =>
        {
            var treasure = treasures.Find(one => one.EpisodeNumber == land)?.RewardList ?? [];
            Assert.NotEmpty(treasure);
            Assert.All(treasure, part =>
                Assert.True(
                    part.Count > 0 && RewardGiver.CanGive(part.ToReward().Kind),
                    $"EpisodeRewards.json: land {land}: nobody gets {part.Count} of {part.PowerId}"
                )
            );
        });
    }

    [Fact]
    public void Every_level_of_a_land_has_its_file_and_an_easier_one()
    {
        var lastLevel = Table.EpisodeLevels.Count * LandSize;
        var files = Enumerable
            .Range(1, lastLevel)
            .SelectMany(level => new[] { $"Level-{level}", $"Level-{level}_SPL" });
        Assert.Empty(files.Except(Levels));

        // Those with "_SPL" count as 0 here.
        var highest = Levels.Max(name =>
            int.TryParse(name["Level-".Length..], CultureInfo.InvariantCulture, out var level) ? level : 0
        );
        Assert.True(highest <= lastLevel, $"EpisodeLastLevels.json: no land has level {highest}");
    }
}
