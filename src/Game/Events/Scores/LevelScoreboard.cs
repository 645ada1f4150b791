namespace Pelloria.Game;

/// <summary>
/// Would bring the scores of other players on a level, for the list in <see cref="LeaderboardScreen"/>. It is switched
/// off, as nobody delivers the scores at present. The developer panel shows the list with invented ones.
/// </summary>
public sealed class LevelScoreboard : Singleton<LevelScoreboard>
{
    /// <summary>The list shows so many players at most.</summary>
    public int RowLimit = 20;

    public bool IsSwitchedOn => false;

    /// <summary>Fetches the scores of a level of the road while it is played.</summary>
    public static void LevelStarted(StartedLevel start)
    {
        if (start.EventName.Length == 0)
            Instance.FetchScores();
    }

    public void FetchScores() { }

    public List<PlayerScore> GetScores() => [];
}

/// <summary>A player's score on a level.</summary>
public sealed record PlayerScore(string UserName, int Score, string PlayerId);
