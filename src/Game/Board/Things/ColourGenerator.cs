/*
 * Makes a piece into a colour generator and passes hits beside it to ClearUnhandled; a flag lets
 * the check start once, and while it stays set, further calls only empty the list of affected
 * generators.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Colour generators spray their colour over sweets, once a move.</summary>
public partial class GamePlay
{
    private static Thing ColourGeneratorRow => new(NoAnchor | Post | HitAcrossStick)
    {
        HitBeside = AtOnce((board, hit) => board.case57(hit.Cell)),
    };

    public bool doneCheckingColorGenerator;
    public List<BlockManager> affectedColorGenerator = [];
    public List<int> ColorGeneratorCountList = [];

    public void GenerateColorGenerator(SceneObject Candy, int candyNo)
    {
        // Has to come first: the picture's name is built from the colour read back from the piece.
        Recolour(Candy, candyNo);
        var pot = Dress(Candy, "GamePlay/ColorGun_" + Digits(Candy.Colour()), "ColorGenerator", Vector3.Zero);
        if (pot != null) pot.LocalScale = new Vector3(1.08f, 1.08f, 1);
        // Counts go out in the order in which generators are made; without one, it is 1.
        Remember(Candy, "counts", TakeFirst(ColorGeneratorCountList) ?? 1);
        Candy.SetKind(ObjectKind.ColourGenerator);
    }

    public void case57(BlockManager b) => ClearUnhandled(b);

    /// <summary>Once a move: what later falls of the same move have hit is forgotten.</summary>
    private IEnumerator<Wait> LetColourGeneratorsAct()
    {
        if (doneCheckingColorGenerator) affectedColorGenerator.Clear();
        else
        {
            // Set before the routine starts, so that a call during it doesn't start another.
            doneCheckingColorGenerator = true;
            yield return StartRoutine(checkForColorGenerator());
        }
    }

    private IEnumerator<Wait> checkForColorGenerator()
    {
        yield break;
    }
}
