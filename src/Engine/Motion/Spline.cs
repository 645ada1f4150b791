using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// A smooth way through points (centripetal Catmull-Rom). Each stretch takes time by the root of its length. So a short
/// one, such as a step back at the start, takes longer than at even speed.
/// </summary>
public sealed class Spline
{
    /// <summary>Points that are nearer to each other are one.</summary>
    private const float Nearest = 0.001f;

    /// <summary>A lower speed has no direction.</summary>
    private const float AlmostStill = 0.001f;

    private readonly Vector3[] points;

    /// <summary>When each point is reached. Has nothing to do with seconds: only its shares count.</summary>
    private readonly float[] times;

    /// <summary>The speed at each point, by the same time.</summary>
    private readonly Vector3[] speeds;

    public Spline(params ReadOnlySpan<Vector3> points)
    {
        if (points.Length == 0)
            throw new ArgumentException("A way needs at least one point", nameof(points));
        this.points = WithoutDuplicates(points);
        times = new float[this.points.Length];
        for (var i = 1; i < times.Length; i++)
            times[i] = times[i - 1] + MathF.Sqrt(Vector3.Distance(this.points[i - 1], this.points[i]));
        speeds = new Vector3[times.Length];
        for (var i = 0; i < speeds.Length; i++)
            speeds[i] = SpeedAt(i);
        Length = Measure();
    }

    public float Length { get; }

    /// <summary>The place at a share of the time, 0 to 1; eases may ask for a little beyond the ends.</summary>
    public Vector3 At(float share)
    {
        if (points.Length == 1)
            return points[0];
        var time = share * times[^1];
        if (share <= 0)
            return points[0] + speeds[0] * time;
        if (share >= 1)
            return points[^1] + speeds[^1] * (time - times[^1]);
        var next = 1;
        while (next < times.Length - 1 && times[next] < time)
            next++;
        var length = times[next] - times[next - 1];
        return Between(next - 1, (time - times[next - 1]) / length, length);
    }

    /// <summary>The points without those that lie on the one before.</summary>
    private static Vector3[] WithoutDuplicates(ReadOnlySpan<Vector3> points)
    {
        List<Vector3> apart = [points[0]];
        foreach (var point in points[1..])
        {
            // The last one counts: there the way ends.
            if (Vector3.Distance(apart[^1], point) >= Nearest)
                apart.Add(point);
            else
                apart[^1] = point;
        }

        return [.. apart];
    }

    private Vector3 SpeedAt(int i)
    {
        if (points.Length == 1)
            return Vector3.Zero;
        if (i == 0)
            return Slope(0, 1);
        if (i == points.Length - 1)
            return Slope(i - 1, i);
        // By the formula of these curves: the slopes of both sides, less the slope across them.
        var (before, after, across) = (Slope(i - 1, i), Slope(i, i + 1), Slope(i - 1, i + 1));
        var speed = before - across + after;
        return KeepMinSpeed(speed, least: Math.Min(before.Length(), after.Length()));
    }

    /// <summary>
    /// The sharper a turn, the lower is its speed: where the way goes back, the object would stand still in the air. So
    /// it gets at least the speed of the slower side, except straight back, as at the top of a jump.
    /// </summary>
    private static Vector3 KeepMinSpeed(Vector3 speed, float least)
    {
        var length = speed.Length();
        var isStraightBack = length <= AlmostStill;
        return length < least && !isStraightBack ? speed * (least / length) : speed;
    }

    private Vector3 Slope(int from, int to) => (points[to] - points[from]) / (times[to] - times[from]);

    /// <summary>
    /// The place between a point and the next one, on the cubic curve that has the right speed at both (Hermite).
    /// </summary>
    /// <param name="i">The first of the two.</param>
    /// <param name="t">Share of the time between them, 0 to 1.</param>
    /// <param name="length">That time.</param>
    private Vector3 Between(int i, float t, float length)
    {
        var (square, cube) = (t * t, t * t * t);
        return points[i] * (2 * cube - 3 * square + 1)
            + speeds[i] * ((cube - 2 * square + t) * length)
            + points[i + 1] * (3 * square - 2 * cube)
            + speeds[i + 1] * ((cube - square) * length);
    }

    /// <summary>Adds up short straight pieces.</summary>
    private float Measure()
    {
        // Between two points.
        const int steps = 10;
        var (sum, last) = (0f, points[0]);
        for (var i = 1; i < points.Length; i++)
            for (var step = 1; step <= steps; step++)
            {
                var next = Between(i - 1, (float)step / steps, times[i] - times[i - 1]);
                sum += Vector3.Distance(last, next);
                last = next;
            }

        return sum;
    }
}
