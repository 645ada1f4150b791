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
        var count = table.EpisodeLevels.Count;
        if (table.TotalEpisodes != count)
            faults.Add($"EpisodeLastLevels.json: {count} lands, but TotalEpisodes is {table.TotalEpisodes}");

        var texts = TextTable.Read(TextTable.PathOf("EN")).ById;
        foreach (var (place, land) in table.EpisodeLevels.Index())
        {
            var number = place + 1;
            var last = LandSize * number;
            if ((land.Number, land.LevelCount, land.LastLevel) != (number, LandSize, last))
                faults.Add($"EpisodeLastLevels.json: land {number} needs {LandSize} levels and ends with level {last}");

            // Names are shown when a land opens, and the first one is open from the start.
            if (number > 1 && !texts.ContainsKey($"txt_Episode_{number}"))
                faults.Add($"strings-EN.xml: land {number} has no name, txt_Episode_{number}");

            var treasure = treasures.Find(one => one.EpisodeNumber == number)?.RewardList ?? [];
            if (treasure.Count == 0)
                faults.Add($"EpisodeRewards.json: land {number} has no treasure");
            foreach (var part in treasure)
            {
                if (part.Count < 1 || !RewardGiver.CanGive(part.ToReward().Kind))
                    faults.Add($"EpisodeRewards.json: land {number}: nobody gets {part.Count} of {part.PowerId}");
            }

            for (var level = last - LandSize + 1; level <= last; level++)
            {
                foreach (var name in new[] { $"Level-{level}", $"Level-{level}_SPL" })
                {
                    if (!levels.Contains(name))
                        faults.Add($"levels/{name}.xml: land {number} lacks it");
                }
            }
        }

        var highest = levels.Max(name =>
            int.TryParse(name["Level-".Length..], CultureInfo.InvariantCulture, out var level) ? level : 0
        );
        if (highest > LandSize * table.EpisodeLevels.Count)
            faults.Add($"EpisodeLastLevels.json: no land has level {highest}");
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }
}
