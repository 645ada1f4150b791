using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Flights of collected objects to their objective rows.</summary>
public partial class GamePlay
{
    public void CollectParachute(BlockManager block)
    {
    }

    /// <summary>The burst of the counter objects among the matched cells, before they are cleared.</summary>
    public IEnumerator<Wait> CounterObjectDestroyAnimation()
    {
        yield break;
    }
}
