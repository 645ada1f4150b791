using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Pictures for the paper over a hidden object, which lies in two layers over two or three cells in a line. Where a
/// cell has lost its paper, the pieces beside it get a torn edge.
/// </summary>
public sealed class TornPaper : Component
{
    /// <summary>
    /// The upper layer is cream, the lower one mint. "Short" is the paper over two cells. Templates may name other
    /// pictures.
    /// </summary>
    public string UpperTopTear = "wrap-top-torn-cream",
        UpperBottomTear = "wrap-bottom-torn-cream",
        UpperMiddleTearUp = "wrap-middle-up-cream",
        UpperMiddleTearDown = "wrap-middle-down-cream",
        UpperMiddleTearBoth = "wrap-middle-both-cream",
        LowerTopTear = "wrap-top-torn-mint",
        LowerBottomTear = "wrap-bottom-torn-mint",
        LowerMiddleTearUp = "wrap-middle-up-mint",
        LowerMiddleTearDown = "wrap-middle-down-mint",
        LowerMiddleTearBoth = "wrap-middle-both-mint",
        ShortUpperTopTear = "wrap-top-torn-cream",
        ShortUpperBottomTear = "wrap-bottom-torn-cream",
        ShortLowerTopTear = "wrap-top-torn-mint",
        ShortLowerBottomTear = "wrap-bottom-torn-mint";

    /// <param name="pieces">Of the whole paper: 2 or 3.</param>
    /// <param name="piece">The place of the piece, from 0 at the top on.</param>
    /// <param name="isTornBefore">Its neighbour towards the top is gone.</param>
    /// <returns>The picture of the piece; empty while both neighbours are there.</returns>
    public string Edge(bool isUpper, int pieces, int piece, bool isTornBefore, bool isTornAfter)
    {
        var isShort = pieces == 2;
        if (piece == 0)
            return isTornAfter ? TopTear(isUpper, isShort) : "";
        if (piece == pieces - 1)
            return isTornBefore ? BottomTear(isUpper, isShort) : "";
        return (isTornBefore, isTornAfter) switch
        {
            (true, true) => isUpper ? UpperMiddleTearBoth : LowerMiddleTearBoth,
            (true, false) => isUpper ? UpperMiddleTearUp : LowerMiddleTearUp,
            (false, true) => isUpper ? UpperMiddleTearDown : LowerMiddleTearDown,
            (false, false) => "",
        };
    }

    private string TopTear(bool isUpper, bool isShort) =>
        (isUpper, isShort) switch
        {
            (true, true) => ShortUpperTopTear,
            (true, false) => UpperTopTear,
            (false, true) => ShortLowerTopTear,
            (false, false) => LowerTopTear,
        };

    private string BottomTear(bool isUpper, bool isShort) =>
        (isUpper, isShort) switch
        {
            (true, true) => ShortUpperBottomTear,
            (true, false) => UpperBottomTear,
            (false, true) => ShortLowerBottomTear,
            (false, false) => LowerBottomTear,
        };
}
