namespace Pelloria.Game;

/// <summary>What a pass does with a match.</summary>
internal enum MatchFate
{
    /// <summary>Nothing: the match belongs to a later pass.</summary>
    LaterPass,

    /// <summary>Clears it, and leaves the anchor alone.</summary>
    Clear,

    /// <summary>Clears it, and the anchor with it, or makes a special of the anchor.</summary>
    UseAnchor,
}

/// <summary>
/// Says what becomes of a match of fallen pieces, which are searched four times (<see cref="MatchPass"/>): each pass
/// takes the matches of its size, and leaves others to later ones.
/// </summary>
internal static class MatchFates
{
    internal static MatchFate Of(SweetMatch match, MatchPass pass)
    {
        const int longestThatCounts = 8;

        // A longer line makes no special. And where nothing matches, later passes need not look again.
        if (!match.IsFound || match.Groups is [{ Count: > longestThatCounts }])
            return MatchFate.Clear;
        var isDue = pass == PassOf(match) || pass == MatchPass.Rest || RipensIn(pass, match);
        return isDue ? MatchFate.UseAnchor : MatchFate.LaterPass;
    }

    /// <summary>The pass for matches of this shape. What is found only after it is left to the last pass.</summary>
    private static MatchPass PassOf(SweetMatch match)
    {
        if (match.HasFiveInLine)
            return MatchPass.LongLines;
        if (match.IsCrossing)
            return MatchPass.Crossings;
        return match.Groups[0].Count == SweetMatch.LineOfFour ? MatchPass.FoursAndSquares : MatchPass.Rest;
    }

    /// <summary>A flower ripens with the first pass that finds it in a crossing, however long the lines are.</summary>
    private static bool RipensIn(MatchPass pass, SweetMatch match) =>
        pass is MatchPass.LongLines or MatchPass.Crossings
        && match.IsCrossing
        && Flowers.IsFlowerOrDollOn(match.Anchor);
}
