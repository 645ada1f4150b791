using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The rockets of rocket squares and rocket boxes: where they go and what they do there.</summary>
public partial class GamePlay
{
    public List<BlockManager> GetFinalRocketBlastPlaces(int totalBlocksToSet, List<BlockManager> DoneCheckingBlocks) => [];

    public IEnumerator<Wait> FireRocketfromRocketBox(BlockManager blk, int candyNo, List<BlockManager> FinalBlock, int process)
    {
        yield break;
    }
}
