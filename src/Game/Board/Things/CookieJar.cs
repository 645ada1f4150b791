/*
 * Turns a piece into a cookie jar and holds the rules by which the board hits it.
 * GenerateFruitBasket leaves a mark under the jar's picture with the colour number as its tag. The
 * Feels rule reads that mark to decide whether a match beside the jar must have its colour.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Cookie jars, also called fruit baskets.</summary>
public partial class GamePlay
{
    private static Thing FruitBasketRow => new(NoAnchor | TakenByBlasts | ClearedByTwoBombs | Post | HitWithoutStick)
    {
        Hit = AtOnce((board, hit) => board.case48(hit.Cell, false)),
        HitBeside = AtOnce((board, hit) => board.case48(hit.Cell, true)),
        Feels = (hit, jar) => TakesAnyFruit(jar) || jar.Colour() == hit.Colour,
    };

    public int cookieCounter;
    public TextView? cookieTxt;

    /// <param name="candyNo">0 gives cookies to matches of every colour.</param>
    public void GenerateFruitBasket(SceneObject Candy, int candyNo)
    {
        if (candyNo != 0) changeCandyColor(Candy, candyNo, false);
        var colour = Digits(candyNo);
        var look = Dress(Candy, "GamePlay/appleBasket" + (candyNo == 0 ? "" : colour), "fruitBasket", new Vector3(0, -0.25f, -1));
        if (look != null) new SceneObject("iddddd", look).Tag = colour;
        Candy.Name += ",FruitBasket";
        Candy.SetKind(ObjectKind.FruitBasket);
        LoadSoundPrefeb("CookieJarSounds");
    }

    public void case48(BlockManager b, bool fromAdjecentMatch) => ClearUnhandled(b);

    private static bool TakesAnyFruit(SceneObject candy)
    {
        // The path repeats the names given in GenerateFruitBasket, so they must change together. A
        // jar without a picture has no mark and answers only to its own colour.
        var mark = candy.Find("fruitBasket/iddddd");
        return mark != null && mark.Tag == NoColour;
    }
}
