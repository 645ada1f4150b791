using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The water of a full tray turns into ice, which flies to the goal for trays.</summary>
public sealed class TrayIce : BoardThing
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForTray = 5000;

    /// <summary>The tray is free for sweets at once, and its ice leaves a little later.</summary>
    internal IEnumerator<Wait> Make(Cell tray)
    {
        const float untilIce = 0.5f,
            timeToFreeze = 1;
        // Jelly below the tray still has to be cleared.
        CoverPlacer.RestoreCode(tray);
        QueueFall(tray);
        AddPoints(PointsForTray);

        var isLast = Board.Trays.MarkFull(tray);
        // The player can't swap before the ice of the last tray has set out for its goal.
        using var hold = isLast ? Board.Busy.For("last tray") : null;
        yield return Wait.Seconds(untilIce);

        SpawnEffectOver(tray, "ice make", 6);
        var ice = TrayWater.Freeze(tray.Tile);
        Board.Trays.CountCollected();
        yield return Wait.Seconds(timeToFreeze);

        HideCover(tray);
        foreach (var cube in ice)
            Destroy(cube);
        SendToGoal(tray);
    }

    /// <summary>A single piece of ice flies to the goal, in place of all four.</summary>
    private void SendToGoal(Cell tray)
    {
        var goal = IconOf(ObjectiveRow.Trays);
        if (goal == null)
            goal = LevelScreen.Instance!.ObjectiveRoot;
        if (goal == null)
            return;
        var start = tray.Tile.Position with { Z = FlightDepth };
        var copy = ParticleSpawner.ParticlePool.Spawn(SweetCopies.CopyTemplate, position: start);
        if (copy == null)
            return;
        SweetCopies.Reset(copy);
        SetPicture(copy, "ice-tray");
        SweetCopies.AddTrail(copy);

        var flight = new TweenArgs
        {
            Path = GoalPaths.OfSweet(copy.Position, goal.Position),
            Speed = 10,
            Ease = Ease.OutSine,
            IgnoreTimeScale = true,
        };
        // It lands like a sweet, whose copy goes back to the spare ones.
        var landing = new FlightArrival(copy, goal);
        Tween.MoveTo(copy, flight).OnComplete(GoalFlights.MakeLanding(copy, () => Board.SweetFlights.Land(landing)));
    }
}
