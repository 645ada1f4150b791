/*
 * Moves its object from one point to another in TimeToTravel seconds, adding a sideways bend to
 * the straight line. StartAnimation stores the ends and starts MoveToPosition, which places the
 * object once a frame; OnFrame compares successive places to turn it along its way. The component
 * destroys itself when it is disabled.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Carries something over the map along a line that is bent sideways.</summary>
public sealed class MapFlight : Component
{
    private const int Heart = 500, Small = 501;

    public Vector3 From, To, StartPosition, EndPosition;
    public Vector3 Bending = new(0, -1, 0);
    public float TimeToTravel = 0.8f;

    /// <summary>The object points where it flies.</summary>
    public bool PointsAhead;

    private float oldX, oldY;

    public void StartAnimation(Vector3 start, Vector3 end, int tag)
    {
        (oldX, oldY) = (Object.Position.X, Object.Position.Y);
        (From, To) = (start, end);
        StartRoutine(MoveToPosition(tag));
    }

    private IEnumerator<Wait> MoveToPosition(int tag)
    {
        yield return Wait.Frame;
        (StartPosition, EndPosition) = (From, To);
        var isWide = OrientationDetector.IsLandscape;
        Bending = new Vector3(tag switch { Heart => isWide ? -2 : -0.5f, Small => isWide ? -4 : -1.5f, _ => isWide ? -5 : -3 }, 0, 0);
        for (var time = 0f; time < TimeToTravel; time += Clock.Step)
        {
            var share = time / TimeToTravel;
            // The sine is 0 at the start and 1 halfway, so a bend of -4 carries the object 4 to
            // the left at half time.
            Object.Position = Vector3.Lerp(StartPosition, EndPosition, share) + Bending * MathF.Sin(MathF.PI * share);
            yield return Wait.Frame;
            if (tag is not (Heart or Small)) PointsAhead = true;
        }
    }

    protected override void OnFrame()
    {
        var place = Object.Position;
        // Moving straight up gives 90 degrees, and 90 less is 0: an unturned picture counts as
        // pointing up.
        if (PointsAhead) Object.Angle = MathF.Atan2(place.Y - oldY, place.X - oldX) * 180 / MathF.PI - 90;
        (oldX, oldY) = (place.X, place.Y);
    }

    protected override void OnDisable() => Destroy(this);
}
