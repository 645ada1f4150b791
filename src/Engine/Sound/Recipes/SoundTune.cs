using System.Globalization;

namespace Pelloria.Engine;

/// <summary>
/// The lines that the instruments of a recipe play together, and the chords below them. A line is written as words, one
/// for each step: "C5 - . 2! *?" is a note that lasts two steps, a rest, the second tone of the chord, loud, and the
/// whole chord, softly. "C4+E4" are two notes at once.
/// </summary>
internal sealed class SoundTune
{
    /// <summary>Words of a tune that are no notes: the note before goes on, or nothing sounds.</summary>
    private const string GoesOn = "-",
        Rest = ".";

    /// <summary>How much louder a note with "!" is, and how much softer one with "?".</summary>
    private const float Accent = 1.4f,
        Whisper = 0.6f;

    private const int HighestTone = 29;

    internal List<TuneLine> Lines { get; } = [];

    /// <summary>They follow each other, and then begin again.</summary>
    internal List<SoundChord> Chords { get; } = [];

    internal float ChordBeats { get; set; } = 4;

    /// <summary>Seconds.</summary>
    internal float BeatLength { get; set; } = 0.5f;

    /// <summary>
    /// Gives a recipe its notes. The longest line gives the length of the tune, shorter ones repeat. Without a tune
    /// each instrument sounds once.
    /// </summary>
    /// <param name="report">Hears of unknown notes, with the number of their line.</param>
    internal void Arrange(SoundRecipe recipe, Action<int, string> report)
    {
        if (Lines.Count == 0)
        {
            foreach (var voices in recipe.Instruments.Values.Where(voices => voices.Count > 0))
                recipe.Notes.Add(new SoundNote(voices, Start: 0, Length: 0, SoundRecipe.OwnPitch, Volume: 1));
            return;
        }

        var beats = Math.Max(Lines.Max(line => line.Notes.Count * line.Step), Chords.Count * ChordBeats);
        recipe.RoundLength = beats * BeatLength;
        foreach (var line in Lines)
        {
            if (line.Notes.Count == 0 || !recipe.Instruments.TryGetValue(line.Instrument, out var instrument))
                continue;
            var unknown = AddLine(line, instrument, beats, recipe.Notes);
            if (unknown is not null)
                report(line.Number, $"unknown note \"{unknown}\"");
        }
    }

    /// <param name="beats">Length of the whole tune.</param>
    /// <returns>The first word that is no note; none if all are understood.</returns>
    private string? AddLine(TuneLine line, List<SoundVoice> instrument, float beats, List<SoundNote> notes)
    {
        string? unknown = null;
        var steps = (int)MathF.Round(beats / line.Step);
        for (var step = 0; step < steps; step++)
        {
            var word = line.NoteAt(step);
            if (word is Rest or GoesOn)
                continue;
            var start = step * line.Step;
            var note = new SoundNote(
                instrument,
                start * BeatLength,
                Length: CountSteps(line, step, steps) * line.Step * BeatLength * line.Hold,
                Frequency: 0,
                line.Volume * LoudnessOf(word)
            );
            var pitches = word[^1] is '!' or '?' ? word[..^1] : word;
            var unknownHere = AddPitches(pitches, note, ChordAt(start), line.Octave, notes);
            unknown ??= unknownHere;
        }

        return unknown;
    }

    /// <summary>Adds a note for each pitch that sounds at once: two for "C4+E4", all of the chord for "*".</summary>
    /// <param name="note">What they have in common.</param>
    /// <returns>The first pitch that is unknown; none if all are understood.</returns>
    private static string? AddPitches(
        string pitches,
        SoundNote note,
        SoundChord? chord,
        int octave,
        List<SoundNote> notes
    )
    {
        string? unknown = null;
        foreach (var pitch in pitches.Split('+'))
            if (FindFrequencies(pitch, chord, octave) is { } frequencies)
                notes.AddRange(frequencies.Select(frequency => note with { Frequency = frequency }));
            else
                unknown ??= pitch;
        return unknown;
    }

    /// <summary>How many steps a note lasts.</summary>
    /// <param name="end">The step after the last one of the tune.</param>
    private static int CountSteps(TuneLine line, int start, int end)
    {
        var next = start + 1;
        while (next < end && line.NoteAt(next) == GoesOn)
            next++;
        return next - start;
    }

    private static float LoudnessOf(string note) =>
        note[^1] switch
        {
            '!' => Accent,
            '?' => Whisper,
            _ => 1,
        };

    private SoundChord? ChordAt(float beat)
    {
        // Sums of steps fall a little short of whole beats.
        const float tolerance = 0.001f;
        return Chords.Count > 0 ? Chords[(int)(beat / ChordBeats + tolerance) % Chords.Count] : null;
    }

    /// <summary>
    /// Reads "C5", "x" for the instrument's own pitch, "*" for the whole chord, or "2" for its second tone.
    /// </summary>
    /// <returns>None if the word is no note.</returns>
    private static IEnumerable<float>? FindFrequencies(string word, SoundChord? chord, int octave)
    {
        if (word == "x")
            return [SoundRecipe.OwnPitch];
        if (Notes.TryNumber(word, out var number))
            return [Raise(number)];
        if (chord is null)
            return null;
        if (word == "*")
            return chord.All.Select(Raise);
        var isTone = int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out var tone);
        return isTone && tone is > 0 and <= HighestTone ? [Raise(chord.Tone(tone))] : null;

        float Raise(int note) => Notes.Frequency(note + octave * Notes.InOctave);
    }
}
