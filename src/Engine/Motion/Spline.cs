using System.Numerics;

namespace Pelloria.Engine;

/// <summary>A smooth way through points (Catmull-Rom), travelled at even speed.</summary>
public sealed class Spline
{
    private const int Resolution = 10;

    private readonly Vector3[] points;
    private readonly float[] distances;

    public Spline(params ReadOnlySpan<Vector3> points)
    {
        if (points.Length == 0) throw new ArgumentException("A way needs at least one point", nameof(points));
        this.points = points.ToArray();
        distances = new float[(points.Length - 1) * Resolution + 1];
        var last = points[0];
        for (var i = 1; i < distances.Length; i++)
        {
            var next = Raw((float)i / Resolution);
            distances[i] = distances[i - 1] + Vector3.Distance(last, next);
            last = next;
        }
    }

    public float Length => distances[^1];

    /// <summary>The point at a share of the length, 0 to 1; eases may ask for a little beyond the ends.</summary>
    public Vector3 At(float share)
    {
        if (points.Length == 1 || Length <= 0) return points[^1];
        if (share <= 0) return points[0] + (Raw(1f / Resolution) - points[0]) * (share * Length / Math.Max(distances[1], 1e-6f));
        if (share >= 1) return points[^1] + (points[^1] - Raw(points.Length - 1 - 1f / Resolution))
            * ((share - 1) * Length / Math.Max(Length - distances[^2], 1e-6f));
        var wanted = share * Length;
        var index = Array.BinarySearch(distances, wanted);
        if (index >= 0) return Raw((float)index / Resolution);
        index = ~index;
        var step = distances[index] - distances[index - 1];
        return Raw((index - 1 + (step > 0 ? (wanted - distances[index - 1]) / step : 0)) / Resolution);
    }

    /// <summary>The point at a place counted in points: 1.5 lies between the second and the third.</summary>
    private Vector3 Raw(float place)
    {
        var i = Math.Clamp((int)place, 0, Math.Max(points.Length - 2, 0));
        var t = place - i;
        var b = points[i];
        var c = points[Math.Min(i + 1, points.Length - 1)];
        var a = i > 0 ? points[i - 1] : b * 2 - c;
        var d = i + 2 < points.Length ? points[i + 2] : c * 2 - b;
        return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));
    }
}
