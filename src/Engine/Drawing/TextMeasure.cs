using System.Numerics;
using System.Text.RegularExpressions;

namespace Pelloria.Engine;

/// <summary>Knows how much room a text needs. The window has one with the real font.</summary>
public interface ITextMeasure
{
    /// <param name="text">The text with its font size.</param>
    /// <param name="width">Where lines are broken; infinite for none.</param>
    Vector2 Measure(TextView text, float width);
}

/// <summary>A fair guess for running without a window: every letter is about half as wide as it is high.</summary>
internal sealed partial class EstimatedText : ITextMeasure
{
    private const float LetterWidth = 0.52f;
    private const float LineHeight = 1.2f;

    public Vector2 Measure(TextView text, float width)
    {
        var letter = LetterWidth * text.FontSize;
        var (widest, lines) = (0f, 0);
        foreach (var line in (text.Marks ? Mark().Replace(text.Text, "") : text.Text).Split('\n'))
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

    [GeneratedRegex("<[^<>]+>")]
    private static partial Regex Mark();
}
