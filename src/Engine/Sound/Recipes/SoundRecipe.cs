using System.Globalization;

namespace Pelloria.Engine;

/// <summary>A note of a tune, in seconds.</summary>
internal readonly record struct SoundNote(
    List<SoundVoice> Instrument,
    float Start,
    float Length,
    float Frequency,
    float Volume
);

/// <summary>
/// A recipe file as data: instruments made of voices, and what they play. The format is described in
/// content/sounds/README.md. Damaged lines are reported and left out; the rest still sounds.
/// </summary>
public sealed class SoundRecipe
{
    /// <summary>
    /// The frequency of a note that has none: each voice sounds at the pitch that is written with it.
    /// </summary>
    internal const float OwnPitch = 0;

    /// <summary>Stands for <see cref="OwnPitch"/> among the numbers of notes.</summary>
    private const int NoNumber = -1;

    /// <summary>Words of a tune that are no notes: the note before goes on, or nothing sounds.</summary>
    private const string GoesOn = "-",
        Rest = ".";

    /// <summary>How much louder a note with "!" is, and how much softer one with "?".</summary>
    private const float Accent = 1.4f,
        Whisper = 0.6f;

    private readonly string file;
    private readonly Action<string> report;
    private readonly Func<string, SoundRecipe?> other;
    private readonly Dictionary<string, List<SoundVoice>> instruments = [];
    private readonly Dictionary<string, string> parts = [];
    private readonly List<TuneLine> lines = [];

    /// <summary>They follow each other, and then begin again.</summary>
    private readonly List<SoundChord> chords = [];
    private float chordBeats = 4;

    /// <summary>Seconds.</summary>
    private float beatLength = 0.5f;

    private SoundRecipe(string file, Action<string> report, Func<string, SoundRecipe?> other)
    {
        this.file = file;
        this.report = report;
        this.other = other;
    }

    /// <summary>Loudest point of the finished clip in decibels below full scale.</summary>
    public float Level { get; private set; } = -6;

    /// <summary>How many versions there are, for what is heard all the time.</summary>
    public int Takes { get; private set; } = 1;

    /// <summary>Share and length in seconds of the room's answer.</summary>
    public float[] Room { get; private set; } = [];

    /// <summary>Seconds apart and loudness of each repeat to the one before.</summary>
    public float[] Echo { get; private set; } = [];

    /// <summary>The end runs into the beginning, as music does.</summary>
    public bool Loop { get; private set; }

    /// <summary>Seconds of one round of the tune; 0 for a recipe without one.</summary>
    internal float RoundLength { get; private set; }

    internal List<SoundNote> Notes { get; } = [];

    internal List<SoundVoice> AllVoices => [.. instruments.Values.SelectMany(i => i)];

    /// <param name="text">What is in the file.</param>
    /// <param name="file">Its name for messages.</param>
    /// <param name="report">Hears of damaged lines.</param>
    /// <param name="other">Finds other recipes whose instruments are used.</param>
    public static SoundRecipe Parse(string text, string file, Action<string> report, Func<string, SoundRecipe?> other)
    {
        var recipe = new SoundRecipe(file, report, other);
        recipe.Read(text);
        recipe.Arrange();
        return recipe;
    }

    private void Read(string text)
    {
        var current = instruments[""] = [];
        var number = 0;
        foreach (var raw in text.Split('\n'))
        {
            number++;
            var line = WithoutComment(raw).Trim();
            if (line.Length == 0)
                continue;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            words[0] = words[0].TrimEnd(':');
            var rest = line[words[0].Length..].Trim();
            var fault = words[0] switch
            {
                "voice" => ReadVoice(words, current),
                "instrument" => words.Length == 2 ? Select(words[1]) : "an instrument has one name",
                "use" => Use(words),
                "part" => ReadPart(rest),
                "play" => ReadPlay(rest, number),
                "|" => CarryOn(rest),
                "chords" => ReadChords(rest),
                "level" => Read(words, 1, 1, v => Level = Math.Clamp(v[0], -60, 0)),
                "takes" => Read(words, 1, 1, v => Takes = Math.Clamp((int)v[0], 1, 8)),
                "tempo" => Read(words, 1, 1, v => beatLength = 60 / Math.Clamp(v[0], 10, 2000)),
                "room" => Read(words, 1, 2, v =>
                    Room = [Math.Clamp(v[0], 0, 1), v.Length > 1 ? Math.Clamp(v[1], 0.05f, 8) : 1]
                ),
                "echo" => Read(words, 1, 2, v =>
                    Echo = [Math.Clamp(v[0], 0.01f, 2), v.Length > 1 ? Math.Clamp(v[1], 0, 0.9f) : 0.4f]
                ),
                "loop" => Set(() => Loop = true),
                "with" => null,
                _ => $"unknown word \"{words[0]}\"",
            };
            if (fault is not null)
                report($"{file}:{number}: {fault}");
        }

        string? Select(string name)
        {
            if (!instruments.TryGetValue(name, out var found))
                instruments[name] = found = [];
            current = found;
            return null;
        }
    }

