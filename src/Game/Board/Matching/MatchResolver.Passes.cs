namespace Pelloria.Game;

/// <summary>
/// When pieces have fallen, their cells are searched for matches four times. So the larger matches get their sweets
/// first, and smaller ones what is left.
/// </summary>
public sealed partial class MatchResolver
{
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

    /// <summary>What a pass does with a match.</summary>
    private enum Fate
    {
        /// <summary>Nothing: the match belongs to a later pass.</summary>
        LaterPass,

        /// <summary>Clears it, and leaves the anchor alone.</summary>
        Clear,

        /// <summary>Clears it, and the anchor with it, or makes a special of the anchor.</summary>
        UseAnchor,
    }

    private static Fate FateOf(MatchPass pass, List<List<Cell>> groups, Cell anchor) =>
        groups switch
        {
            [] => Fate.Clear,
            [var group] => FateOfGroup(pass, group.Count),
            _ => FateOfCrossing(pass, groups, Flowers.IsOn(anchor)),
        };

    /// <param name="isFlower">A flower ripens with the first pass that finds it in a crossing.</param>
    private static Fate FateOfCrossing(MatchPass pass, List<List<Cell>> groups, bool isFlower)
    {
        var isLong = HasFiveInLine(groups);
        var isResolved = pass switch
        {
            MatchPass.LongLines => isLong || isFlower,
            MatchPass.Crossings => !isLong || isFlower,
            MatchPass.FoursAndSquares => false,
            _ => true,
        };
        return isResolved ? Fate.UseAnchor : Fate.LaterPass;
    }

    private static Fate FateOfGroup(MatchPass pass, int size)
    {
        const int longest = 8;
        return (pass, size) switch
        {
            (_, < LineOfThree or > longest) => Fate.Clear,
            (MatchPass.LongLines, >= LineOfFive) => Fate.UseAnchor,
            (MatchPass.FoursAndSquares, LineOfFour) => Fate.UseAnchor,
            (MatchPass.Rest, _) => Fate.UseAnchor,
            _ => Fate.LaterPass,
        };
    }

    private static bool HasFiveInLine(List<List<Cell>> groups) => groups.Exists(group => group.Count >= LineOfFive);
}
