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
        List<DifficultyGrade> harder = [];
        foreach (var grade in grades)
        {
            if (grade.Difficulty is not (LevelDifficulty.MediumPlus or LevelDifficulty.Hard))
                continue;
            foreach (var level in grade.Numbers.Where(level => level >= first && level <= last))
                harder.Add(new DifficultyGrade(level.ToString(CultureInfo.InvariantCulture), grade.Difficulty));
        }

        return harder;
    }
}
