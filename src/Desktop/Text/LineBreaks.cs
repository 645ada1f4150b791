namespace Pelloria.Desktop;

/// <summary>
/// Where the lines of a centred text should rather not end: between a number and its word ("day / 3"), after the first
/// word of a sentence ("for you! It / waits"), after a hyphen ("e- / mail"), and after a small word ("the / map"). The
/// best end is that of a sentence, and the next best a comma.
/// </summary>
internal static class LineBreaks
{
    /// <summary>Characters that separate words, line breaks included.</summary>
    internal const string Gaps = " \t\u2009\n";

    private const string SentenceEnds = ".!?:…",
        Commas = ",;",
        Stops = Commas + SentenceEnds;

    // How uneven lines may become to avoid a bad end, or to get a good one: the sum of squared differences from their
    // average length.
    private const float Bad = 0.25f,
        AfterSmallWord = 0.06f,
        AfterComma = -0.04f,
        AfterSentence = -0.08f;

    /// <summary>Where a line may begin, or the end of the text.</summary>
    /// <param name="Piece">The piece that would begin the line.</param>
    /// <param name="From">How far that is from the first letter.</param>
    /// <param name="To">How far the line before would reach, without the gap at its end.</param>
    private readonly record struct Place(int Piece, float From, float To);

    /// <summary>How much a line should rather not end here.</summary>
    /// <param name="at">The first letter after a gap or a hyphen.</param>
    internal static float CostOf(ReadOnlySpan<char> text, int at)
    {
        var before = LastWord(text[..at]).TrimEnd();
        var cost = text[at - 1] == '-' || Parts(text, at) ? Bad : 0;
        if (SmallWords.Has(before))
            return cost + AfterSmallWord;
        return cost
            + (
                Ends(before, SentenceEnds) ? AfterSentence
                : Ends(before, Commas) ? AfterComma
                : 0
            );
    }

    /// <summary>Whether a line that ends here would part what belongs together.</summary>
    private static bool Parts(ReadOnlySpan<char> text, int at)
    {
        var before = LastWord(text[..at]);
        var earlier = LastWord(text[..(at - before.Length)]).TrimEnd();
        before = before.TrimEnd();
        var length = text[at..].IndexOfAny(Gaps);
        var next = length < 0 ? text[at..] : text.Slice(at, length);
        if (before.IsEmpty || next.IsEmpty)
            return false;
        if (IsNumber(next))
            return !Ends(before, ".!?");
        if (IsNumber(before))
        {
            // A small word leads on to the next one, "level 3 / of the game", unless it is the last: "5 s". In some
            // languages "3." is the third.
            return (next.Length > 2 || length < 0)
                && (!Ends(before, Stops) || before[^1] == '.' && char.IsLower(next[0]));
        }

        return Ends(earlier, SentenceEnds)
            && !Ends(before, SentenceEnds)
            && (earlier[^1] == ':' || !char.IsLower(before[0]));
    }

    /// <summary>The most even lines that part as little as they can.</summary>
    /// <param name="start">The first piece of the first line.</param>
    /// <param name="lines">As many as the text needs.</param>
    /// <returns>For each line, the piece after it.</returns>
    internal static int[] Find(List<TextPiece> pieces, int start, int lines, float width)
    {
        var places = FindPlaces(pieces, start);
        var last = places.Count - 1;
        // The best way to each place in so many lines, and from where its last line comes. No line leads nowhere.
        var best = new (float Cost, int From)[lines + 1, places.Count];
        for (var to = 1; to <= last; to++)
            best[0, to] = (float.PositiveInfinity, 0);
        for (var line = 1; line <= lines; line++)
            for (var to = 0; to <= last; to++)
            {
                best[line, to] = (float.PositiveInfinity, 0);
                for (var from = 0; from < to; from++)
                {
                    var cost = CostWith(from, to, best[line - 1, from].Cost);
                    if (cost < best[line, to].Cost)
                        best[line, to] = (cost, from);
                }
            }

        var ends = new int[lines];
        var end = last;
        for (var line = lines; line > 0; line--)
        {
            ends[line - 1] = places[end].Piece;
            end = best[line, end].From;
        }

        return ends;

        // With a line between two places, after lines that cost so much.
        float CostWith(int from, int to, float before)
        {
            var length = places[to].To - places[from].From;
            // A word that is too long for any line stands alone. What fits in the layout has to fit here, too, where
            // the widths are added in another order: hence a little more room.
            if (length > width + 0.002f && to - from > 1)
                return float.PositiveInfinity;
            var uneven = length * lines / places[last].To - 1;
            if (to < last)
                return before + uneven * uneven + pieces[places[to].Piece].WrapCost;
            var isLoneWord = to - from == 1;
            return before + uneven * uneven + (isLoneWord ? Bad : 0);
        }
    }

    /// <summary>All places up to the next break that the text has itself.</summary>
    private static List<Place> FindPlaces(List<TextPiece> pieces, int start)
    {
        List<Place> places = [new(start, 0, 0)];
        var (end, used, written) = (start, 0f, 0f);
        do
        {
            if (end > start && pieces[end].CanWrap)
                places.Add(new Place(end, used, written));
            used += pieces[end].Width;
            if (!pieces[end].IsGap)
                written = used;
        } while (!pieces[end++].EndsLine && end < pieces.Count);
        places.Add(new Place(end, used, written));
        return places;
    }

    private static bool IsNumber(ReadOnlySpan<char> word) =>
        char.IsAsciiDigit(word[0]) || word.Length > 1 && char.IsAsciiDigit(word[1]);

    private static bool Ends(ReadOnlySpan<char> word, string marks) => !word.IsEmpty && marks.Contains(word[^1]);

    /// <summary>With the gap after it; none where the text itself begins a line.</summary>
    private static ReadOnlySpan<char> LastWord(ReadOnlySpan<char> text)
    {
        var end = text.TrimEnd(" \t\u2009").Length;
        return text[(text[..end].LastIndexOfAny(Gaps) + 1)..];
    }
}
