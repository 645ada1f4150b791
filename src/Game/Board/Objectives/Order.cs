using Pelloria.Engine;

namespace Pelloria.Game;

public delegate ref int BoardCounter(GamePlay board);

public delegate ref TextView? BoardText(GamePlay board);

/// <summary>One thing that a level can order: what counts it, and the text of its row on the screen.</summary>
public sealed record Order(int Id, BoardCounter Counter, BoardText Text)
{
    /// <summary>All orders; the order id is the place in the list.</summary>
    public static readonly IReadOnlyList<Order> All =
    [
        new(OrderId.Candy1, board => ref board.candy1Counter, board => ref board.candy1Txt),
        new(OrderId.Candy2, board => ref board.candy2Counter, board => ref board.candy2Txt),
        new(OrderId.Candy3, board => ref board.candy3Counter, board => ref board.candy3Txt),
        new(OrderId.Candy4, board => ref board.candy4Counter, board => ref board.candy4Txt),
        new(OrderId.Candy5, board => ref board.candy5Counter, board => ref board.candy5Txt),
        new(OrderId.Candy6, board => ref board.candy6Counter, board => ref board.candy6Txt),
        new(OrderId.Candy7, board => ref board.candy7Counter, board => ref board.candy7Txt),
        new(OrderId.GoodBug, board => ref board.bugPosCounter, board => ref board.bugPosTxt),
        new(OrderId.StripeWithWrapper, board => ref board.stripeWrap, board => ref board.stripeWrapTxt),
        new(OrderId.StripeWithColourBomb, board => ref board.stripeChoc, board => ref board.stripeChocTxt),
        new(OrderId.StripeWithSpecial, board => ref board.stripeSpec, board => ref board.stripeSpecTxt),
        new(OrderId.WrapperWithWrapper, board => ref board.wrapWrap, board => ref board.wrapWrapTxt),
        new(OrderId.WrapperWithColourBomb, board => ref board.wrapChoc, board => ref board.wrapChocTxt),
        new(OrderId.WrapperWithSpecial, board => ref board.wrapSpec, board => ref board.wrapSpecTxt),
        new(OrderId.ColourBombWithColourBomb, board => ref board.chocChoc, board => ref board.chocChocTxt),
        new(OrderId.ColourBombWithSpecial, board => ref board.chocSpec, board => ref board.chocSpecTxt),
        new(OrderId.SpecialWithSpecial, board => ref board.specSpec, board => ref board.specSpecTxt),
        new(OrderId.Stripe, board => ref board.stripeCounter, board => ref board.stripeTxt),
        new(OrderId.Wrapper, board => ref board.wrapCounter, board => ref board.wrapTxt),
        new(OrderId.ColourBomb, board => ref board.chocolateCounter, board => ref board.chocTxt),
        new(OrderId.SurprisePower, board => ref board.surprisePowerCandyCounter, board => ref board.surPowTxt),
        new(OrderId.Licorice, board => ref board.ObjectBreakCounter, board => ref board.objBreakTxt),
        new(OrderId.HoneyJar, board => ref board.colorBlastCounter, board => ref board.colBlastTxt),
        new(OrderId.Cage, board => ref board.openCloseCounter, board => ref board.openCloseTxt),
        new(OrderId.Mine, board => ref board.mineCounter, board => ref board.mineTxt),
        new(OrderId.Oven, board => ref board.EMOpenCloseCounter, board => ref board.EMOpenCloseTxt),
        new(OrderId.BigBombRing, board => ref board.newringggCounter, board => ref board.newringggTxt),
        new(OrderId.Popsicle, board => ref board.iceCreamPopCounter, board => ref board.iceCreamPopTxt),
        new(OrderId.Cookie, board => ref board.cookieCounter, board => ref board.cookieTxt),
        new(OrderId.HiddenObject, board => ref board.hiddenObjCounter, board => ref board.hiddenObjTxt),
        new(OrderId.WobbleToy, board => ref board.objBCounter, board => ref board.objBTxt),
        new(OrderId.PowerBreaker, board => ref board.PowerBreakCounter, board => ref board.powerBreakTxt),
        new(OrderId.Cherry, board => ref board.CherryCounter, board => ref board.CherryTxt),
        new(OrderId.Ring, board => ref board.ringggCounter, board => ref board.ringggTxt),
        new(OrderId.SixLayer, board => ref board.sixLayerCounter, board => ref board.sixLayerTxt),
        new(OrderId.Gift, board => ref board.giftCounter, board => ref board.giftTxt),
        new(OrderId.Pineapple, board => ref board.PineAppleCounter, board => ref board.pineAppleTxt),
        new(OrderId.BigWorm, board => ref board.bigWormCounter, board => ref board.bigWormTxt),
        new(OrderId.LockerCake, board => ref board.LockerCakeCounter, board => ref board.LockerCakeTxt),
        new(OrderId.PartyPack, board => ref board.partypackObjCounter, board => ref board.partypackTxt),
        new(OrderId.ColourDiamond, board => ref board.colorDiamondCounter, board => ref board.colDiamondTxt),
        new(OrderId.Cone, board => ref board.coneCounter, board => ref board.coneTxt),
        new(OrderId.Parachute, board => ref board.parachuteCounter, board => ref board.parachuteTxt),
        new(OrderId.IceCream, board => ref board.icecreamCounter, board => ref board.icecreamTxt),
        new(OrderId.Star, board => ref board.starObjCounter, board => ref board.starObjectTxt),
        new(OrderId.CandyBag, board => ref board.candyBagCounter, board => ref board.candyBagTxt),
        new(OrderId.Butterfly, board => ref board.butterflyObjCounter, board => ref board.butterflyObjTxt),
        new(OrderId.JellyMonster, board => ref board.movingObjectCounter, board => ref board.movingObjectTxt),
        new(OrderId.PretzelJar, board => ref board.jarCounter, board => ref board.jarObjTxt),
        new(OrderId.SpreadJam, board => ref board.spreadJamCounter, board => ref board.spreadJamTxt),
        new(OrderId.Lock, board => ref board.lockCounter, board => ref board.lockTxt),
        new(OrderId.BigBomb, board => ref board.bigBombCounter, board => ref board.BigBombTxt),
        new(OrderId.ShapedHoneycomb, board => ref board.shapedHCCounter, board => ref board.ShapedHCTxt),
        new(OrderId.FrozenFruit, board => ref board.FrozenFruitCounter, board => ref board.FFruitTxt),
        new(OrderId.ColourShell, board => ref board.ColodShellCounter, board => ref board.ClrShellTxt),
        new(OrderId.JamSlice, board => ref board.JamSliceCounter, board => ref board.JamSliceTxt),
    ];

    /// <summary>None for an id that no level may use.</summary>
    public static Order? Find(int id) => id >= 0 && id < All.Count ? All[id] : null;
}
