namespace Pelloria.Game;

/// <summary>
/// Names the pictures of torn paper over a hidden object. The paper has a piece for each of its two or three cells,
/// which lie in a line. Where a cell has lost its piece, the pieces beside it have a torn edge.
/// </summary>
internal static class TornPaper
{
    /// <param name="isUpper">Of the two layers, the upper one is cream, and the lower one mint.</param>
    /// <param name="pieces">Of the whole paper.</param>
    /// <param name="piece">The place of the piece, from 0 at the top on.</param>
    /// <param name="isTornAbove">The piece above is gone.</param>
    /// <returns>Null while both neighbours are there.</returns>
    internal static string? PictureOf(bool isUpper, int pieces, int piece, bool isTornAbove, bool isTornBelow)
    {
        if (!isTornAbove && !isTornBelow)
            return null;
        var paper = isUpper ? "cream" : "mint";
        if (piece == 0)
            return "wrap-top-torn-" + paper;
        if (piece == pieces - 1)
            return "wrap-bottom-torn-" + paper;
        if (isTornAbove && isTornBelow)
            return "wrap-middle-both-" + paper;
        return (isTornAbove ? "wrap-middle-up-" : "wrap-middle-down-") + paper;
    }
}
