using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Ingredients fall to an exit at the edge of the board.</summary>
public partial class GamePlay
{
    private static Thing IngredientRow => new(Swapped | MatchedAfterSwap | PlainForBlasts)
    {
        Hit = Clears((board, hit) => board.AddPoints(board.fishCollectCombo * 2000, hit.Cell)),
    };

    public List<int> ingEntryColumns = [];

    /// <summary>Cells where they leave the board.</summary>
    public List<BlockManager> ingExit = [];

    public int fishCollectCombo = 1, totalIng;

    /// <summary>Still to collect.</summary>
    public int ingCounter;

    public TextView? ingTxt;
    public List<SceneObject> ingList = [], ingReadyToGet = [];

    /// <summary>Ingredient pictures not yet given out.</summary>
    public List<int> remainingIngList = [];

    /// <summary>No look comes twice before all have been seen.</summary>
    public void GenerateIng(SceneObject Candy) => NotMadeYet();

    private IEnumerator<Wait> CollectIngredients()
    {
        yield break;
    }

    /// <summary>An ingredient counts when it lands.</summary>
    public IEnumerator<Wait> destroyCollectFish(collectCandyComplete ccc)
    {
        if (ccc.targetObj != null) objectiveHitAnim(ccc.targetObj.Parent);
        Destroy(ccc.candySmall);
        ingCounter = Math.Max(ingCounter - 1, 0);
        UpdateAmount(Objective.Ingredients, ingCounter, ingTxt);
        if (ingCounter < 1) yield return StartRoutine(CloseIfWon());
    }
}
