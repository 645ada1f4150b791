/*
 * Holds two coroutines of the move, which end at their first step without a wait and leave the
 * board unchanged.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player's move.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> SwipeThisCandys(BlockManager startBlock, BlockManager endBlock, bool doCheckForMatch,
        bool doReswipe)
    {
        yield break;
    }

    public IEnumerator<Wait> CheckMatchingForSwipedBlocks(List<BlockManager> UpdatedBlocks, bool doReSwipe)
    {
        yield break;
    }
}
