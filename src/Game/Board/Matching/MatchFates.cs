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
    internal static MatchFate Of(SweetMatch match, MatchPass pass) =>
        match.Groups switch
        {
            // Nothing matches here. So there is nothing to clear, and later passes need not look again.
            [] => MatchFate.Clear,
            [var group] => OfGroup(group.Count, pass),
            _ => OfCrossing(match, pass),
        };

    private static MatchFate OfGroup(int size, MatchPass pass)
    {
        // Longer lines make no special: they are only cleared.
        const int longest = 8;
        return (pass, size) switch
        {
            (_, < SweetMatch.LineOfThree or > longest) => MatchFate.Clear,
            (MatchPass.LongLines, >= SweetMatch.LineOfFive) => MatchFate.UseAnchor,
            (MatchPass.FoursAndSquares, SweetMatch.LineOfFour) => MatchFate.UseAnchor,
            (MatchPass.Rest, _) => MatchFate.UseAnchor,
            _ => MatchFate.LaterPass,
        };
    }

    private static MatchFate OfCrossing(SweetMatch match, MatchPass pass)
    {
        // A flower ripens with the first pass that finds it in a crossing.
        var isFlower = Flowers.IsFlowerOrDollOn(match.Anchor);
        var isResolved = pass switch
        {
            MatchPass.LongLines => match.HasFiveInLine || isFlower,
            MatchPass.Crossings => !match.HasFiveInLine || isFlower,
            MatchPass.FoursAndSquares => false,
            _ => true,
        };
        return isResolved ? MatchFate.UseAnchor : MatchFate.LaterPass;
    }
}
