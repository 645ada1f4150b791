using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Flights of collected objects to their objective rows.</summary>
public partial class GamePlay
{
    /// <summary>Sends a copy of the ordered candy on a cell to its row, or to the boss.</summary>
    public void collectAnim(BlockManager b)
    {
    }

    public void CollectIceCreamFiller(BlockManager block)
    {
    }

    public void CollectParachute(BlockManager block)
    {
    }

    /// <summary>The burst of the counter objects among the matched cells, before they are cleared.</summary>
    public IEnumerator<Wait> CounterObjectDestroyAnimation()
    {
        yield break;
    }
}
