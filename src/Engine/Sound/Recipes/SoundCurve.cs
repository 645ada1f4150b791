using System.Globalization;

namespace Pelloria.Engine;

/// <summary>
/// A value that changes in time: <c>440</c>, <c>C5,C6@0.1</c>, <c>+0,+12</c>. The first point lies at the start; points
/// without a time are spread evenly over the length of the voice.
/// </summary>
public sealed class SoundCurve
{
    /// <summary>
    /// A time of -1 is spread evenly. A relative value counts in semitones from the note that is played.
    /// </summary>
    private readonly (float Time, float Value, bool Relative)[] points;

    private SoundCurve((float, float, bool)[] points) => this.points = points;

    public bool IsSteady => points.Length == 1;

    /// <summary>
    /// Value at a time. Relative points are semitones above <paramref name="note"/>, given as a frequency.
    /// </summary>
    public float At(float time, float length, float note = 0)
    {
        for (var i = 0; i < points.Length; i++)
        {
            var end = TimeOf(i, length);
            if (time > end)
                continue;
            if (i == 0)
                return ValueOf(0, note);
            var start = TimeOf(i - 1, length);
            var (from, to) = (ValueOf(i - 1, note), ValueOf(i, note));
            var share = end > start ? (time - start) / (end - start) : 1;
            // The ear hears steps of pitch as ratios.
            return note > 0 && from > 0 && to > 0 ? from * MathF.Pow(to / from, share) : from + (to - from) * share;
        }

        return ValueOf(points.Length - 1, note);
    }

    public static bool TryParse(string text, bool pitch, out SoundCurve curve)
    {
        curve = new SoundCurve([(0, 0, false)]);
        var parts = text.Split(',');
        var points = new (float, float, bool)[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            var (value, at) = parts[i].IndexOf('@') is var split and >= 0
                ? (parts[i][..split], parts[i][(split + 1)..])
                : (parts[i], null);
            var time = i == 0 ? 0f : -1f;
            if (at is not null && !Number(at, out time))
                return false;
            var relative = pitch && value.Length > 0 && value[0] is '+' or '-';
            if (!Number(value, out var number) && !(pitch && Notes.TryParse(value, out number)))
                return false;
            points[i] = (time, number, relative && pitch);
        }

        curve = new SoundCurve(points);
        return true;
    }

    private float TimeOf(int index, float length) =>
        points[index].Time >= 0 ? points[index].Time : length * index / (points.Length - 1);

    private float ValueOf(int index, float note) =>
        points[index].Relative ? note * Notes.Ratio(points[index].Value) : points[index].Value;

    private static bool Number(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);
}

/// <summary>Names and frequencies of notes: A4 is 440 Hz, C4 the middle of a piano.</summary>
public static class Notes
{
    private static readonly int[] Steps = [9, 11, 0, 2, 4, 5, 7];

    public static float Ratio(float semitones) => MathF.Pow(2, semitones / 12);

    /// <summary>Frequency of a number on which middle C is 60.</summary>
    public static float Frequency(int number) => 440 * Ratio(number - 69);

    public static bool TryParse(string text, out float frequency)
    {
        frequency = 0;
        if (!TryNumber(text, out var number))
            return false;
        frequency = Frequency(number);
        return true;
    }

    public static bool TryNumber(string text, out int number)
    {
        number = 0;
        if (!TryStep(text, out var step, out var used) || used == text.Length)
            return false;
        if (
            !int.TryParse(
                text.AsSpan(used),
                NumberStyles.AllowLeadingSign,
                CultureInfo.InvariantCulture,
                out var octave
            ) || octave is < -1 or > 9
        )
            return false;
        number = (octave + 1) * 12 + step;
        return true;
    }

    /// <summary>Reads "C", "F#" or "Bb": semitones above C.</summary>
    public static bool TryStep(string text, out int step, out int used)
    {
        (step, used) = (0, 0);
        if (text.Length == 0 || text[0] is < 'A' or > 'G')
            return false;
        step = Steps[text[0] - 'A'];
        used = 1;
        if (text.Length > 1 && text[1] is '#' or 'b')
        {
            step += text[1] == '#' ? 1 : -1;
            used = 2;
        }

        return true;
    }
}
