namespace Pelloria.Game;

/// <summary>
/// A bomb that lies over several cells of the board (<see cref="BigBombs"/>): where it lies, and what it throws when it
/// goes off.
/// </summary>
/// <param name="cells">The upper left one comes first.</param>
public sealed class BigBomb(IReadOnlyList<Cell> cells)
{
    /// <summary>The small bombs that a bomb of two by two cells throws, and one of three by three.</summary>
    internal const int SmallBombsOfSmall = 2,
        SmallBombsOfLarge = 3;

    public List<Cell> Cells { get; } = [.. cells];

    /// <summary>Its tile carries the figure and the health of the bomb.</summary>
    public Cell FirstCell => Cells[0];

    public int SmallBombs { get; init; } = SmallBombsOfSmall;

    /// <summary>The columns in which the small bombs fall, if there are sweets. Empty for anywhere.</summary>
    internal HashSet<int> TargetColumns { get; init; } = [];
}
