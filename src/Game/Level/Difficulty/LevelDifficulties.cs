using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>
/// How hard a level is, by the share of plays in which a simple player wins it. The file LevelDifficulties.json has
/// these names.
/// </summary>
public enum LevelDifficulty
{
    Easy = 1,
    EasyMedium = 2,
    Medium = 3,
    MediumPlus = 4,
    Hard = 5,
    Special = 6,
    NotDefined = 7,
}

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

/// <summary>The file LevelDifficulties.json.</summary>
public sealed class LevelDifficulties
{
    [JsonPropertyName("levelDifficultiesData")]
    public List<DifficultyGrade> Grades = [];
}

/// <summary>Reads lists of levels.</summary>
internal static class LevelNumbers
{
    /// <summary>The numbers of a text such as "2,5,8". Anything else in it is left out.</summary>
    internal static IEnumerable<int> In(string? text) =>
        (text ?? "").Split(',').Select(piece => piece.ToIntOrDefault(-1)).Where(number => number >= 0);
}
