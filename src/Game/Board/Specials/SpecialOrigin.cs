namespace Pelloria.Game;

/// <summary>
/// What has made a special. It decides how the special is seen and heard, and whether it counts in tournaments.
/// </summary>
internal enum SpecialOrigin
{
    /// <summary>Something on the board, such as a thing that has hidden the special, or a rocket.</summary>
    Thing,

    /// <summary>The special is there as the level begins.</summary>
    LevelStart,

    /// <summary>A match of the two sweets that the player has swapped.</summary>
    SwapMatch,

    /// <summary>A match of sweets that have fallen.</summary>
    FallMatch,

    /// <summary>The player's move or power, but no match.</summary>
    Move,

    /// <summary>The closing sequence of a won level.</summary>
    Closing,
}
