/*
 * Flies its object along a bent line, as stateStarAnim needs for its stars. startAnimation notes
 * the ends and starts MoveToPosition, which sets the place frame by frame, while OnFrame turns the
 * object by the way it made since the last frame.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Carries something over the map along a line that is bent sideways.</summary>
public sealed class SlerpTest5_1 : Component
{
    private const int Heart = 500, Small = 501;

    public Vector3 startPos, endPos, startPosition, endPosition;
    public Vector3 bending = new(0, -1, 0);
    public float timeToTravel = 0.8f;

    /// <summary>The object points where it flies.</summary>
    public bool isStartRotation;

    private float oldX, oldY;

    public void startAnimation(Vector3 sPos, Vector3 ePos, int tag)
    {
        (oldX, oldY) = (Object.Position.X, Object.Position.Y);
        (startPos, endPos) = (sPos, ePos);
        StartRoutine(MoveToPosition(tag));
    }

    private IEnumerator<Wait> MoveToPosition(int tag)
    {
        // The ends are copied only after this frame, so a change to startPos or endPos until then
        // still counts.
        yield return Wait.Frame;
        (startPosition, endPosition) = (startPos, endPos);
        var isWide = OrientationDetector.IsLandscape;
        // Overwrites any bend set before; only the tag and the window choose it. Tag 0 gives -5 in
        // a wide window and -3 in an upright one.
        bending = new Vector3(tag switch { Heart => isWide ? -2 : -0.5f, Small => isWide ? -4 : -1.5f, _ => isWide ? -5 : -3 }, 0, 0);
        for (var time = 0f; time < timeToTravel; time += Clock.Step)
        {
            var share = time / timeToTravel;
            Object.Position = Vector3.Lerp(startPosition, endPosition, share) + bending * MathF.Sin(MathF.PI * share);
            yield return Wait.Frame;
            if (tag is not (Heart or Small)) isStartRotation = true;
        }
    }

    protected override void OnFrame()
    {
        var place = Object.Position;
        if (isStartRotation) Object.Angle = MathF.Atan2(place.Y - oldY, place.X - oldX) * 180 / MathF.PI - 90;
        (oldX, oldY) = (place.X, place.Y);
    }

    protected override void OnDisable() => Destroy(this);
}
