using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Collects the objects of several cells that have become free.</summary>
public partial class GamePlay
{
    private IEnumerator<Wait> checkForPrincessObjectiveCompletion()
    {
        yield break;
    }

    private IEnumerator<Wait> helthBarRedSet()
    {
        yield break;
    }
}
