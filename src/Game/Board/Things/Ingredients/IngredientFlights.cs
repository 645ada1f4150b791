using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Lets <see cref="Ingredients"/> that have come to an exit fly to their goal, one after the other.</summary>
public sealed class IngredientFlights : BoardThing
{
    /// <summary>Ingredients that have come to an exit, and leave the board next.</summary>
    private readonly List<SceneObject> ingredientsAtExits = [];

    /// <summary>Called in each step of the cascade, before <see cref="Collect"/>.</summary>
    internal void QueueReady() =>
        ReadyThings.Add(Board.Ingredients.IngredientsOnBoard, ingredientsAtExits, ingredient =>
            FindCell(ingredient) is { } cell && Board.IngredientExits.IsExit(cell)
        );

    /// <summary>Ingredients at their exits leave the board, one after the other.</summary>
    internal IEnumerator<Wait> Collect()
    {
        if (ingredientsAtExits.Count == 0)
            yield break;
        foreach (var ingredient in ingredientsAtExits.ToList())
        {
            Board.Ingredients.IngredientsOnBoard.Remove(ingredient);
            if (ingredient == null || FindCell(ingredient) is not { } cell)
                continue;
            if (IsOpen(Objective.Ingredients))
                yield return StartRoutine(SendFruit(cell, ingredient));
            if (cell.IsPlayable)
                MarkChanged(cell);
        }

        ingredientsAtExits.Clear();
    }

    /// <summary>
    /// The fruit flies to its goal, and its cell is cleared. Each further one of a step flies longer, so that they
    /// arrive one by one.
    /// </summary>
    private IEnumerator<Wait> SendFruit(Cell cell, SceneObject ingredient)
    {
        const float untilFlight = 0.5f,
            untilNextOne = 0.5f;
        var fruit = ingredient.Find(Ingredients.FigureName);
        if (fruit != null)
            DetachFruit(fruit);

        yield return StartRoutine(Board.HitAsMatched(new PieceHit(cell, ingredient)));
        yield return Wait.Seconds(untilFlight);
        PlaySound(GetSound("IngredientSounds", "Ingredient_Collect_Sound"));
        FlyToGoal(fruit);
        IngredientExits.Flash(cell);
        yield return Wait.Seconds(untilNextOne);
    }

    /// <param name="fruit">Without one, the ingredient counts at once.</param>
    private void FlyToGoal(SceneObject? fruit)
    {
        const float stagger = 0.2f;
        var time = Board.FlightTimes.ChooseLonger(stagger, beginsAnew: false);
        var icon = IconOf(ObjectiveRow.Ingredients);
        if (fruit == null || icon == null)
        {
            StartRoutine(Land(new FlightArrival(fruit, icon)));
            return;
        }

        var start = fruit.Position;
        var end = icon.Position with { Z = start.Z };
        GoalFlights.SendToGoal(fruit, icon, new FlightPlan([start, end], time, Ease.InOutSine), landed =>
            StartRoutine(Land(landed))
        );
    }

    /// <summary>Takes the fruit out of its piece, which is cleared while the fruit flies.</summary>
    private void DetachFruit(SceneObject fruit)
    {
        fruit.Name = "ingredient";
        fruit.SetParent(Object);
        fruit.SetLayer(FlightLayer, withChildren: true);
        fruit.Position = fruit.Position with { Z = -5 };
        // It may have been caught while it was still bouncing.
        fruit.DoScale(1, 0.05f).SetEase(Ease.Linear);
        // Until it sets out, the level must not be lost.
        PendingFlights.Add(fruit);
    }

    /// <summary>The fruit counts now. It may be the last one of a level whose moves are over.</summary>
    public IEnumerator<Wait> Land(FlightArrival arrival)
    {
        GoalArrivals.PulseGoalIcon(arrival.Target);
        Destroy(arrival.FlyingCopy);
        Board.Ingredients.CountCollected();
        if (Board.Ingredients.IngredientsLeft < 1)
            yield return StartRoutine(Board.Winning.WinBetweenMoves());
    }
}
