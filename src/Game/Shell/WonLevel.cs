namespace Pelloria.Game;

/// <summary>A level that has just been won.</summary>
/// <param name="Record">The player's own record of it: what is written into it is saved.</param>
/// <param name="EventName">The event or season to which it belongs; empty for a level of the road.</param>
/// <param name="IsFirst">It had never been won before.</param>
/// <param name="StarsBefore">The best of earlier plays.</param>
/// <param name="ScoreBefore">The best of earlier plays.</param>
/// <param name="MovesLeft">
/// Moves that were left; 1 also if the last one has won the level. It says nothing in a level against the clock.
/// </param>
/// <param name="Blasts">Counted for the tournament for blasts.</param>
/// <param name="Ghosts">Counted for the tournament of ghosts.</param>
public sealed record WonLevel(
    LevelRecord Record,
    string EventName,
    bool IsFirst,
    int StarsBefore,
    int ScoreBefore,
    int MovesLeft,
    int Blasts,
    int Ghosts
)
{
    public int Level => Record.LevelNo;

    public bool IsOnRoad => EventName.Length == 0;

    /// <summary>The player had lost the level, and played on with moves that were bought or given.</summary>
    public bool HasBeenRescued { get; init; }

    // ---- The result of this play, which may still rise while the board celebrates ----

    public int Stars { get; set; }

    public int Score { get; set; }

    /// <summary>No earlier play has brought a higher score.</summary>
    public bool IsHighScore => Score >= ScoreBefore;

    // ---- What the win brings; known once the level has been recorded ----

    /// <summary>The win opens the next level.</summary>
    public bool UnlocksLevel { get; set; }

    /// <summary>The stars count for a tournament that runs, and the map shows how they fly there.</summary>
    public bool ShowsStars { get; set; }

    /// <summary>The blasts count for a tournament that runs, and the map shows how they fly there.</summary>
    public bool ShowsBlasts { get; set; }
}
