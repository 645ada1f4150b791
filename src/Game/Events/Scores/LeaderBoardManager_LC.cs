namespace Pelloria.Game;

/// <summary>
/// Scores of other players on each level, for a list after a won one. It is switched off, and nobody delivers the scores; the developer
/// panel shows the list with made-up ones.
/// </summary>
public sealed class LeaderBoardManager_LC : Singleton<LeaderBoardManager_LC>
{
    /// <summary>Rows of the list.</summary>
    public int leaderBoardUsersLimit = 20;

    public bool isLeaderboardEneabled => false;

    public void GetLevelDetailsOnlevelStart(int level)
    {
    }

    public List<LevelScoreDetails> GetLevelDetailsOnLevelComplete(int levelNumber, int currentScore) => [];
}

/// <summary>A player's score on a level.</summary>
public sealed record LevelScoreDetails(string userName, int score, string uID);
