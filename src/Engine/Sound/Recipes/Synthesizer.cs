namespace Pelloria.Engine;

/// <summary>
/// Turns a recipe into samples. The same recipe always gives the same clip. Every voice of every note is made on its
/// own, equal ones only once, then all are mixed, the room answers, and the loudest point is set to the recipe's level.
/// </summary>
public static class Synthesizer
{
    /// <summary>Seconds.</summary>
    internal const float MaxClipLength = 180;

    /// <summary>What is softer at the end of a clip, as a share of full scale, is cut off.</summary>
    private const float Silence = 0.0006f;

    /// <summary>Samples in which a clip fades out at its very end.</summary>
    private const int FadeLength = 300;

    /// <param name="take">Which of the recipe's <see cref="SoundRecipe.Takes"/>.</param>
    public static SoundClip Render(SoundRecipe recipe, int take = 0)
    {
        var mix = new VoiceMixer(take).Mix(recipe.Notes, MaxClipLength);
        if (recipe.Echo is { } echo)
            SoundSpace.AddEcho(ref mix, echo);
        if (recipe.Room is { } room)
            SoundSpace.AddReverb(ref mix, room);
        var round = (int)(recipe.RoundLength * SoundClip.SampleRate);
        if (recipe.Loop && round > 0)
            mix = Wrap(mix, round);
        return Finish(mix, recipe.Level, recipe.Loop);
    }

    /// <summary>
    /// Seconds until the notes of a clip have died away, without making it. Its echo and the answer of its room do not
    /// count.
    /// </summary>
    public static float LengthOf(SoundRecipe recipe)
    {
        if (recipe is { Loop: true, RoundLength: > 0 })
            return recipe.RoundLength;
        var end = 0f;
        foreach (var note in recipe.Notes)
            foreach (var voice in note.Instrument)
            {
                var lastStroke = (voice.Repeat.Count - 1) * voice.Repeat.Gap;
                end = Math.Max(end, note.Start + voice.At + lastStroke + voice.LengthFor(note.Length));
            }

        return Math.Min(end, MaxClipLength);
    }

    /// <summary>What rings on past the end of the round sounds at its beginning.</summary>
    private static float[] Wrap(float[] mix, int round)
    {
        var result = new float[round];
        for (var i = 0; i < mix.Length; i++)
            result[i % round] += mix[i];
        return result;
    }

    private static SoundClip Finish(float[] mix, float level, bool loop)
    {
        var loudest = 0f;
        foreach (var value in mix)
            loudest = Math.Max(loudest, Math.Abs(value));
        if (loudest <= 0 || !float.IsFinite(loudest))
            return new SoundClip(new short[1]);
        // The level is given in decibels.
        var factor = MathF.Pow(10, level / 20) / loudest;
        var length = mix.Length;
        if (!loop)
            while (length > 1 && Math.Abs(mix[length - 1]) * factor < Silence)
                length--;
        // A clip cut off above nothing would click.
        var fade = loop ? 0 : Math.Min(length, FadeLength);
        var samples = new short[length];
        for (var i = 0; i < length; i++)
        {
            var value = mix[i] * factor;
            if (length - i < fade)
                value *= (length - i) / (float)fade;
            samples[i] = (short)MathF.Round(Math.Clamp(value, -1, 1) * short.MaxValue);
        }

        return new SoundClip(samples);
    }
}
