using System.Globalization;

namespace Pelloria.Engine;

/// <summary>
/// A word of a tune: what sounds in one step of a line. "C5" is a note, "x" the instrument's own pitch, "2" the second
/// tone of the present chord, and "*" all of it; "C4+E4" are two notes at once. A "!" at the end makes them loud, and a
/// "?" soft. In a step with "-" the note before goes on, and "." is a rest.
/// </summary>
/// <param name="text">Has at least one character.</param>
internal readonly struct TuneWord(string text)
{
    /// <summary>How much louder a note with "!" is, and how much softer one with "?".</summary>
    private const float Accent = 1.4f,
        Whisper = 0.6f;

    private const int MaxTone = 29;

    internal bool ContinuesNote => text == "-";

    internal bool IsRest => text == ".";

    internal float Loudness =>
        text[^1] switch
        {
            '!' => Accent,
            '?' => Whisper,
            _ => 1,
        };

    /// <summary>Finds what sounds at once.</summary>
    /// <param name="chord">The one at this step; null if the tune has no chords.</param>
    /// <param name="octave">Octaves by which all notes are raised.</param>
    /// <param name="unknown">The first part that is no note; null if all are understood.</param>
    internal List<float> FindFrequencies(SoundChord? chord, int octave, out string? unknown)
    {
        unknown = null;
        List<float> found = [];
        var notes = text[^1] is '!' or '?' ? text[..^1] : text;
        foreach (var note in notes.Split('+'))
            if (Read(note, chord, octave) is { } frequencies)
                found.AddRange(frequencies);
            else
                unknown ??= note;
        return found;
    }

    /// <returns>Several for a chord; null if it is no note.</returns>
    private static IEnumerable<float>? Read(string note, SoundChord? chord, int octave)
    {
        if (note == "x")
            return [SoundRecipe.OwnPitch];
        if (Notes.TryParseNumber(note, out var number))
            return [Raise(number)];
        if (chord is null)
            return null;
        if (note == "*")
            return chord.All.Select(Raise);
        var isTone = int.TryParse(note, NumberStyles.None, CultureInfo.InvariantCulture, out var tone);
        return isTone && tone is > 0 and <= MaxTone ? [Raise(chord.Tone(tone))] : null;

        float Raise(int noteNumber) => Notes.Frequency(noteNumber + octave * Notes.InOctave);
    }
}
