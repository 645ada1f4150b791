namespace Pelloria.Game;

/// <summary>
/// What has made a special. It decides how the special is seen and heard, and whether it counts in tournaments.
/// </summary>
internal enum SpecialOrigin
{
    /// <summary>Something on the board, such as a thing that has hidden the special, or a rocket.</summary>
    Thing,

    /// <summary>The special is there as the level begins, or it is a boost.</summary>
    LevelStart,

    /// <summary>A match of the two sweets that the player has swapped.</summary>
    SwapMatch,

    /// <summary>A match of sweets that have fallen.</summary>
    FallMatch,

    /// <summary>
    /// The player has got it in another way: by a swap with a colour bomb, from a large thing or a creature, or for wins
    /// in a row.
    /// </summary>
    PlayerAction,

    /// <summary>The closing sequence of a won level.</summary>
    Closing,
}
