using SkiaSharp;

namespace Pelloria.Desktop;

/// <summary>A letter as a white shape on a texture page; edges in shares of the font size from its foot.</summary>
internal sealed record GlyphShape(TextureRegion Region, float Left, float Top, float Right, float Bottom);

/// <summary>
/// Letters drawn once for each size and outline. Colours come when they are shown, so a score costs nothing new.
/// </summary>
internal sealed class GlyphStore(TexturePages pages)
{
    /// <summary>Outlines that differ by less than this part of the font size are one.</summary>
    private const float OutlineSteps = 200;

    /// <summary>Font sizes in pixels between which letters are drawn; larger ones are enlarged.</summary>
    private const float MinSize = 6,
        MaxSize = 400;

    /// <summary>All letters that have been drawn. Those without ink, such as the blank, have none in here.</summary>
    private readonly Dictionary<Key, GlyphShape?> shapes = [];

    /// <param name="Number">Of the letter in its font.</param>
    /// <param name="Outline">In parts of the font size (<see cref="OutlineSteps"/>).</param>
    /// <param name="Step">The size, as <see cref="StepOf"/> gives it.</param>
    private readonly record struct Key(Face Face, ushort Number, short Outline, short Step);

    /// <summary>In which of the <see cref="SizeSteps"/> letters of a font size are drawn.</summary>
    internal static int StepOf(float pixels) => SizeSteps.StepOf(Math.Clamp(pixels, MinSize, MaxSize));

    /// <summary>A letter as it is needed, which is drawn at its first use. None for letters without ink.</summary>
    /// <param name="number">Of the letter in its font.</param>
    /// <param name="outline">How much fatter it is on each side, in shares of the font size.</param>
    /// <param name="step">The size, as <see cref="StepOf"/> gives it.</param>
    internal GlyphShape? Get(Face face, ushort number, float outline, int step)
    {
        var outlineStep = (short)MathF.Round(outline * OutlineSteps);
        var key = new Key(face, number, outlineStep, (short)step);
        if (shapes.TryGetValue(key, out var shape) && (shape is null || !shape.Region.Page.IsGone))
            return shape;
        return shapes[key] = Make(face, number, outlineStep / OutlineSteps, SizeSteps.ScaleOf(step));
    }

    private GlyphShape? Make(Face face, ushort number, float outline, float size)
    {
        var box = face.Bounds(number);
        if (box.IsEmpty)
            return null;
        // In whole pixels, with an empty one all around for soft edges.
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
