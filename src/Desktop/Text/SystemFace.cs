using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Pelloria.Desktop;

/// <summary>An installed font, for scripts that the game's own letters do not have.</summary>
internal sealed class SystemFace : Face
{
    // The game's letters are large for their size, and fat. Other fonts are drawn larger and fatter by so much, to look
    // right beside them: chosen by eye.
    private const float Enlarge = 1.08f;
    private const float Embolden = 0.012f;

    // Size in which paths are taken; they are scaled from it.
    private const float PathSize = 256;

    private readonly SKFont font;
    private readonly Font shaper;
    private readonly float unitsPerSize;

    internal SystemFace(SKTypeface typeface)
    {
        font = new SKFont(typeface, PathSize) { Hinting = SKFontHinting.None, Subpixel = true };
        using var blob = ReadFile(typeface, out var index);
        using var face = new HarfBuzzSharp.Face(blob, index);
        unitsPerSize = face.UnitsPerEm;
        shaper = new Font(face);
        shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        shaper.SetFunctionsOpenType();
    }

    /// <summary>The whole font file, for the library that joins letters. It needs memory that never moves.</summary>
    /// <param name="index">Which of the fonts in the file it is.</param>
    private static Blob ReadFile(SKTypeface typeface, out int index)
    {
        using var stream = typeface.OpenStream(out index);
        var bytes = new byte[stream.Length];
        stream.Read(bytes, bytes.Length);
        var memory = Marshal.AllocHGlobal(bytes.Length);
        Marshal.Copy(bytes, 0, memory, bytes.Length);
        return new Blob(memory, bytes.Length, MemoryMode.ReadOnly, () => Marshal.FreeHGlobal(memory));
    }

    internal bool Has(int letter) => font.ContainsGlyph(letter);

    /// <summary>
    /// Joins, places and orders the letters of a text in one direction, from left to right as they are seen.
    /// </summary>
    internal float Shape(string text, bool rightToLeft, List<Glyph> into)
    {
        using var buffer = new Buffer();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        shaper.Shape(buffer);
        var x = 0f;
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
        {
            var left = x + ToShare(positions[i].XOffset);
            var foot = -ToShare(positions[i].YOffset);
            into.Add(new Glyph(this, (ushort)infos[i].Codepoint, left, foot));
            x += ToShare(positions[i].XAdvance);
        }

        return x;
    }

    /// <summary>Turns units of the font file into shares of the font size.</summary>
    private float ToShare(int units) => units * Enlarge / unitsPerSize;

    internal override SKRect Bounds(ushort glyph)
    {
        using var path = font.GetGlyphPath(glyph);
        if (path is null || path.IsEmpty)
            return SKRect.Empty;
        var box = path.TightBounds;
        const float scale = Enlarge / PathSize;
        return new SKRect(
            box.Left * scale - Embolden,
            box.Top * scale - Embolden,
            box.Right * scale + Embolden,
            box.Bottom * scale + Embolden
        );
    }

    internal override void Draw(SKCanvas canvas, ushort glyph, float outline, SKPaint paint)
    {
        using var path = font.GetGlyphPath(glyph);
        if (path is null)
            return;
        const float scale = Enlarge / PathSize;
        canvas.Scale(scale);
        paint.Style = SKPaintStyle.StrokeAndFill;
        paint.StrokeWidth = (Embolden + outline) * 2 / scale;
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(path, paint);
    }
}
