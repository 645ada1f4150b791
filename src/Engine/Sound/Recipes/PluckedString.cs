namespace Pelloria.Engine;

/// <summary>
/// The sound of a string, by the method of Karplus and Strong. Noise as long as one swing is repeated over and over,
/// and smoothed a little each time: so it turns into a tone that gets softer and duller.
/// </summary>
internal static class PluckedString
{
    private const float Rate = SoundClip.SampleRate;

    /// <summary>In Hz.</summary>
    private const float MinPitch = 20;

    /// <summary>What is left of the sound after its length.</summary>
    private const float LoudnessAtEnd = 0.001f;

    /// <param name="pitch">In Hz.</param>
    /// <param name="length">Seconds until a thousandth is left.</param>
    /// <param name="bright">0 a soft string, 1 a hard one.</param>
    internal static void Fill(float[] samples, SoundNoise noise, float pitch, float length, float bright)
    {
        // Samples of one swing.
        var period = Rate / Math.Max(pitch, MinPitch);
        var keptInSwing = MathF.Pow(LoudnessAtEnd, period / (length * Rate));

        // To be smoothed, each sample is mixed with the one before it: from a fifth of that for a hard string to half
        // for a soft one. That delays the swing by as much of a sample, so it has to be repeated earlier.
        var smoothing = 0.5f - 0.3f * bright;
        var delay = period - smoothing;

        // The delay is no whole number of samples: for 100.3 the samples 100 and 101 back are mixed, 7 to 3.
        var wholeDelay = (int)delay;
        var restOfDelay = delay - wholeDelay;

        // Both mixes together take three neighbours, each with a share of its own.
        var latestShare = keptInSwing * (1 - smoothing) * (1 - restOfDelay);
        var middleShare = keptInSwing * (smoothing * (1 - restOfDelay) + (1 - smoothing) * restOfDelay);
        var earliestShare = keptInSwing * smoothing * restOfDelay;

        // A soft string begins with a duller noise.
        var noiseSharpness = 0.1f + 0.9f * bright;
        var lastNoise = 0f;
        for (var i = 0; i < samples.Length; i++)
        {
            // The first swing is noise. After that there are three samples to be mixed, the last of them two farther
            // back.
            var repeated = i - wholeDelay;
            if (repeated >= 2)
            {
                samples[i] =
                    latestShare * samples[repeated]
                    + middleShare * samples[repeated - 1]
                    + earliestShare * samples[repeated - 2];
                continue;
            }

            lastNoise += (noise.Next() - lastNoise) * noiseSharpness;
            samples[i] = lastNoise;
        }
    }
}
