using System.Globalization;

namespace Pelloria.Engine;

/// <summary>The table of what can be set on a voice in a recipe, with the sound range of each.</summary>
internal static class VoiceSettings
{
    private const float LongestSeconds = 30;
    private const int MostStrokes = 100;

    private static readonly Dictionary<string, Func<SoundVoice, string, bool>> All = new(StringComparer.OrdinalIgnoreCase)
    {
        ["pitch"] = (v, t) => Pitch(t, c => v.Pitch = c),
        ["volume"] = (v, t) => Curve(t, c => v.Volume = c),
        ["low"] = (v, t) => Pitch(t, c => v.Low = c),
        ["high"] = (v, t) => Pitch(t, c => v.High = c),
        ["band"] = (v, t) => Pitch(t, c => v.Band = c),
        ["length"] = (v, t) => Number(t, 0.001f, LongestSeconds, n => v.Length = n),
        ["attack"] = (v, t) => Number(t, 0, LongestSeconds, n => v.Attack = n),
        ["hold"] = (v, t) => Number(t, 0, LongestSeconds, n => v.Hold = n),
        ["sustain"] = (v, t) => Number(t, 0, 1, n => v.Sustain = n),
        ["release"] = (v, t) => Number(t, 0.001f, LongestSeconds, n => v.Release = n),
        ["at"] = (v, t) => Number(t, 0, LongestSeconds, n => v.At = n),
        ["peak"] = (v, t) => Number(t, 0, 1, n => v.Peak = n),
        ["detune"] = (v, t) => Number(t, -1200, 1200, n => v.Detune = n),
        ["drive"] = (v, t) => Number(t, 0, 10, n => v.Drive = n),
        ["ratio"] = (v, t) => Number(t, 0, 32, n => v.Ratio = n),
        ["depth"] = (v, t) => Number(t, 0, 20, n => v.Depth = n),
        ["bright"] = (v, t) => Number(t, 0, 1, n => v.Bright = n),
        ["vibrato"] = (v, t) => Numbers(t, 2, 3, n => v.Vibrato = Swing(n)),
        ["tremolo"] = (v, t) => Numbers(t, 2, 2, n => v.Tremolo = Swing(n)),
        ["repeat"] = (v, t) => Numbers(t, 2, 4, n => v.Repeat = Strokes(n)),
    };

    /// <returns>What is wrong, or nothing.</returns>
    internal static string? Set(SoundVoice voice, string name, string text) =>
        !All.TryGetValue(name, out var set) ? $"unknown setting \"{name}\""
        : set(voice, text) ? null
        : $"\"{name}\" cannot be \"{text}\"";

    /// <summary>Frequencies, notes, or semitones above the note that is played.</summary>
    private static bool Pitch(string text, Action<SoundCurve> set) => Curve(text, set, isPitch: true);

    private static bool Curve(string text, Action<SoundCurve> set, bool isPitch = false)
    {
        if (!SoundCurve.TryParse(text, isPitch, out var curve))
            return false;
        set(curve);
        return true;
    }

    /// <summary>Reads one number. Beyond the limits, the nearer of them counts.</summary>
    private static bool Number(string text, float least, float most, Action<float> set) =>
        Numbers(text, leastCount: 1, mostCount: 1, n => set(Math.Clamp(n[0], least, most)));

    /// <summary>Reads numbers with commas between them, such as "0.1,5".</summary>
    private static bool Numbers(string text, int leastCount, int mostCount, Action<float[]> set)
    {
        var parts = text.Split(',');
        if (parts.Length < leastCount || parts.Length > mostCount)
            return false;
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
            if (
                !float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])
                || !float.IsFinite(numbers[i])
            )
                return false;
        set(numbers);
        return true;
    }

    private static SoundSwing Swing(float[] numbers) =>
        new(numbers[0], numbers[1], numbers.Length > 2 ? numbers[2] : 0);

    /// <summary>The last two may be left out.</summary>
    private static SoundStrokes Strokes(float[] numbers) =>
        new(
            Math.Clamp((int)numbers[0], 1, MostStrokes),
            Math.Max(numbers[1], 0),
            numbers.Length > 2 ? numbers[2] : 0,
            numbers.Length > 3 ? numbers[3] : 1
        );
}
