using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Ingredients are fruits that cannot be matched. They are collected when they have fallen to one of the
/// <see cref="IngredientExits"/>.
/// </summary>
public sealed class Ingredients : ThingOnBoard
{
    /// <summary>
    /// What the rest of the board knows of ingredients: which rules hold for them, and how levels place them and let
    /// them in from the top.
    /// </summary>
    internal static ThingRules Rules => new(HammerProof | Swappable | MatchedAfterSwap | PlainForBlasts | KeepsWebsOff | KeepsFrogsOff)
    {
        Hit = Clears((board, hit) => board.AddPoints(PointsForHit)),
        Forms =
        [
            new(LevelId.Ingredient, "Glass_02", at => at.Board.Ingredients.Make(at.Piece))
            {
                FromTop = [FromTopKind.One(FromTopId.Ingredient) with { Fits = at => at.Board.Ingredients.CanEnter(at.Cell) }],
            },
        ],
    };

    /// <summary>The figure of an ingredient, which has all fruits as its parts.</summary>
    private const string Look = "Fish_Candy";

    /// <summary>Fruits in the template of an ingredient, from "glass1" on. One of them is shown.</summary>
    private const int Looks = 11;

    private const int PointsForHit = 2000;

    /// <summary>Columns where ingredients may enter at the top.</summary>
    internal readonly List<int> IngredientEntryColumns = [];

    public readonly List<SceneObject> IngredientsOnBoard = [];

    /// <summary>Ingredients that have come to an exit.</summary>
    private readonly List<SceneObject> ingredientsToCollect = [];

    /// <summary>
    /// Numbers of the fruits that have not come yet in this round. Once all have come, the next round begins.
    /// </summary>
    private List<int> remainingIngredientLooks = [];

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    /// <summary>How many the level still asks for.</summary>
    public int IngredientsLeft { get; private set; }

    internal void Read(LevelDocument level) => IngredientsLeft = level.Int("Ingredient");

    internal void SetEntryColumns(List<int> columns)
    {
        IngredientEntryColumns.AddRange(columns);
        LoadSoundSet("IngredientSounds");
    }

    /// <summary>If the last ingredient has left and the level asks for more, the next one may enter anywhere.</summary>
    private bool CanEnter(Cell cell) =>
        Board.NeededFromTop.MayIngredientEnterAnywhere || IngredientEntryColumns.Contains(cell.Column);

    /// <summary>No fruit comes twice before all have been seen.</summary>
    public void Make(SceneObject piece)
    {
        ShowPicture(piece, isShown: false);
        var look = AddPart(piece, "Popups/Fish_Candy", Look, Vector3.Zero);
        if (remainingIngredientLooks.Count == 0)
            remainingIngredientLooks = [.. Enumerable.Range(1, Looks)];
        var fruit = Chance.Pick(remainingIngredientLooks);
        remainingIngredientLooks.Remove(fruit);
        if (look != null)
            look.ShowPart("glass" + Digits(fruit), true);
        piece.Name += ",Ing";
        piece.SetKind(PieceKind.Ingredient);
        IngredientsOnBoard.Add(piece);
    }

    /// <summary>In each step of the cascade: ingredients that have come to an exit are collected next.</summary>
    internal void FindReady() =>
        NoteReady(IngredientsOnBoard, ingredientsToCollect, ingredient =>
            FindCell(ingredient) is { } cell && Board.IngredientExits.AreOn(cell)
        );

    /// <summary>Ingredients at their exits leave the board, one after the other.</summary>
    internal IEnumerator<Wait> Collect()
    {
        if (ingredientsToCollect.Count == 0)
            yield break;
        foreach (var ingredient in ingredientsToCollect.ToList())
        {
            IngredientsOnBoard.Remove(ingredient);
            if (ingredient == null || FindCell(ingredient) is not { } cell)
                continue;
            if (IsOpen(Objective.Ingredients))
                yield return StartRoutine(SendFruit(cell, ingredient));
            if (cell.IsPlayable)
                NoteChanged(cell);
        }

        ingredientsToCollect.Clear();
    }

    /// <summary>
    /// The fruit flies to its goal, and its cell is cleared. Each further one of a step flies longer, so that they
    /// arrive one by one.
    /// </summary>
    private IEnumerator<Wait> SendFruit(Cell cell, SceneObject ingredient)
    {
        var fruit = ingredient.Find(Look);
        if (fruit != null)
            TakeOut(fruit);

        yield return StartRoutine(Board.HitAsMatched(new PieceHit(cell, ingredient)));
        yield return Wait.Seconds(0.5f);
        StartClip(GetSound("IngredientSounds", "Ingredient_Collect_Sound"));
        FlyToGoal(fruit);
        IngredientExits.Flash(cell);
        yield return Wait.Seconds(0.5f);
    }

    /// <param name="fruit">Without one, the ingredient counts at once.</param>
    private void FlyToGoal(SceneObject? fruit)
    {
        const float stagger = 0.2f,
            belowFruit = 0.0005f,
            belowIcon = 0.25f;
        var time = Board.FlightTimes.NextLonger(stagger, beginsAnew: false);
        var icon = IconOf(ObjectiveRow.Ingredients);
        if (fruit == null || icon == null)
        {
            StartRoutine(CollectIngredient(new FlightArrival(fruit, icon)));
            return;
        }

        var start = fruit.Position - new Vector3(0, belowFruit, 0);
        var end = new Vector3(icon.Position.X, icon.Position.Y - belowIcon, start.Z);
        GoalFlights.SendToGoal(fruit, icon, new FlightWay([start, end], time, Ease.InOutSine), landed =>
            StartRoutine(CollectIngredient(landed))
        );
    }

    /// <summary>Takes the fruit out of its piece, which is cleared while the fruit flies.</summary>
    private void TakeOut(SceneObject fruit)
    {
        fruit.Name = "ingredient";
        fruit.SetParent(Object);
        fruit.SetLayer(FlightLayer, withChildren: true);
        fruit.Position = fruit.Position with { Z = -5 };
        // It may have been caught while it was still bouncing.
        fruit.DoScale(1, 0.05f).SetEase(Ease.Linear);
        PendingFlights.Add(fruit);
    }

    /// <summary>An ingredient counts when it lands.</summary>
    public IEnumerator<Wait> CollectIngredient(FlightArrival arrival)
    {
        GoalArrivals.PulseGoalIcon(arrival.Target);
        Destroy(arrival.FlyingCopy);
        IngredientsLeft = Math.Max(IngredientsLeft - 1, 0);
        UpdateAmount();
        if (IngredientsLeft < 1)
            yield return StartRoutine(Board.Winning.WinBetweenMoves());
    }

    internal void UpdateAmount() => Board.GoalProgress.UpdateAmount(Objective.Ingredients, IngredientsLeft, CountText);
}
