namespace Pelloria.Game.Tests;

/// <summary>Makes wins for the events, the cloud and the player's records, without playing a level.</summary>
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

    /// <summary>Writes into the player's records how far they have come in the levels of a tournament.</summary>
    /// <param name="eventName">"Level_5" or "Level_10".</param>
    /// <param name="reached">The levels up to this one are open.</param>
    /// <param name="won">Those up to this one are won.</param>
    public static void StoreRecords(string eventName, int reached, int won)
    {
        for (var level = 1; level <= reached; level++)
        {
            var record = new LevelRecord
            {
                LevelNo = level,
                LevelStar = level <= won ? 2 : 0,
                LevelScore = level <= won ? 100 : 0,
                Theme = eventName,
            };
            LevelRecords.Update(record, eventName);
        }
    }
}
