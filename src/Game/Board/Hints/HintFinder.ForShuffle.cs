namespace Pelloria.Game;

/// <summary>Finds a place for a move on a board that has none, for the shuffle.</summary>
public partial class HintFinder
{
    /// <summary>Three of the given cells that make a move if their sweets are alike.</summary>
    /// <returns>None when the cells lie too far apart.</returns>
    public List<Cell> FindPlaceForMove(List<Cell> shuffledCells)
    {
        var cells = shuffledCells.ToHashSet();
        // Where no sweet can be the other half of the swap, anything else that moves will do.
        var places = FindPlace(shuffledCells, cells, cells.Contains);
        return places.Count > 0 ? places : FindPlace(shuffledCells, cells, CanSwapWith);
    }

    private List<Cell> FindPlace(List<Cell> inOrder, HashSet<Cell> cells, Func<Cell, bool> isPartner)
    {
        foreach (var cell in inOrder)
        {
            foreach (var index in cell.LinePatterns)
            {
                var pattern = MovePattern.Lines[index];
                var swap = At(cell, pattern.Swap);
                var others = Array.ConvertAll(pattern.Others, place => At(cell, place));
                if (isPartner(swap) && Array.TrueForAll(others, cells.Contains) && !IsStickBetween(cell, swap))
                    return [cell, .. others];
            }
        }

        return [];
    }
}
