using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Honeycombs of several cells collect sweets of one colour.</summary>
public partial class GamePlay
{
    private static Thing ShapedHoneycombRow => new(NoAnchor | Stays);

    private IEnumerator<Wait> CollectShapedHoneycombs()
    {
        yield break;
    }
}
