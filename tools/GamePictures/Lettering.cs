using System.Globalization;
using Pelloria.Engine;
using SkiaSharp;

namespace Pelloria.Tools.GamePictures;

/// <summary>
/// Writes names of games in white letters with a coloured outline. They are the letters of the game's own font, whose
/// strokes are drawn with a broad pen.
/// </summary>
internal sealed class Lettering
{
    private const float LineHeight = 104,
        PenWidth = 15,
        OutlineWidth = 15,
        ShadowDistance = 9;

    /// <summary>Between two letters, beside what the font leaves.</summary>
    private const float LetterGap = 3;

    /// <summary>Of blanks, and of letters that the font puts together from parts: these are not drawn.</summary>
    private const float BlankWidth = 26;

    private readonly Dictionary<char, (float Width, SKPath Strokes)> letters = [];

    internal Lettering()
    {
        // Lines such as "A 64 M8 80 L32 12 L56 80 M17 57 H47": a letter, its width and its strokes. The file explains
        // the others.
        foreach (var line in File.ReadLines(ContentFolder.At("font/pelloria.txt")))
        {
            if (line.Split(' ', 3) is not [[var letter], var widthText, [not '=', ..] strokes])
                continue;
            if (float.TryParse(widthText, CultureInfo.InvariantCulture, out var width))
                letters[letter] = (width, SKPath.ParseSvgPathData(strokes));
        }
    }

    /// <summary>Writes a name as large as its place allows, and rising a little to the right.</summary>
    internal void Draw(SKCanvas canvas, string name, SKRect place, SKColor outline)
    {
        const float degrees = -3,
            down = 4;
        var lines = BreakIntoLines(name, place);
        var height = LineHeight * lines.Length;
        var (scaleOfWidth, scaleOfHeight) = (
            place.Width / (lines.Max(WidthOf) + OutlineWidth * 2),
            place.Height / (height + OutlineWidth * 2)
        );
        canvas.Save();
        canvas.Translate(place.MidX, place.MidY);
        canvas.RotateDegrees(degrees);
        canvas.Scale(Math.Min(scaleOfWidth, scaleOfHeight));
        canvas.Translate(0, -height / 2 + down);

        // One after the other for all letters, so that no outline covers the letter beside it.
        DrawLines(canvas, lines, outline.WithAlpha(110), PenWidth + OutlineWidth * 2, ShadowDistance);
        DrawLines(canvas, lines, outline, PenWidth + OutlineWidth * 2);
        DrawLines(canvas, lines, SKColors.White, PenWidth);
        canvas.Restore();
    }

    /// <summary>Finds the line break with which the letters can be largest. There may be none.</summary>
    private string[] BreakIntoLines(string name, SKRect place)
    {
        var words = name.Split(' ');
        List<string[]> choices = [];
        for (var count = 1; count < words.Length; count++)
            choices.Add([string.Join(' ', words[..count]), string.Join(' ', words[count..])]);
        choices.Add([name]);
        return choices.MaxBy(lines =>
            Math.Min(place.Width / lines.Max(WidthOf), place.Height / (LineHeight * lines.Length))
        )!;
    }

    private void DrawLines(SKCanvas canvas, string[] lines, SKColor colour, float strokeWidth, float down = 0)
    {
        using var paint = new SKPaint
        {
            Style = SKPaintStyle.Stroke,
            StrokeWidth = strokeWidth,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
            IsAntialias = true,
            Color = colour,
        };
        foreach (var (i, line) in lines.Index())
            DrawLine(canvas, line, i * LineHeight + down, paint);
    }

    /// <summary>Draws a line of text around the middle of the place.</summary>
    private void DrawLine(SKCanvas canvas, string text, float y, SKPaint paint)
    {
        var x = -WidthOf(text) / 2;
        foreach (var character in text)
        {
            if (letters.TryGetValue(character, out var letter))
            {
                canvas.Save();
                canvas.Translate(x, y);
                canvas.DrawPath(letter.Strokes, paint);
                canvas.Restore();
            }

            x += WidthOf(character);
        }
    }

    private float WidthOf(string text) => text.Sum(WidthOf);

    private float WidthOf(char character) =>
        letters.TryGetValue(character, out var letter) ? letter.Width + LetterGap : BlankWidth;
}
