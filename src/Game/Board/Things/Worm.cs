using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Worms in their glass tubes.</summary>
public partial class GamePlay
{
    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectWorms()
    {
        yield break;
    }
}
