namespace Pelloria.Engine;

/// <summary>
/// Turns a recipe into samples. The same recipe always gives the same clip. Every voice of every note is made on its own,
/// equal ones only once, then all are mixed, the room answers, and the loudest point is set to the recipe's level.
/// </summary>
public static class Synthesizer
{
    private const float LongestClip = 180;
    private const int MostStrokes = 100;
    private const float Silence = 0.0006f;

    /// <param name="take">Which of the recipe's <see cref="SoundRecipe.Takes"/>.</param>
    public static SoundClip Render(SoundRecipe recipe, int take = 0)
    {
        var mix = Mix(recipe, take);
        if (recipe.Echo.Length > 0) SoundSpace.Echo(ref mix, recipe.Echo[0], recipe.Echo[1]);
        if (recipe.Room.Length > 0) SoundSpace.Room(ref mix, recipe.Room[0], recipe.Room[1]);
        var round = (int)(recipe.RoundLength * SoundClip.Rate);
        if (recipe.Loop && round > 0) mix = Wrap(mix, round);
        return Finish(mix, recipe.Level, recipe.Loop);
    }

    /// <summary>Seconds that the clip will last, without making it; what fades out below hearing counts in.</summary>
    public static float LengthOf(SoundRecipe recipe)
    {
        if (recipe is { Loop: true, RoundLength: > 0 }) return recipe.RoundLength;
        var end = 0f;
        foreach (var note in recipe.Notes)
            foreach (var voice in note.Instrument)
            {
                var strokes = voice.Repeat.Length > 1 ? (Math.Clamp((int)voice.Repeat[0], 1, MostStrokes) - 1) * Math.Max(voice.Repeat[1], 0) : 0;
                var held = note.Length > 0 ? note.Length : voice.Length;
                end = Math.Max(end, note.Start + voice.At + strokes + (voice.Sustain > 0 ? held + voice.Release : voice.Length));
            }

        return Math.Min(end, LongestClip);
    }

    /// <summary>Like a hand that strikes again: other noise, and all voices but the first a little softer, louder or later. The notes stay.</summary>
    private static float[] Mix(SoundRecipe recipe, int take)
    {
        var hand = new Random(take);
        Dictionary<(SoundVoice, float Frequency, float Length), float[]> made = [];
        List<(float[] Samples, int Start, float Volume)> strokes = [];
        var end = 1;
        foreach (var note in recipe.Notes)
            foreach (var voice in note.Instrument)
            {
                var count = voice.Repeat.Length > 0 ? Math.Clamp((int)voice.Repeat[0], 1, MostStrokes) : 1;
                var gap = voice.Repeat.Length > 1 ? Math.Max(voice.Repeat[1], 0) : 0;
                var volume = note.Volume;
                var late = 0f;
                if (take > 0 && !ReferenceEquals(voice, note.Instrument[0]))
                {
                    volume *= 0.75f + 0.5f * hand.NextSingle();
                    late = 0.006f * hand.NextSingle();
                }

                for (var i = 0; i < count; i++)
                {
                    var frequency = (note.Frequency > 0 ? note.Frequency : Notes.Frequency(72)) * Notes.Ratio(voice.Repeat.Length > 2 ? voice.Repeat[2] * i : 0);
                    var length = voice.Sustain > 0 ? note.Length : 0;
                    if (!made.TryGetValue((voice, frequency, length), out var samples))
                        made[(voice, frequency, length)] = samples = new VoiceRun(voice, frequency, length, take).Render();
                    var start = (int)((note.Start + voice.At + late + gap * i) * SoundClip.Rate);
                    if (start + samples.Length < LongestClip * SoundClip.Rate)
                    {
                        strokes.Add((samples, start, volume));
                        end = Math.Max(end, start + samples.Length);
                    }

                    volume *= voice.Repeat.Length > 3 ? voice.Repeat[3] : 1;
                }
            }

        var mix = new float[end];
        foreach (var (samples, start, volume) in strokes)
        {
            var into = mix.AsSpan(start, samples.Length);
            for (var i = 0; i < samples.Length; i++) into[i] += samples[i] * volume;
        }

        return mix;
    }

    /// <summary>What rings on past the end of the round sounds at its beginning.</summary>
    private static float[] Wrap(float[] mix, int round)
    {
        var result = new float[round];
        for (var i = 0; i < mix.Length; i++) result[i % round] += mix[i];
        return result;
    }

    private static SoundClip Finish(float[] mix, float level, bool loop)
    {
        var loudest = 0f;
        foreach (var value in mix) loudest = Math.Max(loudest, Math.Abs(value));
        if (loudest <= 0 || !float.IsFinite(loudest)) return new SoundClip(new short[1]);
        var factor = MathF.Pow(10, level / 20) / loudest;
        var length = mix.Length;
        if (!loop)
            while (length > 1 && Math.Abs(mix[length - 1]) * factor < Silence) length--;
        // A clip cut off above nothing would click.
        var fade = loop ? 0 : Math.Min(length, 300);
        var samples = new short[length];
        for (var i = 0; i < length; i++)
        {
            var value = mix[i] * factor;
            if (length - i < fade) value *= (length - i) / (float)fade;
            samples[i] = (short)MathF.Round(Math.Clamp(value, -1, 1) * short.MaxValue);
        }

        return new SoundClip(samples);
    }
}
