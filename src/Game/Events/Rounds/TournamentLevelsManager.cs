namespace Pelloria.Game;

/// <summary>Content of "TournamentLevels": the sets of levels for tournaments, by how far a player has come.</summary>
public sealed class TournamentLevelsManager
{
    public List<TournamentLevelSlots> lstAllSlots = [];

    /// <param name="slot">"tier_set".</param>
    public LevelSlotsDetails? Find(string slot, TournamentTypes type) => slot.Split('_') is [var tier, var set]
        ? lstAllSlots.Find(one => one.seqId == tier.TryParseInt(0))?.SetsOf(type).Find(one => one.slotId == set.TryParseInt(0))
        : null;
}

/// <summary>A tier: sets for players whose newest level lies in its range.</summary>
public sealed class TournamentLevelSlots
{
    public int seqId, userProgress_Min, userProgress_Max;
    public List<LevelSlotsDetails> lstSlotDetails = [];

    public List<LevelSlotsDetails> SetsOf(TournamentTypes type) => lstSlotDetails.FindAll(set => set.tournamentType == type);
}

/// <summary>The levels of one tournament.</summary>
public sealed class LevelSlotsDetails
{
    public int slotId, totalLevels;
    public TournamentTypes tournamentType;
    public List<LevelDifficultiesData> lstLevelDifficulties = [];

    /// <summary>A level that no grade lists is medium.</summary>
    public LevelDifficulty GradeOf(int level) => lstLevelDifficulties.Find(grade => grade.Numbers.Contains(level))?.levelDifficulty ?? LevelDifficulty.Medium;

    public IEnumerable<int> LevelsOf(params LevelDifficulty[] grades) => Enumerable.Range(1, totalLevels).Where(level => grades.Contains(GradeOf(level)));
}
