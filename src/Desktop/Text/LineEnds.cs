namespace Pelloria.Desktop;

/// <summary>
/// Tells where the lines of a centred text should rather not end: between a number and its word ("day / 3"), after the
/// first word of a sentence ("for you! It / waits"), after a hyphen ("e- / mail"), and after a small word ("the /
/// map"). The best end is that of a sentence, and the next best a comma.
/// </summary>
internal static class LineEnds
{
    // What an end costs says how uneven lines may become to avoid it, or below 0, to get it. The unevenness of lines is
    // the sum of their squared differences from the average length, as shares of it. The costs were chosen by eye.

    /// <summary>For an end that separates what belongs together, such as a number and its word.</summary>
    internal const float BadEnd = 0.25f;

    private const float AfterSmallWord = 0.06f,
        AfterComma = -0.04f,
        AfterSentence = -0.08f;

    private const string SentenceEnds = ".!?:…",
        Commas = ",;",
        Stops = Commas + SentenceEnds;

    /// <summary>How much a line should rather not end here; below 0 if it should.</summary>
    /// <param name="at">The first letter of the next line.</param>
    internal static float CostOf(ReadOnlySpan<char> text, int at)
    {
        var around = new WordsAround(text, at);
        var followsHyphen = text[at - 1] == '-';
        var cost = followsHyphen || SeparatesPair(around) ? BadEnd : 0;
        if (SmallWords.Has(around.Word))
            return cost + AfterSmallWord;
        if (EndsWith(around.Word, SentenceEnds))
            return cost + AfterSentence;
        return EndsWith(around.Word, Commas) ? cost + AfterComma : cost;
    }

    /// <summary>Whether a line that ends here would separate two words that belong together.</summary>
    private static bool SeparatesPair(in WordsAround around)
    {
        if (around.Word.IsEmpty || around.Next.IsEmpty)
            return false;
        // "day / 3", but not "Well done! / 3 levels to go".
        if (IsNumber(around.Next))
            return !EndsWith(around.Word, ".!?");
        // "3 / levels".
        if (IsNumber(around.Word))
            return CountsNext(around);
        // "for you! It / waits".
        return BeginsSentence(around);
    }

    /// <summary>Whether a number belongs to the next word, as in "3 levels".</summary>
    private static bool CountsNext(in WordsAround around)
    {
        // Small words lead on to the next one: "level 3 / of the game". Only the last may be a unit: "5 s".
        var belongsToNumber = around.Next.Length > 2 || around.IsNextTheLast;
        // In some languages "3." is the third.
        var isOrdinal = around.Word[^1] == '.' && char.IsLower(around.Next[0]);
        return belongsToNumber && (isOrdinal || !EndsWith(around.Word, Stops));
    }

    /// <summary>Whether the word is the first of a sentence that goes on.</summary>
    private static bool BeginsSentence(in WordsAround around)
    {
        if (!EndsWith(around.WordBefore, SentenceEnds) || EndsWith(around.Word, SentenceEnds))
            return false;
        // Behind a stop, a small letter only goes on, as after "3." or "etc."; behind a colon it may begin a sentence.
        return around.WordBefore[^1] == ':' || !char.IsLower(around.Word[0]);
    }

    /// <summary>Whether a word is a number, also with any sign or letter in front: "3", "250.", "$5" or "x5".</summary>
    private static bool IsNumber(ReadOnlySpan<char> word)
    {
        var hasDigitBehindFirst = word.Length > 1 && char.IsAsciiDigit(word[1]);
        return char.IsAsciiDigit(word[0]) || hasDigitBehindFirst;
    }

    private static bool EndsWith(ReadOnlySpan<char> word, string marks) => !word.IsEmpty && marks.Contains(word[^1]);
}
