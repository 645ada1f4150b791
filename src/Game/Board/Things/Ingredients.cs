using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Ingredients fall to an exit at the edge of the board.</summary>
public sealed class Ingredients : ThingOnBoard
{
    internal static Thing Row => new(HammerProof | Swappable | MatchedAfterSwap | PlainForBlasts | KeepsWebsOff | KeepsFrogsOff)
    {
        Hit = Clears((board, hit) => board.AddPoints(board.Ingredients.fishCollectCombo * 2000, hit.Cell)),
        Forms =
        [
            new(LevelId.Ingredient, "Glass_02", at => at.Board.Ingredients.GenerateIng(at.Candy))
            {
                FromTop = [FromTopKind.One(FromTopId.Ingredient) with { Fits = at => at.Board.Ingredients.CanEnter(at.Cell) }],
            },
        ],
    };

    /// <summary>The text beside their goal that says how many are left.</summary>
    internal static BoardText Text => board => ref board.Ingredients.ingTxt;

    private const int Looks = 11;

    internal readonly List<int> ingEntryColumns = [];

    /// <summary>Cells where they leave the board.</summary>
    internal readonly List<BlockManager> ingExit = [];

    /// <summary>On the board, and those of them that have come to an exit.</summary>
    public readonly List<SceneObject> ingList = [];

    private readonly List<SceneObject> ingReadyToGet = [];

    /// <summary>Ingredient pictures not yet given out.</summary>
    private List<int> remainingIngList = [];

    [PerMove]
    private int fishCollectCombo = 1;

    /// <summary>Still to collect, and those of the level.</summary>
    public int ingCounter;

    private int totalIng;
    private TextView? ingTxt;

    internal void Read(LevelDocument level) => ingCounter = totalIng = level.Int("Ingredient");

    internal void SetExits(IEnumerable<BlockManager> exits, List<int> entryColumns)
    {
        ingExit.AddRange(exits);
        ingEntryColumns.AddRange(entryColumns);
        LoadSoundPrefeb("IngredientSounds");
    }

    internal void AddExit(BlockManager cell) => ingExit.Add(cell);

    private bool CanEnter(BlockManager cell) => Board.FromTop.isIngredientForced || ingEntryColumns.Contains(cell._ColumnID);

    /// <summary>No look comes twice before all have been seen.</summary>
    public void GenerateIng(SceneObject Candy)
    {
        ShowOwnPicture(Candy, false);
        var look = AddPart(Candy, "Popups/Fish_Candy", "Fish_Candy", Vector3.Zero);
        if (remainingIngList.Count == 0) remainingIngList = [.. Enumerable.Range(1, Looks)];
        var fruit = Chance.Pick(remainingIngList);
        remainingIngList.Remove(fruit);
        if (look != null) look.ShowPart("glass" + Digits(fruit), true);
        Candy.Name += ",Ing";
        Candy.SetKind(ObjectKind.Ingredient);
        ingList.Add(Candy);
    }

    internal void FindReady() => NoteReady(ingList, ingReadyToGet, ingredient => returnBlockForCandy(ingredient) is { } cell && ingExit.Contains(cell));

    internal IEnumerator<Wait> Collect()
    {
        if (ingReadyToGet.Count == 0) yield break;
        foreach (var ingredient in ingReadyToGet.ToList())
        {
            ingList.Remove(ingredient);
            if (ingredient == null || returnBlockForCandy(ingredient) is not { } cell) continue;
            if (IsOpen(Objective.Ingredients)) yield return StartRoutine(Collect(cell, ingredient));
            if (cell.IsPlayable) NoteChanged(cell);
        }

        ingReadyToGet.Clear();
    }

    /// <summary>Several of one step fly ever slower, so that they arrive one after the other.</summary>
    private IEnumerator<Wait> Collect(BlockManager cell, SceneObject ingredient)
    {
        var fruit = ingredient.Find("Fish_Candy");
        if (fruit != null)
        {
            fruit.Name = "ingredient";
            fruit.SetParent(Object);
            fruit.SetLayer(FlightLayer, withChildren: true);
            fruit.Position = fruit.Position with { Z = -5 };
            // It may have been caught while it was still bouncing.
            fruit.DoScale(1, 0.05f).SetEase(Ease.Linear);
            InTheAir.Add(fruit);
        }

        yield return StartRoutine(Board.DestroyAsMatched(new ObjectHit(cell, ingredient)));
        yield return Wait.Seconds(0.5f);
        StartClip(getSound("IngredientSounds", "Ingredient_Collect_Sound"));
        var time = Board.GoalFlights.NextTime(0.2f, beginsAnew: false);
        var row = IconOf(ObjectiveRow.Ingredients);
        if (fruit == null || row == null) StartRoutine(destroyCollectFish(new collectCandyComplete(fruit, row, null, 0)));
        else
        {
            var start = fruit.Position;
            SendToGoal(fruit, row, [start - new Vector3(0, 0.0005f, 0), new Vector3(row.Position.X, row.Position.Y - 0.25f, start.Z)],
                time, Ease.InOutSine, landed => StartRoutine(destroyCollectFish(landed)));
        }

        cell._Block.ShowPart("IngArrow/ingredient_arrow", true);
        yield return Wait.Seconds(0.5f);
    }

    /// <summary>An ingredient counts when it lands.</summary>
    public IEnumerator<Wait> destroyCollectFish(collectCandyComplete ccc)
    {
        Board.GoalFlights.objectiveHitAnim(ccc.targetObj);
        Destroy(ccc.candySmall);
        ingCounter = Math.Max(ingCounter - 1, 0);
        UpdateAmount();
        if (ingCounter < 1) yield return StartRoutine(Board.CloseIfWon());
    }

    internal void UpdateAmount() => Board.Goals.UpdateAmount(Objective.Ingredients, ingCounter, ingTxt);

    /// <param name="counter">Not used.</param>
    internal void updateIngTxt(TextView? text, int counter)
    {
        if (text != null) Goals.ShowRemaining(ingTxt, ingCounter, IsOpen(Objective.Ingredients));
    }

    internal void MarkExits()
    {
        // The component of an earlier level would go on with arrows that are gone.
        foreach (var old in Object.Components.OfType<IngAnim>().ToArray()) Destroy(old);
        if (ingExit.Count == 0) return;
        var arrows = Object.Add<IngAnim>();
        foreach (var cell in ingExit)
            if (CellMaker.AddMark("Prefabs/Popups/Fish_Trempoline", cell, "IngArrow", new Vector3(0, -0.45f, -0.5f)) is { } arrow) arrows.ArrowList.Add(arrow);
        arrows.CallRandomAnim();
    }
}
