using System.Globalization;
using System.Text;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Writes the two lists of content/data that tell the game how hard its levels are.</summary>
internal static class Grades
{
    private const int LevelsOfEpisode = 40;

    /// <summary>From which share of wins of a simple player a grade is right.</summary>
    private static readonly (string Name, int Wins)[] All =
    [
        ("Easy", 90),
        ("EasyMedium", 80),
        ("Medium", 70),
        ("MediumPlus", 45),
        ("Hard", 0),
    ];

    /// <param name="wins">Per cent, by level.</param>
    /// <param name="folder">That of the lists.</param>
    public static void Write(IReadOnlyDictionary<int, int> wins, string folder)
    {
        // Every tenth level is meant to be hard, and says so.
        var grades = wins.ToLookup(
            level => level.Key % 10 == 0 ? All[^1].Name : All.First(grade => level.Value >= grade.Wins).Name,
            level => level.Key
        );
        Save(
            "LevelDifficulties.json",
            "levelDifficultiesData",
            "By the share of plays that a simple player wins: 90 % and more, 80, 70, 45, less. The level workshop writes this.",
            All.Select(grade =>
                $$"""{ "levelDifficulty": "{{grade.Name}}", "Levels": "{{List(grades[grade.Name])}}" }"""
            )
        );
        Save(
            "HardLevels.json",
            "episodeHardLevelData",
            "The screen shows that these are hard. The level workshop writes this.",
            grades["Hard"]
                .GroupBy(level => (level - 1) / LevelsOfEpisode + 1)
                .Select(episode =>
                    string.Create(
                        CultureInfo.InvariantCulture,
                        $$"""{ "EpisodeNo": "{{episode.Key}}", "hardLevel": "{{List(episode)}}" }"""
                    )
                )
        );

        void Save(string file, string name, string comment, IEnumerable<string> entries) =>
            Grades.Save(Path.Combine(folder, file), name, comment, entries);
    }

    /// <summary>
    /// Writes the sets of the tournaments: for whom they are, and how hard each level is. Hard is what is meant to be.
    /// </summary>
    public static void WriteEvents(IEnumerable<(PlannedLevel Level, int Wins)> levels, string folder)
    {
        const int firstEnd = 350,
            levelsOfTier = 350;
        var tiers = levels
            .GroupBy(level => level.Level.Event!.Tier)
            .Select(tier =>
                string.Create(
                    CultureInfo.InvariantCulture,
                    $$"""
            { "seqId": {{tier.Key}}, "userProgress_Min": {{(tier.Key == 1 ? 1 : firstEnd + (tier.Key - 2) * levelsOfTier + 1)}}, "userProgress_Max": {{firstEnd + (tier.Key - 1) * levelsOfTier}}, "lstSlotDetails": [
                  {{string.Join(",\n      ", tier.GroupBy(level => (level.Level.Event!.Length, level.Level.Event.Set)).Select(set => string.Create(CultureInfo.InvariantCulture,
                      $$"""{ "slotId": {{set.Key.Set}}, "tournamentType": "Level_{{set.Key.Length}}", "totalLevels": {{set.Key.Length}}, "lstLevelDifficulties": [{{string.Join(", ", Graded(set))}}] }""")))}}
                ] }
            """
                )
            );
        Save(
            Path.Combine(folder, "TournamentLevels.json"),
            "lstAllSlots",
            "The sets of levels for tournaments, by the player's newest level. The level workshop writes this.",
            tiers
        );

        static IEnumerable<string> Graded(IEnumerable<(PlannedLevel Level, int Wins)> set) =>
            set.ToLookup(
                    one =>
                        one.Level.Difficulty == Difficulty.Hard ? "Hard"
                        : one.Wins >= 80 ? "EasyMedium"
                        : "Medium",
                    one => one.Level.Event!.Position
                )
                .Select(grade => $$"""{ "levelDifficulty": "{{grade.Key}}", "Levels": "{{List(grade)}}" }""");
    }

    internal static void Save(string file, string name, string comment, IEnumerable<string> entries) =>
        File.WriteAllText(
            file,
            new StringBuilder("{\n  // ")
                .Append(comment)
                .Append("\n  \"")
                .Append(name)
                .Append("\": [\n    ")
                .AppendJoin(",\n    ", entries)
                .Append("\n  ]\n}\n")
                .ToString()
        );

    private static string List(IEnumerable<int> levels) => string.Join(',', levels.Order());
}
