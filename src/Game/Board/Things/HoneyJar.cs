using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Honey jars collect sweets of their colour, and burst when they are full. Pretzel jars are of the same kind.</summary>
public partial class GamePlay
{
    private static Thing CollectorJarRow => new(Swapped | PlainForBlasts | NoAnchor | NeverSpecial);

    private IEnumerator<Wait> CollectHoneyJars()
    {
        yield break;
    }
}
