using SkiaSharp;

namespace Pelloria.Desktop;

/// <summary>
/// A letter as a white shape on a texture page. Its edges are measured in shares of the font size, from the point where
/// the letter begins on its line.
/// </summary>
internal sealed record GlyphShape(TextureRegion Region, float Left, float Top, float Right, float Bottom);

/// <summary>
/// Draws each letter once for each size and outline, and keeps it. They get their colours when they are shown.
/// </summary>
internal sealed class GlyphStore(TexturePages pages)
{
    /// <summary>Outlines are rounded to 1/200 of the font size, so that similar ones share their drawings.</summary>
    private const float OutlineStepsInSize = 200;

    /// <summary>The font sizes, in pixels, between which letters are drawn. Larger letters are enlarged.</summary>
    private const float MinSize = 6,
        MaxSize = 400;

    /// <summary>All letters that have been drawn; null for those without ink, such as the blank.</summary>
    private readonly Dictionary<Key, GlyphShape?> shapes = [];

    /// <param name="Number">Of the letter in its font.</param>
    /// <param name="Outline">In steps, see <see cref="OutlineStepsInSize"/>.</param>
    /// <param name="Step">The size, as <see cref="StepOf"/> gives it.</param>
    private readonly record struct Key(Face Face, ushort Number, short Outline, short Step);

    /// <summary>In which of the <see cref="SizeSteps"/> letters of a font size are drawn.</summary>
    internal static int StepOf(float pixels) => SizeSteps.StepOf(Math.Clamp(pixels, MinSize, MaxSize));

    /// <summary>Finds a letter, or draws it at its first use.</summary>
    /// <param name="number">Of the letter in its font.</param>
    /// <param name="outline">How much fatter it is on each side, in shares of the font size.</param>
    /// <param name="step">The size, as <see cref="StepOf"/> gives it.</param>
    /// <returns>Null for letters without ink.</returns>
    internal GlyphShape? Get(Face face, ushort number, float outline, int step)
    {
        var outlineSteps = (short)MathF.Round(outline * OutlineStepsInSize);
        var key = new Key(face, number, outlineSteps, (short)step);
        if (shapes.TryGetValue(key, out var known) && !IsGone(known))
            return known;
        return shapes[key] = Make(face, number, outlineSteps / OutlineStepsInSize, SizeSteps.ScaleOf(step));
    }

    /// <summary>Its page has made room for others, so it has to be drawn again.</summary>
    private static bool IsGone(GlyphShape? shape) => shape is not null && shape.Region.Page.IsGone;

    private GlyphShape? Make(Face face, ushort number, float outline, float size)
    {
        var box = face.Bounds(number);
        if (box.IsEmpty)
            return null;
        // Whole pixels, with an empty one on each side for soft edges.
        var left = MathF.Floor((box.Left - outline) * size) - 1;
        var top = MathF.Floor((box.Top - outline) * size) - 1;
        var right = MathF.Ceiling((box.Right + outline) * size) + 1;
        var bottom = MathF.Ceiling((box.Bottom + outline) * size) + 1;
        var bitmap = PictureRasterizer.Paint((int)(right - left), (int)(bottom - top), canvas =>
        {
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
            canvas.Translate(-left, -top);
            canvas.Scale(size);
            face.Draw(canvas, number, outline, paint);
        });
        return new GlyphShape(pages.Add(bitmap), left / size, top / size, right / size, bottom / size);
    }
}
