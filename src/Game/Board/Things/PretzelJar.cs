/*
 * Describes pretzels to the board as sweets that are also taken and counted.
 */
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Pretzels, and the jars that collect them.</summary>
public partial class GamePlay
{
    /// <summary>
    /// The empty action means that a hit adds nothing of its own to what Clears does.
    /// </summary>
    private static Thing PretzelRow => new(Sweet | Taken | Counted)
    {
        Hit = Clears((_, _) => { }),
    };

    public void GenerateJar(SceneObject Candy, bool fromTop, string counter, bool addInContainer) => NotMadeYet();

    public void GeneratePretzel(SceneObject Candy) => NotMadeYet();

    private IEnumerator<Wait> CollectPretzelJars()
    {
        yield break;
    }
}
