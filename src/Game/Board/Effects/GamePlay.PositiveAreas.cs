using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What positive areas show.</summary>
public partial class GamePlay
{
    public IEnumerator<Wait> startPositiveAreaAnim()
    {
        yield break;
    }

    public IEnumerator<Wait> blinkPositiveArea(bool togather)
    {
        yield break;
    }
}
