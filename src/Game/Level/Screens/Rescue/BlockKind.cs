namespace Pelloria.Game;

/// <summary>The offer to play on has three blocks with text and buttons, of which it shows one.</summary>
internal enum BlockKind
{
    /// <summary>
    /// Shows what the player would lose: a crown, the way through a tournament, or the few goals left.
    /// </summary>
    Normal,

    Boss,

    /// <summary>So much is left that no list would fit.</summary>
    Long,
}
