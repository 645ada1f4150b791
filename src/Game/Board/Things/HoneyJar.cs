using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Honey jars collect sweets of their colour, and burst when they are full. Pretzel jars are of the same kind.</summary>
public partial class GamePlay
{
    private static Thing CollectorJarRow => new(Swapped | PlainForBlasts | NoAnchor | NeverSpecial);

    /// <param name="candyNo">0 draws a colour of the level.</param>
    /// <param name="counter">How many sweets it takes, or <see cref="CountFromLevel"/>.</param>
    /// <param name="addInContainer">It collects from now on; one under a cover begins when the cover is gone.</param>
    public void GenerateColorBlastCandy(SceneObject Candy, int candyNo, bool fromTop, string counter, bool addInContainer) => NotMadeYet();

    private IEnumerator<Wait> CollectHoneyJars()
    {
        yield break;
    }
}
