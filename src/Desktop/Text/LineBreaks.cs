namespace Pelloria.Desktop;

/// <summary>
/// Divides a centred text into lines of even length, which also end where <see cref="LineEnds"/> finds it best.
/// </summary>
/// <remarks>
/// The best three lines up to some word are the best two up to an earlier word, and a third one from there. So the best
/// single lines are looked for first, then the best pairs, and so on.
/// </remarks>
internal sealed class LineBreaks
{
    /// <summary>
    /// What fits in the layout has to fit here, too, where the widths are added in another order: hence a little more
    /// room.
    /// </summary>
    private const float Tolerance = 0.002f;

    private static readonly Division Impossible = new(float.PositiveInfinity, 0);

    /// <summary>
    /// A place where one line may end and the next one begin. Breaks are numbered: 0 is the start of the text, and the
    /// last one its end.
    /// </summary>
    /// <param name="NextPiece">The piece that would begin the next line.</param>
    /// <param name="NextStart">How far that piece is from the start of the text.</param>
    /// <param name="LineEnd">How far the line before it would reach. The gap between the two belongs to
    /// neither.</param>
    private readonly record struct Break(int NextPiece, float NextStart, float LineEnd);

    /// <summary>The best way to divide the text up to a break into some number of lines.</summary>
    /// <param name="Cost">How uneven these lines are, and how badly they end.</param>
    /// <param name="LastLineStart">The number of the break at which the last of them begins.</param>
    private readonly record struct Division(float Cost, int LastLineStart);

    private readonly List<TextPiece> pieces;
    private readonly int lines;
    private readonly float width;
    private readonly List<Break> breaks;

    /// <summary>[2, 5] is the best way to fill two lines with the text up to break 5.</summary>
    private readonly Division[,] divisions;

    private LineBreaks(List<TextPiece> pieces, int start, int lines, float width)
    {
        this.pieces = pieces;
        this.lines = lines;
        this.width = width;
        breaks = FindBreaks(pieces, start);
        divisions = new Division[lines + 1, breaks.Count];
    }

    private int EndOfText => breaks.Count - 1;

    private float TextLength => breaks[EndOfText].LineEnd;

    /// <param name="start">The first piece of the first line.</param>
    /// <param name="lines">As many as the text needs.</param>
    /// <returns>For each line, the piece after it.</returns>
    internal static int[] Find(List<TextPiece> pieces, int start, int lines, float width)
    {
        var search = new LineBreaks(pieces, start, lines, width);
        search.FindDivisions();
        return search.ReadLineEnds();
    }

    private void FindDivisions()
    {
        // With no line at all, only the start of the text is reached, at no cost.
        for (var to = 1; to <= EndOfText; to++)
            divisions[0, to] = Impossible;
        for (var count = 1; count <= lines; count++)
            for (var to = 0; to <= EndOfText; to++)
                divisions[count, to] = FindBest(count, to);
    }

    /// <summary>Tries all breaks at which the last of the lines could begin.</summary>
    /// <param name="count">How many lines there are.</param>
    /// <param name="to">The break at which they end.</param>
    private Division FindBest(int count, int to)
    {
        var best = Impossible;
        for (var from = 0; from < to; from++)
        {
            var cost = divisions[count - 1, from].Cost + Unevenness(from, to) + EndCost(from, to);
            if (cost < best.Cost)
                best = new Division(cost, LastLineStart: from);
        }

        return best;
    }

    /// <summary>Goes from the end of the text back to its start, line by line.</summary>
    private int[] ReadLineEnds()
    {
        var lineEnds = new int[lines];
        var to = EndOfText;
        for (var count = lines; count > 0; count--)
        {
            lineEnds[count - 1] = breaks[to].NextPiece;
            to = divisions[count, to].LastLineStart;
        }

        return lineEnds;
    }

    // ---- The cost of one line, from one break to another ----

    private float Unevenness(int from, int to)
    {
        var length = breaks[to].LineEnd - breaks[from].NextStart;
        // A word that is too long for any line stands alone.
        if (length > width + Tolerance && !IsSingleWord(from, to))
            return float.PositiveInfinity;
        // 1 for a line of average length.
        var share = length * lines / TextLength;
        return (share - 1) * (share - 1);
    }

    private float EndCost(int from, int to)
    {
        if (to < EndOfText)
            return pieces[breaks[to].NextPiece].WrapCost;
        return IsSingleWord(from, to) ? LineEnds.BadEnd : 0;
    }

    private static bool IsSingleWord(int from, int to) => to - from == 1;

    /// <summary>All breaks up to the first one that the text has itself.</summary>
    private static List<Break> FindBreaks(List<TextPiece> pieces, int start)
    {
        List<Break> breaks = [new(start, NextStart: 0, LineEnd: 0)];
        var next = start;
        var width = 0f;
        var widthWithoutGap = 0f;
        do
        {
            if (next > start && pieces[next].CanWrap)
                breaks.Add(new Break(next, width, widthWithoutGap));
            width += pieces[next].Width;
            if (!pieces[next].IsGap)
                widthWithoutGap = width;
            next++;
        } while (next < pieces.Count && !pieces[next - 1].EndsLine);
        breaks.Add(new Break(next, width, widthWithoutGap));
        return breaks;
    }
}
