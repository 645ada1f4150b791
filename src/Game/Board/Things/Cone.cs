using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Cones of ice cream that cover several cells.</summary>
public partial class GamePlay
{
    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectCones()
    {
        yield break;
    }
}
