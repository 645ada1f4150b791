namespace Pelloria.Game;

/// <summary>Content of "TournamentLevels": the sets of levels for tournaments, by how far a player has come.</summary>
public sealed class TournamentLevelTable
{
    public List<TournamentLevelTier> lstAllSlots = [];

    /// <param name="setId">"tier_set".</param>
    public TournamentLevelSet? Find(string setId, TournamentType type) => setId.Split('_') is [var tier, var set]
        ? lstAllSlots.Find(one => one.seqId == tier.ToIntOrDefault(0))?.SetsOf(type).Find(one => one.slotId == set.ToIntOrDefault(0))
        : null;
}

/// <summary>A tier: sets for players whose newest level lies in its range.</summary>
public sealed class TournamentLevelTier
{
    public int seqId, userProgress_Min, userProgress_Max;
    public List<TournamentLevelSet> lstSlotDetails = [];

    public List<TournamentLevelSet> SetsOf(TournamentType type) => lstSlotDetails.FindAll(set => set.tournamentType == type);
}

/// <summary>The levels of one tournament.</summary>
public sealed class TournamentLevelSet
{
    public int slotId, totalLevels;
    public TournamentType tournamentType;
    public List<DifficultyGrade> lstLevelDifficulties = [];

    /// <summary>A level that no grade lists is medium.</summary>
    public LevelDifficulty GradeOf(int level) => lstLevelDifficulties.Find(grade => grade.Numbers.Contains(level))?.levelDifficulty ?? LevelDifficulty.Medium;

    public IEnumerable<int> LevelsOf(params LevelDifficulty[] grades) => Enumerable.Range(1, totalLevels).Where(level => grades.Contains(GradeOf(level)));
}
