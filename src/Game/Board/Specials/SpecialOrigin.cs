namespace Pelloria.Game;

/// <summary>
/// What has made a special. It decides how the special is seen and heard, and whether it counts in tournaments.
/// </summary>
internal enum SpecialOrigin
{
    /// <summary>
    /// Something on the board, such as a gift box or a rocket. Or the special has come in from the top.
    /// </summary>
    Thing,

    /// <summary>The special is there as the level begins, or it is a boost.</summary>
    LevelStart,

    /// <summary>A match of the two sweets that the player has swapped.</summary>
    SwapMatch,

    /// <summary>A match of sweets that have fallen.</summary>
    FallMatch,

    /// <summary>
    /// The player has got it in another way: by a swap with a colour bomb, from a slotted bomb, a big bomb, a candy bag
    /// or a power generator, or for wins in a row.
    /// </summary>
    PlayerAction,

    /// <summary>The closing sequence of a won level.</summary>
    Closing,
}
