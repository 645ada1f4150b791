/*
 * Turns a candy that is already on the board into the thing that a word asks for, by looking its
 * kind up in a table of delegates. Make runs the delegate it finds, which calls a generator of the
 * board, and tells the caller whether there was one. The written count reaches the generators in
 * different ways: as a number, as text, as a yes or no from comparing it with one value, or
 * through state of the board that is set just before the call. The colour mostly comes from the
 * candy itself, so the candy must have the right one beforehand; only jars and fruit baskets look
 * at the colour in the word.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How the things of a written board are made: by the same makers as those of a level.</summary>
internal static class CaseThings
{
    /// <summary>
    /// Stands in for the count when the word for a bug or an egg has none; a written count, even 0,
    /// is passed on instead.
    /// </summary>
    private const int GoodBug = 1;

    /// <summary>By kind.</summary>
    private static readonly Dictionary<int, Action<GamePlay, SceneObject, CaseObject>> Makers = new()
    {
        [ObjectKind.TimerBomb] = (board, candy, wanted) =>
        {
            // GenerateBomb is handed only the candy, so the count has to be on the board before
            // that call. It also stays there afterwards: if one word gives 7 and the next bomb has
            // no count, bombMoves is still 7 unless something else has changed it in between.
            board.bombMoves = wanted.Count ?? board.bombMoves;
            board.GenerateBomb(candy);
        },
        [ObjectKind.Licorice] = (board, candy, wanted) => board.GenerateObjectBreak(candy, 0, wanted.Count == 2),
        [ObjectKind.Rock] = (board, candy, _) => board.GenerateRock(candy),
        [ObjectKind.Frog] = (board, candy, _) => board.GenerateSpecialRock(candy),
        [ObjectKind.GiftBox] = (board, candy, wanted) => board.GenerateSurprisePowerCandy(candy, candy.Colour(), false, Text(wanted.Count)),
        [ObjectKind.CollectorJar] = (board, candy, wanted) =>
        {
            // Pretzel jars have no colour.
            if (wanted.Colour == 0) board.GenerateJar(candy, false, Text(wanted.Count), true);
            else board.GenerateColorBlastCandy(candy, candy.Colour(), false, Text(wanted.Count), true);
        },
        [ObjectKind.Key] = (board, candy, _) => board.GenerateKey(candy, candy.Colour()),
        [ObjectKind.Lock] = (board, candy, wanted) => board.GenerateLock(candy, candy.Colour(), Text(wanted.Count)),
        [ObjectKind.Ingredient] = (board, candy, _) => board.GenerateIng(candy),
        [ObjectKind.Pretzel] = (board, candy, _) => board.GeneratePretzel(candy),
        [ObjectKind.Bug] = (board, candy, wanted) => board.GenerateBug(candy, wanted.Count ?? GoodBug, false),
        [ObjectKind.Egg] = (board, candy, wanted) => board.GenerateEgg(candy, wanted.Count ?? GoodBug),
        [ObjectKind.WobbleToy] = (board, candy, _) => board.GenerateObjB(candy, candy.Colour()),
        [ObjectKind.ObjectA] = (board, candy, _) => board.GenerateObjA(candy, candy.Colour()),
        [ObjectKind.ObjectD] = (board, candy, wanted) => board.GenerateObjD(candy, wanted.Count ?? 0),
        [ObjectKind.Flower] = (board, candy, _) => board.GenerateSpObj(candy, 1),
        [ObjectKind.PartyPack] = (board, candy, wanted) => board.GeneratePartypackObj(candy, false, Text(wanted.Count)),
        [ObjectKind.ColourDiamond] = (board, candy, wanted) => board.GenerateColorDiamondCandy(candy, candy.Colour(), false, Text(wanted.Count)),
        [ObjectKind.CookieDoll] = (board, candy, _) => board.GenerateSpObj(candy, 2),
        [ObjectKind.WaterDrop] = (board, candy, _) => board.GenerateWaterDrop(candy),
        [ObjectKind.IceCreamCup] = (board, candy, _) => board.GenerateIceCream(candy, candy.Colour()),
        [ObjectKind.IceCreamFiller] = Counted(board => board.IceCreamFillerIntervalList, (board, candy) => board.GenerateIceCreamFillerCandy(candy)),
        [ObjectKind.Counter] = Counted(board => board.CounterObjCountList, (board, candy) => board.GenerateCounterCandy(candy, candy.Colour(), false, false)),
        [ObjectKind.Star] = (board, candy, _) => board.GenerateStar(candy),
        [ObjectKind.CandyBag] = (board, candy, wanted) => board.GenerateCandyBag(candy, candy.Colour(), false, wanted.Count ?? GamePlay.WholeBag),
        [ObjectKind.Butterfly] = (board, candy, _) => board.GenerateButterfly(candy, candy.Colour()),
        [ObjectKind.JellyMonster] = (board, candy, wanted) => board.GenerateMovingObj(candy, candy.Colour(), true, wanted.Count == 1),
        [ObjectKind.Mystery] = (board, candy, _) => board.GenerateMysteryObj(candy, candy.Colour()),
        [ObjectKind.Cage] = (board, candy, wanted) => board.GenerateOpenClose(candy, false, wanted.Count == 1, false),
        [ObjectKind.Mine] = (board, candy, _) => board.GenerateMines(candy),
        [ObjectKind.Ghost] = (board, candy, _) => board.GenerateGhostCandy(candy),
        [ObjectKind.Oven] = (board, candy, wanted) => board.GenerateOpenClose(candy, true, wanted.Count == 1, false),
        [ObjectKind.DoughnutBox] = (board, candy, _) => board.GenerateDoubleCounterObj(candy, false, ""),
        [ObjectKind.FruitBasket] = (board, candy, wanted) => board.GenerateFruitBasket(candy, wanted.Colour),
        [ObjectKind.PowerBreaker] = (board, candy, _) => board.GeneratePowerBreak(candy),
        [ObjectKind.FruitSlicer] = (board, candy, _) => board.GenerateFruitSlicer(candy),
        [ObjectKind.Pineapple] = (board, candy, _) => board.GeneratePineApple(candy),
        [ObjectKind.RocketBox] = Counted(board => board.rocketAdjCountList, (board, candy) => board.GenerateRocketObj(candy, candy.Colour())),
        [ObjectKind.LockerCake] = (board, candy, _) => board.GenerateLockerObject(candy),
        [ObjectKind.PowerGenerator] = Counted(board => board.PowerGeneratorOnBoardPowersList, (board, candy) => board.GeneratePowerGenerator(candy, candy.Colour(), false)),
        [ObjectKind.ColourGenerator] = Counted(board => board.ColorGeneratorCountList, (board, candy) => board.GenerateColorGenerator(candy, candy.Colour())),
        [ObjectKind.HoneyBee] = (board, candy, wanted) => board.GenerateHoneyBee(candy, candy.Colour(), wanted.Count ?? 5),
        [ObjectKind.RainbowGenerator] = (board, candy, _) => board.GenerateRainbowGenerate(candy, 0),
    };

    /// <returns>False for kinds that have no maker of their own.</returns>
    public static bool Make(GamePlay board, SceneObject candy, CaseObject wanted)
    {
        // Only the kind decides here. When it has no entry, neither the board nor the candy has
        // been touched, so the caller can still treat the candy in another way.
        if (!Makers.TryGetValue(wanted.Kind, out var make)) return false;
        // Delegates that ignore the word's count drop it without an error, as for a rock. Those
        // that compare it treat other numbers like none: a cage gets true for 1, but false for 2
        // or no count.
        make(board, candy, wanted);
        // Says that a maker was found and ran to its end; the makers themselves report nothing
        // back.
        return true;
    }

    /// <summary>
    /// Only a missing count gives CountFromLevel; 0 is a count and becomes "0".
    /// </summary>
    private static string Text(int? count) => count?.ToString(CultureInfo.InvariantCulture) ?? GamePlay.CountFromLevel;

    /// <summary>For makers that take their count from a list of the level.</summary>
    private static Action<GamePlay, SceneObject, CaseObject> Counted(Func<GamePlay, List<int>> list, Action<GamePlay, SceneObject> make) => (board, candy, wanted) =>
    {
        // The generator is not given the count, so it goes to the front of the list before the
        // call: 8 put into 5, 3 makes 8, 5, 3. Without a count the list stays as it is. The list
        // is fetched from the board at each call, because the table is static and shared by all
        // boards.
        if (wanted.Count is { } number) list(board).Insert(0, number);
        make(board, candy);
    };
}
