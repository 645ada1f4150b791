namespace Pelloria.Desktop;

/// <summary>
/// Tells where a line of a text may begin: after a blank or hyphen, and in some scripts nearly anywhere.
/// </summary>
internal static class LineStarts
{
    /// <summary>Blanks and line breaks always stay at the end of the line before.</summary>
    /// <param name="at">Any character but the first.</param>
    internal static bool CanBeginAt(string text, int at)
    {
        if (WordsAround.Gaps.Contains(text[at]))
            return false;
        if (text[at - 1] is ' ' or '\t' or '\u2009' or '-')
            return true;
        return IsIdeograph(text[at]) || IsIdeograph(text[at - 1]) && !IsClosing(text[at]);
    }

    /// <summary>Scripts without gaps between words: a line may end after nearly every character.</summary>
    internal static bool IsIdeograph(char letter) =>
        letter is >= '\u3040' and <= '\u30FF' or >= '\u3400' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF';

    private static bool IsClosing(char letter) =>
        letter is '、' or '。' or '，' or '！' or '？' or '」' or '）' or '：' or ',' or '.' or '!' or '?' or ')';
}
