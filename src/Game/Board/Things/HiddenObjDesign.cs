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
        // Paper over two cells has no middle.
        var (top, bottom, middleUp, middleDown, middleBoth) = (isUpper, pieces) switch
        {
            (true, 2) => (layer1TopTear_2, layer1BottomTear_2, "", "", ""),
            (true, _) => (layer1TopTear, layer1BottomTear, layer1MiddleTearUp, layer1MiddleTearDown, layer1MiddleTearBoth),
            (false, 2) => (layer2TopTear_2, layer2BottomTear_2, "", "", ""),
            (false, _) => (layer2TopTear, layer2BottomTear, layer2MiddleTearUp, layer2MiddleTearDown, layer2MiddleTearBoth),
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
