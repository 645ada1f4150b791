namespace Pelloria.Desktop;

/// <summary>
/// The words before and after a place where a line may end: "level" and "3" in "go to level / 3 now". Any of them is
/// empty if there is none.
/// </summary>
internal readonly ref struct WordsAround
{
    /// <summary>Characters that separate words, line breaks included.</summary>
    internal const string Gaps = Blanks + "\n";

    private const string Blanks = " \t\u2009";

    /// <param name="at">The first letter of the next line.</param>
    internal WordsAround(ReadOnlySpan<char> text, int at)
    {
        var wordWithGap = LastWord(text[..at]);
        Word = wordWithGap.TrimEnd();
        var textBeforeWord = text[..(at - wordWithGap.Length)];
        WordBefore = LastWord(textBeforeWord).TrimEnd();
        var nextLength = text[at..].IndexOfAny(Gaps);
        IsNextTheLast = nextLength < 0;
        Next = IsNextTheLast ? text[at..] : text.Slice(at, nextLength);
    }

    /// <summary>"to" in the example.</summary>
    internal ReadOnlySpan<char> WordBefore { get; }

    /// <summary>The last word of the line.</summary>
    internal ReadOnlySpan<char> Word { get; }

    /// <summary>The first word of the next line.</summary>
    internal ReadOnlySpan<char> Next { get; }

    /// <summary>Nothing follows the next word.</summary>
    internal bool IsNextTheLast { get; }

    /// <summary>The last word with the gap after it; none if the text ends with a line break.</summary>
    private static ReadOnlySpan<char> LastWord(ReadOnlySpan<char> text)
    {
        var end = text.TrimEnd(Blanks).Length;
        return text[(text[..end].LastIndexOfAny(Gaps) + 1)..];
    }
}
