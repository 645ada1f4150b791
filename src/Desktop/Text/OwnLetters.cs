using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// The game's own letters as content/font describes them: their strokes, letters put together from parts, and kerning.
/// All lengths are in units of that file.
/// </summary>
internal sealed class OwnLetters
{
    /// <summary>
    /// The advance of a letter that moves on as its first part does, until <see cref="CompleteAccented"/> has looked
    /// that up.
    /// </summary>
    private const float AsFirstPart = -1;

    /// <summary>A part is written as its name and its place, with a "+" before the next one: "A 0 0 +".</summary>
    private const int WordsOfPart = 4;

    /// <summary>Letters and parts by their names in the file.</summary>
    private readonly Dictionary<string, OwnLetter> byName = new(StringComparer.Ordinal);

    /// <summary>Letters alone, by the numbers under which texts know them.</summary>
    private readonly List<OwnLetter> byNumber = [];
    private readonly Dictionary<char, ushort> numbers = [];

    /// <summary>What is added to the advance between two letters.</summary>
    private readonly Dictionary<(char, char), float> kerns = [];

    internal OwnLetter this[ushort number] => byNumber[number];

    internal static OwnLetters Load()
    {
        var letters = new OwnLetters();
        var file = ContentFolder.At("font/pelloria.txt");
        try
        {
            var number = 0;
            foreach (var line in File.ReadLines(file))
            {
                number++;
                // "#" is also a letter: a comment has a blank behind it, or nothing.
                var isComment = line == "#" || line.StartsWith("# ", StringComparison.Ordinal);
                if (line.Length == 0 || isComment)
                    continue;
                if (!letters.Read(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
                    Log.ErrorOnce($"{file}:{number}: no letter");
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.ErrorOnce($"The game's letters: {e.Message}");
        }

        letters.CompleteAccented();
        return letters;
    }

    internal bool TryFind(char letter, out ushort number) => numbers.TryGetValue(letter, out number);

    /// <summary>A letter, or a part such as "@acute".</summary>
    internal OwnLetter? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>What is added to the advance between two letters.</summary>
    internal float KernBetween(OwnLetter left, OwnLetter right) =>
        kerns.GetValueOrDefault((left.KernsLike, right.KernsLike));

    /// <summary>Reads a line of the file, whose first lines say how it is written.</summary>
    /// <returns>Whether it is understood.</returns>
    private bool Read(string[] fields)
    {
        if (fields.Length < 2)
            return false;
        if (fields[0] == "kern")
            return ReadKern(fields);
        var name = CharacterOf(fields[0]);
        var isPart = name.Length > 1;
        if (isPart && name[0] != '@')
            return false;

        // The name is followed by the advance, if the letter has its own, and by the shape.
        var hasAdvance = Number(fields[1], out var advance) && !isPart;
        var shape = fields[(hasAdvance ? 2 : 1)..];
        if (MakeLetter(hasAdvance ? advance : AsFirstPart, shape) is not { } letter)
            return false;
        byName[name] = letter;
        if (isPart)
            return true;
        letter.KernsLike = name[0];
        if (numbers.TryAdd(name[0], (ushort)byNumber.Count))
            byNumber.Add(letter);
        return true;
    }

    /// <summary>
    /// What stands for a character that could not be read in the file, such as "U+0020"; else the name itself.
    /// </summary>
    private static string CharacterOf(string name)
    {
        if (!name.StartsWith("U+", StringComparison.Ordinal))
            return name;
        var isCode =
            int.TryParse(name.AsSpan(2), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var code)
            && code < 0x10000;
        return isCode ? ((char)code).ToString() : name;
    }

    /// <param name="advance">How far it moves on, or <see cref="AsFirstPart"/>.</param>
    /// <param name="shape">Its strokes as SVG path data, or "=" and the parts that it is put together from: "A 0 0 +
    /// @acute 32 0".</param>
    /// <returns>None if a place is no number.</returns>
    private static OwnLetter? MakeLetter(float advance, string[] shape)
    {
        if (shape is not ["=", ..])
            return new OwnLetter { Advance = advance, Path = string.Join(' ', shape) };
        var letter = new OwnLetter { Advance = advance };
        for (var at = 1; at + 2 < shape.Length; at += WordsOfPart)
        {
            if (!Number(shape[at + 1], out var x) || !Number(shape[at + 2], out var y))
                return null;
            letter.Parts.Add((shape[at], x, y));
        }

        return letter;
    }

    private bool ReadKern(string[] fields)
    {
        if (fields.Length != 4 || !Number(fields[3], out var amount))
            return false;
        foreach (var left in fields[1])
            foreach (var right in fields[2])
                kerns[(left, right)] = amount;
        return true;
    }

    /// <summary>Letters that are put together from others move on and kern like the first of these.</summary>
    private void CompleteAccented()
    {
        foreach (var letter in byNumber)
        {
            if (letter.Parts.Count == 0)
                continue;
            var first = letter.Parts[0].Part;
            if (!byName.TryGetValue(first, out var part))
                continue;
            if (letter.Advance == AsFirstPart)
                letter.Advance = part.Advance;
            if (first.Length == 1)
                letter.KernsLike = part.KernsLike;
        }
    }

    private static bool Number(string text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
