using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What becomes of an object whose own cell was matched, blasted or struck: one row for each kind. The specials are in
/// GamePlay.SpecialBlasts.cs, the longer rows in GamePlay.CollectedKinds.cs, the handlers of later kinds in
/// GamePlay.HitHandlers.cs.
/// </summary>
public partial class GamePlay
{
    private const int AreaBonus = 300;

    private static readonly KindSet AreaBonusKinds = new(ObjectKind.StripeUp, ObjectKind.StripeSide, ObjectKind.Wrapper,
        ObjectKind.ColourBomb, ObjectKind.Special, ObjectKind.WrapperPlus, ObjectKind.FreezeBlast);

    /// <summary>A hit on an object on its own cell.</summary>
    /// <param name="FromBlast">Another object's blast brought it.</param>
    /// <param name="ByPower">A power of the bottom bar brought it.</param>
    private readonly record struct ObjectHit(BlockManager Cell, SceneObject Candy, int SpecialCase, bool FromBlast, bool ByPower)
    {
        /// <summary>As it was when the hit began: the name may change later.</summary>
        public int Colour { get; } = Candy.Colour();

        public string ColourText => Colour.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>What is to be done, and if it takes time, its steps; the destruction waits for them.</summary>
    private delegate IEnumerator<Wait>? KindRule(GamePlay board, ObjectHit hit);

    /// <summary>Kinds without a row stay where they are: others hit or remove them.</summary>
    private static readonly Dictionary<int, KindRule> KindRules = new()
    {
        [ObjectKind.Candy] = (board, hit) => board.ClearCandy(hit),

        // Specials blast.
        [ObjectKind.StripeUp] = (board, hit) => board.BlastStripe(hit, BlastLine.Column),
        [ObjectKind.StripeSide] = (board, hit) => board.BlastStripe(hit, BlastLine.Row),
        [ObjectKind.Wrapper] = (board, hit) => board.BlastWrapper(hit),
        [ObjectKind.ColourBomb] = (board, hit) => board.BlastColourBomb(hit),
        [ObjectKind.Cross] = (board, hit) => board.BlastCross(hit),
        [ObjectKind.WrapperPlus] = (board, hit) => board.BlastWrapperPlus(hit),
        [ObjectKind.FreezeBlast] = AtOnce((board, hit) => board.BlastFreeze(hit)),
        [ObjectKind.RocketSquare] = (board, hit) => board.case47(hit.Cell, hit.Candy),

        // Collected or cleared.
        [ObjectKind.TimerBomb] = AtOnce((board, hit) => board.ClearTimerBomb(hit)),
        [ObjectKind.ExtraTime] = AtOnce((board, hit) => board.ClearExtraTime(hit)),
        [ObjectKind.ExtraMoves] = AtOnce((board, hit) => board.ClearExtraMoves(hit)),
        [ObjectKind.Key] = AtOnce((board, hit) => board.ClearKey(hit)),
        [ObjectKind.Ingredient] = Clears((board, hit) => board.AddPoints(board.fishCollectCombo * 2000, hit.Cell)),
        [ObjectKind.Pretzel] = Clears((_, _) => { }),
        [ObjectKind.WobbleToy] = Clears((board, hit) => board.FreeWobbleToy(hit)),
        [ObjectKind.ObjectA] = Clears((_, _) => { }),
        [ObjectKind.Flower] = AtOnce((board, hit) => board.ClearFlower(hit)),
        [ObjectKind.CookieDoll] = AtOnce((board, hit) => board.ClearFlower(hit)),
        [ObjectKind.WaterDrop] = AtOnce((board, hit) => board.ClearWaterDrop(hit)),
        [ObjectKind.IceCreamCup] = Clears((board, hit) => board.CollectIceCream(hit)),
        [ObjectKind.Counter] = Clears((board, hit) => board.CountCounter(hit)),
        [ObjectKind.Ghost] = Clears((board, hit) => board.CollectGhost(hit)),
        [ObjectKind.Doughnut] = (board, hit) => board.CollectDoughnut(hit),
        [ObjectKind.Pineapple] = Clears((_, _) => { }),

        // These stay and lose a layer, or wait for their turn.
        [ObjectKind.Licorice] = AtOnce((board, hit) => board.HitLicorice(hit)),
        [ObjectKind.GiftBox] = AtOnce((board, hit) => board.HitGiftBox(hit.Candy)),
        [ObjectKind.ObjectD] = AtOnce((board, hit) => board.objectDList.AddOnce(hit.Cell)),
        [ObjectKind.PartyPack] = AtOnce((board, hit) => board.HitPartyPack(hit.Cell)),

        // With a handler of their own.
        [ObjectKind.Bug] = AtOnce((board, hit) => board.case18(hit.Cell, hit.Candy, 0)),
        [ObjectKind.Egg] = AtOnce((board, hit) => board.case19(hit.Cell, hit.Candy)),
        [ObjectKind.CandyBag] = (board, hit) => board.case37(hit.Cell, hit.Candy),
        [ObjectKind.JellyMonster] = (board, hit) => board.case39(hit.Cell, hit.Candy),
        [ObjectKind.Mystery] = (board, hit) => board.case40(hit.Cell, hit.Candy),
        [ObjectKind.Cage] = AtOnce((board, hit) => board.case41(hit.Cell, hit.Candy, false)),
        [ObjectKind.Mine] = AtOnce((board, hit) => board.case42(hit.Cell, hit.Candy, false)),
        [ObjectKind.Oven] = AtOnce((board, hit) => board.case44(hit.Cell, hit.Candy, false, hit.ByPower)),
        [ObjectKind.DoughnutBox] = AtOnce((board, hit) => board.case45(hit.Candy, true)),
        [ObjectKind.FruitBasket] = AtOnce((board, hit) => board.case48(hit.Cell, false)),
        [ObjectKind.PowerBreaker] = AtOnce((board, hit) => board.case49(hit.Cell, false)),
        [ObjectKind.RocketBox] = AtOnce((board, hit) => board.case52(hit.Cell, true)),
        [ObjectKind.LockerCake] = AtOnce((board, hit) => board.case53(hit.Cell, hit.Candy, false)),
        [ObjectKind.OpenedLockerCake] = AtOnce((board, hit) => board.case54(hit.Cell, hit.Candy)),
        [ObjectKind.PowerGenerator] = (board, hit) => board.case55(hit.Cell, hit.Candy, false),
        [ObjectKind.HoneyBee] = AtOnce((board, hit) => board.case58(hit.Cell, false)),
        [ObjectKind.JamSlice] = AtOnce((board, hit) => board.case59(hit.Cell, hit.Candy, false, NoColour)),
        [ObjectKind.RainbowGenerator] = AtOnce((board, hit) => board.case60(hit.Cell, false)),
    };

    /// <summary>Destroys or hits the object on a cell, once in a cascade step.</summary>
    public IEnumerator<Wait> DestroyThisCandy(BlockManager? b, int specialCase, bool fromFunction,
        bool fromInGameBottomPower)
    {
        if (b is null || b._Candy == null) yield break;
        var candy = b._Candy;
        var kind = candy.Kind();
        // Every one of their hits counts.
        if (kind is ObjectKind.PowerBreaker or ObjectKind.JamSlice) destroyedObject.Remove(candy);
        if (!destroyedObject.AddOnce(candy)) yield break;
        if (AreaBonusKinds.Has(kind) && positiveAreas.Exists(area => area.Contains(b))) AddPoints(AreaBonus, b);
        UpdateCandyCounter(b, true);
        if (!KindRules.TryGetValue(kind, out var rule)) yield break;
        if (rule(this, new ObjectHit(b, candy, specialCase, fromFunction, fromInGameBottomPower)) is { } steps)
            yield return StartRoutine(steps);
    }

    private static KindRule AtOnce(Action<GamePlay, ObjectHit> rule) => (board, hit) =>
    {
        rule(board, hit);
        return null;
    };

    /// <summary>After its own part the cell is emptied.</summary>
    private static KindRule Clears(Action<GamePlay, ObjectHit> rule) => (board, hit) =>
    {
        rule(board, hit);
        board.ClearCell(hit.Cell, hit.Candy);
        return null;
    };

    /// <summary>Empties a cell and lets the column fall. The object shrinks away and goes back to the spares.</summary>
    private void ClearCell(BlockManager cell, SceneObject? candy)
    {
        cell._Candy = null;
        cell._BlockType = CellCode.Emptied(cell._BlockType);
        StartRoutine(RecycleThisCandy(candy, true));
        affectedColumns.AddOnce(cell._ColumnID);
    }

    // ---- Plain candies ----

    /// <summary>A candy that nobody asks for bursts; an ordered one flies away first.</summary>
    private IEnumerator<Wait>? ClearCandy(ObjectHit hit)
    {
        var isBurst = gameComplete || !(orderNo.Contains(hit.Colour - 1) || ColorToDisplayForBoss.Contains(hit.Colour));
        if (isBurst && !collectedToOneBlocks.Contains(hit.Cell))
        {
            AddPoints(15, hit.Cell);
            ShowSplash(hit.Candy);
        }

        if (!isBurst && !completedHoneyComb.Contains(hit.Candy)) return CollectThenClear(hit);
        ClearCell(hit.Cell, hit.Candy);
        return null;
    }

    private IEnumerator<Wait> CollectThenClear(ObjectHit hit)
    {
        yield return Wait.Seconds(0.1f);
        if (hit.Cell._Candy != null && hit.Cell._Candy.Get<Visual>() != null) collectAnim(hit.Cell);
        ClearCell(hit.Cell, hit.Candy);
    }

    /// <summary>The splash leaves the candy, so that it outlives it.</summary>
    private static void ShowSplash(SceneObject candy)
    {
        var splash = candy.Find("CandyBasicParticle");
        if (splash == null) return;
        splash.SetParent(candy.Parent);
        splash.SetActive(true);
        Destroy(splash, 2);
    }
}
