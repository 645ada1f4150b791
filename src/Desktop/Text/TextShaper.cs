using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Turns a text into pieces of placed letters: the game's own where it has them, installed fonts for the rest.
/// </summary>
internal sealed class TextShaper
{
    /// <summary>Accents that stand behind their letter begin here, and so do signs of two characters.</summary>
    private const char FirstAccent = '\u0300',
        FirstSurrogate = '\ud800';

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
            var run = FindRun(text, start, styles, levels);
            var letters = text[start..run.End];
            var style = styles is null ? TextStyle.Plain : styles[start];
            var piece = new TextPiece
            {
                Start = start,
                Length = letters.Length,
                Color = style.Color,
                Scale = style.Size is { } size && fontSize > 0 ? size / fontSize : 1,
                Level = levels is null ? (byte)0 : levels[start],
                IsGap = run.IsGap,
                EndsLine = letters == "\n",
            };
            PlaceGlyphs(piece, letters, run.Face, equalDigits);
            if (start > 0 && CanWrap(text, start))
            {
                piece.CanWrap = true;
                piece.WrapCost = LineEnds.CostOf(text, start);
            }

            pieces.Add(piece);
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

    /// <summary>Characters that one font can draw together.</summary>
    /// <param name="End">The character after them.</param>
    /// <param name="Face">None for what cannot be seen.</param>
    private readonly record struct Run(int End, Face? Face, bool IsGap);

    /// <summary>
    /// The longest run from a character on that has one font, look and direction and no place for a line to end.
    /// </summary>
    private Run FindRun(string text, int start, TextStyle[]? styles, byte[]? levels)
    {
        var run = FindCharacter(text, start);
        if (StandsAlone(text[start]))
            return run;
        while (run.End < text.Length && !StandsAlone(text[run.End]))
        {
            var end = run.End;
            var hasOtherStyle = styles is not null && !ReferenceEquals(styles[end], styles[start]);
            var hasOtherDirection = levels is not null && levels[end] != levels[start];
            var followsHyphen = text[end - 1] == '-' && text[end] != '-';
            if (hasOtherStyle || hasOtherDirection || followsHyphen)
                break;
            var next = FindCharacter(text, end);
            if (next.Face != run.Face || next.IsGap != run.IsGap)
                break;
            run = next;
        }

        return run;
    }

    private static bool StandsAlone(char letter) => letter == '\n' || IsIdeograph(letter);

    /// <summary>A character with its accents; only one font can draw them together.</summary>
    private Run FindCharacter(string text, int at)
    {
        var letter = text[at];
        var end = at + 1;
        var hasMore = end < text.Length && (text[end] >= FirstAccent || letter >= FirstSurrogate);
        if (hasMore)
            end = at + StringInfo.GetNextTextElementLength(text, at);
        if (end == at + 1 && Own.TryFind(letter, out _))
            return new Run(end, Own, letter is ' ' or '\u2009');

        var isPair = at + 1 < text.Length && char.IsSurrogatePair(letter, text[at + 1]);
        var cannotBeSeen = char.IsControl(letter) || char.IsSurrogate(letter) && !isPair;
        var code = isPair ? char.ConvertToUtf32(letter, text[at + 1]) : letter;
        return new Run(end, cannotBeSeen ? null : system.Find(code), char.IsWhiteSpace(letter));
    }

    /// <summary>
    /// Whether a line may begin here. Blanks and line breaks always stay at the end of the line before.
    /// </summary>
    private static bool CanWrap(string text, int at)
    {
        if (LineEnds.Gaps.Contains(text[at]))
            return false;
        if (text[at - 1] is ' ' or '\t' or '\u2009' or '-')
            return true;
        return IsIdeograph(text[at]) || IsIdeograph(text[at - 1]) && !IsClosing(text[at]);
    }

    /// <summary>Scripts without gaps between words: a line may end after every character.</summary>
    private static bool IsIdeograph(char letter) =>
        letter is >= '\u3040' and <= '\u30FF' or >= '\u3400' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF';

    private static bool IsClosing(char letter) =>
        letter is '、' or '。' or '，' or '！' or '？' or '」' or '）' or '：' or ',' or '.' or '!' or '?' or ')';

    // ---- Letters ----

    /// <summary>Gives a piece its letters and its width.</summary>
    private void PlaceGlyphs(TextPiece piece, string text, Face? face, bool equalDigits)
    {
        glyphs.Clear();
        var isClock = char.IsAsciiDigit(text[0]) && text.Contains(':');
        var width = face switch
        {
            OwnFace => PlaceOwnGlyphs(text, piece.IsLeftward, equalDigits || isClock),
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
    private float PlaceOwnGlyphs(string text, bool isLeftward, bool equalDigits)
    {
        var digitWidth = equalDigits && Own.TryFind('0', out var zero) ? Own.Advance(zero) : 0;
        var x = 0f;
        ushort? before = null;
        for (var i = 0; i < text.Length; i++)
        {
            var letter = isLeftward ? TextDirection.Mirror(text[text.Length - 1 - i]) : text[i];
            if (!Own.TryFind(letter, out var number))
                continue;
            if (before is { } left && digitWidth == 0)
                x += Own.Kern(left, number);
            var width = Own.Advance(number);
            var extra = digitWidth > 0 && char.IsAsciiDigit(letter) ? digitWidth - width : 0;
            glyphs.Add(new Glyph(Own, number, x + extra / 2, 0));
            x += width + extra;
            before = number;
        }

        return x;
    }
}
