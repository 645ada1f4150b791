namespace Pelloria.Engine;

/// <summary>
/// Turns a recipe into samples. The same recipe always gives the same clip. Every voice of every note is made on its
/// own, equal ones only once, then all are mixed, the room answers, and the loudest point is set to the recipe's level.
/// </summary>
public static class Synthesizer
{
    /// <summary>Seconds.</summary>
    private const float LongestClip = 180;

    /// <summary>What is softer at the end of a clip, as a share of full scale, is cut off.</summary>
    private const float Silence = 0.0006f;

    /// <summary>Samples in which a clip fades out at its very end.</summary>
    private const int FadeLength = 300;

    /// <param name="take">Which of the recipe's <see cref="SoundRecipe.Takes"/>.</param>
    public static SoundClip Render(SoundRecipe recipe, int take = 0)
    {
        var mix = Mix(recipe, take);
        if (recipe.Echo.Length > 0)
            SoundSpace.AddEcho(ref mix, recipe.Echo[0], recipe.Echo[1]);
        if (recipe.Room.Length > 0)
            SoundSpace.AddReverb(ref mix, recipe.Room[0], recipe.Room[1]);
        var round = (int)(recipe.RoundLength * SoundClip.Rate);
        if (recipe.Loop && round > 0)
            mix = Wrap(mix, round);
        return Finish(mix, recipe.Level, recipe.Loop);
    }

    /// <summary>Seconds that the clip will last, without making it; what fades out below hearing counts in.</summary>
    public static float LengthOf(SoundRecipe recipe)
    {
        if (recipe is { Loop: true, RoundLength: > 0 })
            return recipe.RoundLength;
        var end = 0f;
        foreach (var note in recipe.Notes)
            foreach (var voice in note.Instrument)
            {
                var strokes = (voice.Repeat.Count - 1) * voice.Repeat.Gap;
                var held = note.Length > 0 ? note.Length : voice.Length;
                end = Math.Max(
                    end,
                    note.Start + voice.At + strokes + (voice.Sustain > 0 ? held + voice.Release : voice.Length)
                );
            }

        return Math.Min(end, LongestClip);
    }

    /// <summary>
    /// Like a hand that strikes again: other noise, and all voices but the first a little softer, louder or later. The
    /// notes stay.
    /// </summary>
    private static float[] Mix(SoundRecipe recipe, int take)
    {
        var hand = new Random(take);
        Dictionary<(SoundVoice, float Pitch, float PitchRatio, float Length), float[]> made = [];
        List<(float[] Samples, int Start, float Volume)> strokes = [];
        foreach (var note in recipe.Notes)
            foreach (var voice in note.Instrument)
            {
                var (start, volume) = (note.Start + voice.At, note.Volume);
                if (take > 0 && !ReferenceEquals(voice, note.Instrument[0]))
                {
                    volume *= 0.75f + 0.5f * hand.NextSingle();
                    start += 0.006f * hand.NextSingle();
                }

                var pitch = note.Frequency > 0 ? note.Frequency : Notes.Frequency(72);
                var length = voice.Sustain > 0 ? note.Length : 0;
                for (var i = 0; i < voice.Repeat.Count; i++)
                {
                    var pitchRatio = Notes.Ratio(voice.Repeat.Rise * i);
                    if (!made.TryGetValue((voice, pitch, pitchRatio, length), out var samples))
                        made[(voice, pitch, pitchRatio, length)] = samples = new VoiceRenderer(
                            voice,
                            pitch,
                            pitchRatio,
                            length,
                            take
                        ).Render();
                    strokes.Add((samples, (int)((start + voice.Repeat.Gap * i) * SoundClip.Rate), volume));
                    volume *= voice.Repeat.Fade;
                }
            }

        return AddUp(strokes);
    }

    /// <summary>Strokes that would ring on past the longest clip are left out.</summary>
    private static float[] AddUp(List<(float[] Samples, int Start, float Volume)> strokes)
    {
        strokes.RemoveAll(stroke => stroke.Start + stroke.Samples.Length >= LongestClip * SoundClip.Rate);
        var mix = new float[strokes.Select(stroke => stroke.Start + stroke.Samples.Length).Append(1).Max()];
        foreach (var (samples, start, volume) in strokes)
        {
            var into = mix.AsSpan(start, samples.Length);
            for (var i = 0; i < samples.Length; i++)
                into[i] += samples[i] * volume;
        }

        return mix;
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
