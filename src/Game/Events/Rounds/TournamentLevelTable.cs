using System.Globalization;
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

    /// <param name="setId">As <see cref="IdOf"/> writes it.</param>
    /// <returns>Null if there is no such set.</returns>
    public TournamentLevelSet? Find(string setId, TimedEventKind type)
    {
        if (ReadId(setId) is not { } id)
            return null;
        var tier = Tiers.Find(one => one.Number == id.Tier);
        return tier?.SetsOf(type).Find(one => one.Number == id.Set);
    }

    /// <summary>Writes "2_1" for set 1 of tier 2.</summary>
    public static string IdOf(int tier, int set) => string.Create(CultureInfo.InvariantCulture, $"{tier}_{set}");

    /// <summary>Reads what <see cref="IdOf"/> has written.</summary>
    /// <returns>Null for other texts.</returns>
    public static (int Tier, int Set)? ReadId(string setId) =>
        setId.Split('_') is [var tier, var set]
        && int.TryParse(tier, CultureInfo.InvariantCulture, out var tierNumber)
        && int.TryParse(set, CultureInfo.InvariantCulture, out var setNumber)
            ? (tierNumber, setNumber)
            : null;

    /// <summary>Reads 3 from "2_3".</summary>
    internal static int NumberAfterUnderscore(string pair) => pair[(pair.IndexOf('_') + 1)..].ToIntOrDefault(0);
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

    public List<TournamentLevelSet> SetsOf(TimedEventKind type) => Sets.FindAll(set => set.Type == type);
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
    public TimedEventKind Type;

    [JsonPropertyName("lstLevelDifficulties")]
    public List<DifficultyGrade> Grades = [];

    /// <summary>A level that no grade lists is medium.</summary>
    public LevelDifficulty GradeOf(int level) =>
        Grades.Find(grade => grade.Numbers.Contains(level))?.Difficulty ?? LevelDifficulty.Medium;

    public IEnumerable<int> LevelsOf(params LevelDifficulty[] grades) =>
        Enumerable.Range(1, TotalLevels).Where(level => grades.Contains(GradeOf(level)));
}
