namespace Pelloria.Engine;

/// <summary>Waves that swing between -1 and 1. Their phase counts whole turns, and goes from 0 to 1 in each.</summary>
internal static class WaveForms
{
    /// <summary>A close enough sine, for any phase.</summary>
    internal static float Sine(float phase)
    {
        phase -= MathF.Floor(phase + 0.5f);
        // A parabola for each half of the turn, which a second one bends into shape.
        var rough = phase * (8 - 16 * MathF.Abs(phase));
        return rough * (0.775f + 0.225f * MathF.Abs(rough));
    }

    internal static float Triangle(float phase) => 1 - 4 * MathF.Abs(phase - 0.5f);

    /// <summary>A sine whose hills are nearly flat.</summary>
    internal static float SoftSquare(float phase)
    {
        var sine = Sine(phase);
        return sine / MathF.Sqrt(sine * sine + 0.04f);
    }

    /// <param name="step">Turns from one sample to the next.</param>
    internal static float Saw(float phase, float step)
    {
        var value = 2 * phase - 1;
        // A jump between two samples would be heard as false tones. The sample before it and the one after it are
        // rounded off instead (PolyBLEP).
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
}
