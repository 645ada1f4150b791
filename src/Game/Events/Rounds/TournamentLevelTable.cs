namespace Pelloria.Game;

/// <summary>
/// The levels that tournaments over five or ten levels can have, as content/data/TournamentLevels.json lists them: a
/// tier for each part of the road, and in each tier some sets of levels. The fields are called as in that file.
/// </summary>
public sealed class TournamentLevelTable
{
    public List<TournamentLevelTier> lstAllSlots = [];

    /// <param name="setId">Tier and set, such as "2_1".</param>
    public TournamentLevelSet? Find(string setId, TournamentType type) =>
        setId.Split('_') is [var tier, var set]
            ? lstAllSlots
                .Find(one => one.seqId == tier.ToIntOrDefault(0))
                ?.SetsOf(type)
                .Find(one => one.slotId == set.ToIntOrDefault(0))
            : null;
}

/// <summary>The sets for players whose newest level on the road lies in a range.</summary>
public sealed class TournamentLevelTier
{
    /// <summary>The tier's number, from 1.</summary>
    public int seqId;

    /// <summary>The range, with both ends.</summary>
    public int userProgress_Min,
        userProgress_Max;

    public List<TournamentLevelSet> lstSlotDetails = [];

    public List<TournamentLevelSet> SetsOf(TournamentType type) =>
        lstSlotDetails.FindAll(set => set.tournamentType == type);
}

/// <summary>The levels of one tournament, and how hard they are.</summary>
public sealed class TournamentLevelSet
{
    /// <summary>The set's number in its tier, from 1 for each kind of tournament.</summary>
    public int slotId;

    public int totalLevels;
    public TournamentType tournamentType;
    public List<DifficultyGrade> lstLevelDifficulties = [];

    /// <summary>A level that no grade lists is medium.</summary>
    public LevelDifficulty GradeOf(int level) =>
        lstLevelDifficulties.Find(grade => grade.Numbers.Contains(level))?.Difficulty ?? LevelDifficulty.Medium;

    public IEnumerable<int> LevelsOf(params LevelDifficulty[] grades) =>
        Enumerable.Range(1, totalLevels).Where(level => grades.Contains(GradeOf(level)));
}
