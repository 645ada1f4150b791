using Pelloria.Engine;

namespace Pelloria.Game;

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
