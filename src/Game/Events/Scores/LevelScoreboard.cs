namespace Pelloria.Game;

/// <summary>
/// Scores of other players on each level, for a list after a won one. It is switched off, and nobody delivers the scores; the developer
/// panel shows the list with made-up ones.
/// </summary>
public sealed class LevelScoreboard : Singleton<LevelScoreboard>
{
    /// <summary>Rows of the list.</summary>
    public int RowLimit = 20;

    public bool IsSwitchedOn => false;

    public void FetchScores()
    {
    }

    public List<PlayerScore> GetScores() => [];
}

/// <summary>A player's score on a level.</summary>
public sealed record PlayerScore(string UserName, int Score, string PlayerId);
