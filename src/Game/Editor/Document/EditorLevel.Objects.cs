/*
 * Holds settings of a level as public fields, with no logic of its own. The reflection code that
 * compares, resets and fills settings finds them by being public instance fields, so a field added
 * here takes part without being named there. Initial values matter beyond the start: a reset
 * brings them back, and FillEmptied puts them where a text was emptied. A reset clears and refills
 * the lists in place, but assigns the plain fields. Lists of one kind are joined only by index, so
 * an entry moved in one must move in all.
 */
namespace Pelloria.Game;

/// <summary>
/// What enters and moves, and what covers several cells. Entry i of every list of a kind belongs to its object i. Names that
/// end in X give rows, those in Y columns.
/// </summary>
public abstract partial class EditorLevel
{
    // ---- From the top, by the id of what comes ----

    public bool fromTop;
    public readonly List<bool> top = Of(FromTopSlots, false);
    /// <summary>
    /// An emptied entry gets back what a new level has at its index: topInterval[2] becomes "0",
    /// but topColumn[2] becomes "-1".
    /// </summary>
    public readonly List<string> topCount = Of(FromTopSlots, "0"), topCounter = Of(FromTopSlots, "0"), topCounter2 = Of(FromTopSlots, "0"),
        topInterval = Of(FromTopSlots, "0"), topColumn = Of(FromTopSlots, "-1");

    public bool SpiderFromTop;
    /// <summary>
    /// Empty is the initial value here, so FillEmptied leaves these empty when nothing was typed.
    /// </summary>
    public string topSpiderCounter = "", topSpiderInterval = "", topSpiderAddMove = "";

    // ---- Jelly monsters, by colour ----

    public bool MovingObjFromTop, MovingObjFromBottom, onBoardReverse;
    public string movingObjTopExitCol = "", movingObjBottomExitCol = "", onBoardReverseIds = "";
    public readonly List<bool> topMovingObj = Of(7, false), bottomMovingObj = Of(7, false);
    /// <summary>
    /// Seven entries, as many as MaxColours, in step with the flags above.
    /// </summary>
    public readonly List<string> topMovingObjCount = Of(7, "0"), topMovingObjInterval = Of(7, "0"), topMovingObjAddMove = Of(7, "0"),
        bottomMovingObjCount = Of(7, "0"), bottomMovingObjInterval = Of(7, "0"), bottomMovingObjAddMove = Of(7, "0");

    // ---- Lanes that move, and sticks between cells ----

    public bool swipeRow, swipeCol, MovingMode = true;
    public readonly List<bool> swipeRowId = Of(9, false), swipeColId = Of(9, false);
    public readonly List<string> swipeRowDirection = Of(9, "0"), swipeRowInterval = Of(9, "0"), swipeColDirection = Of(9, "0"), swipeColInterval = Of(9, "0");

    /// <summary>
    /// One stick takes the same index in all four lists: a row and a column for each of its two
    /// cells.
    /// </summary>
    public readonly List<string> stickBlock1RowId = Of(50, "-1"), stickBlock1ColId = Of(50, "-1"), stickBlock2RowId = Of(50, "-1"), stickBlock2ColId = Of(50, "-1");
    public readonly List<bool> isStickBreakable = Of(50, false);
    /// <summary>
    /// 26 and 24 make the 50 entries of the other stick lists. An emptied entry 3 becomes "1"
    /// again, entry 30 becomes "-1".
    /// </summary>
    public readonly List<string> stickBreakCount = [.. Of(26, "1"), .. Of(24, "-1")];

    // ---- Objects of several cells. Sizes are the numbers of shapes where the flag beside them says so ----

    public readonly List<string> princessX = Of(Slots, "-1"), princessY = Of(Slots, "-1"), princessRow = Of(Slots, "-1"), princessCol = Of(Slots, "-1");
    /// <summary>
    /// A SlotGroup that has such a list as its IsShape writes size "12" as "1012" where the flag is
    /// true, and reads 1012, being over 100, back as "12" with the flag set. A size of "0" is
    /// written without the mark. The flag is looked up by slot without a check of the length, so
    /// the list needs an entry for every slot.
    /// </summary>
    public readonly List<bool> flipShape = Of(Slots, false), customDesign = Of(Slots, true);
    public bool fillPrincess, isPrincessObj = true, doubleLayerPrincess;

