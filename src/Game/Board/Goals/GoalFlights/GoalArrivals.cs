using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What is seen and heard when something lands on the icon of its goal. <see cref="GoalFlights"/> has sent it there.
/// </summary>
public sealed class GoalArrivals : BoardPart
{
    internal const string ArrivalBurst = "objective collect1";

    /// <summary>Movements of the icon that is hit: most things let it pop, heavy ones push it.</summary>
    internal const string IconPop = "ObjAnim",
        IconHit = "cakeHitAnim";

    /// <summary>For each icon the game time at which it may show the next burst.</summary>
    private readonly Dictionary<SceneObject, double> burstEndTimes = [];

    // ---- What lands, and is gone ----

    /// <summary>
    /// The usual end of a flight: the icon answers, and what has flown there is gone. Its trail stays a moment longer.
    /// </summary>
    internal void EndFlight(FlightArrival arrival) => EndFlight(arrival, IconPop);

    /// <summary>The same for something heavy, which pushes the icon.</summary>
    internal void EndHeavyFlight(FlightArrival arrival) => EndFlight(arrival, IconHit);

    private void EndFlight(FlightArrival arrival, string trigger)
    {
        ShowArrival(arrival, trigger);
        if (arrival.FlyingCopy == null)
            return;
        foreach (var trail in arrival.FlyingCopy.Children)
        {
            trail.SetParent(Object);
            StartRoutine(RemoveTrail(trail));
        }

        Destroy(arrival.FlyingCopy);
    }

    private static IEnumerator<Wait> RemoveTrail(SceneObject trail)
    {
        const float fadeTime = 0.1f;

        yield return Wait.Seconds(fadeTime);
        ParticleSpawner.ParticlePool.Despawn(trail);
    }

    // ---- How the icon answers ----

    /// <summary>Plays a sound and animates the icon. The caller removes what has landed.</summary>
    internal void ShowArrival(FlightArrival arrival, string trigger = IconPop)
    {
        PlaySound(Board.BoardSounds.NextArrivalSound());
        PulseGoalIcon(arrival.Target, trigger);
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

    /// <summary>
    /// The end of the flight of a cake or a cone. It is gone, and the icon drops into its place, as if it were the
    /// thing that has come.
    /// </summary>
    internal IEnumerator<Wait> DropOntoGoal(FlightArrival arrival)
    {
        const float dropHeight = 0.3f,
            dropTime = 0.3f;
        Destroy(arrival.FlyingCopy);
        var icon = arrival.Target;
        if (icon == null)
            yield break;

        if (icon.Get<ImageView>() is { } image)
            image.Color = Color.White;
        var place = icon.LocalPosition;
        icon.Position += new Vector3(0, dropHeight, 0);
        icon.DoLocalMove(place, dropTime).SetEase(Ease.OutExpo);
        yield return Wait.Seconds(dropTime);
        ShowArrival(arrival, IconHit);
    }
}
