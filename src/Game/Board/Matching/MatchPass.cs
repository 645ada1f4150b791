namespace Pelloria.Game;

/// <summary>
/// When pieces have fallen, their cells are searched for matches four times. So the larger matches get their sweets
/// first, and smaller ones what is left.
/// </summary>
internal enum MatchPass
{
    /// <summary>Five in a line, also with a second line that crosses it.</summary>
    LongLines,

    /// <summary>Two shorter lines that cross.</summary>
    Crossings,
    FoursAndSquares,

    /// <summary>Three in a line, and what has come about since.</summary>
    Rest,
}
