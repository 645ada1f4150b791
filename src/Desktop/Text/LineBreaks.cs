namespace Pelloria.Desktop;

/// <summary>
/// Where the lines of a centred text should rather not end: between a number and its word ("day / 3"), after the first word of a
/// sentence ("for you! It / waits"), after a hyphen ("e- / mail"), and after a small word ("the / map"). The best end is that of a sentence,
/// and the next best a comma.
/// </summary>
internal static class LineBreaks
{
    /// <summary>Characters that separate words, line breaks included.</summary>
    internal const string Gaps = " \t\u2009\n";

    private const string SentenceEnds = ".!?:…", Commas = ",;", Stops = Commas + SentenceEnds;

    // How uneven lines may become to avoid a bad end, or to get a good one: the sum of squared differences from their average length.
    private const float Bad = 0.25f, AfterSmallWord = 0.06f, AfterComma = -0.04f, AfterSentence = -0.08f;

    /// <summary>How much a line should rather not end here.</summary>
    /// <param name="at">The first letter after a gap or a hyphen.</param>
    internal static float CostOf(ReadOnlySpan<char> text, int at)
    {
        var before = LastWord(text[..at]).TrimEnd();
        var cost = text[at - 1] == '-' || Parts(text, at) ? Bad : 0;
        if (SmallWords.Has(before)) return cost + AfterSmallWord;
        return cost + (Ends(before, SentenceEnds) ? AfterSentence : Ends(before, Commas) ? AfterComma : 0);
    }

    /// <summary>Whether a line that ends here would part what belongs together.</summary>
    private static bool Parts(ReadOnlySpan<char> text, int at)
    {
        var before = LastWord(text[..at]);
        var earlier = LastWord(text[..(at - before.Length)]).TrimEnd();
        before = before.TrimEnd();
        var length = text[at..].IndexOfAny(Gaps);
        var next = length < 0 ? text[at..] : text.Slice(at, length);
        if (before.IsEmpty || next.IsEmpty) return false;
        if (IsNumber(next)) return !Ends(before, ".!?");
        if (IsNumber(before))
        {
            // A small word leads on to the next one, "level 3 / of the game", unless it is the last: "5 s". In some languages "3." is the third.
            return (next.Length > 2 || length < 0) && (!Ends(before, Stops) || before[^1] == '.' && char.IsLower(next[0]));
        }

        return Ends(earlier, SentenceEnds) && !Ends(before, SentenceEnds) && (earlier[^1] == ':' || !char.IsLower(before[0]));
    }

    /// <summary>The most even lines that part as little as they can.</summary>
    /// <param name="start">The first piece of the first line.</param>
    /// <param name="lines">As many as the text needs.</param>
    /// <returns>For each line, the piece after it.</returns>
    internal static int[] Find(List<TextPiece> pieces, int start, int lines, float width)
    {
        // Wherever a line may begin: how far that is from the first letter, and where the line before would end.
        List<(int Piece, float From, float To)> places = [(start, 0, 0)];
        var (end, used, written) = (start, 0f, 0f);
        do
        {
            if (end > start && pieces[end].CanWrap) places.Add((end, used, written));
            used += pieces[end].Width;
            if (!pieces[end].IsGap) written = used;
        }
        while (!pieces[end++].EndsLine && end < pieces.Count);
        places.Add((end, used, written));

        // The best way to each place in so many lines, and from where its last line comes.
        var last = places.Count - 1;
        var best = new (float Cost, int From)[lines + 1, places.Count];
        for (var line = 0; line <= lines; line++)
            for (var to = 0; to <= last; to++)
            {
                best[line, to] = (line == 0 && to == 0 ? 0 : float.PositiveInfinity, 0);
                for (var from = 0; line > 0 && from < to; from++)
                {
                    var length = places[to].To - places[from].From;
                    // A word that is too long for any line stands alone. What fits in the layout has to fit here, too, where the widths are
                    // added in another order: hence a little more room.
                    if (length > width + 0.002f && to - from > 1) continue;
                    var uneven = length * lines / written - 1;
                    // Nor should the last line be a lone word.
                    var cost = best[line - 1, from].Cost + uneven * uneven + (to < last ? pieces[places[to].Piece].WrapCost : to - from == 1 ? Bad : 0);
                    if (cost < best[line, to].Cost) best[line, to] = (cost, from);
                }
            }

        var ends = new int[lines];
        for (var (line, to) = (lines, last); line > 0; to = best[line--, to].From) ends[line - 1] = places[to].Piece;
        return ends;
    }

    private static bool IsNumber(ReadOnlySpan<char> word) => char.IsAsciiDigit(word[0]) || word.Length > 1 && char.IsAsciiDigit(word[1]);

    private static bool Ends(ReadOnlySpan<char> word, string marks) => !word.IsEmpty && marks.Contains(word[^1]);

    /// <summary>With the gap after it; none where the text itself begins a line.</summary>
    private static ReadOnlySpan<char> LastWord(ReadOnlySpan<char> text)
    {
        var end = text.TrimEnd(" \t\u2009").Length;
        return text[(text[..end].LastIndexOfAny(Gaps) + 1)..];
    }
}
