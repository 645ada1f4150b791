using System.Globalization;
using System.Numerics;

namespace Pelloria.Engine;

/// <summary>What a track changes of a part.</summary>
internal enum TrackKind
{
    /// <summary>Its place, counted from where it rests.</summary>
    At,

    /// <summary>Its angle, counted in the same way.</summary>
    Angle,

    /// <summary>A factor to its resting scale.</summary>
    Scale,

    /// <summary>A factor to its resting opacity.</summary>
    Alpha,

    /// <summary>Its picture.</summary>
    Sprite,
}

/// <summary>How one value of one part changes in a clip.</summary>
internal sealed class ClipTrack
{
    /// <summary>The part that is the animated object itself.</summary>
    internal const string WholeObject = ".";

    /// <summary>How long the last picture of a series stays, if the clip has no time of its own.</summary>
    private const float FrameTime = 1 / 12f;

    /// <summary>Sums of frame times fall a little short of round numbers.</summary>
    private const float Tolerance = 1e-4f;

    /// <summary>The numbers of the track. One that has a single number for both directions has no y.</summary>
    private readonly Curve? x;
    private readonly Curve? y;

    /// <summary>The pictures of a track of <see cref="TrackKind.Sprite"/>, and when each is first seen.</summary>
    private readonly float[] times = [];

    private ClipTrack(string part, TrackKind kind, Curve x, Curve? y)
    {
        Part = part;
        Kind = kind;
        this.x = x;
        this.y = y;
    }

    internal ClipTrack(string part, float[] times, string[] sprites)
    {
        Part = part;
        Kind = TrackKind.Sprite;
        this.times = times;
        Sprites = sprites;
    }

    /// <summary>Path below the animated object, or <see cref="WholeObject"/>.</summary>
    internal string Part { get; }

    internal TrackKind Kind { get; }

    internal string[] Sprites { get; } = [];

    /// <summary>Seconds until nothing changes any more.</summary>
    internal float Length => x?.End ?? times[^1] + FrameTime;

    internal string SpriteAt(float time)
    {
        var i = times.Length - 1;
        while (i > 0 && times[i] > time + Tolerance)
            i--;
        return Sprites[i];
    }

    /// <summary>Offset of a place or angle, factor of a scale or opacity.</summary>
    internal Vector2 At(float time)
    {
        var value = x!.At(time);
        return new Vector2(value, y?.At(time) ?? value);
    }

    /// <param name="keys">Time and value each: "0.5:1.2", "0.5:3,4" for a place, "0.5:star" for a picture.</param>
    /// <returns>None if a key is not understood.</returns>
    internal static ClipTrack? Read(string part, TrackKind kind, string[] keys)
    {
        var times = new float[keys.Length];
        var texts = new string[keys.Length];
        for (var i = 0; i < keys.Length; i++)
        {
            var colon = keys[i].IndexOf(':');
            if (colon < 0 || !TryNumber(keys[i][..colon], out times[i]))
                return null;
            texts[i] = keys[i][(colon + 1)..];
        }

        return kind == TrackKind.Sprite ? new ClipTrack(part, times, texts) : ReadNumbers(part, kind, times, texts);
    }

    private static ClipTrack? ReadNumbers(string part, TrackKind kind, float[] times, string[] texts)
    {
        var x = new (float Time, float Value)[times.Length];
        var y = new (float Time, float Value)[times.Length];
        for (var i = 0; i < times.Length; i++)
        {
            var numbers = texts[i].Split(',');
            if (!TryNumber(numbers[0], out var first))
                return null;
            var second = first;
            if (numbers.Length > 1 && !TryNumber(numbers[1], out second))
                return null;
            x[i] = (times[i], first);
            y[i] = (times[i], second);
        }

        var hasBoth = Array.Exists(texts, text => text.Contains(','));
        if (kind == TrackKind.At && !hasBoth)
            return null;
        return new ClipTrack(part, kind, new Curve(x), hasBoth ? new Curve(y) : null);
    }

    internal static bool TryNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
