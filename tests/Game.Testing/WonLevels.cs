namespace Pelloria.Game.Tests;

/// <summary>Makes the wins that tests report to the events and the cloud, without playing a level.</summary>
public static class WonLevels
{
    /// <summary>The first win of a level.</summary>
    /// <param name="level">Number of the level.</param>
    /// <param name="eventName">"Level_5" if it is one of the five levels of a tournament of its own.</param>
    /// <param name="movesLeft">Moves that the player did not need.</param>
    /// <param name="blasts">What counts in the league's tournament for blasts.</param>
    /// <param name="ghosts">What counts in the tournament of ghosts.</param>
    public static WonLevel Of(int level, string eventName = "", int movesLeft = 0, int blasts = 0, int ghosts = 0) =>
        new(
            new LevelRecord { LevelNo = level },
            eventName,
            IsFirst: true,
            StarsBefore: 0,
            ScoreBefore: 0,
            movesLeft,
            blasts,
            ghosts
        );
}
