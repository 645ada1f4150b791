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

    /// <summary>
    /// What is drawn of each letter, one over the other: its shadow, its outline, and the letter itself.
    /// </summary>
    /// <param name="Outline">How much fatter than by nature the letters are on each side, in shares of the font
    /// size.</param>
    /// <param name="UsesMarkedColors">Letters between colour marks in the text have that colour instead.</param>
    private readonly record struct Layer(Color Color, float Outline, Vector2 Shift, bool UsesMarkedColors);

    public Vector2 Measure(TextView text, float width)
    {
        if (text.FontSize <= 0)
            return Vector2.Zero;
        measured.Arrange(
            shaper.Shape(text.Text, text.RichText, text.FontSize, text.EqualDigits),
            width / text.FontSize,
            text.LineSpacing,
            TextAlign.Left
        );
        return measured.Size * text.FontSize;
    }

    public void FindCaretPositions(TextView text, List<Vector2> places)
    {
        var shown = LayOut(text);
        shown.Layout.FindCaretPositions(places);
        for (var i = 0; i < places.Count; i++)
            places[i] = shown.Origin + text.Offset + new Vector2(places[i].X, -places[i].Y) * shown.FontSize;
    }

    public float FittedSize(TextView text) => LayOut(text).FittedSize;

    private CachedTextLayout LayOut(TextView view)
    {
        if (view.RenderCache is not CachedTextLayout shown)
            view.RenderCache = shown = new CachedTextLayout();
        shown.Update(view, shaper);
        return shown;
    }

    internal void Draw(TextView view, in DrawContext context)
    {
        if (view.Text.Length == 0)
            return;
        var shown = LayOut(view);
        var step = shown.LetterSize.Follow(shown.FontSize * context.Scale);
        var outline = view.OutlineColor.A > 0 ? view.OutlineWidth : 0;
        if (view.ShadowColor.A > 0)
        {
            var color = view.ShadowColor.WithAlpha(view.ShadowColor.A * view.Alpha);
            var shift = view.Offset + view.ShadowOffset * shown.FontSize;
            DrawLayer(shown, context, new Layer(color, outline, shift, UsesMarkedColors: false), step, view.Bend);
        }

        if (outline > 0)
        {
            var color = view.OutlineColor.WithAlpha(view.OutlineColor.A * view.Alpha);
            DrawLayer(shown, context, new Layer(color, outline, view.Offset, UsesMarkedColors: false), step, view.Bend);
        }

        DrawLayer(
            shown,
            context,
            new Layer(view.Color, Outline: 0, view.Offset, UsesMarkedColors: true),
            step,
            view.Bend
        );
    }

    /// <param name="step">The size in which letters of the text's own size are drawn (<see cref="SizeSteps"/>).</param>
    /// <param name="bend">See <see cref="TextView.Bend"/>; 0 for a straight text.</param>
    private void DrawLayer(CachedTextLayout text, in DrawContext context, in Layer layer, int step, float bend)
    {
        foreach (var letter in text.Layout.Letters)
        {
            var letterStep = step + StepsBetween(letter.Scale);
            if (store.Get(letter.Face, letter.Number, layer.Outline / letter.Scale, letterStep) is not { } shape)
                continue;
            shape.Region.Page.LastUsed = pages.Frame;

            var place = context.Transform;
            if (bend != 0)
                place = BendLetter(text, letter, shape, layer.Shift, bend) * place;
            var (upperLeft, lowerRight) = CornersOf(letter, shape);
            var origin = text.Origin + layer.Shift;
            batch.Add(
                shape.Region,
                place,
                origin + upperLeft * text.FontSize,
                origin + lowerRight * text.FontSize,
                context.Premultiply(ColorOf(letter, layer))
            );
        }
    }

    /// <summary>Where a letter lies in its text, in shares of the font size.</summary>
    private static (Vector2 UpperLeft, Vector2 LowerRight) CornersOf(in PlacedLetter letter, GlyphShape shape)
    {
        // Layouts and letters count downward, and what is drawn counts upward.
        var foot = new Vector2(letter.X, -letter.Y);
        var upperLeft = new Vector2(shape.Left, -shape.Top) * letter.Scale;
        var lowerRight = new Vector2(shape.Right, -shape.Bottom) * letter.Scale;
        return (foot + upperLeft, foot + lowerRight);
    }

    private static Color ColorOf(in PlacedLetter letter, in Layer layer) =>
        layer.UsesMarkedColors && letter.Color is { } marked ? marked.WithAlpha(marked.A * layer.Color.A) : layer.Color;

    /// <summary>By how many <see cref="SizeSteps"/> letters of another size than the text's own are larger.</summary>
    /// <param name="scale">Their size, divided by that of the text.</param>
    private static int StepsBetween(float scale) =>
        scale == 1 ? 0 : (int)MathF.Ceiling(MathF.Log2(scale) * SizeSteps.PerDoubling);

    /// <summary>
    /// Puts a letter on the hill that <see cref="TextView.Bend"/> describes: lowers it by x² / bend, and turns it about
    /// the middle of its foot by the slope there, 2x / bend.
    /// </summary>
    private static Matrix3x2 BendLetter(
        CachedTextLayout text,
        in PlacedLetter letter,
        GlyphShape shape,
        Vector2 shift,
        float bend
    )
    {
        var middle = (shape.Left + shape.Right) / 2 * letter.Scale;
        var foot = text.Origin + new Vector2(letter.X + middle, -letter.Y) * text.FontSize;
        var x = foot.X - text.Middle;
        var slope = 2 * x / bend;
        return Matrix3x2.CreateRotation(-MathF.Atan(slope), foot + shift)
            * Matrix3x2.CreateTranslation(0, -x * x / bend);
    }
}
