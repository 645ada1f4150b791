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

    public void UpdateTournamentEntryScore(int score)
    {
    }
}
