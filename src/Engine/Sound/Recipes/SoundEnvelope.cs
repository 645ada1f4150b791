namespace Pelloria.Engine;

/// <summary>The loudness of a voice in the course of a note.</summary>
/// <param name="noteLength">Seconds; 0 if the voice itself says how long it sounds.</param>
internal sealed class SoundEnvelope(SoundVoice voice, float noteLength)
{
    private const float Rate = SoundClip.Rate;

    /// <summary>
    /// The natural logarithm of a thousand: what dies away has a thousandth of its height left at its end, and is not
    /// heard by then.
    /// </summary>
    private const float Decay = 6.9f;

    /// <summary>How fast a voice that is held sinks from its first height to the one that it keeps.</summary>
    private const float SinkingSpeed = 12;

    private readonly float held = voice.HeldFor(noteLength);
    private readonly float length = voice.LengthFor(noteLength);

    internal void Apply(float[] samples)
    {
        var next = LoudnessAt(0);
        for (var from = 0; from < samples.Length; from += VoiceRenderer.Block)
        {
            var to = Math.Min(from + VoiceRenderer.Block, samples.Length);
            var value = next;
            next = LoudnessAt(to / Rate);
            var change = (next - value) / VoiceRenderer.Block;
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
        var sinking = time - voice.Attack - voice.Hold;
        var loudness =
            sinking > 0
                ? voice.Sustain + (1 - voice.Sustain) * MathF.Exp(-sinking * SinkingSpeed)
                : LoudnessOfAttack(time);
        if (time > held)
            loudness *= MathF.Max(0, 1 - (time - held) / voice.Release);
        return loudness;
    }

    /// <summary>Like a drum: it dies away by itself.</summary>
    private float LoudnessOfStroke(float time)
    {
        var fading = time - voice.Attack - voice.Hold;
        if (fading <= 0)
            return LoudnessOfAttack(time);
        var rest = Math.Max(length - voice.Attack - voice.Hold, 0.001f);
        // The samples of a string die away already, and only have to end.
        return voice.Wave == SoundWave.Pluck ? Math.Max(1 - fading / rest, 0) : MathF.Exp(-Decay * fading / rest);
    }

    private float LoudnessOfAttack(float time) => voice.Attack > 0 ? Math.Min(time / voice.Attack, 1) : 1;
}
