namespace Pelloria.Engine;

/// <summary>Makes the samples of one voice for one note: wave, filters, envelope.</summary>
internal sealed class VoiceRenderer
{
    // Curves are read once for so many samples and run straight in between.
    private const int Block = 32;
    private const float Rate = SoundClip.Rate;

    /// <summary>
    /// The natural logarithm of a thousand: what dies away has a thousandth of its height left at its end, and is not
    /// heard by then.
    /// </summary>
    private const float Decay = 6.9f;

    /// <summary>
    /// No wave may swing faster, as a share of the samples in a second: it would sound like a lower one.
    /// </summary>
    private const float HighestPitch = 0.45f;

    private readonly SoundVoice voice;

    /// <summary>Frequency of the note that is played.</summary>
    private readonly float note;
    private readonly float pitchRatio;

    /// <summary>Seconds for which the note is played, and until it has died away.</summary>
    private readonly float held;
    private readonly float length;
    private readonly float[] samples;
    private readonly uint take;

    /// <param name="pitchRatio">The frequency of this stroke, divided by that of the first one.</param>
    /// <param name="take">Another one has other noise.</param>
    internal VoiceRenderer(SoundVoice voice, float note, float pitchRatio, float noteLength, int take)
    {
        this.voice = voice;
        this.note = note;
        this.pitchRatio = pitchRatio;
        this.take = (uint)take * 0x85EBCA6Bu;
        held = noteLength > 0 ? noteLength : voice.Length;
        length = voice.Sustain > 0 ? held + voice.Release : voice.Length;
        samples = new float[Math.Max((int)(length * Rate), 1)];
    }

    internal float[] Render()
    {
        switch (voice.Wave)
        {
            case SoundWave.Noise:
                MakeNoise();
                break;
            case SoundWave.Pluck:
                MakeString();
                break;
            default:
                MakeTone(voice.Detune == 0 ? 1 : Notes.Ratio(-voice.Detune / 200));
                if (voice.Detune != 0)
                    MakeTone(Notes.Ratio(voice.Detune / 200));
                break;
        }

        if (voice.Drive > 0)
            for (var i = 0; i < samples.Length; i++)
                samples[i] = MathF.Tanh(samples[i] * (1 + voice.Drive));
        if (voice.High is { } high)
            Filter(high, Pass.High);
        if (voice.Band is { } band)
            Filter(band, Pass.Band);
        if (voice.Low is { } low)
            Filter(low, Pass.Low);
        Shape();
        return samples;
    }

    private float PitchAt(float time)
    {
        var pitch = (voice.Pitch?.At(time, length, note) ?? note) * pitchRatio;
        if (voice.Vibrato is [var depth, var speed, ..])
        {
            var there = voice.Vibrato.Length > 2 && voice.Vibrato[2] > 0 ? Math.Min(time / voice.Vibrato[2], 1) : 1;
            pitch *= Notes.Ratio(depth * there * MathF.Sin(time * speed * MathF.Tau));
        }

        return Math.Clamp(pitch, 0, Rate * HighestPitch);
    }

    // ---- Waves ----

    /// <summary>Adds a wave. A bell is a sine that a second, faster one pushes to and fro, less and less.</summary>
    /// <param name="tune">Factor to the pitch.</param>
    private void MakeTone(float tune)
    {
        // How far the two waves are, in turns.
        float phase = 0,
            second = 0;
        var steady = voice.Pitch is null or { IsSteady: true } && voice.Vibrato.Length == 0;
        var next = PitchAt(0) * tune / Rate;
        for (var from = 0; from < samples.Length; from += Block)
        {
            var to = Math.Min(from + Block, samples.Length);
            var step = next;
            if (!steady)
                next = PitchAt(to / Rate) * tune / Rate;
            var change = (next - step) / Block;
            var colour = voice.Depth * MathF.Exp(-3 * from / (length * Rate)) / MathF.Tau;
            for (var i = from; i < to; i++)
            {
                samples[i] += voice.Wave switch
                {
                    SoundWave.Triangle => 1 - 4 * MathF.Abs(phase - 0.5f),
                    SoundWave.Square => SoftSquare(phase),
                    SoundWave.Saw => Saw(phase, step),
                    SoundWave.Bell => Sine(phase + colour * Sine(second)),
                    _ => Sine(phase),
                };
                phase += step;
                if (phase >= 1)
                    phase -= 1;
                second += step * voice.Ratio;
                second -= (int)second;
                step += change;
            }
        }
    }

    /// <summary>A close enough sine of a phase that counts whole turns.</summary>
    private static float Sine(float phase)
    {
        phase -= MathF.Floor(phase + 0.5f);
        var rough = phase * (8 - 16 * MathF.Abs(phase));
        return rough * (0.775f + 0.225f * MathF.Abs(rough));
    }

    private static float SoftSquare(float phase)
    {
        var sine = Sine(phase);
        return sine / MathF.Sqrt(sine * sine + 0.04f);
    }

