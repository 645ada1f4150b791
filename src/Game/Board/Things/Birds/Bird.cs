namespace Pelloria.Game;

/// <summary>
/// A bird behind glass, which sits over several cells of the board (<see cref="Birds"/>). It is free once all of its
/// glass is broken.
/// </summary>
public sealed class Bird(IReadOnlyCollection<Cell> cells)
{
    public List<Cell> Cells { get; } = [.. cells];

    /// <summary>The cells that still have glass.</summary>
    public List<Cell> CellsWithGlass { get; } = [.. cells];

    public bool HasGlass => CellsWithGlass.Count > 0;

    /// <summary>The bird is on its way to the goal. Until it is gone, it keeps its cells.</summary>
    public bool IsLeaving { get; set; }
}
