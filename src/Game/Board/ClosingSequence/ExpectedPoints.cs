namespace Pelloria.Game;

/// <summary>
/// Estimates the points that specials bring at the end of a won level: a stripe clears a line, a wrapper the cells
/// around it. Whoever makes specials stronger adapts these numbers.
/// </summary>
internal static class ExpectedPoints
{
    private const int PointsOfCell = 25,
        PointsOfLine = 275,
        PointsOfWrapper = 750;

    /// <param name="specials">Of <see cref="SpecialType"/>: stripes and wrappers.</param>
    internal static int Of(List<int> specials, Grid grid) => specials.Sum(special => Of(special, grid));

    private static int Of(int special, Grid grid) =>
        special switch
        {
            SpecialType.StripeUp => grid.RowCount * PointsOfCell + PointsOfLine,
            SpecialType.StripeSide => grid.ColumnCount * PointsOfCell + PointsOfLine,
            _ => PointsOfWrapper,
        };
}
