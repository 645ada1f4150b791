using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A small sweet on its way into a jar. It swells on the way and shrinks towards the end.</summary>
public sealed class JarFlight() : CurvedFlight(seconds: FlightTime)
{
    internal const float FlightTime = 0.5f;

    /// <summary>Seconds before it sets out.</summary>
    public float Delay;

    /// <summary>Flights that take fewer seconds are quick.</summary>
    private const float QuickFlight = 0.3f;

    private FlightArrival? carried;

    protected override bool IsRemovedWhenHidden => false;
    protected override float DelayBeforeFlight => Delay;

    public void StartAnimation(Vector3 start, Vector3 end, FlightArrival arrival)
    {
        carried = arrival;
        StartAnimation(start, end with { Z = 0 });
    }

    protected override Vector2 PickBend()
    {
        var aside = Chance.Range(0, 0.6f);
        // Quick flights rise higher.
        var up = TimeToTravel < QuickFlight ? Chance.Range(0.6f, 1.2f) : Chance.Range(0.3f, 0.8f);
        return new Vector2(From.X > To.X ? aside : -aside, up);
    }

    protected override void OnProgress(float progress)
    {
        const float lastScale = 0.4f,
            swelling = 0.4f;
        var scale = float.Lerp(1, lastScale, progress) + swelling * MathF.Sin(progress * MathF.PI);
        Object.LocalScale = new Vector3(scale, scale, 1);
    }

    protected override IEnumerator<Wait> Arrive()
    {
        if (Board.Instance != null && carried is not null)
            Board.Instance.HoneyJarFlights.Land(carried);
        yield break;
    }
}
