using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Shows how cut <see cref="Pineapples"/> fly to their goal, each on a dish.</summary>
public sealed class PineappleDishes : ThingOnBoard
{
    /// <summary>Each dish of a move waits a little longer than the one before, so that they don't fly as one.</summary>
    [PerMove]
    private int dishesSentInMove;

    /// <summary>The dish comes out of a slicer, and flies in a bend around it.</summary>
    internal void Serve(Cell slicer, SceneObject icon)
    {
        var dish = Templates.Load("Prefabs/GamePlay/pineAppleDish")?.Spawn(Object);
        if (dish == null)
            return;
        var place = slicer.Tile.Position;
        dish.Position = new Vector3(place.X, place.Y - 0.16f, -1);
        dish.LocalScale = new Vector3(0.5f);
        const int middleColumn = 4;
        var isInLeftHalf = slicer.Column <= middleColumn;
        var aside = isInLeftHalf ? 1 : 0.8f;
        var bend = new Vector3(place.X + aside, place.Y + 0.64f, -5);
        var end = new Vector3(icon.Position.X, icon.Position.Y - 0.2f, FlightDepth);
        Vector3[] way = [bend, end];
        dish.DoScale(1, 0.35f).SetEase(Ease.OutBounce).OnComplete(() => Send(dish, way, icon));
    }

    private void Send(SceneObject dish, Vector3[] way, SceneObject icon)
    {
        const float time = 0.8f,
            betweenDishes = 0.07f;
        dishesSentInMove++;
        dish.DoScale(0.5f, time).SetEase(Ease.InSine);
        dish.DoPath(way, time)
            .SetDelay(dishesSentInMove * betweenDishes)
            .SetEase(Ease.InSine)
            .OnComplete(() => Collect(dish, icon));
    }

    private void Collect(SceneObject dish, SceneObject icon)
    {
        GoalArrivals.PulseGoalIcon(icon);
        StartClip(GetSound("PineAppleSounds", "cake_goes_up"));
        Destroy(dish, 0.1f);
    }
}
