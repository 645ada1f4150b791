using SkiaSharp;

namespace Pelloria.Desktop;

/// <summary>Draws the game's own letters, which are strokes of one round pen.</summary>
internal sealed class BuiltInFace : Face
{
    /// <summary>The file's units for the font size, and where the baseline lies in them.</summary>
    private const float Units = 100,
        BaselineAt = 80;

    /// <summary>Parts may be put together from others; two that hold each other end here.</summary>
    private const int MaxPartDepth = 8;

    private static readonly Lazy<BuiltInFace> Loaded = new(() => new BuiltInFace(BuiltInLetterFile.Load()));

    private readonly BuiltInLetters letters;

    private BuiltInFace(BuiltInLetters letters) => this.letters = letters;

    internal static BuiltInFace Shared => Loaded.Value;

    internal bool TryFind(char letter, out ushort number) => letters.TryFind(letter, out number);

    internal float Advance(ushort number) => letters[number].Advance / Units;

    internal float Kern(ushort left, ushort right) => letters.KernBetween(letters[left], letters[right]) / Units;

    internal override SKRect Bounds(ushort glyph)
    {
        var box = Strokes(letters[glyph], depth: 0).TightBounds;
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
        canvas.DrawPath(Strokes(letters[glyph], depth: 0), paint);
    }

    /// <summary>The strokes of a letter, which are put together when they are first needed.</summary>
    /// <param name="depth">How many letters this one is a part of.</param>
    private SKPath Strokes(BuiltInLetter letter, int depth) =>
        letter.Strokes ??= letter.Parts.Count == 0 ? ReadPath(letter.PathData) : JoinParts(letter, depth);

    private static SKPath ReadPath(string path) =>
        (path.Length > 0 ? SKPath.ParseSvgPathData(path) : null) ?? new SKPath();

    private SKPath JoinParts(BuiltInLetter letter, int depth)
    {
        using var builder = new SKPathBuilder();
        foreach (var (part, x, y) in letter.Parts)
            if (depth < MaxPartDepth && letters.Find(part) is { } found)
                builder.AddPath(Strokes(found, depth + 1), x, y);
        return builder.Detach();
    }
}
