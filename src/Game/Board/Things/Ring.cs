using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Rings ("cakes") wait for sweets of their colours.</summary>
public partial class GamePlay
{
    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectRings()
    {
        yield break;
    }
}
