/*
 * Reads the text of one voice setting and stores the result on a SoundVoice. Set finds the name in
 * a table, whose function parses the text and passes the value to a small setter. Curves go
 * through SoundCurve.TryParse, while single numbers and lists share TrySetNumbers. The setter runs
 * only once the whole text has been read, so a refused text leaves the voice as it was, and Set
 * returns a message about it.
 */
using System.Globalization;

namespace Pelloria.Engine;

/// <summary>
/// The table of what can be set on a voice in a recipe, with the range of each. <see cref="SoundVoice"/> tells what the
/// settings mean, and their units.
/// </summary>
internal static class VoiceSettings
{
    private const float MaxSeconds = 30;
    /// <summary>
    /// The count of a repeat loses its fraction first and is then held between 1 and this:
    /// "2.9,0.1" gives 2 strokes, "500,0.1" gives 100.
    /// </summary>
    private const int MaxStrokes = 100;

    /// <summary>
    /// Names match in any case. The functions get the voice as an argument, so one table serves all
    /// voices. Length and release start at 0.001, so a text of "0" never makes them zero.
    /// </summary>
    private static readonly Dictionary<string, Func<SoundVoice, string, bool>> All = new(StringComparer.OrdinalIgnoreCase)
    {
        ["pitch"] = (voice, text) => TrySetPitch(text, curve => voice.Pitch = curve),
        ["volume"] = (voice, text) => TrySetCurve(text, curve => voice.Volume = curve),
        ["low"] = (voice, text) => TrySetPitch(text, curve => voice.Low = curve),
        ["high"] = (voice, text) => TrySetPitch(text, curve => voice.High = curve),
        ["band"] = (voice, text) => TrySetPitch(text, curve => voice.Band = curve),
        ["length"] = (voice, text) => TrySetNumber(text, 0.001f, MaxSeconds, number => voice.Length = number),
        ["attack"] = (voice, text) => TrySetNumber(text, 0, MaxSeconds, number => voice.Attack = number),
        ["hold"] = (voice, text) => TrySetNumber(text, 0, MaxSeconds, number => voice.Hold = number),
        ["sustain"] = (voice, text) => TrySetNumber(text, 0, 1, number => voice.Sustain = number),
        ["release"] = (voice, text) => TrySetNumber(text, 0.001f, MaxSeconds, number => voice.Release = number),
        ["at"] = (voice, text) => TrySetNumber(text, 0, MaxSeconds, number => voice.At = number),
        ["peak"] = (voice, text) => TrySetNumber(text, 0, 1, number => voice.Peak = number),
        ["detune"] = (voice, text) => TrySetNumber(text, -1200, 1200, number => voice.Detune = number),
        ["drive"] = (voice, text) => TrySetNumber(text, 0, 10, number => voice.Drive = number),
        ["ratio"] = (voice, text) => TrySetNumber(text, 0, 32, number => voice.Ratio = number),
        ["depth"] = (voice, text) => TrySetNumber(text, 0, 20, number => voice.Depth = number),
        ["bright"] = (voice, text) => TrySetNumber(text, 0, 1, number => voice.Bright = number),
        ["vibrato"] = (voice, text) => TrySetNumbers(text, leastCount: 2, mostCount: 3, numbers => voice.Vibrato = Swing(numbers)),
        ["tremolo"] = (voice, text) => TrySetNumbers(text, leastCount: 2, mostCount: 2, numbers => voice.Tremolo = Swing(numbers)),
        ["repeat"] = (voice, text) => TrySetNumbers(text, leastCount: 2, mostCount: 4, numbers => voice.Repeat = Strokes(numbers)),
    };

    /// <returns>What is wrong, or nothing.</returns>
    internal static string? Set(SoundVoice voice, string name, string text)
    {
        if (!All.TryGetValue(name, out var trySet))
            return $"unknown setting \"{name}\"";
        // False only if the text cannot be read. A number out of range still counts as set: "3"
        // for the peak stores 1 and gives no message.
        var isSet = trySet(voice, text);
        return isSet ? null : $"\"{name}\" cannot be \"{text}\"";
    }

    /// <summary>Frequencies, notes, or semitones above the note that is played.</summary>
    private static bool TrySetPitch(string text, Action<SoundCurve> set) => TrySetCurve(text, set, isPitch: true);

    private static bool TrySetCurve(string text, Action<SoundCurve> set, bool isPitch = false)
    {
        // With isPitch the parser is told to read the text as a pitch; volume is the one curve
        // here that is read without it.
        if (!SoundCurve.TryParse(text, isPitch, out var curve))
            return false;
        set(curve);
        return true;
    }

    /// <summary>Reads one number. Beyond the limits, the nearer of them counts.</summary>
    private static bool TrySetNumber(string text, float least, float most, Action<float> set) =>
        TrySetNumbers(text, leastCount: 1, mostCount: 1, n => set(Math.Clamp(n[0], least, most)));

    /// <summary>Reads numbers with commas between them, such as "0.1,5".</summary>
    private static bool TrySetNumbers(string text, int leastCount, int mostCount, Action<float[]> set)
    {
        // Empty pieces are kept and counted, so "0.1,,5" has three parts and fails at the middle
        // one. An empty text is one part, which fails too.
        var parts = text.Split(',');
        if (parts.Length < leastCount || parts.Length > mostCount)
            return false;
        var numbers = new float[parts.Length];
        // The invariant culture keeps the point as decimal sign on every machine, and spaces
        // around a number are allowed. TryParse also accepts "NaN", which Math.Clamp would let
        // through, so numbers that are not finite are refused here.
        for (var i = 0; i < parts.Length; i++)
            if (
                !float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])
                || !float.IsFinite(numbers[i])
            )
                return false;
        set(numbers);
        return true;
    }

    /// <summary>
    /// Serves vibrato and tremolo. "0.1,5" gives depth 0.1, speed 5 and no delay; only vibrato may
    /// have a third number.
    /// </summary>
    private static SoundModulation Swing(float[] numbers) =>
        new(Depth: numbers[0], Speed: numbers[1], Delay: numbers.Length > 2 ? numbers[2] : 0);

    /// <summary>The last two may be left out.</summary>
    private static SoundStrokes Strokes(float[] numbers) =>
        new(
            Count: Math.Clamp((int)numbers[0], 1, MaxStrokes),
            Gap: Math.Max(numbers[1], 0),
            Rise: numbers.Length > 2 ? numbers[2] : 0,
            Fade: numbers.Length > 3 ? numbers[3] : 1
        );
}
