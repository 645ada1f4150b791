namespace Pelloria.Desktop;

/// <summary>
/// Turns a text into pieces of placed letters: the game's own where it has them, installed fonts for the rest.
/// </summary>
internal sealed class TextShaper
{
    private readonly TextRuns runs = new(BuiltInFace.Shared);
    private readonly List<Glyph> glyphs = [];

    internal BuiltInFace BuiltIn { get; } = BuiltInFace.Shared;

    /// <param name="richText">Whether "&lt;...&gt;" in the text sets colours and sizes, and is not shown.</param>
    /// <param name="equalDigits">Whether all digits have the same width.</param>
    internal List<TextPiece> Shape(string text, bool richText, float fontSize, bool equalDigits = false)
    {
        TextStyle[]? styles = null;
        if (richText && text.Contains('<'))
            (text, styles) = RichTextParser.Read(text);
        var levels = TextDirection.HasLeftwardText(text) ? LevelsByLine(text) : null;
        List<TextPiece> pieces = [];
        var start = 0;
        while (start < text.Length)
        {
            // All of a run has one style and one level: those of its first letter.
            var run = runs.Find(text, start, styles, levels);
            var style = styles is null ? TextStyle.Plain : styles[start];
            var level = levels is null ? (byte)0 : levels[start];
            var piece = MakePiece(text, start, run, style, level, fontSize);
            PlaceGlyphs(piece, text[start..run.End], run.Face, equalDigits);
            pieces.Add(piece);
            start = run.End;
        }

        return pieces;
    }

    /// <summary>A piece still without its letters.</summary>
    private static TextPiece MakePiece(
        string text,
        int start,
        in TextRun run,
        TextStyle style,
        byte level,
        float fontSize
    )
    {
        var canWrap = start > 0 && LineStarts.CanBeginAt(text, start);
        return new TextPiece
        {
            Start = start,
            Length = run.End - start,
            Color = style.Color,
            Scale = style.Size is { } size && fontSize > 0 ? size / fontSize : 1,
            Level = level,
            IsGap = run.IsGap,
            EndsLine = text[start] == '\n',
            CanWrap = canWrap,
            WrapCost = canWrap ? LineEnds.CostOf(text, start) : 0,
        };
    }

    private static byte[] LevelsByLine(string text)
    {
        var levels = new byte[text.Length];
        var start = 0;
        while (start < text.Length)
        {
            var end = text.IndexOf('\n', start);
            if (end < 0)
                end = text.Length;
            TextDirection.FindLevels(text.AsSpan(start, end - start)).CopyTo(levels, start);
            start = end + 1;
        }

        return levels;
    }

    /// <summary>Gives a piece its letters and its width.</summary>
    private void PlaceGlyphs(TextPiece piece, string text, Face? face, bool equalDigits)
    {
        glyphs.Clear();
        // "12:30" is a clock or countdown, whatever the label says. "3:" counts as one, too, which does no harm.
        var isClock = char.IsAsciiDigit(text[0]) && text.Contains(':');
        var width = face switch
        {
            BuiltInFace => PlaceBuiltInGlyphs(text, piece.IsLeftward, equalDigits || isClock),
            SystemFace other => other.Shape(text, piece.IsLeftward, glyphs),
            _ => 0,
        };
        piece.Width = width * piece.Scale;
        if (!piece.IsGap)
            piece.Glyphs = [.. glyphs];
    }

    /// <param name="equalDigits">Gives each digit the room of a 0. A 1 is a third narrower: a clock would
    /// tremble.</param>
    /// <returns>The width.</returns>
    private float PlaceBuiltInGlyphs(string text, bool isLeftward, bool equalDigits)
    {
        var digitWidth = equalDigits && BuiltIn.TryFind('0', out var zero) ? BuiltIn.Advance(zero) : 0;
        var x = 0f;
        ushort? before = null;
        for (var i = 0; i < text.Length; i++)
        {
            var letter = isLeftward ? TextDirection.Mirror(text[text.Length - 1 - i]) : text[i];
            if (!BuiltIn.TryFind(letter, out var number))
                continue;
            if (before is { } left && digitWidth == 0)
                x += BuiltIn.Kern(left, number);
            var width = BuiltIn.Advance(number);
            var extra = digitWidth > 0 && char.IsAsciiDigit(letter) ? digitWidth - width : 0;
            glyphs.Add(new Glyph(BuiltIn, number, x + extra / 2, 0));
            x += width + extra;
            before = number;
        }

        return x;
    }
}
