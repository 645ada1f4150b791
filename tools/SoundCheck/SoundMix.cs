using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Tools.SoundCheck;

/// <summary>
/// Mixes the sounds of a log (<see cref="SoundLog"/>) as a sound device does, and measures what players would hear.
/// Times are counted in samples, unless they are called seconds.
/// </summary>
internal sealed class SoundMix
{
    private const int SamplesPerSecond = SoundClip.SampleRate;

    /// <summary>Music that begins louder than this has not been faded in.</summary>
    private const float LoudestSoftStart = 0.1f;

    private readonly Dictionary<string, short[]> samplesOfClips = [];

    /// <summary>What sounds at the moment, by the numbers of the log.</summary>
    private readonly Dictionary<int, Voice> voices = [];

    /// <summary>Names of the clips that began in the present second.</summary>
    private readonly List<string> begunClips = [];

    /// <summary>The samples of the present second, as far as they are mixed.</summary>
    private readonly float[] second = new float[SamplesPerSecond];

    /// <summary>How much is mixed.</summary>
    private long now;

    /// <summary>When the last clip ends or has ended, music left aside.</summary>
    private long endOfClips;

    internal SoundMix(IEnumerable<string> log)
    {
        foreach (var line in log)
        {
            // Seconds, number of the voice, what happens, and then a volume and the name of a clip, if there are any.
            var words = line.Split(' ', 5);
            MixUpTo((long)(double.Parse(words[0], CultureInfo.InvariantCulture) * SamplesPerSecond));
            var voice = int.Parse(words[1], CultureInfo.InvariantCulture);
            if (words[2] is "clip" or "music")
                Begin(voice, words[4], isMusic: words[2] == "music", volume: ReadVolume(words[3]));
            else
                Change(voice, words);
        }
    }

    internal static bool IsLog(string[] lines) => lines.Length > 0 && Array.TrueForAll(lines, IsLineOfLog);

    private static bool IsLineOfLog(string line) =>
        line.Split(' ') is [var time, var voice, _, ..]
        && double.TryParse(time, CultureInfo.InvariantCulture, out _)
        && int.TryParse(voice, CultureInfo.InvariantCulture, out _);

    // ---- What was measured ----

    internal int Seconds => (int)(now / SamplesPerSecond);

    internal int ClipCount { get; private set; }

    /// <summary>How often music began without being faded in.</summary>
    internal int HardStartCount { get; private set; }

    /// <summary>
    /// In seconds, until the next clip begins. Music may play meanwhile. The time before the first clip counts, too.
    /// </summary>
    internal double LongestSilence { get; private set; }

    /// <summary>The second in which the longest silence began.</summary>
    internal double StartOfLongestSilence { get; private set; }

    internal List<LoudSecond> LoudSeconds { get; } = [];

    /// <summary>A second that is louder than a sound device can play, so that it would distort.</summary>
    /// <param name="Clips">Names of those that began in it.</param>
    internal sealed record LoudSecond(int Number, double DecibelsTooMuch, string Clips);

    // ---- Lines of the log ----

    private sealed class Voice(short[] samples, bool isMusic, float volume)
    {
        internal short[] Samples => samples;

        /// <summary>Music begins again at its end.</summary>
        internal bool IsMusic => isMusic;

        internal float Volume { get; set; } = volume;

        internal bool IsPaused { get; set; }

        /// <summary>How much of it has been heard.</summary>
        internal long Position { get; set; }
    }

    private void Begin(int number, string clip, bool isMusic, float volume)
    {
        if (!samplesOfClips.TryGetValue(clip, out var samples))
            samplesOfClips[clip] = samples = SoundLibrary.Render(clip)?.Samples ?? [];
        voices[number] = new Voice(samples, isMusic, volume);
        begunClips.Add(clip);
        ClipCount++;
        if (!isMusic)
            EndSilence(samples.Length);
        else if (volume > LoudestSoftStart)
            HardStartCount++;
    }

    private void EndSilence(int lengthOfNewClip)
    {
        var silence = (now - endOfClips) / (double)SamplesPerSecond;
        if (silence > LongestSilence)
        {
            LongestSilence = silence;
            StartOfLongestSilence = endOfClips / (double)SamplesPerSecond;
        }

        endOfClips = Math.Max(endOfClips, now + lengthOfNewClip);
    }

    private void Change(int number, string[] words)
    {
        // A clip that has come to its end has no voice any more.
        if (!voices.TryGetValue(number, out var voice))
            return;
        switch (words[2])
        {
            case "volume":
                voice.Volume = ReadVolume(words[3]);
                break;
            case "pause":
                voice.IsPaused = true;
                break;
            case "resume":
                voice.IsPaused = false;
                break;
            case "stop":
                voices.Remove(number);
                break;
        }
    }

    private static float ReadVolume(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    // ---- Mixing ----

    private void MixUpTo(long end)
    {
        while (now < end)
        {
            var start = (int)(now % SamplesPerSecond);
            var count = (int)Math.Min(end - now, SamplesPerSecond - start);
            foreach (var (number, voice) in voices)
            {
                if (voice.IsPaused)
                    continue;
                Add(voice, start, count);
                voice.Position += count;
                if (!voice.IsMusic && voice.Position >= voice.Samples.Length)
                    voices.Remove(number);
            }

            now += count;
            if (start + count == SamplesPerSecond)
                EndSecond();
        }
    }

    private void Add(Voice voice, int start, int count)
    {
        var samples = voice.Samples;
        if (samples.Length == 0 || voice.Volume == 0)
            return;
        for (var i = 0; i < count; i++)
        {
            var position = voice.Position + i;
            if (voice.IsMusic)
                position %= samples.Length;
            else if (position >= samples.Length)
                return;
            second[start + i] += samples[position] * voice.Volume;
        }
    }

    private void EndSecond()
    {
        var loudest = second.Max(Math.Abs);
        if (loudest > short.MaxValue)
        {
            var decibels = 20 * Math.Log10(loudest / short.MaxValue);
            LoudSeconds.Add(new LoudSecond(Seconds - 1, decibels, string.Join(' ', begunClips)));
        }

        Array.Clear(second);
        begunClips.Clear();
    }
}
