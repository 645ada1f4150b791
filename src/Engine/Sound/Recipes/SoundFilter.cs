namespace Pelloria.Engine;

/// <summary>
/// Takes high or low tones away. A state variable filter: its two states make low, band and high at once.
/// </summary>
/// <param name="ringing">How much the tones at its frequency stand out, 0 to 1.</param>
/// <param name="pass">What it leaves.</param>
internal sealed class SoundFilter(float ringing, SoundFilter.Pass pass)
{
    private const float Rate = SoundClip.SampleRate;

    /// <summary>In Hz.</summary>
    private const float MinFrequency = 20;

    /// <summary>At 1 it would ring for ever.</summary>
    private const float MaxResonance = 0.97f;

    private readonly float damping = 2 * (1 - Math.Clamp(ringing, 0, MaxResonance));

    /// <summary>What the filter keeps from one sample to the next: of the tones near its frequency.</summary>
    private float bandState;

    /// <summary>The same of the tones below it.</summary>
    private float lowState;

    internal enum Pass
    {
        Low,
        High,
        Band,
    }

    /// <param name="frequencyAt">The frequency in Hz from which on it takes away, at a time in seconds.</param>
    internal void Apply(float[] samples, Func<float, float> frequencyAt)
    {
        for (var from = 0; from < samples.Length; from += VoiceRenderer.BlockSize)
        {
            var to = Math.Min(from + VoiceRenderer.BlockSize, samples.Length);
            var frequency = Math.Clamp(frequencyAt(from / Rate), MinFrequency, Rate * VoiceRenderer.HighestPitch);
            Apply(samples.AsSpan(from, to - from), frequency);
        }
    }

    private void Apply(Span<float> samples, float frequency)
    {
        // The names that these factors have wherever state variable filters are described.
        var g = MathF.Tan(MathF.PI * frequency / Rate);
        var a1 = 1 / (1 + g * (g + damping));
        var a2 = g * a1;
        var a3 = g * g * a1;
        foreach (ref var sample in samples)
        {
            var rest = sample - lowState;
            var band = a1 * bandState + a2 * rest;
            var low = lowState + a2 * bandState + a3 * rest;
            bandState = 2 * band - bandState;
            lowState = 2 * low - lowState;
            sample = pass switch
            {
                Pass.Low => low,
                Pass.Band => band * damping,
                _ => sample - damping * band - low,
            };
        }
    }
}
