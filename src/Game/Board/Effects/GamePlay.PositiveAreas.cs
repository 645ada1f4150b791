using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What positive areas show.</summary>
public partial class GamePlay
{
    /// <summary>Runs as long as the board.</summary>
    public IEnumerator<Wait> startPositiveAreaAnim()
    {
        while (true)
        {
            yield return Wait.Seconds(10);
            yield return StartRoutine(blinkPositiveArea(false));
        }
    }

    /// <summary>One cell after the other; nothing changes on the cells yet.</summary>
    public IEnumerator<Wait> blinkPositiveArea(bool togather)
    {
        if (togather) yield break;
        for (var cells = positiveAreas.Sum(area => area.Count); cells > 0; cells--) yield return Wait.Seconds(0.1f);
    }

    /// <summary>After the board was laid out anew.</summary>
    public void EnableGlitters() => StartRoutine(EnableGlittersCoroutine());

    public IEnumerator<Wait> EnableGlittersCoroutine()
    {
        yield return Wait.Seconds(1);
        foreach (var cell in positiveAreas.SelectMany(area => area)) SetShown(cell._Block, "positive_glitters", true);
    }
}
