using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tournaments with a list of the best.</summary>
public enum LeaderBoardTournaments
{
    Blast = 1,
    Star = 2,
    None = 3,
}

/// <summary>The leagues and the tournament that counts in them now.</summary>
public sealed class LeagueManager : Singleton<LeagueManager>
{
    public static LeaderBoardTournaments _currentRunningTournament = LeaderBoardTournaments.None;

    /// <summary>Scores count for getting into the league.</summary>
    public bool DoEntryCountStarted;

    /// <summary>What the map still has to show.</summary>
    public bool doShowEntryScreen, doShowEntryRewardScreen, doShowEntryCloseScreen, doShowLeaderboardScreen, doShowLeaderboardScreenAfterLevel;

    public bool DoShowedLeagueWinnerPopup, didPlayedLevel;

    /// <summary>The time to get into the league begins, pays its reward, ends.</summary>
    public event Action<bool>? OnTournamentEntryStart, OnTournamentEntryRewardScreen, OnTournamentEntryCloseScreen;

    public static LeaderBoardTournaments CurrentTournament => _currentRunningTournament;

    public void TellEntryStart(bool status) => Listeners.Call(OnTournamentEntryStart, status);

    public void TellEntryReward(bool status) => Listeners.Call(OnTournamentEntryRewardScreen, status);

    public void TellEntryClose(bool status) => Listeners.Call(OnTournamentEntryCloseScreen, status);

    public void DisplayLeagueStatusChangeScreen()
    {
    }

    public void DisplayEntryScreen(bool status)
    {
    }

    public void DisplayEntryRewardScreen()
    {
    }

    public void DisplayEntryClosePopup()
    {
    }

    /// <summary>The tournament over five levels counts here too.</summary>
    public void IncrementLeagueScoreLevel5()
    {
    }

    public void UpdateTournamentEntryScore(int score)
    {
    }
}

/// <summary>The list of the tournament for blasts.</summary>
public sealed class TournamentScreen : Component
{
    /// <summary>When it closes, what else the map has to tell may follow.</summary>
    public bool callOtherPopup;
}

/// <summary>The list of the tournament for stars.</summary>
public sealed class StarTournamentScreen : Component
{
    public bool callOtherPopup;
}
