using System.Globalization;

namespace Pelloria.Engine;

/// <summary>Names and frequencies of notes: A4 is 440 Hz, C4 the middle of a piano.</summary>
public static class Notes
{
    internal const int InOctave = 12;

    /// <summary>Semitones above C for the letters A to G.</summary>
    private static readonly int[] Steps = [9, 11, 0, 2, 4, 5, 7];

    /// <summary>How many times higher the frequency is after so many semitones.</summary>
    public static float Ratio(float semitones) => MathF.Pow(2, semitones / InOctave);

    /// <summary>Frequency of a note by its number: middle C is 60, and A4 is 69.</summary>
    public static float Frequency(int number) => 440 * Ratio(number - 69);

    public static bool TryParse(string text, out float frequency)
    {
        frequency = 0;
        if (!TryParseNumber(text, out var number))
            return false;
        frequency = Frequency(number);
        return true;
    }

    /// <summary>Reads "C4" as 60, "F#4" as 66, and so on.</summary>
    public static bool TryParseNumber(string text, out int number)
    {
        number = 0;
        if (!TryParseStep(text, out var step, out var used) || used == text.Length)
            return false;
        var rest = text.AsSpan(used);
        if (!int.TryParse(rest, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var octave))
            return false;
        if (octave is < -1 or > 9)
            return false;
        number = (octave + 1) * InOctave + step;
        return true;
    }

    /// <summary>Reads the beginning of a text as "C", "F#" or "Bb".</summary>
    /// <param name="step">Semitones above C: -1 for "Cb", and 12 for "B#".</param>
    /// <param name="used">How many characters were read.</param>
    public static bool TryParseStep(string text, out int step, out int used)
    {
        (step, used) = (0, 0);
        if (text.Length == 0 || text[0] is < 'A' or > 'G')
            return false;
        step = Steps[text[0] - 'A'];
        used = 1;
        if (text.Length > 1 && text[1] is '#' or 'b')
        {
            step += text[1] == '#' ? 1 : -1;
            used = 2;
        }

        return true;
    }
}
