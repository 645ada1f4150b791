using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the player has collected and made, and the texts of the objective rows (none without such a row).</summary>
public partial class GamePlay
{
    /// <summary>Jelly, stones, birds, ingredients, tray drops and special objects still to clear.</summary>
    public int jellyCounter, stoneCounter, princessCounter, ingCounter, totalFlower, spObjCounter;

    /// <summary>The amounts at the start of the level.</summary>
    public int totalJelly, totalStone, totalPrincess, totalIng;

    public TextView? jellyTxt, stoneTxt, princessTxt, ingTxt, flowerText, spObjText;

    // ---- Orders: one counter and one text each; Order.All tells which belongs to which ----

    public int candy1Counter, candy2Counter, candy3Counter, candy4Counter, candy5Counter, candy6Counter, candy7Counter;

    /// <summary>Pairs of specials swapped together.</summary>
    public int stripeWrap, stripeChoc, stripeSpec, wrapWrap, wrapChoc, wrapSpec, chocChoc, chocSpec, specSpec;

    public int bugPosCounter, stripeCounter, wrapCounter, chocolateCounter, surprisePowerCandyCounter,
        ObjectBreakCounter, colorBlastCounter, openCloseCounter, mineCounter, EMOpenCloseCounter, newringggCounter,
        iceCreamPopCounter, cookieCounter, hiddenObjCounter, objBCounter, PowerBreakCounter, CherryCounter,
        ringggCounter, sixLayerCounter, giftCounter, PineAppleCounter, bigWormCounter, LockerCakeCounter,
        partypackObjCounter, colorDiamondCounter, coneCounter, parachuteCounter, icecreamCounter, starObjCounter,
        candyBagCounter, butterflyObjCounter, movingObjectCounter, jarCounter, spreadJamCounter, lockCounter,
        bigBombCounter, shapedHCCounter, FrozenFruitCounter, ColodShellCounter, JamSliceCounter;

    public TextView? candy1Txt, candy2Txt, candy3Txt, candy4Txt, candy5Txt, candy6Txt, candy7Txt;

    public TextView? bugPosTxt, stripeWrapTxt, stripeChocTxt, stripeSpecTxt, wrapWrapTxt, wrapChocTxt, wrapSpecTxt,
        chocChocTxt, chocSpecTxt, specSpecTxt, stripeTxt, wrapTxt, chocTxt, surPowTxt, objBreakTxt, colBlastTxt,
        openCloseTxt, mineTxt, EMOpenCloseTxt, newringggTxt, iceCreamPopTxt, cookieTxt, hiddenObjTxt, objBTxt,
        powerBreakTxt, CherryTxt, ringggTxt, sixLayerTxt, giftTxt, pineAppleTxt, bigWormTxt, LockerCakeTxt,
        partypackTxt, colDiamondTxt, coneTxt, parachuteTxt, icecreamTxt, starObjectTxt, candyBagTxt, butterflyObjTxt,
        movingObjectTxt, jarObjTxt, spreadJamTxt, lockTxt, BigBombTxt, ShapedHCTxt, FFruitTxt, ClrShellTxt, JamSliceTxt;

    /// <summary>The values of the colour orders while a count animation runs.</summary>
    public int candy1Display, candy2Display, candy3Display, candy4Display, candy5Display, candy6Display, candy7Display;

    // ---- Objects of several cells that are done; places in the lists of their kind ----

    public List<int> completedBigWorms = [], doneBiGWorms = [], completedBigBomb = [], doneBigBomb = [];
    public List<int> completedIceCream = [], doneIceCreams = [], doneRings = [];
    public List<int> completedPrincess = [], completedWorms = [];

    /// <summary>Worms of the level, and those still to free.</summary>
    public int totalworms, wormsCounter;

    public int bearCounter, bugNegCounter, BibBombBlastCount;

    /// <summary>Cells of the tray objective that have been counted.</summary>
    public List<BlockManager> completedFlowerBlocks = [];

    /// <summary>Collectors that are full.</summary>
    public List<SceneObject> completedHoneyComb = [], completedJar = [];
}
