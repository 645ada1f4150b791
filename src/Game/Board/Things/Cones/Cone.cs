namespace Pelloria.Game;

/// <summary>
/// A cone of ice cream, which lies over several cells of the board (<see cref="Cones"/>). It is free once the ice over
/// all of them is broken.
/// </summary>
/// <param name="cells">The upper left one comes first. Its tile carries the picture of the cone.</param>
public sealed class Cone(IReadOnlyList<Cell> cells)
{
    public List<Cell> Cells { get; } = [.. cells];

    /// <summary>The cells that still have ice.</summary>
    public List<Cell> CellsWithIce { get; } = [.. cells];

    public bool HasIce => CellsWithIce.Count > 0;
}
