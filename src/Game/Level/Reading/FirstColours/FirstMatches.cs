namespace Pelloria.Game;

/// <summary>
/// Tells whether a colour would make a match on a board that has only colours yet. The cells are one long list, row by
/// row, so the last cell of a row and the first of the next count as neighbours. That only avoids a few harmless
/// colours. Without it, the same seed would bring other boards.
/// </summary>
internal static class FirstMatches
{
    /// <summary>
    /// Every line of three and every square that a cell can be part of, by the steps from this cell to the others. It
    /// is a match if all of them have the cell's colour.
    /// </summary>
    private static readonly (int Row, int Column)[][] Matches =
    [
        // Lines.
        [(0, -1), (0, -2)], [(-1, 0), (-2, 0)], [(0, 1), (0, 2)], [(1, 0), (2, 0)], [(0, -1), (0, 1)], [(-1, 0), (1, 0)],
        // Squares.
        [(-1, -1), (-1, 0), (0, -1)], [(-1, 1), (-1, 0), (0, 1)], [(1, 1), (1, 0), (0, 1)], [(1, -1), (1, 0), (0, -1)],
    ];

    /// <param name="colours">The colour of each cell.</param>
    /// <param name="columns">How many cells a row has.</param>
    /// <param name="cell">The place in the list of the cell that would get the colour.</param>
    internal static bool Has(int[] colours, int columns, int cell, int colour)
    {
        return Array.Exists(Matches, match => Array.TrueForAll(match, HasColour));

        bool HasColour((int Row, int Column) step)
        {
            var other = cell + step.Row * columns + step.Column;
            return other >= 0 && other < colours.Length && colours[other] == colour;
        }
    }
}
