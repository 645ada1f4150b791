using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Tools.SoundCheck;

/// <summary>All that a log of sounds names, added up as the sound device does.</summary>
internal sealed class Mix
{
    private const int Rate = SoundClip.SampleRate;
    private const float AudibleAtOnce = 0.1f;

    private readonly Dictionary<string, short[]> clips = [];
    private readonly Dictionary<int, Voice> voices = [];
    private readonly Dictionary<int, List<string>> begun = [];
    private readonly float[] second = new float[Rate];
    private long now,
        silentSince;

    internal Mix(IEnumerable<string> log)
    {
        foreach (var line in log)
        {
            var words = line.Split(' ', 5);
            MixUpTo((long)(double.Parse(words[0], CultureInfo.InvariantCulture) * Rate));
            Note(int.Parse(words[1], CultureInfo.InvariantCulture), words);
        }

        Seconds = (int)(now / Rate);
    }

    internal static bool IsLog(string[] lines) =>
        lines.Length > 0
        && Array.TrueForAll(lines, line =>
            line.Split(' ') is [var time, var voice, _, ..]
            && double.TryParse(time, CultureInfo.InvariantCulture, out _)
            && int.TryParse(voice, CultureInfo.InvariantCulture, out _)
        );

    internal int Seconds { get; }

    internal int Clips { get; private set; }

    internal int HardStarts { get; private set; }

    internal double LongestSilence { get; private set; }

    internal double SilentFrom { get; private set; }

    /// <summary>Seconds that would distort, by how many decibels, and what began in them.</summary>
    internal List<(int Second, double Decibels, string Clips)> Loud { get; } = [];

    private sealed class Voice(short[] samples, bool isMusic)
    {
        internal short[] Samples => samples;

        internal bool IsMusic => isMusic;

        internal float Volume { get; set; }

        internal long Place { get; set; }

        internal bool Paused { get; set; }
    }

    private void Note(int number, string[] words)
    {
        if (words[2] is "clip" or "music")
        {
            var (isMusic, volume) = (words[2] == "music", Number(words[3]));
            if (!clips.TryGetValue(words[4], out var samples))
                clips[words[4]] = samples = SoundLibrary.Render(words[4])?.Samples ?? [];
            voices[number] = new Voice(samples, isMusic) { Volume = volume };
            Clips++;
            if (isMusic && volume > AudibleAtOnce)
                HardStarts++;
            if (!isMusic)
                EndSilence(samples.Length);
            var place = (int)(now / Rate);
            if (!begun.TryGetValue(place, out var names))
                begun[place] = names = [];
            names.Add(words[4]);
            return;
        }

        if (!voices.TryGetValue(number, out var voice))
            return;
        switch (words[2])
        {
            case "volume":
                voice.Volume = Number(words[3]);
                break;
            case "pause":
                voice.Paused = true;
                break;
            case "resume":
                voice.Paused = false;
                break;
            default:
                voices.Remove(number);
                break;
        }
    }

    private void EndSilence(int length)
    {
        if (now > silentSince && (now - silentSince) / (double)Rate > LongestSilence)
            (LongestSilence, SilentFrom) = ((now - silentSince) / (double)Rate, silentSince / (double)Rate);
        silentSince = Math.Max(silentSince, now + length);
    }

    private void MixUpTo(long end)
    {
        while (now < end)
        {
            var from = (int)(now % Rate);
            var count = (int)Math.Min(end - now, Rate - from);
            foreach (var (number, voice) in voices)
            {
                if (voice.Paused)
                    continue;
                Add(voice, from, count);
                voice.Place += count;
                if (!voice.IsMusic && voice.Place >= voice.Samples.Length)
                    voices.Remove(number);
            }

            now += count;
            if (from + count == Rate)
                EndSecond();
        }
    }

    private void Add(Voice voice, int from, int count)
    {
        var samples = voice.Samples;
        if (samples.Length == 0 || voice.Volume == 0)
            return;
        for (var i = 0; i < count; i++)
        {
            var place = voice.Place + i;
            if (voice.IsMusic)
                place %= samples.Length;
            else if (place >= samples.Length)
                return;
            second[from + i] += samples[place] * voice.Volume;
        }
    }

    private void EndSecond()
    {
        var loudest = 0f;
        foreach (var value in second)
            loudest = Math.Max(loudest, Math.Abs(value));
        Array.Clear(second);
        if (loudest <= short.MaxValue)
            return;
        var number = (int)(now / Rate) - 1;
        Loud.Add(
            (number, 20 * Math.Log10(loudest / short.MaxValue), string.Join(' ', begun.GetValueOrDefault(number, [])))
        );
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
