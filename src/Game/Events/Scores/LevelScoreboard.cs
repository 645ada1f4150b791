namespace Pelloria.Game;

/// <summary>
/// The place for a service that knows the scores of other players on a level. This edition of the game has none, so the
/// methods are empty, and after a won level <see cref="LeaderboardScreen"/> does not open.
/// </summary>
public sealed class LevelScoreboard : Singleton<LevelScoreboard>
{
    /// <summary>Whether <see cref="LeaderboardScreen"/> opens after a won level of the road.</summary>
    public bool IsSwitchedOn => false;

    /// <summary>The scores of a level of the road are fetched while it is played.</summary>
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
