namespace Pelloria.Game;

public enum TournamentTypes
{
    Level_5 = 1,
    Level_10 = 2,
    BlastTournament = 3,
    LevelGiftTournament = 4,
    None = 5,
    TrophyTournament = 6,
}

/// <summary>Which tournaments run, and whether the level being played belongs to one.</summary>
public sealed class TournamentManager : Singleton<TournamentManager>
{
    public bool IsTournamentLevelRunning;
    public List<TournamentTypes> CurrentActiveTournaments = [];
    public bool isRepeatMode;
    public int RepeatModeCount;

    public string GetCurrentRunningLevelTournamentName() =>
        CurrentActiveTournaments.Contains(TournamentTypes.Level_5) ? nameof(TournamentTypes.Level_5)
        : CurrentActiveTournaments.Contains(TournamentTypes.Level_10) ? nameof(TournamentTypes.Level_10)
        : "";
}

/// <summary>The tournament over five or ten levels of its own.</summary>
public sealed class LevelTournamentManager : Singleton<LevelTournamentManager>
{
    public int CurrentLevelProgress = 1;

    public void InitLevelTournament()
    {
    }
}

/// <summary>The tournament for wins in a row.</summary>
public sealed class TrophyTournamentManager : Singleton<TrophyTournamentManager>
{
    public bool isTrophyRunning;
    public int TrophyStatusCount;

    public void InitTrophyTournament()
    {
    }
}

/// <summary>The tournament for blasts.</summary>
public sealed class TournamentController : Singleton<TournamentController>
{
    public static TournamentController instance => Instance;

    public void ResetTournamentData()
    {
    }
}

/// <summary>The tournament for stars.</summary>
public sealed class StarTournamentController : Singleton<StarTournamentController>
{
    public void ResetTournamentData()
    {
    }
}

/// <summary>Gift boxes on coming levels.</summary>
public sealed class LevelGiftEventController : Singleton<LevelGiftEventController>
{
    public void InitLevelGiftEvent()
    {
    }
}
