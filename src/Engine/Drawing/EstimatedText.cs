using System.Numerics;
using System.Text.RegularExpressions;

namespace Pelloria.Engine;

/// <summary>A fair guess for running without a window: every letter is about half as wide as it is high.</summary>
internal sealed partial class EstimatedText : ITextMeasure
{
    private const float LetterWidth = 0.52f;
    private const float LineHeight = 1.2f;

    public Vector2 Measure(TextView text, float width)
    {
        var letter = LetterWidth * text.FontSize;
        var (widest, lines) = (0f, 0);
        foreach (var line in (text.RichText ? Mark().Replace(text.Text, "") : text.Text).Split('\n'))
        {
            var used = 0f;
            lines++;
            foreach (var word in line.Split(' '))
            {
                var length = word.Length * letter;
                if (used > 0 && used + letter + length > width)
                {
                    lines++;
                    used = 0;
                }

                used += used > 0 ? letter + length : length;
                widest = Math.Max(widest, used);
            }
        }

        return new Vector2(widest, lines * LineHeight * text.FontSize * text.LineSpacing);
    }

    public float FittedSize(TextView text) => text.FontSize;

    /// <summary>Lines end only where the text says so.</summary>
    public void FindCaretPositions(TextView text, List<Vector2> places)
    {
        places.Clear();
        var letter = LetterWidth * text.FontSize;
        // A text without a rectangle stands around the object's own place.
        var left = text.Object.Rect?.Min.X ?? 0;
        var right = text.Object.Rect?.Max.X ?? 0;
        var lines = text.Text.Split('\n');
        for (var line = 0; line < lines.Length; line++)
        {
            var width = lines[line].Length * letter;
            var start = text.Align switch
            {
                TextAlign.Left => left,
                TextAlign.Right => right - width,
                _ => (left + right) / 2 - width / 2,
            };
            // The text stands around the middle of its object: with three lines, the first is one line above it.
            var linesAboveMiddle = (lines.Length - 1) / 2f - line;
            var height = linesAboveMiddle * LineHeight * text.FontSize;
            for (var i = 0; i <= lines[line].Length; i++)
                places.Add(text.Offset + new Vector2(start + i * letter, height));
        }
    }

    [GeneratedRegex("<[^<>]+>")]
    private static partial Regex Mark();
}
