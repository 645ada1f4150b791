using System.Globalization;

namespace Pelloria.Desktop;

/// <summary>Characters that one font can draw together.</summary>
/// <param name="End">The character after them.</param>
/// <param name="Face">None for what cannot be seen.</param>
internal readonly record struct TextRun(int End, Face? Face, bool IsGap);

/// <summary>Cuts texts into runs, and finds a font for each.</summary>
/// <param name="own">The game's letters, which go before all installed fonts.</param>
internal sealed class TextRuns(OwnFace own)
{
    /// <summary>
    /// No character below this joins the one before it, as accents do. Many above it don't either, but only these need
    /// the slow look.
    /// </summary>
    private const char FirstJoining = '\u0300';

    /// <summary>Signs of two characters, such as most emoji, begin with one from here on.</summary>
    private const char FirstSurrogate = '\ud800';

    private readonly SystemFaces system = new();

    /// <summary>
    /// The longest run from a character on that has one font, look and direction and no place for a line to end.
    /// </summary>
    internal TextRun Find(string text, int start, TextStyle[]? styles, byte[]? levels)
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
    private TextRun FindCharacter(string text, int at)
    {
        var letter = text[at];
        var end = at + 1;
        var mayHaveMore = end < text.Length && (text[end] >= FirstJoining || letter >= FirstSurrogate);
        if (mayHaveMore)
            end = at + StringInfo.GetNextTextElementLength(text, at);
        var isSingle = end == at + 1;
        if (isSingle && own.TryFind(letter, out _))
            return new TextRun(end, own, letter is ' ' or '\u2009');

        var isPair = at + 1 < text.Length && char.IsSurrogatePair(letter, text[at + 1]);
        var isHalfPair = char.IsSurrogate(letter) && !isPair;
        var canBeSeen = !char.IsControl(letter) && !isHalfPair;
        var code = isPair ? char.ConvertToUtf32(letter, text[at + 1]) : letter;
        return new TextRun(end, canBeSeen ? system.Find(code) : null, char.IsWhiteSpace(letter));
    }

    /// <summary>
    /// Whether a line may begin here. Blanks and line breaks always stay at the end of the line before.
    /// </summary>
    internal static bool CanWrap(string text, int at)
    {
        if (WordsAround.Gaps.Contains(text[at]))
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
}
