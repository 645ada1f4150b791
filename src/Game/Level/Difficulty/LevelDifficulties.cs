using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>The file LevelDifficulties.json: how hard each level is that comes with the game.</summary>
public sealed class LevelDifficulties
{
    [JsonPropertyName("levelDifficultiesData")]
    public List<DifficultyGrade> Grades = [];
}
