using System.Globalization;

namespace Pelloria.Engine;

/// <summary>
/// A smooth line through points of time and value, for eases that come from data. Written "0:0 0.6:1.2 1:1";
/// before the first and after the last point it keeps their values.
/// </summary>
public sealed class Curve
{
    private readonly float[] times;
    private readonly float[] values;
    private readonly float[] slopes;

    public Curve(params ReadOnlySpan<(float Time, float Value)> points)
    {
        if (points.Length == 0)
            throw new ArgumentException("A curve needs at least one point", nameof(points));
        times = new float[points.Length];
        values = new float[points.Length];
        slopes = new float[points.Length];
        for (var i = 0; i < points.Length; i++)
            (times[i], values[i]) = points[i];
        Array.Sort(times, values);
        for (var i = 0; i < times.Length; i++)
            slopes[i] = SlopeAt(i);
    }

    /// <summary>Time of the last point.</summary>
    public float End => times[^1];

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
            var colon = part.IndexOf(':');
            if (
                colon < 0
                || !float.TryParse(
                    part.AsSpan(0, colon),
                    NumberStyles.Float,
                    CultureInfo.InvariantCulture,
                    out var time
                )
                || !float.TryParse(
                    part.AsSpan(colon + 1),
                    NumberStyles.Float,
                    CultureInfo.InvariantCulture,
                    out var value
                )
            )
                return false;
            points.Add((time, value));
        }

        if (points.Count == 0)
            return false;
        curve = new Curve([.. points]);
        return true;
    }

    public float At(float time)
    {
        if (time <= times[0])
            return values[0];
        if (time >= times[^1])
            return values[^1];
        var i = 1;
        while (times[i] < time)
            i++;
        var length = times[i] - times[i - 1];
        if (length <= 0)
            return values[i];
        var t = (time - times[i - 1]) / length;
        // The cubic curve that has these values and slopes at its ends (Hermite).
        var t2 = t * t;
        var t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * values[i - 1]
            + (t3 - 2 * t2 + t) * length * slopes[i - 1]
            + (3 * t2 - 2 * t3) * values[i]
            + (t3 - t2) * length * slopes[i];
    }

    private float SlopeAt(int i)
    {
        if (times.Length == 1)
            return 0;
        if (i == 0)
            return Slope(0, 1);
        if (i == times.Length - 1)
            return Slope(i - 1, i);
        // Level at a peak or valley, so that the line never leaves the range of its points there.
        var before = Slope(i - 1, i);
        var after = Slope(i, i + 1);
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }

    private float Slope(int from, int to) =>
        times[to] > times[from] ? (values[to] - values[from]) / (times[to] - times[from]) : 0;
}
