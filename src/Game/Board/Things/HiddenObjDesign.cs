using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The torn edges of the paper over a hidden object. "layer1" is the upper one, "_2" the paper over two cells.</summary>
public sealed class HiddenObjDesign : Component
{
    public string
        layer1TopTear = "wrap-top-torn-cream", layer1BottomTear = "wrap-bottom-torn-cream", layer1MiddleTearUp = "wrap-middle-up-cream",
        layer1MiddleTearDown = "wrap-middle-down-cream", layer1MiddleTearBoth = "wrap-middle-both-cream",
        layer2TopTear = "wrap-top-torn-mint", layer2BottomTear = "wrap-bottom-torn-mint", layer2MiddleTearUp = "wrap-middle-up-mint",
        layer2MiddleTearDown = "wrap-middle-down-mint", layer2MiddleTearBoth = "wrap-middle-both-mint",
        layer1TopTear_2 = "wrap-top-torn-cream", layer1BottomTear_2 = "wrap-bottom-torn-cream",
        layer2TopTear_2 = "wrap-top-torn-mint", layer2BottomTear_2 = "wrap-bottom-torn-mint";

    /// <summary>The picture of a piece whose neighbours are gone; empty while both are there.</summary>
    public string Edge(bool isUpper, int pieces, int piece, bool isTornBefore, bool isTornAfter)
    {
        if (piece == 0) return !isTornAfter ? "" : pieces == 2 ? (isUpper ? layer1TopTear_2 : layer2TopTear_2) : isUpper ? layer1TopTear : layer2TopTear;
        if (piece == pieces - 1)
            return !isTornBefore ? "" : pieces == 2 ? (isUpper ? layer1BottomTear_2 : layer2BottomTear_2) : isUpper ? layer1BottomTear : layer2BottomTear;
        return (isTornBefore, isTornAfter) switch
        {
            (true, true) => isUpper ? layer1MiddleTearBoth : layer2MiddleTearBoth,
            (true, false) => isUpper ? layer1MiddleTearUp : layer2MiddleTearUp,
            (false, true) => isUpper ? layer1MiddleTearDown : layer2MiddleTearDown,
            _ => "",
        };
    }
}
