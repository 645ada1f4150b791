using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Worms in their glass tubes.</summary>
public partial class GamePlay
{
    public List<List<BlockManager>> wormsBlocks = [], wormsBlocksList = [];
    public List<int> completedWorms = [];

    /// <summary>Worms of the level, and those still to free.</summary>
    public int totalworms, wormsCounter;

    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectWorms()
    {
        yield break;
    }

    /// <summary>The wrapper of a worm that hides under jelly tears.</summary>
    private void UnwrapWorm(BlockManager cell)
    {
        BringForward(cell, "worms");
        EffectOver(cell, "big_worm_glass_break", 0);
        var wrapper = cell._BlockInnerSprite;
        if (wrapper == null) return;
        if (wrapper.Sprite.Length > 0) wrapper.SetSprite("big_worm_wraper_" + wrapper.Sprite[^1]);
        Destroy(wrapper.Object.Find("glassObject"));
    }

    private void FreeWorm(BlockManager cell, int worm)
    {
        wormsBlocksList[worm].Remove(cell);
        EffectOver(cell, "big_worm_wrapper_break", 0);
        BringForward(cell, "worms");
    }
}