    public bool shapedHC;
    public readonly List<string> shapedHCX = Of(Slots, "-1"), shapedHCY = Of(Slots, "-1"), shapedHCRow = Of(Slots, "-1"), shapedHCCol = Of(Slots, "-1"),
        shapedHCColor = Of(Slots, "-1"), shapedHCCount = Of(Slots, "-1");

    public readonly List<bool> customShapedHC = Of(Slots, true);

    public bool ringggUsed;
    /// <summary>
    /// Row 0 and column 0 are real places for a SlotGroup, so an unused slot needs a negative
    /// number.
    /// </summary>
    public readonly List<string> ringggX = Of(Slots, "-1"), ringggY = Of(Slots, "-1"), ringggRow = Of(Slots, "-1"), ringggCol = Of(Slots, "-1"),
        ringggCandyId = Of(Slots, ""), ringggCandyCount = Of(Slots, "");

    public readonly List<bool> customRinggg = Of(Slots, true);

    public bool newringggUsed;
    public readonly List<string> newringggX = Of(Slots, "-1"), newringggY = Of(Slots, "-1"), newringggRow = Of(Slots, "-1"), newringggCol = Of(Slots, "-1"),
        newringggCandyId = Of(Slots, ""), newringggCandyCount = Of(Slots, "");

    public readonly List<bool> customnewRinggg = Of(Slots, true);

    public bool BigWormUsed, BigWormWithCage;
    /// <summary>
    /// Health begins at a usable number, so it is the "-1" of the place that marks a slot as
    /// unused.
    /// </summary>
    public readonly List<string> ringggWormX = Of(Slots, "-1"), ringggWormY = Of(Slots, "-1"), ringggHealth = Of(Slots, "4");
    public readonly List<bool> ringggIsOpen = Of(Slots, false);

    public bool isCone;
    public readonly List<string> coneX = Of(ConeSlots, "-1"), coneY = Of(ConeSlots, "-1"), coneRow = Of(ConeSlots, "-1"), coneCol = Of(ConeSlots, "-1"),
        coneVariationId = Of(ConeSlots, "-1");

    public readonly List<bool> customCone = Of(ConeSlots, true);

    public readonly List<string> posAreaX = Of(Slots, "-1"), posAreaY = Of(Slots, "-1"), posAreaWidth = Of(Slots, "-1"), posAreaHeight = Of(Slots, "-1");

    public bool hiddenObj;
    public readonly List<string> hiddenObjX = Of(Slots, "-1"), hiddenObjY = Of(Slots, "-1"), hiddenObjType = Of(Slots, "1");

    public readonly List<string> bearsX = Of(Slots, "-1"), bearsY = Of(Slots, "-1"), bearsRow = Of(Slots, "-1"), bearsCol = Of(Slots, "-1");
    public readonly List<bool> flipShapeBears = Of(Slots, false), customBears = Of(Slots, true);
    public bool fillBears, doubleLayerBears;

    public bool worms;
    public readonly List<string> wormsX = Of(Slots, "-1"), wormsY = Of(Slots, "-1"), wormsRow = Of(Slots, "-1"), wormsCol = Of(Slots, "-1");
    public readonly List<bool> customWorms = Of(Slots, true);

    public bool bigBombUsed;
    public readonly List<string> bigBombX = Of(Slots, "-1"), bigBombY = Of(Slots, "-1"), bigBombShape = Of(Slots, "-1"), bigBombColumn = Of(Slots, "-1");

    public bool jamSliceObjUsed;
    /// <summary>
    /// An emptied count becomes "5" again, while an emptied colour stays empty.
    /// </summary>
    public readonly List<string> jamSliceObjX = Of(Slots, "-1"), jamSliceObjY = Of(Slots, "-1"), jamSliceObjCount = Of(Slots, "5"), jamSliceObjColor = Of(Slots, "");

    public bool iceCreamUsed;
    public readonly List<string> iceCreamX = Of(Slots, "-1"), iceCreamY = Of(Slots, "-1"), iceCreamShape = Of(Slots, "-1"), iceCreamCount = Of(Slots, "-1");
}
