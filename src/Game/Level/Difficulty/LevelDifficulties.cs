using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>The file LevelDifficulties.json.</summary>
public sealed class LevelDifficulties
{
    [JsonPropertyName("levelDifficultiesData")]
    public List<DifficultyGrade> Grades = [];
}
