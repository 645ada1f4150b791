using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells how hard a level is. The grades stand in LevelDifficulties.json; episodes that were added later bring their
/// own.
/// </summary>
public sealed class DifficultyLookup : Component
{
    public static DifficultyLookup? Instance;

    public LevelDifficulties GradeTable = new();

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
        GradeTable = GameData.Load<LevelDifficulties>(nameof(LevelDifficulties)) ?? new LevelDifficulties();
    }

    /// <summary>The grade of a level; MediumPlus if no list names it.</summary>
    public LevelDifficulty GetLevelDifficulty(int levelNumber)
    {
        var grades = GradeTable.Grades.Concat(AddedEpisodes.Of(levelNumber)?.DifficultyGrades ?? []);
        var grade = grades.FirstOrDefault(grade => grade.Numbers.Contains(levelNumber));
        return grade?.Difficulty ?? LevelDifficulty.MediumPlus;
    }

    /// <summary>The levels of an episode that are MediumPlus or Hard, one entry for each.</summary>
    public List<DifficultyGrade> GetHarderLevels(int episode)
    {
        var size = UserProfile.LevelsPerEpisode;
        var (first, last) = (size * (episode - 1) + 1, size * episode);
        var grades = GradeTable.Grades.Concat(AddedEpisodes.Find(episode)?.DifficultyGrades ?? []);
        var harder = grades.Where(grade => grade.Difficulty is LevelDifficulty.MediumPlus or LevelDifficulty.Hard);
        return [.. harder.SelectMany(grade => grade.Numbers.Where(IsInEpisode), GradeOfOne)];

        bool IsInEpisode(int level) => level >= first && level <= last;

        static DifficultyGrade GradeOfOne(DifficultyGrade grade, int level) =>
            new(level.ToString(CultureInfo.InvariantCulture), grade.Difficulty);
    }
}
