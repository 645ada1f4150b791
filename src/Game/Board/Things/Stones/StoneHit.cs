namespace Pelloria.Game;

/// <summary>
/// What one hit does to a cell with stones. <see cref="StoneLayers"/> makes it from the code of the cell.
/// </summary>
/// <param name="NewCode">The code after the hit.</param>
/// <param name="Cover">New picture of the stones; null if <see cref="StoneBreaks"/> shows what is left.</param>
/// <param name="Jelly">Picture of the jelly beneath; none for a cell without.</param>
internal readonly record struct StoneHit(int NewCode, string? Cover, string? Jelly, int Points, StoneBreak Break);

/// <summary>What is seen and heard of a hit.</summary>
internal enum StoneBreak
{
    /// <summary>One of two layers breaks.</summary>
    Half,

    /// <summary>The last layer breaks.</summary>
    Full,

    /// <summary>One of three or more layers breaks.</summary>
    UpperLayer,
}
