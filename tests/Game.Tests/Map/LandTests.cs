using System.Globalization;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>A land that lacks a part looks like any other until somebody has played through it.</summary>
public sealed class LandTests
{
    private const int Size = 40;

    [Fact]
    public void Every_land_has_its_levels_and_its_treasure()
    {
        List<string> faults = [];
        var table = GameData.Load<EpisodeTable>("EpisodeLastLevels")!;
        var treasures = GameData.Load<EpisodeRewardTable>("EpisodeRewards")!.EpisodeRewardDetails;
        var levels = Directory
            .GetFiles(ContentFolder.At("levels"), "Level-*.xml")
            .Select(file => Path.GetFileNameWithoutExtension(file))
            .ToHashSet();
        if (table.TotalEpisodes != table.EpisodeLevels.Count)
            faults.Add(
                $"EpisodeLastLevels.json: {table.EpisodeLevels.Count} lands, but TotalEpisodes is {table.TotalEpisodes}"
            );
        var texts = TextTable.Read(TextTable.PathOf("EN")).ById;
        foreach (var (place, land) in table.EpisodeLevels.Index())
        {
            var number = place + 1;
            if ((land.Number, land.LevelCount, land.LastLevel) != (number, Size, Size * number))
                faults.Add(
                    $"EpisodeLastLevels.json: land {number} needs {Size} levels and ends with level {Size * number}"
                );
            // The first one was never opened.
            if (number > 1 && !texts.ContainsKey($"txt_Episode_{number}"))
                faults.Add($"strings-EN.xml: land {number} has no name, txt_Episode_{number}");
            var treasure = treasures.Find(one => one.EpisodeNumber == number)?.RewardList ?? [];
            if (treasure.Count == 0)
                faults.Add($"EpisodeRewards.json: land {number} has no treasure");
            faults.AddRange(
                treasure
                    .Where(part => part.Count < 1 || !UserProfile.IsPayable(part.ToReward().Kind))
                    .Select(part => $"EpisodeRewards.json: land {number}: nobody gets {part.Count} of {part.PowerId}")
            );
            var names = Enumerable
                .Range(Size * place + 1, Size)
                .SelectMany(level => new[] { $"Level-{level}", $"Level-{level}_SPL" });
            faults.AddRange(
                names.Where(name => !levels.Contains(name)).Select(name => $"levels/{name}.xml: land {number} lacks it")
            );
        }

        var highest = levels.Max(name =>
            int.TryParse(name["Level-".Length..], CultureInfo.InvariantCulture, out var level) ? level : 0
        );
        if (highest > Size * table.EpisodeLevels.Count)
            faults.Add($"EpisodeLastLevels.json: no land has level {highest}");
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }
}
