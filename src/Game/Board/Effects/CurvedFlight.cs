using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Flies its object from one place to another along a bent path in a fixed time. Each kind of flight differs in its
/// bend, in whether the object points where it flies, and in what happens when it arrives: see
/// <see cref="BossHitFlight"/>.
/// </summary>
/// <param name="bendX">
/// How far the path goes aside in its middle. Chance picks a number between the two for each flight.
/// </param>
/// <param name="bendY">The same upwards.</param>
/// <param name="angleToPath">The object points where it flies, turned by so many degrees; none does not turn.</param>
public abstract class CurvedFlight(
    float seconds,
    (float Least, float Most) bendX = default,
    (float Least, float Most) bendY = default,
    float? angleToPath = null
) : Component
{
    public float TimeToTravel = seconds;

    protected Vector3 From { get; private set; }
    protected Vector3 To { get; set; }

    /// <summary>Where the object was in the frame before. It points from there to where it is.</summary>
    private Vector2 placeBefore;

    private Vector2 Place => new(Object.Position.X, Object.Position.Y);

    public void StartAnimation(Vector3 start, Vector3 end)
    {
        placeBefore = Place;
        (From, To) = (start, end);
        StartRoutine(WaitAndFly());
    }

    protected virtual IEnumerator<Wait> WaitAndFly()
    {
        yield return Wait.Seconds(DelayBeforeFlight);
        yield return StartRoutine(Fly());
    }

    protected IEnumerator<Wait> Fly()
    {
        var arc = FlightArc.InsideWindow(PickBend(), From, To);
        var start = Clock.GameTime;
        while (Clock.GameTime < start + TimeToTravel)
        {
            var share = (float)(Clock.GameTime - start) / TimeToTravel;
            Object.Position = Vector3.Lerp(From, To, share) + arc.At(share);
            OnProgress(share);
            yield return Wait.Frame;
        }

        yield return StartRoutine(Arrive());
    }

    // ---- What some kinds of flight change ----

    /// <summary>Seconds before it moves; at least one frame.</summary>
    protected virtual float DelayBeforeFlight => 0;

    protected virtual Vector2 PickBend() =>
        new(Chance.Range(bendX.Least, bendX.Most), Chance.Range(bendY.Least, bendY.Most));

    /// <summary>What changes with the share of the way besides the place.</summary>
    protected virtual void OnProgress(float progress) { }

    protected virtual IEnumerator<Wait> Arrive()
    {
        yield break;
    }

    /// <summary>
    /// The flight is removed as its object is hidden, so that whoever uses a pooled object next finds it clean.
    /// </summary>
    protected virtual bool IsRemovedWhenHidden => true;

    // ---- What they share ----

    /// <summary>The length that a distance on the board has now: the board is smaller in some windows.</summary>
    protected static float ScaleToBoard(float distance) => distance * ParticleSpawner.ParticlePoolRoot.WorldScale.X;

    /// <summary>To be called on arrival. Particles that were left on the way fade out by themselves.</summary>
    protected void StopTrail()
    {
        foreach (var fire in Object.GetAllInChildren<ParticleView>())
            fire.Extinguish();
    }

    // ---- The object, and its end ----

    protected override void OnFrame()
    {
        // Before it sets out, rounding may move it a hair, in any direction.
        const float shortestStep = 0.001f;
        if (angleToPath is null)
            return;
        var step = Place - placeBefore;
        placeBefore = Place;
        if (step.Length() > shortestStep)
            Object.Angle = float.RadiansToDegrees(MathF.Atan2(step.Y, step.X)) + angleToPath.Value;
    }

    protected override void OnDisable()
    {
        if (IsRemovedWhenHidden)
            Destroy(this);
    }
}
