using Pelloria.Engine;

namespace Pelloria.Game;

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
