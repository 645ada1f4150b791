using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads the document of an episode that was published after release ("Episode-54.xml"): its name, treasure, tips and
/// rules. Only ReviewLevels and HardLevels may be missing. If anything else is missing or wrong, the episode cannot be
/// used, and the log says why.
/// </summary>
public static class EpisodeDocument
{
    /// <summary>The attribute of all parts that say only one thing.</summary>
    private const string Value = "value";

    /// <param name="document">What was uploaded.</param>
    /// <param name="episode">The number that it must have.</param>
    /// <param name="levels">How many levels it must have.</param>
    public static AddedEpisode? Read(XDocument document, int episode, int levels)
    {
        try
        {
            var details = ReadDetails(document.Root!, episode);
            if (details.EpisodeNumber != episode)
                throw new FormatException($"EpisodeNumber is {details.EpisodeNumber}");
            if (details.TotalLevels != levels)
                throw new FormatException($"TotalLevels is {details.TotalLevels}, and every episode has {levels}");
            return details;
        }
        catch (FormatException e)
        {
            Log.Error($"Episode-{episode}.xml cannot be used: {e.Message}");
            return null;
        }
    }

    private static AddedEpisode ReadDetails(XElement root, int episode) => new()
    {
        TotalLevels = Number(Part(root, "TotalLevels"), Value),
        EpisodeNumber = Number(Part(root, "EpisodeNumber"), Value),
        EpisodeName = Text(Part(root, "EpisodeName"), Value),
        Treasure = ReadTreasure(Part(root, "UnlockReward")),
        AlternateRules = ReadRules(Part(root, "AlternateLevels"), episode),
        LoadingTips = [.. Part(root, "LoadingTip").Elements("Tip").Select(ReadTip)],
        ReviewLevels = Levels(root.Element("ReviewLevels")),
        HardLevels = Levels(root.Element("HardLevels")),
    };

    private static AddedEpisode.UnlockReward ReadTreasure(XElement treasure) =>
        new() { RewardId = Text(treasure, "id"), RewardCount = Text(treasure, "count") };

    private static AddedEpisode.LoadingTip ReadTip(XElement tip) => new(Number(tip, "id"), Text(tip, "levels"));

    /// <summary>Reads numbers that are divided by commas. Anything else between them is left out.</summary>
    public static List<int> LevelsIn(string list) =>
        [.. list.Split(',').Select(part => part.Trim().ToIntOrDefault(0)).Where(level => level > 0)];

    private static List<int> Levels(XElement? part) => LevelsIn(part?.Attribute(Value)?.Value ?? "");

    /// <summary>Says who gets an easier form of which levels, and when.</summary>
    private static EpisodeAlternateLevels ReadRules(XElement rules, int episode)
    {
        var occasional = Part(rules, "NonDailyPlaying");
        var afterTries = Part(rules, "Easy");
        var easiest = Part(rules, "superAlternate");
        return new EpisodeAlternateLevels
        {
            Name = $"Episode {episode}",
            EpisodeNo = episode,
            Levels = Text(Part(rules, "LevelNos"), Value),
            ForOccasionalPlayers = new()
            {
                FirstDay = Number(occasional, "day"),
                Interval = Number(occasional, "interval"),
            },
            AfterTries = new()
            {
                LostTries = Text(afterTries, "staticCount"),
                Interval = Number(afterTries, "interval"),
                LostTriesOfPayers = Text(afterTries, "paying"),
                IntervalOfPayers = Number(afterTries, "payingInterval"),
                Easiest = new() { FirstDay = Number(easiest, "day"), Interval = Number(easiest, "interval") },
            },
        };
    }

    private static XElement Part(XElement above, string name) =>
        above.Element(name) ?? throw new FormatException($"{name} is missing");

    private static string Text(XElement part, string attribute) =>
        part.Attribute(attribute)?.Value ?? throw new FormatException($"{part.Name} has no {attribute}");

    private static int Number(XElement part, string attribute)
    {
        const int none = int.MinValue;
        var number = Text(part, attribute).ToIntOrDefault(none);
        return number != none ? number : throw new FormatException($"{attribute} of {part.Name} is no number");
    }
}
