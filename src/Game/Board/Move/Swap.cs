namespace Pelloria.Game;

/// <summary>
/// A swap while it is being resolved. The objects have changed places already: the second cell holds the one that the
/// player dragged.
/// </summary>
public sealed class Swap(List<BlockManager> updatedBlocks, bool doReSwipe)
{
    /// <summary>The cell where the swipe began, and the one it went to. A combination may take one of them out.</summary>
    public List<BlockManager> UpdatedBlocks { get; } = updatedBlocks;

    public BlockManager Start { get; } = updatedBlocks[0];

    public BlockManager Target { get; } = updatedBlocks[1];

    public int FirstBlockTag { get; } = KindOn(updatedBlocks[0]);

    public int SecondBlockTag { get; } = KindOn(updatedBlocks[1]);

    /// <summary>The objects go back when the swap has done nothing.</summary>
    public bool doReSwipe { get; private set; } = doReSwipe;

    /// <summary>Plain matches through the two cells are looked for after the combination.</summary>
    public bool doCheckForNormalCase { get; private set; } = true;

    /// <summary>The swap stands, whatever comes of it; plain matches still count.</summary>
    public void Keep() => doReSwipe = false;

    /// <summary>A combination takes the whole swap: it is never undone and no plain match is looked for.</summary>
    public void Consume() => doReSwipe = doCheckForNormalCase = false;

    /// <summary>The cell whose object was of this kind when the swap began; the target when both were.</summary>
    public BlockManager CellOf(int kind) => SecondBlockTag == kind ? Target : Start;

    public BlockManager Other(BlockManager cell) => cell == Start ? Target : Start;

    /// <summary>An object whose tag is no number counts as a plain candy.</summary>
    private static int KindOn(BlockManager cell) => Math.Max(cell._Candy!.Kind(), ObjectKind.Candy);
}
