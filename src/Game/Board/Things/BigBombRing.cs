using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Big-bomb rings turn sweets into specials when their slots are full.</summary>
public partial class GamePlay
{
    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectBigBombRings()
    {
        yield break;
    }
}
