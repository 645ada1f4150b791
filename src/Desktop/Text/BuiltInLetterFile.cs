using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Reads the game's own letters from content/font, where the first lines say how the file is written.
/// </summary>
internal sealed class BuiltInLetterFile
{
    /// <summary>A part is written as its name and its place, with a "+" before the next one: "A 0 0 +".</summary>
    private const int WordsOfPart = 4;

    private readonly BuiltInLetters letters = new();

    /// <summary>Letters that are put together from parts, in the order of the file.</summary>
    private readonly List<BuiltInLetter> composed = [];

    internal static BuiltInLetters Load()
    {
        var reader = new BuiltInLetterFile();
        var file = ContentFolder.At("font/pelloria.txt");
        try
        {
            foreach (var (i, line) in File.ReadLines(file).Index())
                if (!IsComment(line) && !reader.TryRead(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
                    Log.ErrorOnce($"{file}:{i + 1}: no letter");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.ErrorOnce($"The game's letters: {e.Message}");
        }

        reader.CompleteComposed();
        return reader.letters;
    }

    /// <summary>
    /// A comment begins with "#" and a blank, or is "#" alone. So the letter "#" is written as "U+0023".
    /// </summary>
    private static bool IsComment(string line) =>
        line.Length == 0 || line == "#" || line.StartsWith("# ", StringComparison.Ordinal);

    /// <returns>Whether the line is understood.</returns>
    private bool TryRead(string[] fields)
    {
        if (fields.Length < 2)
            return false;
        if (fields[0] == "kern")
            return TryReadKern(fields);
        if (FindCharacter(fields[0]) is { } character)
            return TryReadLetter(character, fields);
        return fields[0][0] == '@' && TryReadPart(fields);
    }

    /// <summary>
    /// The character whose letter has this name: itself, or "U+0020" for one that could not be read in the file.
    /// </summary>
    /// <returns>None for the name of a part.</returns>
    private static char? FindCharacter(string name)
    {
        if (name.Length == 1)
            return name[0];
        if (!name.StartsWith("U+", StringComparison.Ordinal))
            return null;
        var isCode = int.TryParse(name.AsSpan(2), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var code);
        return isCode && code <= char.MaxValue ? (char)code : null;
    }

    /// <summary>Reads what only other letters have, such as "@acute".</summary>
    private bool TryReadPart(string[] fields)
    {
        if (ReadShape(fields[1..]) is not { } part)
            return false;
        letters.AddPart(fields[0], part);
        return true;
    }

    /// <summary>The name is followed by the advance, if the letter has its own, and by the shape.</summary>
    private bool TryReadLetter(char character, string[] fields)
    {
        var hasAdvance = TryParseNumber(fields[1], out var advance);
        if (ReadShape(fields[(hasAdvance ? 2 : 1)..]) is not { } letter)
            return false;
        letter.HasOwnAdvance = hasAdvance;
        letter.Advance = advance;
        letter.KernsLike = character;
        letters.AddLetter(character, letter);
        if (letter.Parts.Count > 0)
            composed.Add(letter);
        return true;
    }

    /// <param name="shape">
    /// Strokes as SVG path data, or "=" and the parts that the letter is put together from: "= A 0 0 + @acute 32 0".
    /// </param>
    /// <returns>None if a part is not written as it should be.</returns>
    private static BuiltInLetter? ReadShape(string[] shape)
    {
        if (shape is not ["=", ..])
            return new BuiltInLetter { PathData = string.Join(' ', shape) };
        var letter = new BuiltInLetter();
        for (var at = 1; at < shape.Length; at += WordsOfPart)
        {
            var end = at + WordsOfPart - 1;
            var isWhole = end == shape.Length || end < shape.Length && shape[end] == "+";
            if (!isWhole || !TryParseNumber(shape[at + 1], out var x) || !TryParseNumber(shape[at + 2], out var y))
                return null;
            letter.Parts.Add((shape[at], x, y));
        }

        return letter;
    }

    /// <summary>Reads the distance between any letter of one group and any of another: "kern AV TY -6".</summary>
    private bool TryReadKern(string[] fields)
    {
        if (fields.Length != 4 || !TryParseNumber(fields[3], out var amount))
            return false;
        foreach (var left in fields[1])
            foreach (var right in fields[2])
                letters.SetKern(left, right, amount);
        return true;
    }

    /// <summary>
    /// Letters that are put together from others move on and kern like the first of these. That may be such a letter
    /// itself, which then stands before them in the file.
    /// </summary>
    private void CompleteComposed()
    {
        foreach (var letter in composed)
        {
            var firstName = letter.Parts[0].Part;
            if (letters.Find(firstName) is not { } first)
                continue;
            if (!letter.HasOwnAdvance)
                letter.Advance = first.Advance;
            var isLetter = firstName.Length == 1;
            if (isLetter)
                letter.KernsLike = first.KernsLike;
        }
    }

    private static bool TryParseNumber(string text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
