using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Draws texts: shadow, outline and letters, each as white shapes in its colour. A text is laid out again only when
/// something about it has changed.
/// </summary>
internal sealed class TextRenderer(QuadBatch batch, TexturePages pages) : ITextMeasure
{
    private readonly TextShaper shaper = new();
    private readonly GlyphStore store = new(pages);
    private readonly TextLayout measured = new();

    public Vector2 Measure(TextView text, float width)
    {
        if (text.FontSize <= 0)
            return Vector2.Zero;
        measured.Arrange(
            shaper.Shape(text.Text, text.Marks, text.FontSize, text.EqualDigits),
            width / text.FontSize,
            text.LineSpacing,
            TextAlign.Left
        );
        return measured.Size * text.FontSize;
    }

    public void FindCaretPositions(TextView text, List<Vector2> places)
    {
        var shown = Laid(text);
        shown.Layout.FindCaretPositions(places);
        for (var i = 0; i < places.Count; i++)
            places[i] = shown.Origin + text.Shift + new Vector2(places[i].X, -places[i].Y) * shown.FontSize;
    }

    public float FittedSize(TextView text) => Laid(text).OwnSize;

    private ShownText Laid(TextView view)
    {
        if (view.RenderCache is not ShownText shown)
            view.RenderCache = shown = new ShownText();
        shown.Update(view, shaper);
        return shown;
    }

    internal void Draw(TextView view, in DrawContext context)
    {
        if (view.Text.Length == 0)
            return;
        var shown = Laid(view);
        var step = shown.StepFor(shown.FontSize * context.Scale);
        var outline = view.OutlineColor.A > 0 ? view.OutlineWidth : 0;
        if (view.ShadowColor.A > 0)
            Draw(
                shown,
                context,
                outline,
                step,
                view.Shift + view.ShadowOffset * shown.FontSize,
                view.Bend,
                view.ShadowColor.WithAlpha(view.ShadowColor.A * view.Alpha),
                ownColors: false
            );
        if (outline > 0)
            Draw(
                shown,
                context,
                outline,
                step,
                view.Shift,
                view.Bend,
                view.OutlineColor.WithAlpha(view.OutlineColor.A * view.Alpha),
                ownColors: false
            );
        Draw(shown, context, 0, step, view.Shift, view.Bend, view.Color, true);
    }

    private void Draw(
        ShownText text,
        in DrawContext context,
        float outline,
        int step,
        Vector2 shift,
        float bend,
        Color color,
        bool ownColors
    )
    {
        var size = text.FontSize;
        var origin = text.Origin + shift;
        var plain = context.Premultiply(color);
        foreach (var letter in text.Layout.Letters)
        {
            // Letters of another size within the text have shapes of their own.
            var own =
                letter.Scale == 1 ? step : step + (int)MathF.Ceiling(MathF.Log2(letter.Scale) * SizeSteps.PerDoubling);
            if (store.Get(letter.Face, letter.Number, outline / letter.Scale, own) is not { } shape)
                continue;
            shape.Region.Page.LastUsed = pages.Frame;
            var ink =
                ownColors && letter.Color is { } marked
                    ? context.Premultiply(marked.WithAlpha(marked.A * color.A))
                    : plain;
            var scale = letter.Scale;
            var from = origin + new Vector2(letter.X + shape.Left * scale, -letter.Y - shape.Top * scale) * size;
            var to = origin + new Vector2(letter.X + shape.Right * scale, -letter.Y - shape.Bottom * scale) * size;
            batch.Add(
                shape.Region,
                bend == 0 ? context.Transform : Bent(text, letter, shape, shift, bend) * context.Transform,
                from,
                to,
                ink
            );
        }
    }

    /// <summary>Turns a letter about the middle of its foot and lowers it.</summary>
    private static Matrix3x2 Bent(ShownText text, in PlacedLetter letter, GlyphShape shape, Vector2 shift, float bend)
    {
        var foot =
            text.Origin
            + new Vector2(letter.X + (shape.Left + shape.Right) / 2 * letter.Scale, -letter.Y) * text.FontSize;
        var x = foot.X - text.Middle;
        return Matrix3x2.CreateRotation(-MathF.Atan(2 * x / bend), foot + shift)
            * Matrix3x2.CreateTranslation(0, -x * x / bend);
    }
}
