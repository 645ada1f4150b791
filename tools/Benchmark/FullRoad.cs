using System.Xml.Linq;
using Pelloria.Game;

namespace Pelloria.Tools.Benchmark;

/// <summary>Writes the file of a player who has won all levels of the road: it takes longest to save.</summary>
internal static class FullRoad
{
    internal static int LevelCount { get; } =
        GameData.Load<EpisodeTable>("EpisodeLastLevels")!.EpisodeLevels[^1].LastLevel;

    /// <param name="folder">The player's, before the game starts there.</param>
    /// <param name="score">Of each level.</param>
    internal static void Write(string folder, int score)
    {
        var levels = Enumerable
            .Range(1, LevelCount)
            .Select(level => new XElement(
                "level",
                new XAttribute("LevelNo", level),
                new XAttribute("LevelScore", score),
                new XAttribute("LevelStar", 1)
            ));
        File.WriteAllText(Path.Combine(folder, "LevelData.xml"), new XElement("Levels", levels).ToString());
    }
}
