using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Honeycombs of several cells collect sweets of one colour.</summary>
public partial class GamePlay
{
    private static Thing ShapedHoneycombRow => new(NoAnchor | Stays);

    /// <param name="main">The cell that carries the picture of the whole shape.</param>
    /// <param name="id">Shape, from 1.</param>
    public void GenerateShapedHC(SceneObject Candy, int candyNo, bool main, int id, int count) => NotMadeYet();

    private IEnumerator<Wait> CollectShapedHoneycombs()
    {
        yield break;
    }
}
