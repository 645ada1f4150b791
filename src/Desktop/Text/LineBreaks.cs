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
    /// Where one line may end and the next one begin. The first is the start of the text, the last its end.
    /// </summary>
    /// <param name="Piece">The piece that would begin the next line.</param>
    /// <param name="NextStart">How far that piece is from the start of the text.</param>
    /// <param name="LineEnd">How far the line before it would reach. The gap between the two belongs to
    /// neither.</param>
    private readonly record struct Break(int Piece, float NextStart, float LineEnd);

    /// <summary>The best way to divide the text up to a break into some number of lines.</summary>
    /// <param name="Cost">How uneven these lines are, and how badly they end.</param>
    /// <param name="LastLineStart">The number of the break at which the last of them begins.</param>
    private readonly record struct Division(float Cost, int LastLineStart);

    private readonly List<TextPiece> pieces;
    private readonly int lines;
    private readonly float width;
    private readonly List<Break> breaks;

    /// <summary>By the number of lines, and by the number of the break at which they end.</summary>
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
        // No lines at all only reach the start of the text.
        for (var end = 1; end <= EndOfText; end++)
            divisions[0, end] = Impossible;
        for (var count = 1; count <= lines; count++)
            for (var end = 0; end <= EndOfText; end++)
                divisions[count, end] = FindBest(count, end);
    }

    /// <summary>Tries all starts of the last line.</summary>
    private Division FindBest(int count, int end)
    {
        var best = Impossible;
        for (var start = 0; start < end; start++)
        {
            var cost = divisions[count - 1, start].Cost + Unevenness(start, end) + EndCost(start, end);
            if (cost < best.Cost)
                best = new Division(cost, start);
        }

        return best;
    }

    /// <summary>Goes from the end of the text back to its start, line by line.</summary>
    private int[] ReadLineEnds()
    {
        var lineEnds = new int[lines];
        var end = EndOfText;
        for (var count = lines; count > 0; count--)
        {
            lineEnds[count - 1] = breaks[end].Piece;
            end = divisions[count, end].LastLineStart;
        }

        return lineEnds;
    }

    private float Unevenness(int start, int end)
    {
        var length = breaks[end].LineEnd - breaks[start].NextStart;
        // A word that is too long for any line stands alone.
        if (length > width + Tolerance && !IsSingleWord(start, end))
            return float.PositiveInfinity;
        // 1 for a line of average length.
        var share = length * lines / TextLength;
        return (share - 1) * (share - 1);
    }

    private float EndCost(int start, int end)
    {
        if (end < EndOfText)
            return pieces[breaks[end].Piece].WrapCost;
        return IsSingleWord(start, end) ? LineEnds.BadEnd : 0;
    }

    private static bool IsSingleWord(int start, int end) => end - start == 1;

    /// <summary>All breaks up to the first one that the text has itself.</summary>
    private static List<Break> FindBreaks(List<TextPiece> pieces, int start)
    {
        List<Break> breaks = [new(start, 0, 0)];
        var end = start;
        var width = 0f;
        var widthWithoutGap = 0f;
        do
        {
            if (end > start && pieces[end].CanWrap)
                breaks.Add(new Break(end, width, widthWithoutGap));
            width += pieces[end].Width;
            if (!pieces[end].IsGap)
                widthWithoutGap = width;
            end++;
        } while (end < pieces.Count && !pieces[end - 1].EndsLine);
        breaks.Add(new Break(end, width, widthWithoutGap));
        return breaks;
    }
}
