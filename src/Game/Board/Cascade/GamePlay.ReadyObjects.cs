using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The objects that act after a fall, in the order of the cascade step. Hits and the search for full collectors have
/// listed them; each works its own list from a copy and empties it.
/// </summary>
public partial class GamePlay
{
    /// <summary>Once a move: what later falls of the same move have hit is forgotten.</summary>
    private IEnumerator<Wait> LetColourGeneratorsAct()
    {
        if (doneCheckingColorGenerator) affectedColorGenerator.Clear();
        else
        {
            doneCheckingColorGenerator = true;
            yield return StartRoutine(checkForColorGenerator());
        }
    }

    private IEnumerator<Wait> checkForColorGenerator()
    {
        yield break;
    }

    private IEnumerator<Wait> TurnRainbowGenerators()
    {
        yield break;
    }

    private IEnumerator<Wait> CollectPineapples()
    {
        yield break;
    }

    private IEnumerator<Wait> CollectHiddenObjects()
    {
        yield break;
    }

    private IEnumerator<Wait> BlastMines()
    {
        yield break;
    }

    private IEnumerator<Wait> CollectIngredients()
    {
        yield break;
    }

    private IEnumerator<Wait> CollectHoneyJars()
    {
        yield break;
    }

    private IEnumerator<Wait> CollectShapedHoneycombs()
    {
        yield break;
    }

    private IEnumerator<Wait> BreakJamSlices()
    {
        yield break;
    }

    private IEnumerator<Wait> CollectPretzelJars()
    {
        yield break;
    }

    private IEnumerator<Wait> OpenPartyPacks()
    {
        yield break;
    }

    /// <summary>Each counts for the gift order and for that of surprise powers, which nothing else raises.</summary>
    private IEnumerator<Wait> OpenGiftBoxes()
    {
        yield break;
    }

    private IEnumerator<Wait> ReleaseHoneyBees()
    {
        yield break;
    }
}
