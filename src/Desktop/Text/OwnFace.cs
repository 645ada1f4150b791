using System.Globalization;
using Pelloria.Engine;
using SkiaSharp;

namespace Pelloria.Desktop;

/// <summary>
/// The game's own letters from content/font: strokes of one round pen, letters put together from parts, and kerning.
/// </summary>
internal sealed class OwnFace : Face
{
    /// <summary>The file's units for the font size, and where the baseline lies in them.</summary>
    private const float Units = 100,
        BaselineAt = 80;
    private const int DeepestParts = 8;

    /// <summary>
    /// The advance of a letter that moves on as its first part does, until <see cref="CompleteAccented"/> has looked
    /// that up.
    /// </summary>
    private const float AsFirstPart = -1;

    /// <summary>Letters and parts by their names in the file.</summary>
    private readonly Dictionary<string, Letter> letters = new(StringComparer.Ordinal);

    /// <summary>Letters alone, by the numbers under which texts know them.</summary>
    private readonly List<Letter> byNumber = [];
    private readonly Dictionary<char, ushort> numbers = [];

    /// <summary>What is added to the advance between two letters.</summary>
    private readonly Dictionary<(char, char), float> kerns = [];

    private sealed class Letter
    {
        internal float Advance { get; set; }

        internal string Path { get; init; } = "";

        internal List<(string Part, float X, float Y)> Parts { get; init; } = [];

        /// <summary>The letter whose distances to others it shares: "é" stands as close to them as "e".</summary>
        internal char KernsLike { get; set; }

        internal SKPath? Strokes { get; set; }
    }

    private static readonly Lazy<OwnFace> Loaded = new(Load);

    internal static OwnFace Shared => Loaded.Value;

    private static OwnFace Load()
    {
        var face = new OwnFace();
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
                if (!face.Read(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
                    Log.ErrorOnce($"{file}:{number}: no letter");
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.ErrorOnce($"The game's letters: {e.Message}");
        }

        face.CompleteAccented();
        return face;
    }

    internal bool TryFind(char letter, out ushort number) => numbers.TryGetValue(letter, out number);

    internal float Advance(ushort number) => byNumber[number].Advance / Units;

    internal float Kern(ushort left, ushort right) =>
        kerns.GetValueOrDefault((byNumber[left].KernsLike, byNumber[right].KernsLike)) / Units;

    internal override SKRect Bounds(ushort glyph)
    {
        var box = Strokes(byNumber[glyph], 0).TightBounds;
        box.Inflate(Pen * Units / 2, Pen * Units / 2);
        return new SKRect(
            box.Left / Units,
            (box.Top - BaselineAt) / Units,
            box.Right / Units,
            (box.Bottom - BaselineAt) / Units
        );
    }

    internal override void Draw(SKCanvas canvas, ushort glyph, float outline, SKPaint paint)
    {
        canvas.Scale(1 / Units);
        canvas.Translate(0, -BaselineAt);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = (Pen + outline * 2) * Units;
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(Strokes(byNumber[glyph], 0), paint);
    }

    private SKPath Strokes(Letter letter, int depth)
    {
        if (letter.Strokes is { } known)
            return known;
        if (letter.Parts.Count == 0)
            return letter.Strokes = (letter.Path.Length > 0 ? SKPath.ParseSvgPathData(letter.Path) : null)
                ?? new SKPath();
        using var builder = new SKPathBuilder();
        foreach (var (part, x, y) in letter.Parts)
            if (depth < DeepestParts && letters.TryGetValue(part, out var found))
                builder.AddPath(Strokes(found, depth + 1), x, y);
        return letter.Strokes = builder.Detach();
    }

    // ---- Reading ----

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

        var (advance, shape) = (AsFirstPart, fields[1..]);
        if (!isPart && Number(fields[1], out var given))
            (advance, shape) = (given, fields[2..]);
        if (MakeLetter(advance, shape) is not { } letter)
            return false;
        letters[name] = letter;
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
    private static Letter? MakeLetter(float advance, string[] shape)
    {
        if (shape is not ["=", ..])
            return new Letter { Advance = advance, Path = string.Join(' ', shape) };
        var letter = new Letter { Advance = advance };
        for (var at = 1; at + 2 < shape.Length; at += 4)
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
            if (!letters.TryGetValue(first, out var part))
                continue;
            if (letter.Advance < 0)
                letter.Advance = part.Advance;
            if (first.Length == 1)
                letter.KernsLike = part.KernsLike;
        }
    }

    private static bool Number(string text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