    private static string WithoutComment(string line)
    {
        // A # behind a letter is a sharp note.
        for (var i = 0; i < line.Length; i++)
            if (line[i] == '#' && (i == 0 || char.IsWhiteSpace(line[i - 1])))
                return line[..i];
        return line;
    }

    private static string? Set(Action set)
    {
        set();
        return null;
    }

    private static string? Read(string[] words, int least, int most, Action<float[]> set)
    {
        var values = words.Skip(1).Select(Number).ToArray();
        if (values.Length < least || values.Length > most || values.Contains(float.NaN))
            return $"\"{words[0]}\" needs {least} to {most} numbers";
        set(values);
        return null;
    }

    private static string? ReadVoice(string[] words, List<SoundVoice> into)
    {
        if (words.Length < 2 || !Enum.TryParse<SoundWave>(words[1], true, out var wave) || !Enum.IsDefined(wave))
            return $"a voice is one of {string.Join(", ", Enum.GetNames<SoundWave>()).ToLowerInvariant()}";
        var voice = new SoundVoice { Wave = wave };
        string? fault = null;
        foreach (var word in words.Skip(2))
        {
            var (name, value) = word.IndexOf('=') is var split and > 0
                ? (word[..split], word[(split + 1)..])
                : (word, "");
            fault = VoiceSettings.Set(voice, name, value) ?? fault;
        }

        into.Add(voice);
        return fault;
    }

    private string? Use(string[] words)
    {
        if (words.Length is not (2 or 4) || (words.Length == 4 && words[2] != "as"))
            return "write: use RECIPE as NAME";
        if (other(words[1]) is not { } found)
            return $"no recipe \"{words[1]}\"";
        instruments[words[^1]] = found.AllVoices;
        return null;
    }

    private string? ReadPart(string rest)
    {
        var colon = rest.IndexOf(':');
        if (colon <= 0)
            return "write: part NAME: notes";
        parts[rest[..colon].Trim()] = rest[(colon + 1)..];
        return null;
    }

    // ---- Tunes ----

    /// <summary>What one instrument plays, as it is written.</summary>
    /// <param name="Instrument">Its name; empty for the voices above all instruments.</param>
    /// <param name="Number">Of the line in the file, for messages.</param>
    private sealed record TuneLine(string Instrument, int Number)
    {
        /// <summary>Beats from one note to the next.</summary>
        internal float Step { get; init; } = 0.5f;
        internal float Volume { get; init; } = 1;

        /// <summary>Octaves by which all notes are raised.</summary>
        internal int Octave { get; init; }

        /// <summary>How long a note is played, as a share of its beats.</summary>
        internal float Hold { get; init; } = 1;
        internal List<string> Notes { get; } = [];
    }

    private string? ReadPlay(string rest, int number)
    {
        var colon = rest.IndexOf(':');
        if (colon < 0)
            return "write: play INSTRUMENT: notes";
        var head = rest[..colon].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var name = head.Length > 0 && !head[0].Contains('=') ? head[0] : "";
        var line = new TuneLine(name, number);
        if (!instruments.TryGetValue(name, out var found) || found.Count == 0)
            return $"no instrument \"{name}\" above this line";
        string? fault = null;
        foreach (var word in head.Where(w => w.Contains('=')))
        {
            var value = Number(word[(word.IndexOf('=') + 1)..]);
            if (float.IsNaN(value))
                fault = $"\"{word}\" has no number";
            else if (word.StartsWith("step=", StringComparison.Ordinal))
                line = line with { Step = Math.Clamp(value, 0.01f, 64) };
            else if (word.StartsWith("volume=", StringComparison.Ordinal))
                line = line with { Volume = value };
            else if (word.StartsWith("octave=", StringComparison.Ordinal))
                line = line with { Octave = (int)value };
            else if (word.StartsWith("hold=", StringComparison.Ordinal))
                line = line with { Hold = value };
            else
                fault = $"unknown setting \"{word}\"";
        }

        line.Notes.AddRange(Words(rest[(colon + 1)..], 0));
        lines.Add(line);
        return fault;
    }

