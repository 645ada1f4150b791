using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// The letters of a text in their lines. Places are measured in font sizes, to the right and, other than elsewhere in
/// the game, downward.
/// </summary>
internal sealed class TextLayout
{
    /// <summary>A sum of widths may be a little larger than the width that was measured for the same letters.</summary>
    private const float Tolerance = 0.001f;

    private readonly List<PlacedLetter> letters = [];

    /// <summary>The pieces of the line that is being laid out, from left to right.</summary>
    private readonly List<TextPiece> line = [];

    private readonly CaretPositions carets = new();

    /// <summary>From one line to the next.</summary>
    private float lineHeight;

    /// <summary>Room that the text takes, in shares of the font size.</summary>
    internal Vector2 Size { get; private set; }

    internal List<PlacedLetter> Letters => letters;

    /// <summary>
    /// The caret before each character and after the last one, on the middle of its line; measured like the letters.
    /// </summary>
    internal void FindCaretPositions(List<Vector2> places) => carets.FindAll(places, lineHeight);

    /// <param name="width">How long a line may be, in shares of the font size.</param>
    internal void Arrange(List<TextPiece> pieces, float width, float lineSpacing, TextAlign align)
    {
        letters.Clear();
        carets.Clear();
        lineHeight = Face.LineHeight * lineSpacing;
        var top = 0f;
        var widest = 0f;
        var start = 0;
        foreach (var end in FindLineEnds(pieces, width, align))
        {
            widest = Math.Max(widest, AddLine(pieces, start, end, top + Face.Baseline, align));
            top += lineHeight;
            start = end;
        }

        // A break at the very end begins one more, empty line.
        if (pieces is [.., { EndsLine: true }])
            top += lineHeight;
        Size = new Vector2(widest, top - Face.LineHeight * (lineSpacing - 1));
    }

    // ---- Where lines end ----

    /// <returns>For each line, the piece after it. An empty text has a line, too.</returns>
    private static List<int> FindLineEnds(List<TextPiece> pieces, float width, TextAlign align)
    {
        if (pieces.Count == 0)
            return [0];
        List<int> ends = [];
        var start = 0;
        while (start < pieces.Count)
        {
            var paragraph = FillLines(pieces, start, width);
            var isWrappedAndCentred = paragraph.Count > 1 && align == TextAlign.Center;
            // As many lines, but more even ones, which end at better places.
            ends.AddRange(isWrappedAndCentred ? LineBreaks.Find(pieces, start, paragraph.Count, width) : paragraph);
            start = ends[^1];
        }

        return ends;
    }

    /// <summary>Fills the lines of a paragraph, up to the next break that the text has itself.</summary>
    /// <returns>For each line, the piece after it.</returns>
    private static List<int> FillLines(List<TextPiece> pieces, int start, float width)
    {
        List<int> ends = [];
        do
        {
            start = EndOfLine(pieces, start, width);
            ends.Add(start);
        } while (start < pieces.Count && !pieces[start - 1].EndsLine);

        return ends;
    }

    /// <summary>Fills a line with as many pieces as fit, at least one.</summary>
    /// <returns>The piece after it.</returns>
    private static int EndOfLine(List<TextPiece> pieces, int start, float width)
    {
        var used = 0f;
        var lastWrap = -1;
        for (var i = start; i < pieces.Count; i++)
        {
            var piece = pieces[i];
            if (i > start && piece.CanWrap)
                lastWrap = i;
            used += piece.Width;
            if (!piece.IsGap && used > width + Tolerance && lastWrap > start)
                return lastWrap;
            if (piece.EndsLine)
                return i + 1;
        }

        return pieces.Count;
    }

    // ---- What is on a line ----

    /// <returns>Its width, without blanks at the end.</returns>
    private float AddLine(List<TextPiece> pieces, int start, int end, float baseline, TextAlign align)
    {
        var visibleEnd = FindVisibleEnd(pieces, start, end);
        line.Clear();
        var width = 0f;
        for (var i = start; i < visibleEnd; i++)
        {
            line.Add(pieces[i]);
            width += pieces[i].Width;
        }

        ReverseLeftwardRuns();

        var left = align switch
        {
            TextAlign.Left => 0,
            TextAlign.Right => -width,
            _ => -width / 2,
        };
        var middle = baseline - Face.Baseline + Face.LineHeight / 2;
        var x = left;
        foreach (var piece in line)
        {
            carets.Add(piece, x, middle);
            AddLetters(piece, x, baseline);
            x += piece.Width;
        }

        // Blanks at the end take no room, but the caret goes over them. A Hebrew or Arabic text ends at the left.
        for (var i = visibleEnd; i < end; i++)
        {
            var blank = pieces[i];
            if (blank.IsLeftward)
            {
                left -= blank.Width;
                carets.Add(blank, left, middle);
                continue;
            }

            carets.Add(blank, x, middle);
            x += blank.Width;
        }

        return width;
    }

    /// <summary>The place behind the last piece of a line that is no blank.</summary>
    private static int FindVisibleEnd(List<TextPiece> pieces, int start, int end)
    {
        while (end > start && (pieces[end - 1].IsGap || pieces[end - 1].EndsLine))
            end--;
        return end;
    }

    private void AddLetters(TextPiece piece, float x, float baseline)
    {
        var scale = piece.Scale;
        foreach (var glyph in piece.Glyphs)
        {
            var (left, foot) = (x + glyph.X * scale, baseline + glyph.Y * scale);
            letters.Add(new PlacedLetter(glyph.Face, glyph.Number, left, foot, scale, piece.Color));
        }
    }

    /// <summary>
    /// Puts the pieces of the line in the order in which they are seen: runs of each level are turned round, from the
    /// innermost outward. <see cref="TextDirection"/> describes the levels.
    /// </summary>
    private void ReverseLeftwardRuns()
    {
        var highest = 0;
        foreach (var piece in line)
            highest = Math.Max(highest, piece.Level);
        for (var level = highest; level > 0; level--)
        {
            var start = 0;
            while (start < line.Count)
            {
                var end = EndOfRun(start, level);
                line.Reverse(start, end - start);
                // The piece at the end is of a lower level, and stays.
                start = end + 1;
            }
        }
    }

    /// <summary>The first piece from a place on that is of a lower level.</summary>
    private int EndOfRun(int start, int level)
    {
        var end = start;
        while (end < line.Count && line[end].Level >= level)
            end++;
        return end;
    }
}
