namespace Pelloria.Game;

/// <summary>
/// When pieces have fallen, their cells are searched for matches four times, and each time only matches of one size are
/// taken. So the larger matches get their sweets first, and smaller ones what is left.
/// </summary>
internal enum MatchPass
{
    /// <summary>
    /// Five in a line, also with a second line that crosses it, and squares with a fifth sweet in line.
    /// </summary>
    FivesAndMore,

    /// <summary>Two shorter lines that cross.</summary>
    Crossings,

    /// <summary>Four in a line, and squares of just four.</summary>
    FoursAndSquares,

    /// <summary>Three in a line, and larger matches that have come about too late for their own pass.</summary>
    Rest,
}

/// <summary>Says which matches each pass takes.</summary>
internal static class MatchPasses
{
    /// <param name="match">One that was found; there may also be none around an anchor.</param>
    internal static bool Takes(this MatchPass pass, SweetMatch match)
    {
        // No pass is made for such a match: the first one that finds it clears it.
        if (match.IsTooLargeForSpecial)
            return true;

        // Flowers and dolls that cross don't wait for the second pass, however short their lines are.
        var isFlowerCrossing = match.IsCrossing && Flowers.IsFlowerOrDollOn(match.Anchor);
        return pass switch
        {
            MatchPass.FivesAndMore => match.HasGroupOfFive || isFlowerCrossing,
            MatchPass.Crossings => (match.IsCrossing && !match.HasGroupOfFive) || isFlowerCrossing,
            MatchPass.FoursAndSquares => match.Groups is [{ Count: SweetMatch.LineOfFour }],
            _ => true,
        };
    }
}