    private static float Saw(float phase, float step)
    {
        var value = 2 * phase - 1;
        // Rounds the jump off by what would fold back as false tones.
        if (phase < step)
        {
            var t = phase / step;
            value -= t + t - t * t - 1;
        }
        else if (phase > 1 - step)
        {
            var t = (phase - 1) / step;
            value -= t * t + t + t + 1;
        }

        return value;
    }

    private void MakeNoise()
    {
        // With a pitch the noise holds each value for a while and becomes a crunch.
        var state = 0x9E3779B9u ^ take;
        float phase = 1,
            value = 0,
            step = 1;
        for (var i = 0; i < samples.Length; i++)
        {
            if (voice.Pitch is not null && i % Block == 0)
                step = PitchAt(i / Rate) * 2 / Rate;
            phase += step;
            if (phase >= 1)
            {
                phase -= (int)phase;
                value = Random(ref state);
            }

            samples[i] = value;
        }
    }

    /// <summary>
    /// Noise goes round in a loop as long as one swing, and is smoothed each time: that sounds like a plucked string
    /// (Karplus and Strong).
    /// </summary>
    private void MakeString()
    {
        var state = 0x2545F491u ^ take;
        var period = Rate / Math.Max(PitchAt(0), 20);
        // The string loses its high tones with each round. That costs time too, so the rest of the way is shorter.
        var loss = 0.5f - 0.3f * voice.Bright;
        var whole = (int)(period - loss);
        var part = period - loss - whole;
        var keep = MathF.Pow(0.001f, period / (length * Rate));
        var (near, middle, far) = (
            keep * (1 - loss) * (1 - part),
            keep * (loss * (1 - part) + (1 - loss) * part),
            keep * loss * part
        );
        var soft = 0f;
        for (var i = 0; i < samples.Length; i++)
        {
            if (i < whole + 2)
            {
                soft += (Random(ref state) - soft) * (0.1f + 0.9f * voice.Bright);
                samples[i] = soft;
            }
            else
                samples[i] = near * samples[i - whole] + middle * samples[i - whole - 1] + far * samples[i - whole - 2];
        }
    }

    private static float Random(ref uint state)
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state / (float)int.MaxValue;
    }

    // ---- Filters and envelope ----

    private enum Pass
    {
        Low,
        High,
        Band,
    }

    /// <summary>A state variable filter: its two states make low, band and high at once.</summary>
    /// <param name="curve">The frequency from which on it takes away; it may move.</param>
    /// <param name="pass">What it leaves.</param>
    private void Filter(SoundCurve curve, Pass pass)
    {
        var damping = 2 * (1 - Math.Clamp(voice.Peak, 0, 0.97f));
        float first = 0,
            second = 0;
        for (var from = 0; from < samples.Length; from += Block)
        {
            var cut = Math.Clamp(curve.At(from / Rate, length, note * pitchRatio), 20, Rate * HighestPitch);
            var g = MathF.Tan(MathF.PI * cut / Rate);
            var a1 = 1 / (1 + g * (g + damping));
            var (a2, a3) = (g * a1, g * g * a1);
            var to = Math.Min(from + Block, samples.Length);
            for (var i = from; i < to; i++)
            {
                var input = samples[i];
                var rest = input - second;
                var band = a1 * first + a2 * rest;
                var low = second + a2 * first + a3 * rest;
                first = 2 * band - first;
                second = 2 * low - second;
                samples[i] = pass switch
                {
                    Pass.Low => low,
                    Pass.Band => band * damping,
                    _ => input - damping * band - low,
                };
            }
        }
    }

    /// <summary>Gives the voice its loudness in the course of time.</summary>
    private void Shape()
    {
        var next = LoudnessAt(0);
        for (var from = 0; from < samples.Length; from += Block)
        {
            var to = Math.Min(from + Block, samples.Length);
            var value = next;
            next = LoudnessAt(to / Rate);
            var change = (next - value) / Block;
            for (var i = from; i < to; i++)
            {
                samples[i] *= value;
                value += change;
            }
        }
    }

    private float LoudnessAt(float time)
    {
        var loudness = voice.Attack > 0 ? Math.Min(time / voice.Attack, 1) : 1;
        var since = time - voice.Attack - voice.Hold;
        if (voice.Sustain > 0)
        {
            if (since > 0)
                loudness = voice.Sustain + (1 - voice.Sustain) * MathF.Exp(-since * 12);
            if (time > held)
                loudness *= MathF.Max(0, 1 - (time - held) / voice.Release);
        }
        else if (since > 0)
        {
            var rest = Math.Max(length - voice.Attack - voice.Hold, 0.001f);
            // A string dies away by itself.
            loudness = voice.Wave == SoundWave.Pluck ? Math.Max(1 - since / rest, 0) : MathF.Exp(-Decay * since / rest);
        }

        if (voice.Volume is { } volume)
            loudness *= volume.At(time, length);
        if (voice.Tremolo is [var depth, var speed])
            loudness *= 1 - depth * (0.5f + 0.5f * MathF.Sin(time * speed * MathF.Tau));
        return loudness;
    }
}
