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

    internal static void AddEcho(ref float[] mix, SoundEcho echo)
    {
        var step = (int)(echo.Gap * SoundClip.SampleRate);
        // As many as it takes to become inaudible.
        var repeats = echo.Share <= Inaudible ? 0 : (int)MathF.Ceiling(MathF.Log(Inaudible) / MathF.Log(echo.Share));
        Array.Resize(ref mix, mix.Length + repeats * step);
        for (var i = step; i < mix.Length; i++)
            mix[i] += mix[i - step] * echo.Share;
    }

    internal static void AddReverb(ref float[] mix, SoundRoom room)
    {
        var dry = mix;
        Array.Resize(ref mix, mix.Length + (int)(room.Seconds * SoundClip.SampleRate));
        var wet = new float[mix.Length];
        foreach (var length in Combs)
            AddRepeats(dry, wet, length, room.Seconds);
        foreach (var length in Passes)
            Smear(wet, length);
        // Twice the mean of what the walls throw back.
        for (var i = 0; i < mix.Length; i++)
            mix[i] += wet[i] * room.Share / Combs.Length * 2;
    }

    /// <summary>Adds what one wall throws back, again and again (a comb filter).</summary>
    /// <param name="length">Samples from one repeat to the next.</param>
    /// <param name="seconds">Until a thousandth is left.</param>
    private static void AddRepeats(float[] dry, float[] wet, int length, float seconds)
    {
        const float softening = 0.6f;
        var line = new float[length];
        var feedback = MathF.Pow(0.001f, length / (seconds * SoundClip.SampleRate));
        var soft = 0f;
        for (var i = 0; i < wet.Length; i++)
        {
            ref var slot = ref line[i % length];
            var old = slot;
            // Walls swallow high tones first.
            soft += (old - soft) * softening;
            slot = (i < dry.Length ? dry[i] : 0) + soft * feedback;
            wet[i] += old;
        }
    }

    /// <summary>Spreads each repeat without colouring it (an allpass filter).</summary>
    /// <param name="length">In samples.</param>
    private static void Smear(float[] wet, int length)
    {
        const float spread = 0.5f;
        var line = new float[length];
        for (var i = 0; i < wet.Length; i++)
        {
            ref var slot = ref line[i % length];
            var old = slot;
            slot = wet[i] + old * spread;
            wet[i] = old - wet[i] * spread;
        }
    }
}
