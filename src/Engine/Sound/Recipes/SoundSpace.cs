namespace Pelloria.Engine;

/// <summary>Repeats and the answer of a room, for a finished mix.</summary>
internal static class SoundSpace
{
    private const float Inaudible = 0.01f;

    /// <summary>
    /// Samples from one repeat to the next, one number for each wall. They have few common factors, so that the repeats
    /// do not add up to a tone.
    /// </summary>
    private static readonly int[] Combs = [1557, 1617, 1491, 1422, 1277, 1356];

    /// <summary>Samples by which the repeats are smeared afterwards, so that they are not heard one by one.</summary>
    private static readonly int[] Passes = [225, 556, 441];

    /// <param name="gap">Seconds between two repeats.</param>
    /// <param name="share">Loudness of each, as a share of the one before.</param>
    internal static void AddEcho(ref float[] mix, float gap, float share)
    {
        var step = (int)(gap * SoundClip.Rate);
        var repeats = share <= Inaudible ? 0 : (int)MathF.Ceiling(MathF.Log(Inaudible) / MathF.Log(share));
        Array.Resize(ref mix, mix.Length + repeats * step);
        for (var i = step; i < mix.Length; i++)
            mix[i] += mix[i - step] * share;
    }

    /// <param name="share">Loudness of the room's answer beside the sound itself.</param>
    /// <param name="seconds">Until the answer has died away.</param>
    internal static void AddReverb(ref float[] mix, float share, float seconds)
    {
        var dry = mix;
        Array.Resize(ref mix, mix.Length + (int)(seconds * SoundClip.Rate));
        var wet = new float[mix.Length];
        AddRepeats(dry, wet, seconds);
        Smear(wet);
        for (var i = 0; i < mix.Length; i++)
            mix[i] += wet[i] * share / Combs.Length * 2;
    }

    private static void AddRepeats(float[] dry, float[] wet, float seconds)
    {
        foreach (var length in Combs)
        {
            var line = new float[length];
            var feedback = MathF.Pow(0.001f, length / (seconds * SoundClip.Rate));
            var (at, soft) = (0, 0f);
            for (var i = 0; i < wet.Length; i++)
            {
                var old = line[at];
                // Walls swallow high tones first.
                soft += (old - soft) * 0.6f;
                line[at] = (i < dry.Length ? dry[i] : 0) + soft * feedback;
                wet[i] += old;
                if (++at == length)
                    at = 0;
            }
        }
    }

    private static void Smear(float[] wet)
    {
        foreach (var length in Passes)
        {
            var line = new float[length];
            var at = 0;
            for (var i = 0; i < wet.Length; i++)
            {
                var old = line[at];
                line[at] = wet[i] + old * 0.5f;
                wet[i] = old - wet[i] * 0.5f;
                if (++at == length)
                    at = 0;
            }
        }
    }
}
