using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>
/// The levels that tournaments over five or ten levels can have, as content/data/TournamentLevels.json lists them: a
/// tier for each part of the road, and in each tier some sets of levels.
/// </summary>
public sealed class TournamentLevelTable
{
    [JsonPropertyName("lstAllSlots")]
    public List<TournamentLevelTier> Tiers = [];

    /// <param name="setId">Tier and set, such as "2_1".</param>
    /// <returns>Null if there is no such set.</returns>
    public TournamentLevelSet? Find(string setId, TournamentType type)
    {
        if (setId.Split('_') is not [var tierNumber, var setNumber])
            return null;
        var tier = Tiers.Find(one => one.Number == tierNumber.ToIntOrDefault(0));
        return tier?.SetsOf(type).Find(one => one.Number == setNumber.ToIntOrDefault(0));
    }
}

/// <summary>The sets for players whose newest level on the road lies in a range.</summary>
public sealed class TournamentLevelTier
{
    /// <summary>From 1.</summary>
    [JsonPropertyName("seqId")]
    public int Number;

    /// <summary>The first level of the range.</summary>
    [JsonPropertyName("userProgress_Min")]
    public int FirstLevel;

    /// <summary>Belongs to the range, too.</summary>
    [JsonPropertyName("userProgress_Max")]
    public int LastLevel;

    /// <summary>For both kinds of tournament.</summary>
    [JsonPropertyName("lstSlotDetails")]
    public List<TournamentLevelSet> Sets = [];

    public List<TournamentLevelSet> SetsOf(TournamentType type) => Sets.FindAll(set => set.Type == type);
}

/// <summary>The levels of one tournament, and how hard they are.</summary>
public sealed class TournamentLevelSet
{
    /// <summary>The set's number in its tier, from 1 for each kind of tournament.</summary>
    [JsonPropertyName("slotId")]
    public int Number;

    [JsonPropertyName("totalLevels")]
    public int TotalLevels;

    [JsonPropertyName("tournamentType")]
    public TournamentType Type;

    [JsonPropertyName("lstLevelDifficulties")]
    public List<DifficultyGrade> Grades = [];

    /// <summary>A level that no grade lists is medium.</summary>
    public LevelDifficulty GradeOf(int level) =>
        Grades.Find(grade => grade.Numbers.Contains(level))?.Difficulty ?? LevelDifficulty.Medium;

    public IEnumerable<int> LevelsOf(params LevelDifficulty[] grades) =>
        Enumerable.Range(1, TotalLevels).Where(level => grades.Contains(GradeOf(level)));
}
