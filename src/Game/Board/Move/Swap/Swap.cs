namespace Pelloria.Game;

/// <summary>
/// Two objects that the player has swapped, while the board finds out what comes of it. They have changed places
/// already: the target cell holds the one that he dragged.
/// </summary>
public sealed class Swap(List<Cell> cells)
{
    /// <summary><see cref="Start"/> and <see cref="Target"/>.</summary>
    public List<Cell> Cells { get; } = cells;

    /// <summary>The cell where the swipe began.</summary>
    public Cell Start { get; } = cells[0];

    /// <summary>The one it went to.</summary>
    public Cell Target { get; } = cells[1];

    public int StartKind { get; } = cells[0].Piece!.Kind();

    public int TargetKind { get; } = cells[1].Piece!.Kind();

    /// <summary>The objects go back when the swap has done nothing.</summary>
    public bool CanBeUndone { get; private set; } = true;

    /// <summary>Plain matches through the two cells are looked for after the combination.</summary>
    public bool AllowsPlainMatches { get; private set; } = true;

    /// <summary>The swap stands, whatever comes of it; plain matches still count.</summary>
    public void DisableUndo() => CanBeUndone = false;

    /// <summary>A combination takes the whole swap: it is never undone and no plain match is looked for.</summary>
    public void UseUp() => CanBeUndone = AllowsPlainMatches = false;

    /// <summary>The cell to which the swap has brought an object of this kind; the target if both have one.</summary>
    public Cell CellOf(int kind) => TargetKind == kind ? Target : Start;

    public Cell Other(Cell cell) => cell == Start ? Target : Start;
}
