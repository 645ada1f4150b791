namespace Pelloria.Game;

/// <summary>One of the <see cref="Birds"/> on a board: the cells that it has, and the glass over them.</summary>
public sealed class Bird(IReadOnlyCollection<Cell> cells)
{
    public List<Cell> Cells { get; } = [.. cells];

    /// <summary>Those of its cells that still have glass.</summary>
    public List<Cell> CellsWithGlass { get; } = [.. cells];

    public bool HasGlass => CellsWithGlass.Count > 0;

    /// <summary>It is on its way to the goal. Until it is gone, it keeps its cells.</summary>
    public bool IsLeaving { get; set; }
}
