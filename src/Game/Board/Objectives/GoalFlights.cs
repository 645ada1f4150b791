using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets collected things fly to the icon of their goal. What is collected counts at once; the flight only shows it.
/// Whoever sends something off names the method that ends the flight.
/// </summary>
public sealed class GoalFlights : PartOfBoard
{
    internal const string ArrivalBurst = "objective collect1";

    /// <summary>Movements of the icon that is hit: most things let it pop, heavy ones push it.</summary>
    internal const string IconPop = "ObjAnim",
        IconHit = "cakeHitAnim";

    /// <summary>For each icon the game time at which it may show the next burst.</summary>
    private readonly Dictionary<SceneObject, double> burstEndTimes = [];

    // ---- Setting out ----

    /// <summary>Flies something to its goal. The level is not lost while it is in the air.</summary>
    /// <param name="arrival">Ends the flight.</param>
    internal void SendToGoal(
        SceneObject flying,
        SceneObject icon,
        Vector3[] path,
        float time,
        Ease ease,
        Action<FlightArrival> arrival,
        float delay = 0
    )
    {
        PendingFlights.Add(flying);
        var landing = new FlightArrival(flying, icon);
        Tween
            .MoveTo(
                flying,
                new TweenArgs
                {
                    Path = path,
                    Time = time,
                    Delay = delay,
                    Ease = ease,
                    IgnoreTimeScale = true,
                }
            )
            .OnComplete(Landing(flying, () => arrival(landing)));
    }

    /// <returns>None if the goal shows no icon for it.</returns>
    internal SceneObject? SendSmall(SmallFlight flight)
    {
        if (Board.GoalPanel.IconOf(flight.Order) is not { } icon)
            return null;
        var small = Templates.Load("Prefabs/GamePlay/" + flight.Template)?.Spawn(Object);
        if (small == null)
            return null;
        small.Position = flight.From.Tile.Position with { Z = FlightDepth };
        var path = GoalPaths.RiseTo(icon, small.Position, flight.LandsBelow);
        SendToGoal(small, icon, path, flight.Time, Ease.Linear, flight.Land, flight.Delay);
        return small;
    }

    /// <summary>Flies straight to a target on the screen or the board, which is no goal.</summary>
    internal void FlyTo(SceneObject flying, SceneObject target, Action arrival)
    {
        var straight = new TweenArgs
        {
            X = target.Position.X,
            Y = target.Position.Y,
            Time = 0.5f,
            Ease = Ease.Linear,
        };
        Tween.MoveTo(flying, straight).OnComplete(Landing(flying, arrival));
    }

    /// <summary>Makes what a flight does at its end: it is no longer pending, and arrives.</summary>
    internal Action Landing(SceneObject flying, Action arrival) =>
        () =>
        {
            PendingFlights.Land(flying);
            // The player has left the level. What lands now must not count on the next board.
            var isBoardGone = Board == null;
            if (isBoardGone)
                SweetCopies.Return(flying);
            else
                arrival();
        };

    // ---- Arriving ----

    /// <summary>
    /// The usual end of a flight: the icon answers, and what has flown there is gone. Its trail dies away by itself.
    /// </summary>
    internal void EndFlight(FlightArrival landed) => EndFlight(landed, IconPop);

    /// <inheritdoc cref="EndFlight(FlightArrival)"/>
    /// <param name="trigger">Movement of the icon.</param>
    internal void EndFlight(FlightArrival landed, string trigger)
    {
        ShowArrival(landed, trigger);
        if (landed.FlyingCopy == null)
            return;
        foreach (var trail in landed.FlyingCopy.Children)
        {
            trail.SetParent(Object);
            StartRoutine(RemoveTrail(trail));
        }

        Destroy(landed.FlyingCopy);
    }

    private static IEnumerator<Wait> RemoveTrail(SceneObject trail)
    {
        yield return Wait.Seconds(0.1f);
        ParticleSpawner.ParticlePool.Despawn(trail);
    }

    internal void ShowArrival(FlightArrival landed, string trigger = IconPop)
    {
        StartClip(Board.BoardSounds.NextArrivalClip());
        PulseGoalIcon(landed.Target, trigger);
    }

    /// <summary>
    /// Lets the icon of a goal swell, with a burst. Whatever lands shortly after shares that burst, as many at once
    /// would hide icon and number.
    /// </summary>
    internal void PulseGoalIcon(SceneObject? icon, string trigger = IconPop)
    {
        const double burstTime = 0.3;
        if (icon == null)
            return;
        if (icon.Get<StateAnimator>() is { } animator)
            animator.SetTrigger(trigger);
        var now = Stage.Current.Time;
        if (now < burstEndTimes.GetValueOrDefault(icon))
            return;
        burstEndTimes[icon] = now + burstTime;
        var inFront = icon.Position - new Vector3(0, 0, 2);
        ParticleSpawner.ParticlePool.Spawn(ArrivalBurst, position: inFront);
    }
}
