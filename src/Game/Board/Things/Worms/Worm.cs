namespace Pelloria.Game;

/// <summary>One of the <see cref="Worms"/> on the board, in its glass tube.</summary>
public sealed class Worm(List<Cell> cells)
{
    /// <summary>Empty once the worm has left the board.</summary>
    public List<Cell> Cells { get; } = [.. cells];

    /// <summary>The cells of the worm that may still have glass or wrapping. Their codes tell.</summary>
    public List<Cell> CellsToHit { get; } = [.. cells];

    /// <summary>The worm has lost all glass and wrapping. It is leaving the board, or has left.</summary>
    internal bool IsLeaving { get; set; }

    internal void ClearCells()
    {
        Cells.Clear();
        CellsToHit.Clear();
    }
}
