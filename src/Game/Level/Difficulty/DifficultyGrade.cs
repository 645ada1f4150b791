using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>Levels that are equally hard. Their numbers are joined by ",".</summary>
public sealed class DifficultyGrade(string levels, LevelDifficulty difficulty)
{
    public string Levels = levels;

    [JsonPropertyName("levelDifficulty")]
    public LevelDifficulty Difficulty = difficulty;

    public DifficultyGrade()
        : this("", LevelDifficulty.NotDefined) { }

    internal IEnumerable<int> Numbers => LevelNumbers.In(Levels);
}
