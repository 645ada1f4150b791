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

    /// <param name="reduce">Of the boss's health, in percent.</param>
    /// <param name="delay">Seconds until the hit arrives.</param>
    public IEnumerator<Wait> reduceMoleHealth(float reduce, float delay, bool fromRocket)
    {
        yield break;
    }

    private IEnumerator<Wait> helthBarRedSet()
    {
        yield break;
    }
}