    private string? CarryOn(string rest)
    {
        if (lines.Count == 0)
            return "there is no line to carry on";
        lines[^1].Notes.AddRange(Words(rest, 0));
        return null;
    }

    /// <summary>Splits notes at blanks and puts parts in the place of their names.</summary>
    private IEnumerable<string> Words(string text, int depth)
    {
        const int deepest = 8;
        foreach (var word in text.Split((char[])[' ', '\t', '|'], StringSplitOptions.RemoveEmptyEntries))
            if (word[0] == '[' && word[^1] == ']' && depth < deepest && parts.TryGetValue(word[1..^1], out var part))
                foreach (var inner in Words(part, depth + 1))
                    yield return inner;
            else
                yield return word;
    }

    private string? ReadChords(string rest)
    {
        if (rest.IndexOf(':') is var colon and >= 0)
        {
            var beats = rest[..colon].Trim();
            var length = beats.StartsWith("beats=", StringComparison.Ordinal) ? Number(beats[6..]) : 0;
            if (length is not (> 0 and < 1000))
                return "write: chords beats=4: C Am F G";
            chordBeats = length;
            rest = rest[(colon + 1)..];
        }

        string? fault = null;
        foreach (var word in Words(rest, 0))
            if (SoundChord.TryParse(word, out var chord))
                chords.Add(chord);
            else
                fault = $"unknown chord \"{word}\"";
        return fault;
    }

    /// <summary>
    /// Turns the written lines into notes in time. The longest line gives the length, shorter ones repeat.
    /// </summary>
    private void Arrange()
    {
        if (lines.Count == 0)
        {
            foreach (var instrument in instruments.Values.Where(i => i.Count > 0))
                Notes.Add(new SoundNote(instrument, Start: 0, Length: 0, OwnPitch, Volume: 1));
            return;
        }

        var beats = lines.Max(l => l.Notes.Count * l.Step);
        beats = Math.Max(beats, chords.Count * chordBeats);
        RoundLength = beats * beatLength;
        foreach (var line in lines)
            if (line.Notes.Count > 0 && instruments.TryGetValue(line.Instrument, out var instrument))
                Arrange(line, instrument, beats);
    }

    /// <param name="beats">Length of the whole tune; a shorter line is played again until its end.</param>
    private void Arrange(TuneLine line, List<SoundVoice> instrument, float beats)
    {
        var count = (int)MathF.Round(beats / line.Step);
        var reported = false;
        for (var i = 0; i < count; i++)
        {
            var word = line.Notes[i % line.Notes.Count];
            if (word is Rest or GoesOn)
                continue;
            var steps = 1;
            while (i + steps < count && line.Notes[(i + steps) % line.Notes.Count] == GoesOn)
                steps++;
            var volume = line.Volume;
            if (word[^1] is '!' or '?')
            {
                volume *= word[^1] == '!' ? Accent : Whisper;
                word = word[..^1];
            }

            var start = i * line.Step;
            var chord = chords.Count > 0 ? chords[(int)(start / chordBeats + 0.001f) % chords.Count] : null;
            foreach (var pitch in word.Split('+'))
            {
                if (Pitches(pitch, chord) is not { } numbers)
                {
                    if (!reported)
                        report($"{file}:{line.Number}: unknown note \"{pitch}\"");
                    reported = true;
                    continue;
                }

                foreach (var number in numbers)
                    Notes.Add(
                        new SoundNote(
                            instrument,
                            start * beatLength,
                            steps * line.Step * beatLength * line.Hold,
                            number == NoNumber ? OwnPitch : Engine.Notes.Frequency(number + line.Octave * 12),
                            volume
                        )
                    );
            }
        }
    }

    /// <summary>
    /// Reads "C5", "x" for the instrument's own pitch, "*" for the whole chord, or "2" for its second tone.
    /// </summary>
    /// <returns>The numbers of the notes; none if the word is no note.</returns>
    private static IEnumerable<int>? Pitches(string word, SoundChord? chord)
    {
        if (word == "x")
            return [NoNumber];
        if (Engine.Notes.TryNumber(word, out var number))
            return [number];
        if (chord is null)
            return null;
        if (word == "*")
            return chord.All;
        return int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out var tone) && tone is > 0 and < 30
            ? [chord.Tone(tone)]
            : null;
    }

    private static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value
            : float.NaN;
}
