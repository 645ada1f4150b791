using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The torn edges of the paper over a hidden object. "layer1" is the upper one, "_2" the paper over two cells.</summary>
public sealed class TornPaper : Component
{
    public string
        UpperTopTear = "wrap-top-torn-cream", UpperBottomTear = "wrap-bottom-torn-cream", UpperMiddleTearUp = "wrap-middle-up-cream",
        UpperMiddleTearDown = "wrap-middle-down-cream", UpperMiddleTearBoth = "wrap-middle-both-cream",
        LowerTopTear = "wrap-top-torn-mint", LowerBottomTear = "wrap-bottom-torn-mint", LowerMiddleTearUp = "wrap-middle-up-mint",
        LowerMiddleTearDown = "wrap-middle-down-mint", LowerMiddleTearBoth = "wrap-middle-both-mint",
        ShortUpperTopTear = "wrap-top-torn-cream", ShortUpperBottomTear = "wrap-bottom-torn-cream",
        ShortLowerTopTear = "wrap-top-torn-mint", ShortLowerBottomTear = "wrap-bottom-torn-mint";

    /// <summary>The picture of a piece whose neighbours are gone; empty while both are there.</summary>
    public string Edge(bool isUpper, int pieces, int piece, bool isTornBefore, bool isTornAfter)
    {
        // Paper over two cells has no middle.
        var (top, bottom, middleUp, middleDown, middleBoth) = (isUpper, pieces) switch
        {
            (true, 2) => (ShortUpperTopTear, ShortUpperBottomTear, "", "", ""),
            (true, _) => (UpperTopTear, UpperBottomTear, UpperMiddleTearUp, UpperMiddleTearDown, UpperMiddleTearBoth),
            (false, 2) => (ShortLowerTopTear, ShortLowerBottomTear, "", "", ""),
            (false, _) => (LowerTopTear, LowerBottomTear, LowerMiddleTearUp, LowerMiddleTearDown, LowerMiddleTearBoth),
        };
        if (piece == 0) return isTornAfter ? top : "";
        if (piece == pieces - 1) return isTornBefore ? bottom : "";
        return (isTornBefore, isTornAfter) switch
        {
            (true, true) => middleBoth,
            (true, false) => middleUp,
            (false, true) => middleDown,
            _ => "",
        };
    }
}
