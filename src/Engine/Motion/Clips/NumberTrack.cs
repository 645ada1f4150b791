using System.Numerics;

namespace Pelloria.Engine;

/// <summary>How the place, angle, scale or opacity of a part changes in a clip.</summary>
/// <param name="y">None if a single number counts for both directions.</param>
internal sealed class NumberTrack(string part, TrackKind kind, Curve x, Curve? y) : ClipTrack(part)
{
    internal override TrackKind Kind => kind;

    internal override float Length => x.End;

    /// <summary>Offset of a place or angle, factor of a scale or opacity.</summary>
    internal Vector2 ValueAt(float time)
    {
        var value = x.At(time);
        return new Vector2(value, y?.At(time) ?? value);
    }

    /// <returns>None if a value is no number, or if no value of a place has two numbers.</returns>
    internal static NumberTrack? Read(string part, TrackKind kind, float[] times, string[] texts)
    {
        var x = new (float Time, float Value)[times.Length];
        var y = new (float Time, float Value)[times.Length];
        for (var i = 0; i < times.Length; i++)
        {
            var numbers = texts[i].Split(',');
            if (!TryParseNumber(numbers[0], out var first))
                return null;
            var second = first;
            if (numbers.Length > 1 && !TryParseNumber(numbers[1], out second))
                return null;
            x[i] = (times[i], first);
            y[i] = (times[i], second);
        }

        var hasBoth = Array.Exists(texts, text => text.Contains(','));
        if (kind == TrackKind.At && !hasBoth)
            return null;
        return new NumberTrack(part, kind, new Curve(x), hasBoth ? new Curve(y) : null);
    }
}
