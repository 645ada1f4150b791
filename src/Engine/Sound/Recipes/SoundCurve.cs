using System.Globalization;

namespace Pelloria.Engine;

/// <summary>
/// A value that changes in time: <c>440</c>, <c>C5,C6@0.1</c>, <c>+0,+12</c>. The first point lies at the start unless
/// it has a time; points without a time are spread evenly over the length of the voice.
/// </summary>
public sealed class SoundCurve
{
    private readonly Point[] points;

    private SoundCurve(Point[] points) => this.points = points;

    /// <param name="Time">Seconds after the start; none if it is spread evenly.</param>
    /// <param name="IsRelative">The value counts in semitones from the note that is played.</param>
    private readonly record struct Point(float? Time, float Value, bool IsRelative);

    public bool IsSteady => points.Length == 1;

    /// <param name="time">Seconds after the start.</param>
    /// <param name="length">Of the voice.</param>
    /// <param name="note">The frequency of the note that is played; 0 for curves that are no pitch.</param>
    public float At(float time, float length, float note = 0)
    {
        var next = 0;
        while (next < points.Length && time > TimeOf(next, length))
            next++;
        if (next == points.Length)
            return ValueOf(next - 1, note);
        if (next == 0)
            return ValueOf(0, note);

        var (start, end) = (TimeOf(next - 1, length), TimeOf(next, length));
        var (from, to) = (ValueOf(next - 1, note), ValueOf(next, note));
        var share = (time - start) / (end - start);
        // The ear hears steps of pitch as ratios.
        var isPitch = note > 0 && from > 0 && to > 0;
        return isPitch ? from * MathF.Pow(to / from, share) : from + (to - from) * share;
    }

    /// <param name="isPitch">The values may also be notes, or relative.</param>
    public static bool TryParse(string text, bool isPitch, out SoundCurve curve)
    {
        curve = new SoundCurve([new Point(0, 0, IsRelative: false)]);
        var parts = text.Split(',');
        var points = new Point[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            if (ReadPoint(parts[i], isPitch) is not { } point)
                return false;
            var isAtStart = i == 0 && point.Time is null;
            points[i] = isAtStart ? point with { Time = 0 } : point;
        }

        curve = new SoundCurve(points);
        return true;
    }

    /// <summary>Reads "440", "C5@0.1" or "+12".</summary>
    private static Point? ReadPoint(string text, bool isPitch)
    {
        float? time = null;
        var split = text.IndexOf('@');
        if (split >= 0)
        {
            if (!TryParseNumber(text[(split + 1)..], out var seconds))
                return null;
            time = seconds;
            text = text[..split];
        }

        var isRelative = isPitch && text is ['+' or '-', ..];
        if (TryParseNumber(text, out var number) || (isPitch && Notes.TryParse(text, out number)))
            return new Point(time, number, isRelative);
        return null;
    }

    private float TimeOf(int index, float length) => points[index].Time ?? length * index / (points.Length - 1);

    private float ValueOf(int index, float note)
    {
        var point = points[index];
        return point.IsRelative ? note * Notes.Ratio(point.Value) : point.Value;
    }

    private static bool TryParseNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);
}
