namespace Pelloria.Game;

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

/// <summary>Levels of one grade, their numbers joined by ",".</summary>
public sealed class DifficultyGrade(string levels, LevelDifficulty difficulty)
{
    public string Levels = levels;
    public LevelDifficulty levelDifficulty = difficulty;

    public DifficultyGrade()
        : this("", LevelDifficulty.NotDefined)
    {
    }

    internal IEnumerable<int> Numbers => LevelNumbers.In(Levels);
}

/// <summary>Content of "LevelDifficulties".</summary>
public sealed class LevelDifficulties
{
    public List<DifficultyGrade> levelDifficultiesData = [];
}

internal static class LevelNumbers
{
    /// <summary>The numbers of a text such as "2,5,8"; what is none is left out.</summary>
    internal static IEnumerable<int> In(string? text) =>
        (text ?? "").Split(',').Select(piece => piece.ToIntOrDefault(-1)).Where(number => number >= 0);
}
