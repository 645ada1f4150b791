using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>A word, a gap or a part of a word: letters that stay together, in one look and one direction.</summary>
internal sealed class TextPiece
{
    /// <summary>In shares of the text's font size, from the left end of the piece.</summary>
    internal Glyph[] Glyphs { get; set; } = [];

    internal float Width { get; set; }

    /// <summary>Size of the letters beside the text's own.</summary>
    internal float Scale { get; init; } = 1;

    internal Color? Color { get; init; }

    internal byte Level { get; init; }

    internal bool IsGap { get; init; }

    internal bool EndsLine { get; init; }

    /// <summary>Its first character in the text without marks, and how many there are.</summary>
    internal int Start { get; init; }

    internal int Length { get; init; }

    /// <summary>Where a caret stands before one of its characters, from the left end of the piece.</summary>
    internal float PlaceOf(int character)
    {
        if (character >= Length)
            return Level % 2 == 1 ? 0 : Width;
        // Joined letters share their room.
        if (Glyphs.Length != Length || character == 0)
            return Level % 2 == 1 ? Width - Width * character / Length : Width * character / Length;
        return Level % 2 == 1 ? Glyphs[Length - character].X * Scale : Glyphs[character].X * Scale;
    }

    /// <summary>A line may end before this piece.</summary>
    internal bool CanWrap { get; set; }

    /// <summary>
    /// Above 0 if the piece belongs to the word before and the line should rather not; below 0 where a sentence begins.
    /// </summary>
    internal float WrapCost { get; set; }
}

/// <summary>
/// Turns a text into pieces of placed letters: the game's own where it has them, installed fonts for the rest.
/// </summary>
internal sealed class TextShaper
{
    private readonly SystemFaces system = new();
    private readonly List<Glyph> glyphs = [];

    internal OwnFace Own { get; } = OwnFace.Shared;

    internal List<TextPiece> Shape(string text, bool marks, float fontSize, bool equalDigits = false)
    {
        TextStyle[]? styles = null;
        if (marks && text.Contains('<'))
            (text, styles) = MarkedText.Read(text);
        var levels = TextDirection.IsNeeded(text) ? LevelsByLine(text) : null;
        List<TextPiece> pieces = [];
        for (var start = 0; start < text.Length;)
        {
            var run = RunAt(text, start, styles, levels);
            pieces.Add(
                Make(
                    text[start..run.End],
                    start,
                    run,
                    styles is null ? TextStyle.Plain : styles[start],
                    levels is null ? (byte)0 : levels[start],
                    fontSize,
                    equalDigits
                )
            );
            if (pieces.Count > 1 && CanWrap(text, start))
                (pieces[^1].CanWrap, pieces[^1].WrapCost) = (true, LineBreaks.CostOf(text, start));
            start = run.End;
        }

        return pieces;
    }

    private static byte[] LevelsByLine(string text)
    {
        var levels = new byte[text.Length];
        for (var start = 0; start < text.Length;)
        {
            var end = text.IndexOf('\n', start);
            if (end < 0)
                end = text.Length;
            TextDirection.Levels(text.AsSpan(start, end - start)).CopyTo(levels, start);
            start = end + 1;
        }

        return levels;
    }

    // ---- Cutting into runs ----

    private readonly record struct Run(int End, Face? Face, bool IsGap);

    private Run RunAt(string text, int start, TextStyle[]? styles, byte[]? levels)
    {
        var (end, face, isGap) = ElementAt(text, start);
        if (text[start] == '\n' || IsIdeograph(text[start]))
            return new Run(end, face, isGap);
        while (end < text.Length && text[end] != '\n' && !IsIdeograph(text[end]))
        {
            if (
                styles is not null && !ReferenceEquals(styles[end], styles[start])
                || levels is not null && levels[end] != levels[start]
            )
                break;
            if (text[end - 1] == '-' && text[end] != '-')
                break;
            var next = ElementAt(text, end);
            if (next.Face != face || next.IsGap != isGap)
                break;
            end = next.End;
        }

        return new Run(end, face, isGap);
    }

    /// <summary>A character with its accents; only one font can draw them together.</summary>
    private Run ElementAt(string text, int at)
    {
        var letter = text[at];
        var end = at + 1;
        if (end < text.Length && (text[end] >= 0x300 || letter >= 0xD800))
            end = at + StringInfo.GetNextTextElementLength(text, at);
        if (end == at + 1 && Own.TryFind(letter, out _))
            return new Run(end, Own, letter is ' ' or '\u2009');
        var code = char.IsHighSurrogate(letter) && end > at + 1 ? char.ConvertToUtf32(letter, text[at + 1]) : letter;
        return new Run(
            end,
            char.IsControl(letter) || char.IsSurrogate(letter) && code == letter ? null : system.Find(code),
            char.IsWhiteSpace(letter)
        );
    }

    /// <summary>
    /// Whether a line may begin here. Blanks and line breaks always stay at the end of the line before.
    /// </summary>
    private static bool CanWrap(string text, int at) =>
        !LineBreaks.Gaps.Contains(text[at])
        && (
            text[at - 1] is ' ' or '\t' or '\u2009' or '-'
            || IsIdeograph(text[at - 1]) && !IsClosing(text[at])
            || IsIdeograph(text[at])
        );

    /// <summary>Scripts without gaps between words: a line may end after every character.</summary>
    private static bool IsIdeograph(char letter) =>
        letter is >= '\u3040' and <= '\u30FF' or >= '\u3400' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF';

    private static bool IsClosing(char letter) =>
        letter is '、' or '。' or '，' or '！' or '？' or '」' or '）' or '：' or ',' or '.' or '!' or '?' or ')';

    // ---- Letters ----

    private TextPiece Make(
        string text,
        int start,
        Run run,
        TextStyle style,
        byte level,
        float fontSize,
        bool equalDigits
    )
    {
        var piece = new TextPiece
        {
            Start = start,
            Length = text.Length,
            Color = style.Color,
            Scale = style.Size is { } size && fontSize > 0 ? size / fontSize : 1,
            Level = level,
            IsGap = run.IsGap,
            EndsLine = text == "\n",
        };
        glyphs.Clear();
        var width = run.Face switch
        {
            OwnFace => ShapeOwn(text, level % 2 == 1, equalDigits || char.IsAsciiDigit(text[0]) && text.Contains(':')),
            SystemFace other => other.Shape(text, level % 2 == 1, glyphs),
            _ => 0,
        };
        piece.Width = width * piece.Scale;
        if (!run.IsGap)
            piece.Glyphs = [.. glyphs];
        return piece;
    }

    /// <param name="equalDigits">A 1 is a third narrower than other digits: a clock would tremble. There each has the
    /// room of a 0.</param>
    private float ShapeOwn(string text, bool leftward, bool equalDigits)
    {
        var room = equalDigits && Own.TryFind('0', out var zero) ? Own.Advance(zero) : 0;
        var x = 0f;
        var before = -1;
        for (var i = 0; i < text.Length; i++)
        {
            var letter = leftward ? TextDirection.Mirror(text[text.Length - 1 - i]) : text[i];
            if (!Own.TryFind(letter, out var number))
                continue;
            if (before >= 0 && room == 0)
                x += Own.Kern((ushort)before, number);
            var width = Own.Advance(number);
            var more = room > 0 && char.IsAsciiDigit(letter) ? room - width : 0;
            glyphs.Add(new Glyph(Own, number, x + more / 2, 0));
            x += width + more;
            before = number;
        }

        return x;
    }
}
