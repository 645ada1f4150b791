using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Collects the objects of several cells that have become free.</summary>
public partial class GamePlay
{
    /// <summary>Raised by the steps below for each object that they take away.</summary>
    private int clearedLargeObjects;

    /// <summary>The steps come in a fixed order; each is in the file of its thing.</summary>
    private IEnumerator<Wait> checkForPrincessObjectiveCompletion()
    {
        clearedLargeObjects = 0;
        yield return StartRoutine(CollectBirds());
        yield return StartRoutine(CollectCones());
        yield return StartRoutine(CollectRings());
        yield return StartRoutine(CollectBigWorms());
        yield return StartRoutine(CollectPopsicles());
        yield return StartRoutine(CollectBigBombs());
        yield return StartRoutine(CollectBigBombRings());
        yield return StartRoutine(CollectWorms());
        if (clearedLargeObjects == 0) yield break;

        UpdateOrders();
        yield return StartRoutine(UpdateMatchBlocks(0, false, 0));
        yield return StartRoutine(CheckAllAffectedColumns(false));
        yield return Wait.Seconds(0.5f);
    }
}
