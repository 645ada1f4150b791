/*
 * Dresses a candy as a rainbow generator and gives the board its row of rules. The number of hits
 * starts in the tag of the figure, not on the candy, and hits reach ClearUnhandled through case60.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Rainbow generators turn on with every hit and then give a colour bomb.</summary>
public partial class GamePlay
{
    /// <summary>
    /// AtOnce wraps case60 because it returns nothing to wait for; the flag is true for hits from
    /// beside.
    /// </summary>
    private static Thing RainbowGeneratorRow => new(NoAnchor | TakenByBlasts | ClearedByTwoBombs | Post
        | HitOnItsCell | HitWithoutStick | RocketObstacle)
    {
        Hit = AtOnce((board, hit) => board.case60(hit.Cell, false)),
        HitBeside = AtOnce((board, hit) => board.case60(hit.Cell, true)),
    };

    public List<BlockManager> readyRainbowGen = [];

    private const int RainbowHits = 5;

    /// <param name="candyNo">Not used.</param>
    public void GenerateRainbowGenerate(SceneObject Candy, int candyNo)
    {
        var look = Dress(Candy, "GamePlay/RainbowGen", "RainbowGen", new Vector3(0, 0, -1));
        // The tag holds text, so 5 is written as digits. Without a figure no count is stored, yet
        // kind and sounds are still set.
        if (look != null) look.Tag = Digits(RainbowHits);
        Candy.SetKind(ObjectKind.RainbowGenerator);
        LoadSoundPrefeb("RainbowGenSounds");
    }

    public void case60(BlockManager b, bool fromAdjecentMatch) => ClearUnhandled(b);

    private IEnumerator<Wait> TurnRainbowGenerators()
    {
        yield break;
    }
}
