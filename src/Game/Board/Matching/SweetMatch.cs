namespace Pelloria.Game;

/// <summary>
/// Alike pieces that lie together. A match is found from one cell, its anchor, and has one or two groups of cells that
/// match with it (<see cref="MatchFinder.FindMatches"/>). The groups are cleared; the anchor may become a special.
/// </summary>
internal sealed record SweetMatch(Cell Anchor, List<List<Cell>> Groups)
{
    /// <summary>
    /// Sizes of groups, which leave out the anchor: a group of 2 is a line of three. A square has the same size as a
    /// line of four.
    /// </summary>
    internal const int LineOfThree = 2,
        LineOfFour = 3,
        LineOfFive = 4,
        LineOfSix = 5,
        LineOfSeven = 6;

    internal bool IsFound => Groups.Count > 0;

    /// <summary>Two lines that cross at the anchor.</summary>
    internal bool IsCrossing => Groups.Count == 2;

    internal bool IsSquare => Groups is [var group] && MatchFinder.IsSquare(group, Anchor);

    internal bool HasFiveInLine => Groups.Exists(group => group.Count >= LineOfFive);

    internal IEnumerable<Cell> AllButAnchor => Groups.SelectMany(group => group);

    internal void ClearAnchorToo() => Groups[0].Add(Anchor);

    /// <summary>The cell stays on the board, and the anchor is cleared in its place.</summary>
    internal void ClearAnchorInPlaceOf(Cell cell)
    {
        if (Groups.Find(cells => cells.Contains(cell)) is not { } group)
            return;
        group.Remove(cell);
        group.Add(Anchor);
    }
}
