using System.Globalization;
using System.Text;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Writes the two lists of content/data that tell the game how hard its levels are.</summary>
internal static class Grades
{
    private const int LevelsOfEpisode = 40;

    /// <summary>From which share of wins of a simple player a grade is right.</summary>
    private static readonly (string Name, int Wins)[] All = [("Easy", 90), ("EasyMedium", 80), ("Medium", 70), ("MediumPlus", 45), ("Hard", 0)];

    /// <param name="wins">Per cent, by level.</param>
    /// <param name="folder">That of the lists.</param>
    public static void Write(IReadOnlyDictionary<int, int> wins, string folder)
    {
        // Every tenth level is meant to be hard, and says so.
        var grades = wins.ToLookup(level => level.Key % 10 == 0 ? All[^1].Name : All.First(grade => level.Value >= grade.Wins).Name, level => level.Key);
        Save("LevelDifficulties.json", "levelDifficultiesData", "By the share of plays that a simple player wins: 90 % and more, 80, 70, 45, less. The level workshop writes this.",
            All.Select(grade => $$"""{ "levelDifficulty": "{{grade.Name}}", "Levels": "{{List(grades[grade.Name])}}" }"""));
        Save("HardLevels.json", "episodeHardLevelData", "The screen shows that these are hard. The level workshop writes this.",
            grades["Hard"].GroupBy(level => (level - 1) / LevelsOfEpisode + 1).Select(episode => string.Create(CultureInfo.InvariantCulture,
                $$"""{ "EpisodeNo": "{{episode.Key}}", "hardLevel": "{{List(episode)}}" }""")));

        void Save(string file, string name, string comment, IEnumerable<string> entries) => File.WriteAllText(Path.Combine(folder, file),
            new StringBuilder("{\n  // ").Append(comment).Append("\n  \"").Append(name).Append("\": [\n    ").AppendJoin(",\n    ", entries).Append("\n  ]\n}\n").ToString());

        static string List(IEnumerable<int> levels) => string.Join(',', levels.Order());
    }
}
