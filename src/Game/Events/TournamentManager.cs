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

/// <summary>The running tournament over levels of its own: its kind and how many levels it has.</summary>
public sealed class LevelTournament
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
    public LevelTournament CurrentTournamentDetails = new();

    /// <summary>Part and slot of the running tournament; they choose its levels.</summary>
    public int currentPartId = 1, currentSlotId = 1;

    public void InitLevelTournament()
    {
    }

    /// <summary>A tournament runs, and the player may join it.</summary>
    public void StartLevelTournament(LevelTournamentDetails row) => EventsToCome.Note($"{row.EventType} {row.Id} until {row.EndDate}: {row.Rewards}");

    public void SetLevelStatus(int level, int status)
    {
    }

    /// <summary>One has begun (true) or ended.</summary>
    public static event Action<TournamentTypes, bool>? OnTournamentStartEvent;

    public void TellStart(TournamentTypes type, bool isStart) => Listeners.Call(OnTournamentStartEvent, type, isStart);

    /// <summary>The map shows the tournament's own levels.</summary>
    public void StartTournamentLevels()
    {
    }
}

/// <summary>The tournament for wins in a row.</summary>
public sealed class TrophyTournamentManager : Singleton<TrophyTournamentManager>
{
    public bool isTrophyRunning;
    public int TrophyStatusCount, TrophyLastLevel;

    /// <summary>What one, three and five wins in a row bring at the start of the next level.</summary>
    public List<List<RewardDetails>> Rewards = [];

    public List<RewardDetails> CurrentRewards =>
        (TrophyStatusCount < 3 ? 0 : TrophyStatusCount < 5 ? 1 : 2) is var place && place < Rewards.Count ? Rewards[place] : [];

    /// <summary>The level being played can end the player's row of wins.</summary>
    public bool isTrophyProgressStart => isTrophyRunning && Trophy_Timer.Instance.TrophyTime > 0 && TrophyStatusCount > 0
        && UserProfile.LastUnlokedLevel > FirebaseController.Instance.remoteConfig.trophy_tournament_min_level
        && UserProfile.CurrentLevel == UserProfile.LastUnlokedLevel;

    /// <summary>The row of wins has just been lost; the map tells it.</summary>
    public bool isLossTrophy;

    /// <summary>Its window opens by itself on the map, not by its button.</summary>
    public bool isfromEpisodeScreen;

    /// <summary>It has begun (true) or ended.</summary>
    public static event Action<bool>? TrophyTournamentStartStopEvent;

    public void TellStartStop(bool isStart) => Listeners.Call(TrophyTournamentStartStopEvent, isStart);

    /// <summary>Which of the three crowns so many wins give; 0 for none.</summary>
    /// <param name="isUpdated">Those that are stored; if not, those that the map has shown last.</param>
    public int GetCurrentTrophyNO(bool isUpdated) => CrownOf(isUpdated ? GetTrophyStatus() : TrophyStatusCount);

    public bool isTrophyChange() => GetCurrentTrophyNO(false) != GetCurrentTrophyNO(true);

    public static int CrownOf(int wins) => wins < 1 ? 0 : wins < 3 ? 1 : wins < 5 ? 2 : 3;

    /// <summary>Wins in a row; stored as "wins_level".</summary>
    public int GetTrophyStatus()
    {
        var parts = Settings.GetText("TrophyStatus").Split('_');
        if (parts.Length < 2) return 0;
        TrophyLastLevel = parts[1].TryParseInt(0);
        return parts[0].TryParseInt(1);
    }

    public int GetLastTrophyLevel() => Settings.GetText("TrophyStatus").Split('_') is [_, var level, ..] ? level.TryParseInt(0) : 0;

    /// <summary>One runs, and the player may join it.</summary>
    public void StartTropyTournament(TrophyTournamentDetails row) => EventsToCome.Note($"Trophy {row.Id} until {row.EndDate}: {row.Rewards}");

    public void InitTrophyTournament()
    {
    }
}

/// <summary>The tournament for blasts.</summary>
public sealed class TournamentController : Singleton<TournamentController>
{
    public static TournamentController instance => Instance;

    public bool isTournamentStarted, isTournamentCompleted;

    /// <summary>The player's points.</summary>
    public int TournamentTotalScore;

    /// <summary>What the map still has to show.</summary>
    public bool doShowStartScreen, doShowRewardScreen, doShowCloseScreen, isRewardpopupViewed;

    /// <summary>It has begun (1), can be won (2) or has ended (3).</summary>
    public static event Action<int>? OnTournamentScreenStatus;

    /// <summary>Its list has come.</summary>
    public static event Action<bool>? OnTournamentDataFetched;

    public void TellData(bool status) => Listeners.Call(OnTournamentDataFetched, status);

    public void IncreamentTournamentScore(int score)
    {
    }

    public void TellStatus(int status = 0) => Listeners.Call(OnTournamentScreenStatus, status);

