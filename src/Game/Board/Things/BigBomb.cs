using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Big bombs throw smaller ones into their columns.</summary>
public partial class GamePlay
{
    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectBigBombs()
    {
        yield break;
    }
}
