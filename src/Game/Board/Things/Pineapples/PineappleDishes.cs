using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Shows how cut <see cref="Pineapples"/> fly to their goal, each on a dish.</summary>
public sealed class PineappleDishes : BoardThing
{
    /// <summary>Each dish of a move waits a little longer than the one before, so that they don't fly as one.</summary>
    [PerMove]
    private int dishesSentInMove;

    /// <summary>The dish comes out of a slicer, swings to the right, and flies to the goal.</summary>
    internal void Serve(Cell slicer, SceneObject icon)
    {
        const float timeToAppear = 0.35f;
        var dish = Templates.Load("Prefabs/GamePlay/pineAppleDish")?.Spawn(Object);
        if (dish == null)
            return;
        var mouthOfSlicer = new Vector3(0, -0.16f, 0);
        dish.Position = (slicer.Tile.Position + mouthOfSlicer) with { Z = -1 };
        dish.LocalScale = new Vector3(0.5f);
        var way = WayTo(icon, slicer);
        dish.DoScale(1, timeToAppear).SetEase(Ease.OutBounce).OnComplete(() => Send(dish, way, icon));
    }

    private static Vector3[] WayTo(SceneObject icon, Cell slicer)
    {
        // In the right half of the board there is less room for the swing.
        const int middleColumn = 4;
        var swing = new Vector3(slicer.Column <= middleColumn ? 1 : 0.8f, 0.64f, 0);
        return [(slicer.Tile.Position + swing) with { Z = -5 }, icon.Position with { Z = FlightDepth }];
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
        PlaySound(GetSound("PineAppleSounds", "cake_goes_up"));
        Destroy(dish, 0.1f);
    }
}
