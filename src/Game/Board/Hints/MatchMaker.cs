namespace Pelloria.Game;

/// <summary>A possible move.</summary>
public sealed class MatchMaker(BlockManager CurrentBlock, BlockManager? SwapingBlock, List<BlockManager>? MatchingBlocks)
{
    /// <summary>Its object moves; of two specials the first.</summary>
    public BlockManager CurrentBlock = CurrentBlock;

    /// <summary>None for a special that is tapped.</summary>
    public BlockManager? SwapingBlock = SwapingBlock;

    /// <summary>What it then matches with; none when two specials are swapped.</summary>
    public List<BlockManager>? MatchingBlocks = MatchingBlocks;
}

/// <summary>The lines (places in <see cref="MovePattern.Lines"/>) that a cell's object can complete.</summary>
public sealed class BlockprobabilityManager(BlockManager Block, List<int> ProbabilityMatchIndex)
{
    public BlockManager Block = Block;
    public List<int> ProbabilityMatchIndex = ProbabilityMatchIndex;
}
