namespace Pelloria.Game;

/// <summary>One of the <see cref="Cones"/> on a board: the cells that it has, and the ice over them.</summary>
/// <param name="cells">The upper left one comes first. Its tile carries the picture of the cone.</param>
public sealed class Cone(IReadOnlyCollection<Cell> cells)
{
    public List<Cell> Cells { get; } = [.. cells];

    /// <summary>Those of its cells that still have ice.</summary>
    public List<Cell> CellsWithIce { get; } = [.. cells];

    public bool HasIce => CellsWithIce.Count > 0;
}
