using System.Globalization;
using System.Numerics;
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

    private const int IngredientLooks = 11;

    /// <summary>No look comes twice before all have been seen.</summary>
    public void GenerateIng(SceneObject Candy)
    {
        ShowOwnPicture(Candy, false);
        var look = AddPart(Candy, "Popups/Fish_Candy", "Fish_Candy", Vector3.Zero);
        if (remainingIngList.Count == 0) remainingIngList = [.. Enumerable.Range(1, IngredientLooks)];
        var fruit = Chance.Pick(remainingIngList);
        remainingIngList.Remove(fruit);
        if (look != null) look.ShowPart("glass" + fruit.ToString(CultureInfo.InvariantCulture), true);
        Candy.Name += ",Ing";
        Candy.SetKind(ObjectKind.Ingredient);
        ingList.Add(Candy);
    }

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
