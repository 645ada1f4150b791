using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a flying copy carries to the one who takes it in.</summary>
public sealed class collectCandyComplete(SceneObject? candySmall, SceneObject? ordObj, BlockManager? blk,
    int countToReduce)
{
    public SceneObject? candySmall = candySmall;
    public SceneObject? targetObj = ordObj;

    /// <summary>The cell it came from, as it was when the flight began.</summary>
    public BlockManager? blk = blk;

    public int countToReduce = countToReduce;
}
