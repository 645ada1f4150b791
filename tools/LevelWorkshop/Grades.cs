using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Writes the lists of content/data that tell the game how hard its levels are.</summary>
internal static class Grades
{
    private const string Hard = "Hard",
        Medium = "Medium",
        EasyMedium = "EasyMedium";

    /// <summary>The grades of the road, each from a share of wins of a simple player on, in per cent.</summary>
    private static readonly (string Name, int LeastWins)[] All =
    [
        ("Easy", 90),
        (EasyMedium, 80),
        (Medium, 70),
        ("MediumPlus", 45),
        (Hard, 0),
    ];

    // ---- The road ----

    /// <param name="wins">Of a simple player, in per cent, by level.</param>
    /// <param name="folder">That of the lists.</param>
    public static void Write(IReadOnlyDictionary<int, int> wins, WorkshopPlan plan, string folder)
    {
        var levelsByGrade = wins.ToLookup(
            level => IsMeantToBeHard(level.Key, plan) ? Hard : GradeOf(level.Value),
            level => level.Key
        );
        var otherShares = string.Join(", ", All[1..^1].Select(grade => grade.LeastWins));
        DataList.Write(
            Path.Combine(folder, "LevelDifficulties.json"),
            "levelDifficultiesData",
            $"By the share of plays that a simple player wins: {All[0].LeastWins} % and more, {otherShares}, less."
                + " The level workshop writes this.",
            All.Select(grade => GradeEntry(grade.Name, levelsByGrade[grade.Name]))
        );
        DataList.Write(
            Path.Combine(folder, "HardLevels.json"),
            "episodeHardLevelData",
            "The screen shows that these are hard. The level workshop writes this.",
            levelsByGrade[Hard]
                .GroupBy(level => (level - 1) / UserProfile.LevelsPerEpisode + 1)
                .Select(episode =>
                    $$"""{ "EpisodeNo": "{{episode.Key}}", "hardLevel": "{{DataList.Join(episode)}}" }"""
                )
        );
    }

    /// <summary>The first levels were made by hand and are in no plan. Every tenth of them is hard.</summary>
    private static bool IsMeantToBeHard(int level, WorkshopPlan plan) =>
        plan.Find(level) is { } planned ? planned.Difficulty == Difficulty.Hard : level % 10 == 0;

    private static string GradeOf(int wins) => All.First(grade => wins >= grade.LeastWins).Name;

    private static string GradeEntry(string grade, IEnumerable<int> levels) =>
        $$"""{ "levelDifficulty": "{{grade}}", "Levels": "{{DataList.Join(levels)}}" }""";

    // ---- Tournaments ----

    /// <summary>Writes the sets of levels of the tournaments: for whom they are, and how hard each level is.</summary>
    /// <param name="levels">With the share of wins of a simple player, in per cent.</param>
    /// <param name="folder">That of the lists.</param>
    public static void WriteEvents(IEnumerable<(PlannedLevel Level, int Wins)> levels, string folder) =>
        DataList.Write(
            Path.Combine(folder, "TournamentLevels.json"),
            "lstAllSlots",
            "The sets of levels for tournaments, by the player's newest level. The level workshop writes this.",
            levels.GroupBy(level => level.Level.Event!.Tier).Select(TierEntry)
        );

    private static string TierEntry(IGrouping<int, (PlannedLevel Level, int Wins)> tier)
    {
        // Tier 1 is for players up to level 350, tier 2 for those up to 700, and so on.
        var lastLevel = tier.Key * EventPlace.LevelsOfTier;
        var firstLevel = lastLevel - EventPlace.LevelsOfTier + 1;
        var sets = tier.GroupBy(level => (level.Level.Event!.Length, level.Level.Event.Set)).Select(SetEntry);
        var players = $"\"userProgress_Min\": {firstLevel}, \"userProgress_Max\": {lastLevel}";
        return $$"""
            { "seqId": {{tier.Key}}, {{players}}, "lstSlotDetails": [
                  {{string.Join(",\n      ", sets)}}
                ] }
            """;
    }

    private static string SetEntry(IGrouping<(int Length, int Set), (PlannedLevel Level, int Wins)> set)
    {
        var (length, number) = set.Key;
        var grades = set.ToLookup(one => GradeInTournament(one.Level, one.Wins), one => one.Level.Event!.Position)
            .Select(grade => GradeEntry(grade.Key, grade));
        var about = $"\"slotId\": {number}, \"tournamentType\": \"Level_{length}\", \"totalLevels\": {length}";
        return $$"""{ {{about}}, "lstLevelDifficulties": [{{string.Join(", ", grades)}}] }""";
    }

    /// <summary>Hard is what the plan wants to be hard.</summary>
    private static string GradeInTournament(PlannedLevel level, int wins)
    {
        if (level.Difficulty == Difficulty.Hard)
            return Hard;
        var leastOfEasyMedium = All.First(grade => grade.Name == EasyMedium).LeastWins;
        return wins >= leastOfEasyMedium ? EasyMedium : Medium;
    }
}
