namespace Pelloria.Game;

/// <summary>Finds cells on which the shuffle can put three sweets of a colour, so that the board has a move.</summary>
internal static class ShuffleMoveFinder
{
    /// <summary>Three of the given cells that make a move if their sweets are alike.</summary>
    /// <returns>None when the cells lie too far apart.</returns>
    internal static List<Cell> Find(List<Cell> shuffledCells)
    {
        var places = FindWithPartner(shuffledCells, isPartner: shuffledCells.Contains);
        // Where no sweet can be the other half of the swap, anything else that moves will do.
        return places.Count > 0 ? places : FindWithPartner(shuffledCells, isPartner: MoveSearch.IsPartner);
    }

    /// <param name="isPartner">Whether the piece on a cell may be the other half of the swap.</param>
    private static List<Cell> FindWithPartner(List<Cell> shuffledCells, Func<Cell, bool> isPartner)
    {
        var cells = shuffledCells.ToHashSet();
        foreach (var cell in shuffledCells)
        {
            foreach (var pattern in MovePattern.Lines)
            {
                if (pattern.Swap.From(cell) is not { } partner || !isPartner(partner))
                    continue;
                List<Cell> others = [.. pattern.Others.Select(place => place.From(cell)).OfType<Cell>()];
                var areOthersFree = others.Count == pattern.Others.Length && others.TrueForAll(cells.Contains);
                if (areOthersFree && !Sticks.AnyBetween(cell, partner))
                    return [cell, .. others];
            }
        }

        return [];
    }
}
