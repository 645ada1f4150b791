using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Big worms, some in cages.</summary>
public partial class GamePlay
{
    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectBigWorms()
    {
        yield break;
    }
}
