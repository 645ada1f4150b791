using System.Globalization;
using Pelloria.Engine;
using SkiaSharp;

namespace Pelloria.Tools.GamePictures;

/// <summary>Names of games in the game's own letters, on one line or two, as large as their place allows.</summary>
internal sealed class Lettering
{
    private const float LineHeight = 104,
        Pen = 15,
        Outline = 15,
        Top = 4;

    private readonly Dictionary<char, (float Advance, SKPath Strokes)> letters = [];

    internal Lettering()
    {
        foreach (var line in File.ReadLines(ContentFolder.At("font/pelloria.txt")))
        {
            var fields = line.Split(' ', 3);
            if (
                fields.Length == 3
                && fields[0].Length == 1
                && !fields[2].StartsWith('=')
                && float.TryParse(fields[1], CultureInfo.InvariantCulture, out var advance)
            )
                letters[fields[0][0]] = (advance, SKPath.ParseSvgPathData(fields[2]));
        }
    }

    internal void Draw(SKCanvas canvas, string name, SKRect place, SKColor ink)
    {
        var lines = Break(name, place);
        var width = lines.Max(Width);
        var height = LineHeight * lines.Length;
        var scale = Math.Min(place.Width / (width + Outline * 2), place.Height / (height + Outline * 2));
        canvas.Save();
        canvas.Translate(place.MidX, place.MidY);
        canvas.RotateDegrees(-3);
        canvas.Scale(scale);
        canvas.Translate(0, -height / 2 + Top);
        // The outlines of all letters lie below all letters.
        foreach (
            var (color, wider, down) in new[]
            {
                (ink.WithAlpha(110), Outline * 2, 9f),
                (ink, Outline * 2, 0f),
                (SKColors.White, 0f, 0f),
            }
        )
        {
            using var paint = new SKPaint
            {
                Style = SKPaintStyle.Stroke,
                StrokeWidth = Pen + wider,
                StrokeCap = SKStrokeCap.Round,
                StrokeJoin = SKStrokeJoin.Round,
                IsAntialias = true,
                Color = color,
            };
            for (var i = 0; i < lines.Length; i++)
            {
                var x = -Width(lines[i]) / 2;
                foreach (var letter in lines[i])
                {
                    if (letters.TryGetValue(letter, out var shape))
                    {
                        canvas.Save();
                        canvas.Translate(x, i * LineHeight + down);
                        canvas.DrawPath(shape.Strokes, paint);
                        canvas.Restore();
                    }

                    x += Advance(letter);
                }
            }
        }

        canvas.Restore();
    }

    /// <summary>The break that lets the letters be largest.</summary>
    private string[] Break(string name, SKRect place)
    {
        var words = name.Split(' ');
        return Enumerable
            .Range(1, words.Length)
            .Select(first =>
                new[] { string.Join(' ', words[..first]), string.Join(' ', words[first..]) }
                    .Where(line => line.Length > 0)
                    .ToArray()
            )
            .MaxBy(lines => Math.Min(place.Width / lines.Max(Width), place.Height / (LineHeight * lines.Length)))!;
    }

    private float Width(string text) => text.Sum(Advance);

    private float Advance(char letter) => letters.TryGetValue(letter, out var shape) ? shape.Advance + 3 : 26;
}
