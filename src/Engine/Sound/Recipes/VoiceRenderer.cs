namespace Pelloria.Engine;

/// <summary>Makes the samples of one voice for one note: a wave, which is filtered and gets its loudness.</summary>
internal sealed class VoiceRenderer
{
    /// <summary>Curves are read once for so many samples.</summary>
    internal const int BlockSize = 32;

    private const float Rate = SoundClip.SampleRate;

    /// <summary>
    /// No wave may swing faster, as a share of the samples in a second: it would sound like a lower one.
    /// </summary>
    internal const float HighestPitch = 0.45f;

    /// <summary>
    /// Where the random numbers begin. Any others would do, but sounds would change that players know.
    /// </summary>
    private const uint PluckSeed = 0x2545F491u,
        NoiseSeed = 0x9E3779B9u;

    /// <summary>How far a bell loses its colour within its length: to e^-3, a twentieth.</summary>
    private const float BellFade = 3;

    private readonly SoundVoice voice;

    /// <summary>Frequency of the note that is played.</summary>
    private readonly float note;

    /// <summary>The frequency of this stroke, divided by that of the first one.</summary>
    private readonly float pitchRatio;

    /// <summary>Seconds until the note has died away.</summary>
    private readonly float length;
    private readonly SoundEnvelope envelope;
    private readonly SoundNoise noise;
    private readonly float[] samples;

    /// <param name="pitchRatio">The frequency of this stroke, divided by that of the first one.</param>
    /// <param name="take">Another one has other noise.</param>
    internal VoiceRenderer(SoundVoice voice, float note, float pitchRatio, float noteLength, int take)
    {
        this.voice = voice;
        this.note = note;
        this.pitchRatio = pitchRatio;
        noise = new SoundNoise(take);
        envelope = new SoundEnvelope(voice, noteLength);
        length = voice.LengthFor(noteLength);
        samples = new float[Math.Max((int)(length * Rate), 1)];
    }

    internal float[] Render()
    {
        MakeWave();
        if (voice.Drive > 0)
            for (var i = 0; i < samples.Length; i++)
                samples[i] = MathF.Tanh(samples[i] * (1 + voice.Drive));
        Filter(voice.High, SoundFilter.Pass.High);
        Filter(voice.Band, SoundFilter.Pass.Band);
        Filter(voice.Low, SoundFilter.Pass.Low);
        envelope.Apply(samples);
        return samples;
    }

    private void MakeWave()
    {
        switch (voice.Wave)
        {
            case SoundWave.Noise:
                MakeNoise();
                break;
            case SoundWave.Pluck:
                noise.Reset(PluckSeed);
                PluckedString.Fill(samples, noise, PitchAt(0), length, voice.Bright);
                break;
            default:
                AddTones();
                break;
        }
    }

    /// <summary>One tone, or two that are out of tune: one a little too low, one as much too high.</summary>
    private void AddTones()
    {
        if (voice.Detune == 0)
        {
            AddTone(pitchFactor: 1);
            return;
        }

        // The distance between the two is given in hundredths of a semitone.
        var semitones = voice.Detune / 100 / 2;
        AddTone(Notes.Ratio(-semitones));
        AddTone(Notes.Ratio(semitones));
    }

    private void Filter(SoundCurve? frequency, SoundFilter.Pass pass)
    {
        if (frequency is not null)
            new SoundFilter(voice.Peak, pass).Apply(samples, time => frequency.At(time, length, note * pitchRatio));
    }

    private float PitchAt(float time)
    {
        var pitch = (voice.Pitch?.At(time, length, note) ?? note) * pitchRatio;
        if (voice.Vibrato is { } vibrato)
        {
            var presence = vibrato.Delay > 0 ? Math.Min(time / vibrato.Delay, 1) : 1;
            pitch *= Notes.Ratio(vibrato.Depth * presence * MathF.Sin(time * vibrato.Speed * MathF.Tau));
        }

        return Math.Clamp(pitch, 0, Rate * HighestPitch);
    }

    /// <summary>Adds a wave to the samples.</summary>
    /// <param name="pitchFactor">Makes it a little higher or lower than the note.</param>
    private void AddTone(float pitchFactor)
    {
        var wave = new Oscillator(voice);
        var isSteady = voice.Pitch is null or { IsSteady: true } && voice.Vibrato is null;
        // Within a block the pitch changes evenly, up to that of the next block.
        var nextSwings = SwingsPerSample(0);
        for (var from = 0; from < samples.Length; from += BlockSize)
        {
            var to = Math.Min(from + BlockSize, samples.Length);
            var swings = nextSwings;
            if (!isSteady)
                nextSwings = SwingsPerSample(to / Rate);
            var change = (nextSwings - swings) / BlockSize;
            // The second tone of a bell gets weaker and weaker. Recipes give its depth in radians, the wave takes
            // swings.
            var bellDepth = voice.Depth * MathF.Exp(-BellFade * from / (length * Rate)) / MathF.Tau;
            for (var i = from; i < to; i++)
            {
                samples[i] += wave.Next(swings, bellDepth);
                swings += change;
            }
        }

        // A small part of one swing.
        float SwingsPerSample(float time) => PitchAt(time) * pitchFactor / Rate;
    }

    /// <summary>With a pitch, the noise holds each value for a while and becomes a crunch.</summary>
    private void MakeNoise()
    {
        noise.Reset(NoiseSeed);
        // A new value comes whenever the phase reaches 1: without a pitch at each sample.
        float phase = 1,
            value = 0,
            step = 1;
        for (var i = 0; i < samples.Length; i++)
        {
            if (voice.Pitch is not null && i % BlockSize == 0)
                // Two values make one swing.
                step = PitchAt(i / Rate) * 2 / Rate;
            phase += step;
            if (phase >= 1)
            {
                phase -= (int)phase;
                value = noise.Next();
            }

            samples[i] = value;
        }
    }
}
