using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Popsicles in ice.</summary>
public partial class GamePlay
{
    /// <summary>Those that have become free leave the board; each raises <see cref="clearedLargeObjects"/>.</summary>
    private IEnumerator<Wait> CollectPopsicles()
    {
        yield break;
    }
}
