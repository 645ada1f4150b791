namespace Pelloria.Game;

/// <summary>
/// The cells on which the large things of one kind lie, such as all birds of a level. <see cref="FootprintReader"/>
/// finds them.
/// </summary>
public sealed class Footprints
{
    /// <summary>For each thing, the cells on which it lies.</summary>
    public IReadOnlyList<IReadOnlyList<(int Row, int Column)>> CellsOfThings { get; internal init; } = [];

    /// <summary>
    /// For each thing, the number of its shape, or of its rows if it is a rectangle. Empty for kinds that have only one
    /// shape, or keep their shapes themselves.
    /// </summary>
    internal IReadOnlyList<int> Shapes { get; init; } = [];

    public int Count => CellsOfThings.Count;

    public bool Covers(int row, int column) => CellsOfThings.Any(cells => cells.Contains((row, column)));

    /// <summary>The cells of one thing, once there is a board.</summary>
    internal List<Cell> CellsOf(int thing) =>
        [.. CellsOfThings[thing].Select(cell => LevelChecks.CellAt("places of large objects", cell.Row, cell.Column))];

    /// <summary>
    /// Pairs the cells of each thing with what else the level says of it.
    /// </summary>
    /// <param name="details">One for each thing. If there are more, the rest is ignored.</param>
    internal IEnumerable<(List<Cell> Cells, T Thing)> With<T>(List<T> details) =>
        CellsOfThings.Select((_, i) => (CellsOf(i), details[i]));
}
