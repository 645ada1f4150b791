using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The state of a move and of its cascade steps. "Once" lists hold what was hit already, so that it is hit once;
/// the start of a cascade step empties them, not the start of a move.
/// </summary>
public partial class GamePlay
{
    /// <summary>Cells that the next destroy step clears.</summary>
    public List<BlockManager> matchedBlock = [];

    /// <summary>Cells on which something landed, in the order of landing: the anchors of the next match search.</summary>
    public List<BlockManager> affectedBlock = [], affectedBlockTemp = [];

    /// <summary>Columns whose cells were cleared, and those that gravity is filling.</summary>
    public List<int> affectedColumns = [], columnWithUpdate = [];

    /// <summary>Candidates for a fill from the side.</summary>
    public List<BlockManager> EmptyBlockTopStack = [], EmptyBlockTopStackTemp = [];

    // ---- Once a cascade step ----

    public List<BlockManager> downgradedBlocks = [], checkedForAdding = [], sixLayerDowngraded = [];
    public List<StickManager> downgradedSticks = [];
    public List<SceneObject> destroyedObject = [], splashedObject = [], affectedEggInThisMove = [],
        DoneTeleportForThisCol = [];

    public List<BlockManager> GetEntireLineBlockList = [], chkedForBirdBrk = [], doneForMegaBlast = [],
        collectedToOneBlocks = [], collectedDrops = [];

    public List<int> freezedRow = [], freezedCol = [], colsWithRays = [], rowsWithRays = [];

    // ---- Once a move ----

    public List<BlockManager> incrementedBlocks = [], plusPowerGeneratedBlocks = [], freezedBlocks = [],
        reducedRockets = [], validBlockList = [], objectDList = [], BA = [], doneMines = [];

    /// <summary>The move has been handed to the end-of-move step.</summary>
    public bool finishMoveCalled;

    public bool checkAgainAfterMove, keepOn;

    /// <summary>True until the cascade step has ended for the first time.</summary>
    public bool boardGenerateMove = true;

    /// <summary>Gravity's first look at all columns is still to come.</summary>
    public bool checkColumns = true;

    /// <summary>The spreading obstacle was not hit in this move, so it spreads.</summary>
    public bool infect = true;

    public bool haveMatch, ping, shownBlackBg, splashDone, shouldWaitOnLastMove, generateSquareMatch,
        shouldGenerateSquareMatch, powerGenerated, isFromTwoRainbow, isFromSwipe, spreadjamDestroyCalled,
        pretzelDestroyDone, webBlastLowDone, webBlastHighDone, wallnutBreakFullDone, wallnutBreakHalfDone,
        frogJumpCalled, updateMatchedBlockInProgress, plusPowerGenerated, cageOpenDone, cageBreakDone,
        cageCloseDone, iceBagReplaced, doneCheckingForStar, doneCheckingColorGenerator, isCounterLaughed,
        isCounterCreatedObject, isCounterSplashDone, isWarmHit, isMoleAnimDone, isMoleHitStart, ShouldUpdateScore;

    public bool frogfaceanimationcalled = true, shouldPlayLayerBreakSound = true, shouldShowSatisfaction = true;

    /// <summary>Cascade steps of this move that left columns to refill.</summary>
    public int matches = -1;

    /// <summary>Cascade steps of this move that cleared something.</summary>
    public int clearedSteps;

    /// <summary>Moves in a row that broke the colour broken last, and that colour.</summary>
    public int contCandyCount = 1, lastCandyBreak = -1;

    public int contPowerCount, match3Counts, newCandyCounter, wrapBlast, hitCount;
    public int fishCollectCombo = 1, colorblastSoundCounter = 1, waterDropSoundCounter = 1;
    public int spiderKilledInSingleMove, collectionCnt, cakeBoxCnt, cakecollectCnt, RocketBoxCnt,
        EMOpenCloseCollectedByAdjecent, collectedSpreadJamCounter, collectedOpenCloseCounter, destroyedCollectibles,
        popsicleLayersBroken, laughCounter;

    /// <summary>Whose turn it is among the ice-cream machines, and among their warning lights.</summary>
    public int previousFillerNo, FillerObjectCount;

    public bool StaticIceFillerGenerated;
}
