namespace Pelloria.Engine;

/// <summary>
/// Makes every stroke of every voice of every note, equal ones only once, and adds them up.
/// </summary>
/// <param name="take">
/// The version of the clip. Others than 0 are like a hand that strikes again: other noise, and all voices but the first
/// a little softer, louder or later. The notes stay.
/// </param>
internal sealed class VoiceMixer(int take)
{
    /// <summary>Number of the note at which instruments sound that have no pitch: C5.</summary>
    private const int DefaultNote = 72;

    /// <summary>By how much a hand that strikes again may differ: factors to the volume, and seconds.</summary>
    private const float Softest = 0.75f,
        Loudest = 1.25f,
        Latest = 0.006f;

    private readonly Random variation = new(take);

    /// <summary>The samples that have been made so far. Equal strokes share them.</summary>
    private readonly Dictionary<StrokeSound, float[]> made = [];

    /// <summary>All that the samples of a stroke depend on, beside the take.</summary>
    private readonly record struct StrokeSound(SoundVoice Voice, float Pitch, float PitchRatio, float NoteLength);

    /// <summary>One sound of one voice, at its time in the clip.</summary>
    /// <param name="Start">Samples from the beginning of the clip.</param>
    private readonly record struct Stroke(float[] Samples, int Start, float Volume)
    {
        internal int End => Start + Samples.Length;
    }

    /// <param name="longest">Seconds. Strokes that would ring on past them are left out.</param>
    internal float[] Mix(IEnumerable<SoundNote> notes, float longest)
    {
        List<Stroke> strokes = [];
        foreach (var note in notes)
            foreach (var voice in note.Instrument)
                AddStrokes(note, voice, strokes);
        strokes.RemoveAll(stroke => stroke.End >= longest * SoundClip.SampleRate);

        var mix = new float[strokes.Select(stroke => stroke.End).Append(1).Max()];
        foreach (var (samples, start, volume) in strokes)
        {
            var into = mix.AsSpan(start, samples.Length);
            for (var i = 0; i < samples.Length; i++)
                into[i] += samples[i] * volume;
        }

        return mix;
    }

    private void AddStrokes(SoundNote note, SoundVoice voice, List<Stroke> strokes)
    {
        var start = note.Start + voice.At;
        var volume = note.Volume;
        var isFirstVoice = ReferenceEquals(voice, note.Instrument[0]);
        if (take > 0 && !isFirstVoice)
        {
            volume *= Softest + (Loudest - Softest) * variation.NextSingle();
            start += Latest * variation.NextSingle();
        }

        for (var i = 0; i < voice.Repeat.Count; i++)
        {
            var samples = GetSamples(note, voice, Notes.Ratio(voice.Repeat.Rise * i));
            strokes.Add(new Stroke(samples, (int)((start + voice.Repeat.Gap * i) * SoundClip.SampleRate), volume));
            volume *= voice.Repeat.Fade;
        }
    }

    private float[] GetSamples(SoundNote note, SoundVoice voice, float pitchRatio)
    {
        var pitch = note.Frequency > 0 ? note.Frequency : Notes.Frequency(DefaultNote);
        // Only voices that are held sound longer in longer notes.
        var length = voice.Sustain > 0 ? note.Length : 0;
        var sound = new StrokeSound(voice, pitch, pitchRatio, length);
        if (!made.TryGetValue(sound, out var samples))
            made[sound] = samples = new VoiceRenderer(voice, pitch, pitchRatio, length, take).Render();
        return samples;
    }
}
