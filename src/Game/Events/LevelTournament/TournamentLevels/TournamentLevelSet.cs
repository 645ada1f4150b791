using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>The levels of one tournament, and how hard they are.</summary>
public sealed class TournamentLevelSet
{
    /// <summary>The set's number in its tier, from 1 for each kind of tournament.</summary>
    [JsonPropertyName("slotId")]
    public int Number;

    [JsonPropertyName("totalLevels")]
    public int TotalLevels;

    [JsonPropertyName("tournamentType")]
    public TimedEventKind Type;

    [JsonPropertyName("lstLevelDifficulties")]
    public List<DifficultyGrade> Grades = [];

    /// <summary>A level that no grade lists is medium.</summary>
    public LevelDifficulty GradeOf(int level) =>
        Grades.Find(grade => grade.Numbers.Contains(level))?.Difficulty ?? LevelDifficulty.Medium;

    public IEnumerable<int> LevelsOf(params LevelDifficulty[] grades) =>
        Enumerable.Range(1, TotalLevels).Where(level => grades.Contains(GradeOf(level)));
}
