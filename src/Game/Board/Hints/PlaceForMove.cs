namespace Pelloria.Game;

/// <summary>Finds cells on which the shuffle can put three sweets of a colour, so that the board has a move.</summary>
internal static class PlaceForMove
{
    /// <summary>Three of the given cells that make a move if their sweets are alike.</summary>
    /// <returns>None when the cells lie too far apart.</returns>
    internal static List<Cell> Find(List<Cell> shuffledCells)
    {
        var cells = shuffledCells.ToHashSet();
        // Where no sweet can be the other half of the swap, anything else that moves will do.
        var places = FindFor(shuffledCells, cells, cells.Contains);
        return places.Count > 0 ? places : FindFor(shuffledCells, cells, MoveSearch.IsPartner);
    }

    private static List<Cell> FindFor(List<Cell> inOrder, HashSet<Cell> cells, Func<Cell, bool> isPartner)
    {
        foreach (var cell in inOrder)
        {
            foreach (var pattern in MovePattern.Lines)
            {
                if (pattern.Swap.From(cell) is not { } partner || !isPartner(partner))
                    continue;
                List<Cell> others = [.. pattern.Others.Select(place => place.From(cell)).OfType<Cell>()];
                var areOthersFree = others.Count == pattern.Others.Length && others.TrueForAll(cells.Contains);
                if (areOthersFree && !Sticks.AreBetween(cell, partner))
                    return [cell, .. others];
            }
        }

        return [];
    }
}
