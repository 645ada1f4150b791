using Pelloria.Engine;

namespace Pelloria.Game;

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
