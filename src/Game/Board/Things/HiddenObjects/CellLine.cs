namespace Pelloria.Game;

/// <summary>Cells in a line, as a level gives them to a hidden object.</summary>
/// <param name="Row">Of the first cell, which is the upper or the left one.</param>
/// <param name="IsVertical">The cells are in one column, not in one row.</param>
internal sealed record CellLine(int Row, int Column, int Length, bool IsVertical)
{
    private IEnumerable<(int Row, int Column)> Places =>
        Enumerable.Range(0, Length).Select(step => IsVertical ? (Row + step, Column) : (Row, Column + step));

    public bool Covers(int row, int column) => Places.Contains((row, column));

    /// <param name="element">The element of the level that says where the line is. If it leaves the board, the error
    /// names this.</param>
    public List<Cell> CellsFor(string element) =>
        [.. Places.Select(place => LevelChecks.CellAt(element, place.Row, place.Column))];
}
