using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a won level does before its result is shown.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> SugerCrush()
    {
        sugerCrushComplete = true;
        yield break;
    }

    /// <summary>A star flies to its place at the bar.</summary>
    private IEnumerator<Wait> StartCollectAnim(int star)
    {
        yield break;
    }
}
