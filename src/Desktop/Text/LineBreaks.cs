namespace Pelloria.Desktop;

/// <summary>
/// Finds the most even lines for a centred text, which also end where <see cref="LineEnds"/> finds it best.
/// </summary>
internal sealed class LineBreaks
{
    /// <summary>
    /// What fits in the layout has to fit here, too, where the widths are added in another order: hence a little more
    /// room.
    /// </summary>
    private const float Tolerance = 0.002f;

    private static readonly Way NoWay = new(float.PositiveInfinity, 0);

    /// <summary>Where a line may begin, or the end of the text.</summary>
    /// <param name="Piece">The piece that would begin the line.</param>
    /// <param name="From">How far that is from the first letter.</param>
    /// <param name="To">How far the line before would reach, without the gap at its end.</param>
    private readonly record struct Place(int Piece, float From, float To);

    /// <summary>The best way to fill some lines up to a place.</summary>
    /// <param name="Cost">How uneven these lines are, and how badly they end.</param>
    /// <param name="LastStart">The place where the last of them begins.</param>
    private readonly record struct Way(float Cost, int LastStart);

    private readonly List<TextPiece> pieces;
    private readonly int lines;
    private readonly float width;
    private readonly List<Place> places;

    /// <summary>
    /// The best way with no line, one line, two lines and so on to each place. Each is made of the best way with one
    /// line less, and a last line.
    /// </summary>
    private readonly Way[,] ways;

    private LineBreaks(List<TextPiece> pieces, int start, int lines, float width)
    {
        this.pieces = pieces;
        this.lines = lines;
        this.width = width;
        places = FindPlaces(pieces, start);
        ways = new Way[lines + 1, places.Count];
    }

    private int Last => places.Count - 1;

    /// <param name="start">The first piece of the first line.</param>
    /// <param name="lines">As many as the text needs.</param>
    /// <returns>For each line, the piece after it.</returns>
    internal static int[] Find(List<TextPiece> pieces, int start, int lines, float width)
    {
        var breaks = new LineBreaks(pieces, start, lines, width);
        breaks.FindWays();
        return breaks.ReadEnds();
    }

    private void FindWays()
    {
        // Without a line only the beginning is reached.
        for (var to = 1; to <= Last; to++)
            ways[0, to] = NoWay;
        for (var line = 1; line <= lines; line++)
            for (var to = 0; to <= Last; to++)
                ways[line, to] = FindBest(line, to);
    }

    private Way FindBest(int line, int to)
    {
        var best = NoWay;
        for (var from = 0; from < to; from++)
        {
            var cost = ways[line - 1, from].Cost + Unevenness(from, to) + EndCost(from, to);
            if (cost < best.Cost)
                best = new Way(cost, from);
        }

        return best;
    }

    /// <summary>Follows the best way back from the end of the text.</summary>
    private int[] ReadEnds()
    {
        var ends = new int[lines];
        var end = Last;
        for (var line = lines; line > 0; line--)
        {
            ends[line - 1] = places[end].Piece;
            end = ways[line, end].LastStart;
        }

        return ends;
    }

    private float Unevenness(int from, int to)
    {
        var length = places[to].To - places[from].From;
        // A word that is too long for any line stands alone.
        var isWord = to - from == 1;
        if (length > width + Tolerance && !isWord)
            return float.PositiveInfinity;
        // 1 for a line of average length.
        var share = length * lines / places[Last].To;
        return (share - 1) * (share - 1);
    }

    private float EndCost(int from, int to)
    {
        if (to < Last)
            return pieces[places[to].Piece].WrapCost;
        var isLoneWord = to - from == 1;
        return isLoneWord ? LineEnds.Bad : 0;
    }

    /// <summary>All places up to the next break that the text has itself.</summary>
    private static List<Place> FindPlaces(List<TextPiece> pieces, int start)
    {
        List<Place> places = [new(start, 0, 0)];
        var end = start;
        var width = 0f;
        var widthWithoutGap = 0f;
        do
        {
            if (end > start && pieces[end].CanWrap)
                places.Add(new Place(end, width, widthWithoutGap));
            width += pieces[end].Width;
            if (!pieces[end].IsGap)
                widthWithoutGap = width;
            end++;
        } while (end < pieces.Count && !pieces[end - 1].EndsLine);
        places.Add(new Place(end, width, widthWithoutGap));
        return places;
    }
}
