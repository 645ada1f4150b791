using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Collects the objects of several cells that have become free.</summary>
public partial class GamePlay
{
    private IEnumerator<Wait> checkForPrincessObjectiveCompletion()
    {
        yield break;
    }

    /// <summary>Moves the rods of a big worm's cage, once its look has come in.</summary>
    public IEnumerator<Wait> SetCageOfWorm(SceneObject Obj, bool isOpen)
    {
        yield return Wait.Seconds(0.2f);
        for (var rod = 1; rod <= 3; rod++) Trigger(Obj, $"Mask/Rod_{rod}/{rod}", isOpen ? "Open" : "Close");
    }

    private IEnumerator<Wait> helthBarRedSet()
    {
        yield break;
    }
}
