namespace Pelloria.Game;

/// <summary>One of the <see cref="Popsicles"/> on the board, in its ice.</summary>
/// <param name="cells">The upper left one comes first.</param>
public sealed class Popsicle(IReadOnlyList<Cell> cells)
{
    public List<Cell> Cells { get; } = [.. cells];

    /// <summary>Its tile carries the figure, and a text with the layers of ice that are left.</summary>
    public Cell FirstCell => Cells[0];

    /// <summary>Layers of ice that it began with.</summary>
    public int LayersAtStart { get; init; } = 1;
}