    /// <summary>Specials made and blasts so far in the level that is being played.</summary>
    public void onLeagueScoreUpdateInGameplay(float blasts)
    {
    }

    /// <summary>Goes on with the stored tournament.</summary>
    public void InitTournament() => EventsToCome.Note($"Blast {Settings.GetInt("TournamentId")}, place {Settings.GetInt("TournamentSlotId")}");

    /// <summary>The player has won a reward.</summary>
    public void CallTournamentCompletePopup()
    {
        const int win = 3;
        doShowRewardScreen = true;
        TellStatus(win);
    }

    /// <summary>The tournament is over for this player.</summary>
    public void ResetTournamentData()
    {
        LeagueManager.ForgetPlace("");
        TournamentTotalScore = 0;
        doShowStartScreen = doShowRewardScreen = doShowCloseScreen = false;
        TournamentTimerController.Instance.TournamentRemainingTime = 0;
        TellData(false);
        LeagueManager.Instance.ResetCurrentTournamentDetails();
    }
}

/// <summary>The tournament for stars.</summary>
public sealed class StarTournamentController : Singleton<StarTournamentController>
{
    public enum TournamentScreen
    {
        None = 0,
        Start = 1,
        Close = 2,
        Win = 3,
    }

    public bool isTournamentStarted, isTournamentCompleted;

    /// <summary>The player's points.</summary>
    public int TournamentTotalScore;

    /// <summary>What the map still has to show.</summary>
    public bool doShowStartScreen, doShowRewardScreen, doShowCloseScreen, isRewardpopupViewed;

    public static event Action<TournamentScreen>? OnTournamentScreenStatus;

    public static event Action<bool>? OnTournamentDataFetched;

    public void TellData(bool status) => Listeners.Call(OnTournamentDataFetched, status);

    public void IncreamentTournamentScore(int score)
    {
    }

    public void TellStatus(TournamentScreen status = TournamentScreen.None) => Listeners.Call(OnTournamentScreenStatus, status);

    /// <summary>Stars won in the level that is being played, in points.</summary>
    public void onLeagueScoreUpdateInGameplay(int score)
    {
    }

    /// <summary>Goes on with the stored tournament.</summary>
    public void InitTournament() => EventsToCome.Note($"Star {Settings.GetInt("StarTournamentId")}, place {Settings.GetInt("StarTournamentSlotId")}");

    /// <summary>The player has won a reward.</summary>
    public void CallTournamentCompletePopup()
    {
        doShowRewardScreen = true;
        TellStatus(TournamentScreen.Win);
    }

    /// <summary>The tournament is over for this player.</summary>
    public void ResetTournamentData()
    {
        LeagueManager.ForgetPlace("Star");
        Settings.SetInt("Show_PreviousLevel_Help", 1);
        TournamentTotalScore = 0;
        doShowStartScreen = doShowRewardScreen = doShowCloseScreen = false;
        StarTournamentTimerController.Instance.TournamentRemainingTime = 0;
        TellData(false);
        LeagueManager.Instance.ResetCurrentTournamentDetails();
    }
}

/// <summary>The tournament for collected sweets.</summary>
public sealed class CandyTournamentController : Singleton<CandyTournamentController>
{
    public enum TournamentScreen
    {
        None = 0,
        Start = 1,
        Close = 2,
        Win = 3,
    }

    public bool isTournamentStarted, isTournamentCompleted;

    /// <summary>The player's points.</summary>
    public int TournamentTotalScore;

    /// <summary>What the map still has to show.</summary>
    public bool doShowStartScreen, doShowRewardScreen, doShowCloseScreen, isRewardpopupViewed;

    public bool doShowLeaderboardAfterLevelComplete, isFirstLevelCompleted, doShowLeaderboardInEpisode;

    public static event Action<TournamentScreen>? OnTournamentScreenStatus;

    public static event Action<bool>? OnTournamentDataFetched;

    public void TellStatus(TournamentScreen status) => Listeners.Call(OnTournamentScreenStatus, status);

    public void TellData(bool status) => Listeners.Call(OnTournamentDataFetched, status);

    /// <summary>Goes on with the stored tournament, or with the one whose rewards are stored.</summary>
    public void InitTournament() => EventsToCome.Note($"Sweets {Settings.GetInt("CandyTournamentId")}: {Settings.GetText("CandyTournament_Rewards")}");

    /// <summary>The tournament over five levels counts here too.</summary>
    public void IncrementLeagueScoreLevel5()
    {
    }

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

/// <summary>The window that tells how a tournament over levels has gone.</summary>
public sealed class LevelTournament_Status : Component
{
    public bool IsCompletePopup;
}

/// <summary>The crown for wins in a row flies to the Play button.</summary>
public sealed class TrophyLevelBtnAnim : Component
{
    public IEnumerator<Wait> TrophyAnimStart()
    {
        yield break;
    }
}
