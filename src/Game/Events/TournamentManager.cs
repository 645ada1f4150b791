using Pelloria.Engine;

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

    /// <summary>The level that is played under a level's number.</summary>
    public Dictionary<int, int> RandomlevelDetails = [];

    /// <summary>The hard levels of the running tournament.</summary>
    public List<int> HardLevels = [];

    public string GetCurrentRunningLevelTournamentName() =>
        CurrentActiveTournaments.Contains(TournamentTypes.Level_5) ? nameof(TournamentTypes.Level_5)
        : CurrentActiveTournaments.Contains(TournamentTypes.Level_10) ? nameof(TournamentTypes.Level_10)
        : "";
}

/// <summary>A tournament over levels of its own: its kind and how many levels it has.</summary>
public sealed class LevelTournamentDetails
{
    public int totalLevels = 5;
    public TournamentTypes tournamentType = TournamentTypes.Level_5;
}

/// <summary>The window after a won level of the ten-level tournament.</summary>
public sealed class LevelTournament_LevelComplete : Component
{
    /// <summary>The record of the level just won.</summary>
    public static LevelData? levData;
}

/// <summary>The tournament over five or ten levels of its own.</summary>
public sealed class LevelTournamentManager : Singleton<LevelTournamentManager>
{
    public int CurrentLevelProgress = 1;
    public LevelTournamentDetails CurrentTournamentDetails = new();

    /// <summary>Part and slot of the running tournament; they choose its levels.</summary>
    public int currentPartId = 1, currentSlotId = 1;

    public void InitLevelTournament()
    {
    }

    public void SetLevelStatus(int level, int status)
    {
    }
}

/// <summary>The tournament for wins in a row.</summary>
public sealed class TrophyTournamentManager : Singleton<TrophyTournamentManager>
{
    public bool isTrophyRunning;
    public int TrophyStatusCount, TrophyLastLevel;

    /// <summary>The row of wins has just been lost; the map tells it.</summary>
    public bool isLossTrophy;

    /// <summary>Wins in a row; stored as "wins_level".</summary>
    public int GetTrophyStatus()
    {
        var parts = Settings.GetText("TrophyStatus").Split('_');
        if (parts.Length < 2) return 0;
        TrophyLastLevel = parts[1].TryParseInt(0);
        return parts[0].TryParseInt(1);
    }

    public int GetLastTrophyLevel() => Settings.GetText("TrophyStatus").Split('_') is [_, var level, ..] ? level.TryParseInt(0) : 0;

    public void InitTrophyTournament()
    {
    }
}

/// <summary>The tournament for blasts.</summary>
public sealed class TournamentController : Singleton<TournamentController>
{
    public static TournamentController instance => Instance;

    public bool isTournamentStarted, isTournamentCompleted;

    /// <summary>It has begun or ended.</summary>
    public static event Action? OnTournamentScreenStatus;

    public void IncreamentTournamentScore(int score)
    {
    }

    public void TellStatus() => Listeners.Call(OnTournamentScreenStatus);

    /// <summary>Specials made and blasts so far in the level that is being played.</summary>
    public void onLeagueScoreUpdateInGameplay(float blasts)
    {
    }

    public void ResetTournamentData()
    {
    }
}

/// <summary>The tournament for stars.</summary>
public sealed class StarTournamentController : Singleton<StarTournamentController>
{
    public bool isTournamentStarted, isTournamentCompleted;

    public static event Action? OnTournamentScreenStatus;

    public void IncreamentTournamentScore(int score)
    {
    }

    public void TellStatus() => Listeners.Call(OnTournamentScreenStatus);

    /// <summary>Stars won in the level that is being played, in points.</summary>
    public void onLeagueScoreUpdateInGameplay(int score)
    {
    }

    public void ResetTournamentData()
    {
    }
}

/// <summary>Gift boxes on coming levels.</summary>
public sealed class LevelGiftEventController : Singleton<LevelGiftEventController>
{
    public string GiftEventRewards = "", GiftEventCompletionTime = "";

    public void CheckIfGiftLevelCompleted(int level)
    {
    }

    /// <summary>Puts the three boxes on levels drawn from the ranges.</summary>
    public void AssignLevelGiftEvent(string Level_CapLimit_1, string Level_CapLimit_2, string Level_CapLimit_3,
        int GiftEventId, double duration, bool doAllowGift)
    {
    }

    public void InitLevelGiftEvent()
    {
    }
}

/// <summary>The time left of the tournament for wins in a row.</summary>
public sealed class Trophy_Timer : Singleton<Trophy_Timer>
{
    public double TrophyTime;
}

/// <summary>The tournament for collected sweets.</summary>
public sealed class CandyTournamentController : Singleton<CandyTournamentController>
{
    public bool isTournamentStarted;

    /// <summary>Ghosts cleared so far in the level that is being played.</summary>
    public void onLeagueScoreUpdateInGameplay(int ghosts)
    {
    }

    public void IncreamentTournamentScore(int score)
    {
    }
}

/// <summary>The list of those who won a level.</summary>
public sealed class LeaderBoardManager_LC : Singleton<LeaderBoardManager_LC>
{
    public void GetLevelDetailsOnlevelStart(int level)
    {
    }
}
