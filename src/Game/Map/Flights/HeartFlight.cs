using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Carries the heart of a new life over the map to the count of lives, along a line that is bent to the left.
/// </summary>
public sealed class HeartFlight : Component
{
    internal const float FlightTime = 0.8f;

    /// <summary>How far the line goes aside in its middle, in units of the scene.</summary>
    private const float Bend = 0.5f,
        WideBend = 2;

    public void StartAnimation(Vector3 start, Vector3 end) => StartRoutine(Fly(start, end));

    private IEnumerator<Wait> Fly(Vector3 start, Vector3 end)
    {
        yield return Wait.Frame;
        var bend = new Vector3(OrientationDetector.IsLandscape ? -WideBend : -Bend, 0, 0);
        // NewLife takes the heart away as it arrives.
        for (var time = 0f; time < FlightTime; time += Clock.StepTime)
        {
            var share = time / FlightTime;
            Object.Position = Vector3.Lerp(start, end, share) + bend * MathF.Sin(MathF.PI * share);
            yield return Wait.Frame;
        }
    }

    /// <summary>The heart is used again: its next flight begins anew.</summary>
    protected override void OnDisable() => Destroy(this);
}
