namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Looks at the yards of places that are drawn round large things. A yard is one or more columns of
/// <see cref="Place.Core"/> side by side.
/// </summary>
internal static class Yards
{
    /// <summary>
    /// Whether each yard has a large thing in its middle. True for places whose yards may hold anything.
    /// </summary>
    internal static bool AreFilledEvenly(Draft draft)
    {
        if (!draft.Place.HasFittingYards)
            return true;
        var yardCells = draft.Place.CellsOf(Place.Core);
        return FindYards(yardCells).TrueForAll(yard => HasThingInMiddle(yard.First, yard.Last));

        bool HasThingInMiddle(int first, int last)
        {
            var taken = yardCells
                .FindAll(cell => cell.Column >= first && cell.Column <= last && draft.IsTaken(cell))
                .ConvertAll(cell => cell.Column);
            if (taken.Count == 0)
                return false;
            var (freeOnLeft, freeOnRight) = (taken.Min() - first, last - taken.Max());
            return freeOnLeft == freeOnRight;
        }
    }

    /// <returns>The first and the last column of each yard.</returns>
    private static List<(int First, int Last)> FindYards(List<Cell> yardCells)
    {
        List<(int First, int Last)> yards = [];
        foreach (var column in yardCells.Select(cell => cell.Column).Distinct().Order())
        {
            var widensLastYard = yards.Count > 0 && yards[^1].Last == column - 1;
            if (widensLastYard)
                yards[^1] = (yards[^1].First, column);
            else
                yards.Add((column, column));
        }

        return yards;
    }
}
