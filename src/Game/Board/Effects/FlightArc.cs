using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How far a <see cref="CurvedFlight"/> leaves the straight line between its two ends.</summary>
/// <param name="Widest">The distance in the middle of the way, aside and upwards.</param>
internal readonly record struct FlightArc(Vector2 Widest)
{
    /// <param name="progress">Of the way: 0 at its beginning, 1 at its end.</param>
    internal Vector3 At(float progress) => new(Widest * PartAt(progress), 0);

    /// <summary>How much of the bow is reached: 0 at both ends, 1 in the middle.</summary>
    private static float PartAt(float progress) => MathF.Sin(progress * MathF.PI);

    /// <summary>
    /// Makes a bow flatter where the window has no room for it: what flies out of it is gone for half of its way.
    /// </summary>
    internal static FlightArc InsideWindow(Vector2 wanted, Vector3 from, Vector3 to)
    {
        var view = Stage.Current.View;
        return new FlightArc(
            new Vector2(
                KeepInside(wanted.X, from.X, to.X, view.HalfHeight * view.Aspect),
                KeepInside(wanted.Y, from.Y, to.Y, view.HalfHeight)
            )
        );
    }

    /// <summary>Narrows the bow until nine places along the way lie inside.</summary>
    /// <param name="edge">From the middle of the window to its edge.</param>
    private static float KeepInside(float widest, float from, float to, float edge)
    {
        const float margin = 0.2f;
        const int steps = 10;

        // Some flights begin or end outside. They may go as far as that, so the straight line lies always inside.
        var farthest = MathF.Max(edge - margin, MathF.Max(MathF.Abs(from), MathF.Abs(to)));
        for (var step = 1; step < steps; step++)
        {
            var share = (float)step / steps;
            var part = PartAt(share);

            // There the flight is at straight + widest * part, which stays inside between these two limits.
            var straight = float.Lerp(from, to, share);
            var (lowest, highest) = ((-farthest - straight) / part, (farthest - straight) / part);
            widest = Math.Clamp(widest, lowest, highest);
        }

        return widest;
    }
}
