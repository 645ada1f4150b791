using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Flies its object from one place to another along a bent path in a fixed time. Each kind of flight differs in its
/// bend, in whether the object points where it flies, and in what happens when it arrives.
/// </summary>
/// <param name="time">Seconds of the flight.</param>
/// <param name="bendX">How far the path goes aside in its middle, from and to.</param>
/// <param name="bendY">The same upwards.</param>
/// <param name="nose">Degrees between the way and the object's own direction; none does not turn it.</param>
public abstract class CurvedFlight(
    float time,
    (float From, float To) bendX,
    (float From, float To) bendY,
    float? nose = null
) : Component
{
    public float TimeToTravel = time;

    /// <summary>
    /// The flight is removed as its object is hidden, so that whoever uses a pooled object next finds it clean.
    /// </summary>
    protected virtual bool LeavesWithObject => true;

    /// <summary>Seconds before it moves; at least one frame.</summary>
    protected virtual float DelayBeforeFlight => 0;

    protected Vector3 From { get; private set; }
    protected Vector3 To { get; set; }

    /// <summary>Where the object was in the frame before. It points from there to where it is.</summary>
    private Vector2 last;

    public void StartAnimation(Vector3 start, Vector3 end)
    {
        last = Place;
        (From, To) = (start, end);
        StartRoutine(MoveToPosition());
    }

    protected virtual IEnumerator<Wait> MoveToPosition()
    {
        yield return Wait.Seconds(DelayBeforeFlight);
        yield return StartRoutine(Fly());
    }

    protected IEnumerator<Wait> Fly()
    {
        var (drawn, view) = (PickBend(), Stage.Current.View);
        var bend = new Vector2(
            Narrow(drawn.X, From.X, To.X, view.HalfHeight * view.Aspect),
            Narrow(drawn.Y, From.Y, To.Y, view.HalfHeight)
        );
        var start = Clock.Now;
        while (Clock.Now < start + TimeToTravel)
        {
            var share = (float)(Clock.Now - start) / TimeToTravel;
            Object.Position = Vector3.Lerp(From, To, share) + new Vector3(bend * MathF.Sin(share * MathF.PI), 0);
            OnProgress(share);
            yield return Wait.Frame;
        }

        yield return StartRoutine(Arrive());
    }

    protected virtual Vector2 PickBend() => new(Chance.Range(bendX.From, bendX.To), Chance.Range(bendY.From, bendY.To));

    /// <summary>A bend to the right, in the measure of the board, which is smaller in some windows.</summary>
    protected static Vector2 Aside(float bend) => new(bend * ParticleSpawner.ParticlePoolRoot.WorldScale.X, 0);

    /// <summary>
    /// As much of a bend as the window has room for: what flies out of it is gone for half of its way.
    /// </summary>
    /// <param name="side">From the middle of the window to its side.</param>
    private static float Narrow(float bend, float from, float to, float side)
    {
        const float halfCell = 0.2f;
        const int steps = 10;
        // Some begin or end beyond it.
        var farthest = MathF.Max(side - halfCell, MathF.Max(MathF.Abs(from), MathF.Abs(to)));
        for (var i = 1; i < steps; i++)
        {
            var share = (float)i / steps;
            var (place, swing) = (float.Lerp(from, to, share), MathF.Sin(share * MathF.PI));
            bend = Math.Clamp(bend, (-farthest - place) / swing, (farthest - place) / swing);
        }

        return bend;
    }

    /// <summary>What changes with the share of the way besides the place.</summary>
    protected virtual void OnProgress(float share) { }

    protected virtual IEnumerator<Wait> Arrive()
    {
        yield break;
    }

    /// <summary>To be called on arrival. Particles that were left on the way fade out by themselves.</summary>
    protected void ExtinguishTrail()
    {
        foreach (var fire in Object.GetAllBelow<ParticleView>())
            fire.Extinguish();
    }

    protected override void OnFrame()
    {
        if (nose is not { } degrees)
            return;
        var way = Place - last;
        last = Place;
        if (way != Vector2.Zero)
            Object.Angle = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) + degrees;
    }

    protected override void OnDisable()
    {
        if (LeavesWithObject)
            Destroy(this);
    }

    private Vector2 Place => new(Object.Position.X, Object.Position.Y);
}
