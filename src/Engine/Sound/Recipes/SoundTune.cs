namespace Pelloria.Engine;

/// <summary>
/// The lines that the instruments of a recipe play together, and the chords below them. A line has a word for each of
/// its steps (<see cref="TuneWord"/>): "C5 - . 2!" is a note that lasts two steps, a rest, and a loud tone of the
/// chord.
/// </summary>
internal sealed class SoundTune
{
    internal List<TuneLine> Lines { get; } = [];

    /// <summary>They follow each other, and then begin again.</summary>
    internal List<SoundChord> Chords { get; } = [];

    internal float ChordBeats { get; set; } = 4;

    /// <summary>Seconds.</summary>
    internal float BeatLength { get; set; } = 0.5f;

    /// <summary>
    /// Gives a recipe its notes. The longest line gives the length of the tune, or all chords if they take longer.
    /// Shorter lines repeat. Without a tune each instrument sounds once.
    /// </summary>
    /// <param name="report">Hears of unknown notes and of a tune that is too long, with the number of the line.</param>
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
        if (recipe.RoundLength > Synthesizer.MaxClipLength)
        {
            var longest = Lines.MaxBy(line => line.Notes.Count * line.Step)!;
            report(longest.Number, $"the tune is longer than {Synthesizer.MaxClipLength} s, and then silent");
        }

        foreach (var line in Lines)
        {
            if (line.Notes.Count == 0 || !recipe.Instruments.TryGetValue(line.Instrument, out var instrument))
                continue;
            AddLine(line, instrument, beats, recipe.Notes, out var unknown);
            if (unknown is not null)
                report(line.Number, $"unknown note \"{unknown}\"");
        }
    }

    /// <param name="beats">Length of the whole tune.</param>
    /// <param name="unknown">The first note that is none; null if all are understood.</param>
    private void AddLine(
        TuneLine line,
        List<SoundVoice> instrument,
        float beats,
        List<SoundNote> notes,
        out string? unknown
    )
    {
        unknown = null;
        var steps = (int)MathF.Round(beats / line.Step);
        for (var step = 0; step < steps; step++)
        {
            var word = line.WordAt(step);
            if (word.IsRest || word.ContinuesNote)
                continue;
            var startBeat = step * line.Step;
            var noteBeats = CountSteps(line, step, steps) * line.Step;
            var noteSeconds = noteBeats * BeatLength * line.Hold;
            var volume = line.Volume * word.Loudness;
            var frequencies = word.FindFrequencies(ChordAt(startBeat), line.Octave, out var unknownHere);
            unknown ??= unknownHere;
            foreach (var frequency in frequencies)
                notes.Add(new SoundNote(instrument, startBeat * BeatLength, noteSeconds, frequency, volume));
        }
    }

    /// <summary>How many steps a note lasts.</summary>
    /// <param name="end">The step after the last one of the tune.</param>
    private static int CountSteps(TuneLine line, int start, int end)
    {
        var next = start + 1;
        while (next < end && line.WordAt(next).ContinuesNote)
            next++;
        return next - start;
    }

    private SoundChord? ChordAt(float beat)
    {
        // Sums of steps fall a little short of whole beats.
        const float tolerance = 0.001f;
        return Chords.Count > 0 ? Chords[(int)(beat / ChordBeats + tolerance) % Chords.Count] : null;
    }
}
