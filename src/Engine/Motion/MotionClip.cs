using System.Globalization;
using System.Numerics;

namespace Pelloria.Engine;

internal enum TrackKind
{
    At,
    Angle,
    Scale,
    Alpha,
    Sprite,
}

/// <summary>How one value of one part changes in a clip.</summary>
internal sealed class ClipTrack
{
    /// <summary>Path below the animated object; "." is the object itself.</summary>
    internal string Part { get; init; } = ".";

    internal TrackKind Kind { get; init; }

    internal Curve? X { get; init; }

    internal Curve? Y { get; init; }

    internal float[] Times { get; init; } = [];

    internal string[] Sprites { get; init; } = [];

    internal string SpriteAt(float time)
    {
        var i = Times.Length - 1;
        while (i > 0 && Times[i] > time + 1e-4f)
            i--;
        return Sprites[i];
    }

    /// <summary>Offset of a place or angle, factor of a scale or opacity.</summary>
    internal Vector2 At(float time)
    {
        var x = X!.At(time);
        return new Vector2(x, Y?.At(time) ?? x);
    }
}

/// <summary>A method called when a clip reaches a time.</summary>
internal readonly record struct ClipEvent(float Time, string Method, object? Argument);

/// <summary>
/// A movement of an object and its parts by key frames. Places and angles count from the resting pose, scales and
/// opacities are factors to it, so one clip fits parts that stand elsewhere.
/// </summary>
public sealed class MotionClip
{
    /// <summary>How long the last picture of a series stays, if the clip has no time of its own.</summary>
    private const float FrameTime = 1 / 12f;

    public string Name { get; private init; } = "";

    public float Length { get; private init; }

    /// <summary>Runs without end unless the player of the clip says otherwise.</summary>
    public bool Loop { get; private init; }

    internal ClipTrack[] Tracks { get; private init; } = [];

    internal ClipEvent[] Events { get; private init; } = [];

    /// <summary>A series of pictures, for clips made in code.</summary>
    public static MotionClip Frames(string name, float framesPerSecond, bool loop, params string[] sprites) => new()
    {
        Name = name,
        Length = sprites.Length / framesPerSecond,
        Loop = loop,
        Tracks = [new ClipTrack { Kind = TrackKind.Sprite, Sprites = sprites, Times = [.. sprites.Select((_, i) => i / framesPerSecond)] }],
    };

    /// <summary>Moves nothing for a while.</summary>
    internal static MotionClip Pause(float seconds) => new() { Length = seconds };

    /// <summary>
    /// "clip Name time=1.2 loop" with lines "part at|angle|scale|alpha|sprite 0:... 0.5:..." and "event 0.5 Method
    /// argument".
    /// </summary>
    internal static MotionClip? Read(TemplateLine line, Placeholders scope, TemplateFaults faults)
    {
        if (line.Words.Count < 2 || line.Words[1].Key is not null)
        {
            faults.Add(line, "a clip needs a name");
            return null;
        }

        var settings = new Settings();
        DataSettings.Apply(settings, line, 2, scope, faults);
        List<ClipTrack> tracks = [];
        List<ClipEvent> events = [];
        foreach (var below in line.Below)
        {
            var words = below.Words.Select(w => scope.Fill(w.Value)).ToArray();
            if (words is ["event", _, _, ..])
                ReadEvent(below, words, events, faults);
            else if (words.Length < 3 || !Enum.TryParse<TrackKind>(words[1], true, out var kind))
                faults.Add(below, "expected a part, one of at, angle, scale, alpha, sprite, and its keys");
            else if (ReadTrack(words[0], kind, words[2..]) is { } track)
                tracks.Add(track);
            else
                faults.Add(below, $"the keys are not understood; expected such as \"0:0 0.5:1\"");
        }

        var last = Math.Max(
            tracks.Select(t => t.Kind == TrackKind.Sprite ? t.Times[^1] + FrameTime : t.X!.End).DefaultIfEmpty().Max(),
            events.Select(e => e.Time).DefaultIfEmpty().Max()
        );
        return new MotionClip
        {
            Name = scope.Fill(line.Words[1].Value),
            Length = settings.Time > 0 ? settings.Time : last,
            Loop = settings.Loop,
            Tracks = [.. tracks],
            Events = [.. events.OrderBy(e => e.Time)],
        };
    }

    private sealed class Settings
    {
        public float Time { get; set; }

        public bool Loop { get; set; }
    }

    private static void ReadEvent(TemplateLine line, string[] words, List<ClipEvent> events, TemplateFaults faults)
    {
        if (!Number(words[1], out var time))
        {
            faults.Add(line, $"\"{words[1]}\" is no time");
            return;
        }

        object? argument =
            words.Length < 4 ? null
            : Number(words[3], out var number) ? number
            : words[3];
        events.Add(new ClipEvent(time, words[2], argument));
    }

    /// <param name="keys">Time and value each: "0.5:1.2", "0.5:3,4" for a place, "0.5:star" for a picture.</param>
    /// <returns>None if a key is not understood.</returns>
    private static ClipTrack? ReadTrack(string part, TrackKind kind, string[] keys)
    {
        var times = new float[keys.Length];
        var texts = new string[keys.Length];
        for (var i = 0; i < keys.Length; i++)
        {
            var colon = keys[i].IndexOf(':');
            if (colon < 0 || !Number(keys[i][..colon], out times[i]))
                return null;
            texts[i] = keys[i][(colon + 1)..];
        }

        if (kind == TrackKind.Sprite)
            return new ClipTrack
            {
                Part = part,
                Kind = kind,
                Times = times,
                Sprites = texts,
            };
        var x = new (float, float)[keys.Length];
        var y = new (float, float)[keys.Length];
        var hasBoth = false;
        for (var i = 0; i < keys.Length; i++)
        {
            var numbers = texts[i].Split(',');
            if (!Number(numbers[0], out var first))
                return null;
            var second = first;
            if (numbers.Length > 1 && !Number(numbers[1], out second))
                return null;
            hasBoth |= numbers.Length > 1;
            (x[i], y[i]) = ((times[i], first), (times[i], second));
        }

        return hasBoth || kind != TrackKind.At
            ? new ClipTrack
            {
                Part = part,
                Kind = kind,
                X = new Curve(x),
                Y = hasBoth ? new Curve(y) : null,
            }
            : null;
    }

    private static bool Number(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
