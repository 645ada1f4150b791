using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// <see cref="Birds"/> are free once the glass over them is broken. This shows how one flies from the board to its
/// goal.
/// </summary>
public sealed class BirdFlight : BoardThing
{
    /// <summary>The parts of the bird leave their cells together, as one picture.</summary>
    internal IEnumerator<Wait> FlyToGoal(List<Cell> cells)
    {
        const float timeToGrow = 0.1f,
            timeToSing = 0.6f,
            timeToFly = 0.5f;
        var bird = GatherParts(cells);
        bird.DoScale(1.3f, timeToGrow).SetEase(Ease.Linear);
        yield return Wait.Seconds(timeToGrow);
        PlaySound(GetSound("BirdSounds", "Bird_Collect_Sound"));
        yield return Wait.Seconds(timeToSing);

        bird.DoScale(0.3f, timeToFly).SetEase(Ease.Linear);
        var icon = IconOf(ObjectiveRow.Birds);
        if (icon == null)
        {
            Destroy(bird, timeToFly);
            yield break;
        }

        var end = icon.Position with { Z = bird.Position.Z };
        GoalFlights.SendToGoal(bird, icon, new FlightPlan([bird.Position, end], timeToFly, Ease.Linear), CollectBird);
    }

    private SceneObject GatherParts(List<Cell> cells)
    {
        var bird = new SceneObject("bird", Object) { Layer = FlightLayer, Position = LargeFigures.CentreOf(cells) };
        var smoke = ParticleSpawner.ParticlePool.Spawn(SweetCopies.SmokeTrail, bird);
        if (smoke != null)
            smoke.LocalPosition = new Vector3(0, 0, 0.001f);
        foreach (var cell in cells)
        {
            if (cell.Tile.Find(Birds.PartOfBird) is not { } part)
                continue;
            part.SetParent(bird);
            part.LocalPosition = part.LocalPosition with { Z = 0 };
            part.Require<SpriteView>().SortingOrder = 0;
        }

        bird.SetLayer(FlightLayer, withChildren: true);
        return bird;
    }

    /// <summary>A bird reaches the boss, or its row on a level without one.</summary>
    private void CollectBird(FlightArrival arrival)
    {
        // A boss who has just been healed by a worm feels no hits.
        var hurtsBoss = Board.BossFigure.IsVisible && !Board.BossHealing.IsHealedInMove;
        if (hurtsBoss)
            Board.BossFigure.ShowHit("mole_hit", LevelScreen.Instance!.TopPanel);
        else
            GoalArrivals.ShowArrival(arrival);
        Destroy(arrival.FlyingCopy);
    }
}
