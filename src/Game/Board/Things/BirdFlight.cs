using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// <see cref="Birds"/> are free once the glass over them is broken. This shows how one flies from the board to its
/// goal.
/// </summary>
public sealed class BirdFlight : ThingOnBoard
{
    /// <summary>The parts of the bird leave their cells together, as one picture.</summary>
    internal IEnumerator<Wait> FlyToGoal(List<Cell> cells)
    {
        var bird = GatherParts(cells);
        bird.DoScale(1.3f, 0.1f).SetEase(Ease.Linear);
        yield return Wait.Seconds(0.1f);
        StartClip(GetSound("BirdSounds", "Bird_Collect_Sound"));
        yield return Wait.Seconds(0.6f);
        bird.DoScale(0.3f, 0.5f).SetEase(Ease.Linear);
        var icon = IconOf(ObjectiveRow.Birds);
        if (icon == null)
        {
            Destroy(bird, 0.5f);
            yield break;
        }

        var end = icon.Position with { Z = bird.Position.Z };
        GoalFlights.SendToGoal(bird, icon, new FlightWay([bird.Position, end], 0.5f, Ease.Linear), CollectBird);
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
        var isAtBoss = Board.Boss.IsSeen && !Board.BossHealing.IsHealedInMove;
        if (isAtBoss)
            Board.Boss.ShowHit("mole_hit", LevelScreen.Instance!.TopPanel);
        else
            GoalArrivals.ShowArrival(arrival);
        Destroy(arrival.FlyingCopy);
    }
}
