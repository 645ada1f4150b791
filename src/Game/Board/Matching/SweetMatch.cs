namespace Pelloria.Game;

/// <summary>
/// Alike pieces that lie together. A match is found from one cell, its anchor, and has one or two groups of cells that
/// match with it (<see cref="MatchFinder.FindMatches"/>). The anchor may become a special. What is in the groups after
/// that is cleared.
/// </summary>
internal sealed record SweetMatch(Cell Anchor, List<List<Cell>> Groups)
{
    /// <summary>
    /// Sizes of groups, which leave out the anchor: a group of 2 is a line of three. A square has the same size as a
    /// line of four, and more with other sweets in line.
    /// </summary>
    internal const int LineOfThree = 2,
        LineOfFour = 3,
        LineOfFive = 4,
        LineOfSix = 5,
        LineOfSeven = 6;

    /// <summary>A match of fallen pieces that is larger than this is only cleared.</summary>
    private const int LargestForSpecial = 8;

    internal bool IsFound => Groups.Count > 0;

    /// <summary>Three in a line, and nothing else: too few for a special.</summary>
    internal bool IsLineOfThree => Groups is [{ Count: LineOfThree }];

    /// <inheritdoc cref="LargestForSpecial"/>
    internal bool IsTooLargeForSpecial => Groups is [{ Count: > LargestForSpecial }];

    /// <summary>Two lines that cross at the anchor.</summary>
    internal bool IsCrossing => Groups.Count == 2;

    internal bool IsSquare => Groups is [var group] && MatchFinder.IsSquare(group, Anchor);

    internal bool HasGroupOfFive => Groups.Exists(group => group.Count >= LineOfFive);

    internal IEnumerable<Cell> AllButAnchor => Groups.SelectMany(group => group);

    /// <summary>Nothing has become of the anchor: it joins the others, and is cleared with them.</summary>
    internal void AddAnchorToGroups() => Groups[0].Add(Anchor);

    /// <summary>The cell stays on the board, and the anchor is cleared in its place.</summary>
    internal void ClearAnchorInPlaceOf(Cell cell)
    {
        if (Groups.Find(cells => cells.Contains(cell)) is not { } group)
            return;
        group.Remove(cell);
        group.Add(Anchor);
    }
}
