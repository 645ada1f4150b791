using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The cake of an opened locker jumps up and flies to its goal (<see cref="LockerCakes"/>). Of several at once, each
/// starts a little later.
/// </summary>
public sealed class LockerCakeFlight : BoardThing
{
    /// <summary>Of many flying cakes in a move, only so many are heard.</summary>
    private const int MostHeardInMove = 3;

    [PerMove]
    private int sentInMove;

    internal void Send(SceneObject cake, Cell cell)
    {
        // Without a place to fly to, the cake goes with its piece.
        if (IconOf(OrderId.LockerCake) is not { } icon)
            return;
        cake.SetParent(Object);
        cake.SetLayer(FlightLayer, withChildren: true);
        cake.Name = "flying cake";
        cake.Position = cell.Tile.Position - new Vector3(0, 0, 3);
        sentInMove++;
        if (sentInMove <= MostHeardInMove)
            PlaySound(BoardClips.Instance.LockerCakeCollect);

        const float jumpTime = 0.2f;
        cake.DoMoveY(cake.Position.Y + 0.3f, jumpTime).SetEase(Ease.OutSine);
        cake.DoScale(1.3f, jumpTime).SetEase(Ease.OutSine).OnComplete(() => FlyToGoal(cake, icon));
    }

    private void FlyToGoal(SceneObject cake, SceneObject icon)
    {
        const float time = 0.7f,
            betweenFlights = 0.05f,
            betweenShrinkings = 0.02f;
        var place = Board.DepartureQueue.TakePlace();
        cake.DoScale(1, time).SetDelay(place * betweenShrinkings).SetEase(Ease.Linear);
        cake.DoPath(GoalPaths.OfCake(icon, cake.Position), time)
            .SetDelay(place * betweenFlights)
            .SetEase(Ease.OutSine)
            .OnComplete(() => CollectCake(new FlightArrival(cake, icon)));
    }

    private void CollectCake(FlightArrival arrival)
    {
        GoalArrivals.ShowArrival(arrival, "grow");
        Destroy(arrival.FlyingCopy);
    }
}
