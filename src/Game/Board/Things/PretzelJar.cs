using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Pretzels, and the jars that collect them.</summary>
public partial class GamePlay
{
    private static Thing PretzelRow => new(Sweet | Taken | Counted)
    {
        Hit = Clears((_, _) => { }),
    };

    private IEnumerator<Wait> CollectPretzelJars()
    {
        yield break;
    }
}
