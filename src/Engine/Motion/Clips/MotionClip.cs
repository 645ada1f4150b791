namespace Pelloria.Engine;

/// <summary>A method called when a clip reaches a time.</summary>
internal readonly record struct ClipEvent(float Time, string Method, object? Argument);

/// <summary>
/// A movement of an object and its parts by key frames. Places and angles count from the resting pose, scales and
/// opacities are factors to it, so one clip fits parts that stand elsewhere.
/// </summary>
public sealed class MotionClip
{
    public string Name { get; private init; } = "";

    public float Length { get; private init; }

    /// <summary>Runs without end unless the player of the clip says otherwise.</summary>
    public bool Loop { get; private init; }

    internal ClipTrack[] Tracks { get; private init; } = [];

    /// <summary>In the order of their times.</summary>
    internal ClipEvent[] Events { get; private init; } = [];

    /// <summary>A series of pictures, for clips made in code.</summary>
    public static MotionClip Frames(string name, float framesPerSecond, bool loop, params string[] sprites)
    {
        float[] times = [.. sprites.Select((_, i) => i / framesPerSecond)];
        return new MotionClip
        {
            Name = name,
            Length = sprites.Length / framesPerSecond,
            Loop = loop,
            Tracks = [new SpriteTrack(ClipTrack.WholeObject, times, sprites)],
        };
    }

    /// <summary>Moves nothing for a while.</summary>
    internal static MotionClip Pause(float seconds) => new() { Length = seconds };

    /// <summary>Reads a clip of an animation file.</summary>
    /// <example>
    /// A door that shrinks within half a second, and then calls a method:
    /// <code>
    /// clip Close time=1.2 loop
    ///   door scale 0:1 0.5:0.9
    ///   event 0.5 OnShut quickly
    /// </code>
    /// </example>
    internal static MotionClip? Read(TemplateLine line, Placeholders scope, TemplateFaults faults)
    {
        if (line.Words.Count < 2 || line.Words[1].Key is not null)
        {
            faults.Add(line, "a clip needs a name");
            return null;
        }

        var settings = new Settings();
        DataSettings.Apply(settings, line, skip: 2, scope, faults);
        List<ClipTrack> tracks = [];
        List<ClipEvent> events = [];
        foreach (var below in line.Children)
        {
            var words = below.Words.Select(word => scope.Fill(word.Value)).ToArray();
            if (words[0] == "event")
                ReadEvent(below, words, events, faults);
            else
                ReadTrack(below, words, tracks, faults);
        }

        var end = tracks.Select(track => track.Length).Concat(events.Select(call => call.Time)).DefaultIfEmpty().Max();
        return new MotionClip
        {
            Name = scope.Fill(line.Words[1].Value),
            Length = settings.Time > 0 ? settings.Time : end,
            Loop = settings.Loop,
            Tracks = [.. tracks],
            Events = [.. events.OrderBy(call => call.Time)],
        };
    }

    /// <summary>What can stand behind the name of a clip.</summary>
    private sealed class Settings
    {
        public float Time { get; set; }

        public bool Loop { get; set; }
    }

    private static void ReadTrack(TemplateLine line, string[] words, List<ClipTrack> tracks, TemplateFaults faults)
    {
        if (words.Length < 3 || !Enum.TryParse<TrackKind>(words[1], ignoreCase: true, out var kind))
            faults.Add(line, "expected a part, one of at, angle, scale, alpha, sprite, and its keys");
        else if (ClipTrack.Read(words[0], kind, words[2..]) is { } track)
            tracks.Add(track);
        else
            faults.Add(line, "the keys are not understood; expected such as \"0:0 0.5:1\"");
    }

    private static void ReadEvent(TemplateLine line, string[] words, List<ClipEvent> events, TemplateFaults faults)
    {
        if (words.Length < 3 || !ClipTrack.TryParseNumber(words[1], out var time))
        {
            faults.Add(line, "an event needs a time and a method");
            return;
        }

        object? argument = null;
        if (words.Length > 3)
            argument = ClipTrack.TryParseNumber(words[3], out var number) ? number : words[3];
        events.Add(new ClipEvent(time, words[2], argument));
    }
}
