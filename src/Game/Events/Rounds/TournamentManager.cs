namespace Pelloria.Game;

/// <summary>Which tournaments run, and whether the level being played belongs to one.</summary>
public sealed class TournamentManager : Singleton<TournamentManager>
{
    public bool IsTournamentLevelRunning;
    public List<TournamentTypes> CurrentActiveTournaments = [];
    public bool isRepeatMode;
    public int RepeatModeCount;

    /// <summary>The level that is played under a level's number.</summary>
    public Dictionary<int, int> RandomlevelDetails = [];

    /// <summary>The hard levels of the running tournament.</summary>
    public List<int> HardLevels = [];

    public string GetCurrentRunningLevelTournamentName() =>
        CurrentActiveTournaments.Contains(TournamentTypes.Level_5) ? nameof(TournamentTypes.Level_5)
        : CurrentActiveTournaments.Contains(TournamentTypes.Level_10) ? nameof(TournamentTypes.Level_10)
        : "";
}
