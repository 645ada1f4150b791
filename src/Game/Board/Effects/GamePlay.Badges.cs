using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The small "+N" on objects that count for more than one.</summary>
public partial class GamePlay
{
    public void resetCountEntireBoard()
    {
    }

    public void AddCountInAdjacents(List<BlockManager> MatchedBlocks, bool isFromPower, bool isFromSwiped)
    {
    }

    public void disableBadge(SceneObject candy)
    {
    }

    public void AnimateMatchedCount(Vector3 pos, string colorId, int count)
    {
    }
}
