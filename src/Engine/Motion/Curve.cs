using System.Globalization;

namespace Pelloria.Engine;

/// <summary>
/// A smooth line through points of time and value, for what changes as data say: eases, clips and particles. Written
/// "0:0 0.6:1.2 1:1"; before the first and after the last point it keeps their values.
/// </summary>
public sealed class Curve
{
    /// <summary>In the order of their times.</summary>
    private readonly Point[] points;

    /// <summary>How steep the curve is at each point, as value by time.</summary>
    private readonly float[] slopes;

    public Curve(params ReadOnlySpan<(float Time, float Value)> points)
    {
        if (points.Length == 0)
            throw new ArgumentException("A curve needs at least one point", nameof(points));
        var read = new Point[points.Length];
        for (var i = 0; i < points.Length; i++)
            read[i] = new Point(points[i].Time, points[i].Value);
        this.points = [.. read.OrderBy(point => point.Time)];
        slopes = new float[points.Length];
        for (var i = 0; i < slopes.Length; i++)
            slopes[i] = SlopeAt(i);
    }

    private readonly record struct Point(float Time, float Value)
    {
        /// <summary>How steep the straight way to another point is; level between points of the same time.</summary>
        internal float SlopeTo(Point other) => other.Time > Time ? (other.Value - Value) / (other.Time - Time) : 0;
    }

    /// <summary>Time of the last point.</summary>
    public float End => points[^1].Time;

    public static Curve Parse(string text) =>
        TryParse(text, out var curve)
            ? curve!
            : throw new FormatException($"\"{text}\" is no curve; expected \"0:0 0.5:1.2 1:1\"");

    public static bool TryParse(string text, out Curve? curve)
    {
        curve = null;
        List<(float, float)> points = [];
        foreach (var part in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (part.Split(':', 2) is not [var left, var right])
                return false;
            if (!TryParseNumber(left, out var time) || !TryParseNumber(right, out var value))
                return false;
            points.Add((time, value));
        }

        if (points.Count == 0)
            return false;
        curve = new Curve([.. points]);
        return true;
    }

    private static bool TryParseNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);

    public float At(float time)
    {
        if (time <= points[0].Time)
            return points[0].Value;
        if (time >= End)
            return points[^1].Value;
        var next = 1;
        while (points[next].Time < time)
            next++;
        var (from, to) = (points[next - 1], points[next]);
        var length = to.Time - from.Time;

        // The cubic curve that has these values and slopes at its ends (Hermite).
        var t = (time - from.Time) / length;
        var t2 = t * t;
        var t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * from.Value
            + (t3 - 2 * t2 + t) * length * slopes[next - 1]
            + (3 * t2 - 2 * t3) * to.Value
            + (t3 - t2) * length * slopes[next];
    }

    private float SlopeAt(int i)
    {
        if (points.Length == 1)
            return 0;
        if (i == 0)
            return points[0].SlopeTo(points[1]);
        var before = points[i - 1].SlopeTo(points[i]);
        if (i == points.Length - 1)
            return before;
        var after = points[i].SlopeTo(points[i + 1]);
        // Level at a peak or valley, so that the line never leaves the range of its points there.
        var isPeakOrValley = before * after <= 0;
        return isPeakOrValley ? 0 : 2 * before * after / (before + after);
    }
}
