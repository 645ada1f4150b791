namespace Pelloria.Engine;

/// <summary>The loudness of a voice in the course of a note.</summary>
/// <param name="noteLength">Seconds; 0 if the voice itself says how long it sounds.</param>
internal sealed class SoundEnvelope(SoundVoice voice, float noteLength)
{
    private const float Rate = SoundClip.SampleRate;

    /// <summary>
    /// The natural logarithm of a thousand: what dies away has a thousandth of its height left at its end, and is not
    /// heard by then.
    /// </summary>
    private const float Decay = 6.9f;

    /// <summary>How fast a voice that is held sinks from its first height to the one that it keeps.</summary>
    private const float SinkingSpeed = 12;

    /// <summary>Seconds until the note is let go.</summary>
    private readonly float heldTime = voice.HeldFor(noteLength);

    /// <summary>Seconds until it has died away.</summary>
    private readonly float length = voice.LengthFor(noteLength);

    internal void Apply(float[] samples)
    {
        var next = LoudnessAt(0);
        for (var from = 0; from < samples.Length; from += VoiceRenderer.BlockSize)
        {
            var to = Math.Min(from + VoiceRenderer.BlockSize, samples.Length);
            var value = next;
            next = LoudnessAt(to / Rate);
            // The last block may be shorter, and then ends a little before it gets there. Nobody hears that.
            var change = (next - value) / VoiceRenderer.BlockSize;
            for (var i = from; i < to; i++)
            {
                samples[i] *= value;
                value += change;
            }
        }
    }

    private float LoudnessAt(float time)
    {
        var loudness = voice.Sustain > 0 ? LoudnessWhileHeld(time) : LoudnessOfStroke(time);
        if (voice.Volume is { } volume)
            loudness *= volume.At(time, length);
        if (voice.Tremolo is { } tremolo)
            loudness *= 1 - tremolo.Depth * (0.5f + 0.5f * MathF.Sin(time * tremolo.Speed * MathF.Tau));
        return loudness;
    }

    /// <summary>Like an organ: it keeps a height until the note is let go.</summary>
    private float LoudnessWhileHeld(float time)
    {
        var sinkingTime = time - voice.Attack - voice.Hold;
        var loudness =
            sinkingTime > 0
                ? voice.Sustain + (1 - voice.Sustain) * MathF.Exp(-sinkingTime * SinkingSpeed)
                : LoudnessOfAttack(time);
        if (time > heldTime)
            loudness *= MathF.Max(0, 1 - (time - heldTime) / voice.Release);
        return loudness;
    }

    /// <summary>Like a drum: it dies away by itself.</summary>
    private float LoudnessOfStroke(float time)
    {
        const float shortestFade = 0.001f;
        var fadingTime = time - voice.Attack - voice.Hold;
        if (fadingTime <= 0)
            return LoudnessOfAttack(time);
        var wholeFade = Math.Max(length - voice.Attack - voice.Hold, shortestFade);
        // The samples of a string die away already, and only have to end.
        if (voice.Wave == SoundWave.Pluck)
            return Math.Max(1 - fadingTime / wholeFade, 0);
        return MathF.Exp(-Decay * fadingTime / wholeFade);
    }

    private float LoudnessOfAttack(float time) => voice.Attack > 0 ? Math.Min(time / voice.Attack, 1) : 1;
}
