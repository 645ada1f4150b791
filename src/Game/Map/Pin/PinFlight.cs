using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves the player's pin along the road from one level button to another. A new way ends the old one.
/// </summary>
public sealed class PinFlight : Component
{
    /// <summary>Seconds of the way.</summary>
    internal const float WalkTime = 1.5f;

    /// <summary>Seconds before the pin sets out. By then the window of the won level has gone.</summary>
    internal const float WalkDelay = 0.4f;

    /// <summary>How far the pin hops on its way, upwards and to the right. That is hardly seen.</summary>
    private const float HopHeight = 1.5f;

    /// <summary>The pin points at a place beside a button. Its middle lies so far from there.</summary>
    private static readonly Vector3 PinMiddle = new(5, -17, 0);

    private TweenHandle? walk;

    /// <summary>
    /// From a button to the place beside it: to the left of buttons in the right half of the road, and to the right of
    /// the others.
    /// </summary>
    public Vector3 LeftPlace = new(-90, -82, 0),
        RightPlace = new(90, -82, 0);

    /// <summary>Where the pin stands when it has come to a button.</summary>
    public Vector3 PlaceBeside(SceneObject button) => EndBeside(button) + PinMiddle;

    /// <param name="target">A level button of the road.</param>
    /// <param name="isAtOnce">The pin stands there in the next frame; otherwise it hops there.</param>
    public void MoveTo(SceneObject target, bool isAtOnce)
    {
        walk?.Kill();
        var start = Object.LocalPosition - PinMiddle;
        var end = EndBeside(target);
        var (delay, time) = isAtOnce ? (0, 0) : (WalkDelay, WalkTime);
        walk = Object.DoValue(0, 1, time, MoveAlong).SetDelay(delay);

        // From 0 at the start to 1 at the end.
        void MoveAlong(float share)
        {
            var hop = HopHeight * MathF.Sin(MathF.PI * share);
            var place = Between(start, end, Math.Clamp(share, 0, 1));
            Object.LocalPosition = place + PinMiddle + new Vector3(hop, hop, 0);
        }
    }

    private Vector3 EndBeside(SceneObject button) =>
        button.LocalPosition + (button.LocalPosition.X > 0 ? LeftPlace : RightPlace);

    /// <summary>
    /// A way that begins and ends slowly: a Bézier curve of four points, of which two lie at each end.
    /// </summary>
    private static Vector3 Between(Vector3 from, Vector3 to, float share)
    {
        var rest = 1 - share;
        return rest * rest * rest * from
            + 3 * rest * rest * share * from
            + 3 * rest * share * share * to
            + share * share * share * to;
    }
}
