using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// A candy bag that has taken its last hit flies to the middle of the board, turns some sweets into specials, and flies
/// on to its goal.
/// </summary>
public sealed class CandyBagBurst : BoardThing
{
    /// <summary>In front of the pieces on the board.</summary>
    private const float FlightDepthOfBag = -5;

    /// <summary>Seconds in which the bag flies to the middle of the board.</summary>
    private const float FlightTime = 0.6f;

    /// <param name="bagCell">It stays empty until the specials are made.</param>
    internal IEnumerator<Wait> Run(Cell bagCell, SceneObject bag)
    {
        const float timeToReachMiddle = FlightTime + 0.1f,
            // bagShock.txt shows the empty bag then.
            timeOfLightning = 0.5f,
            timeToSeeSpecials = 0.5f;
        var sweets = Grid.GetPlainSweetCells();
        ShuffleList(sweets);
        List<Cell> targets = [.. sweets.Take(CandyBagLightning.Bolts)];
        FlyToMiddle(bag);
        yield return Wait.Seconds(timeToReachMiddle);

        var place = bag.Position;
        var shock = CandyBagLightning.Strike(bag, targets);
        PlaySound(BoardClips.Instance.CandyBagMakesSpecials);
        yield return Wait.Seconds(timeOfLightning);

        foreach (var cell in targets)
            StartRoutine(TurnIntoSpecial(cell, Board.CandyBags.PickSpecial(), byMove: true));
        StartRoutine(RecyclePiece(bag));
        QueueFall(bagCell);
        if (shock != null)
            EndShock(shock, place);
        yield return Wait.Seconds(timeToSeeSpecials);
    }

    /// <summary>What is left of the bag flies to its goal. Once the level is won, it only vanishes.</summary>
    private void EndShock(SceneObject shock, Vector3 place)
    {
        shock.Position = place with { Z = FlightDepthOfBag };
        if (IsWon)
            Destroy(shock, 1);
        else
            StartRoutine(SendToGoal(shock));
    }

    private void FlyToMiddle(SceneObject bag)
    {
        if (bag.Find(CandyBagFigure.Name) is { } look)
            look.Require<BoardSprite>().SortingOrder = 2;
        bag.LocalPosition = bag.LocalPosition with { Z = FlightDepthOfBag };
        bag.DoScale(1.5f, FlightTime).SetEase(Ease.Linear);
        bag.DoMove(Board.BoardCentre.AsVector2(), FlightTime).SetEase(Ease.Linear);
    }

    private IEnumerator<Wait> SendToGoal(SceneObject shock)
    {
        const float stagger = 0.1f,
            untilFlight = 0.2f;
        var icon = IconOf(OrderId.CandyBag);
        if (icon == null)
        {
            yield return Wait.Frame;
            Destroy(shock);
            yield break;
        }

        var way = GoalPaths.OfSweet(shock.Position, icon.Position);
        // Each bag makes the flight of all longer, and asks only after the wait how long it is. So bags that leave
        // together arrive together. Past the longest time, the next bag begins with the shortest.
        Board.FlightTimes.ChooseLonger(stagger, beginsAnew: true);
        yield return Wait.Seconds(untilFlight);
        if (shock == null)
            yield break;
        CandyBagLightning.Hide(shock);
        var timeOfAll = Board.FlightTimes.Latest;
        Tween.ScaleTo(
            shock,
            new TweenArgs
            {
                Scale = new Vector3(0.5f, 0.5f, 1),
                Time = timeOfAll,
                Ease = Ease.InCubic,
            }
        );
        GoalFlights.SendToGoal(shock, icon, new FlightPlan(way, timeOfAll, Ease.OutSine), GoalArrivals.EndFlight);
    }
}
