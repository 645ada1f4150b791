namespace Pelloria.Engine;

/// <summary>
/// The sound of a string. Noise goes round in a loop as long as one swing, and is smoothed each time (Karplus and
/// Strong).
/// </summary>
internal static class PluckedString
{
    private const float Rate = SoundClip.Rate;

    /// <summary>In Hz.</summary>
    private const float LowestPitch = 20;

    /// <param name="pitch">In Hz.</param>
    /// <param name="length">Seconds until a thousandth is left.</param>
    /// <param name="bright">0 a soft string, 1 a hard one.</param>
    internal static void Fill(float[] samples, SoundNoise noise, float pitch, float length, float bright)
    {
        var period = Rate / Math.Max(pitch, LowestPitch);
        // The string loses its high tones with each round. That costs time too, so the rest of the way is shorter.
        var loss = 0.5f - 0.3f * bright;
        var whole = (int)(period - loss);
        var part = period - loss - whole;
        // Each sample is made of three neighbours from a round before: the way is no whole number of samples.
        var keep = MathF.Pow(0.001f, period / (length * Rate));
        var near = keep * (1 - loss) * (1 - part);
        var middle = keep * (loss * (1 - part) + (1 - loss) * part);
        var far = keep * loss * part;
        var soft = 0f;
        for (var i = 0; i < samples.Length; i++)
        {
            var before = i - whole;
            if (before < 2)
            {
                soft += (noise.Next() - soft) * (0.1f + 0.9f * bright);
                samples[i] = soft;
            }
            else
                samples[i] = near * samples[before] + middle * samples[before - 1] + far * samples[before - 2];
        }
    }
}
