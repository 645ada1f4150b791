using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Registers of the objects on the board by kind: factories enter what they make, removals take it out. Objects are
/// pooled, so an entry may have gone back to the pool by another way: every look-up of its children must bear a miss.
/// </summary>
public partial class GamePlay
{
    /// <summary>Spare candies, taken when one enters the board and given back when one is cleared.</summary>
    public List<SceneObject> _GarbageList = [];

    public List<SceneObject> _StaticList = [];

    public List<SceneObject> allBombCounter = [], bombContainer = [], eggContainer = [], bugContainer = [],
        spiderContainer = [], smallYetiContainer = [], bugsNotToReset = [];

    /// <summary>Honey jars and pretzel jars.</summary>
    public List<SceneObject> colorBlastContainer = [], jarContainer = [];

    public List<SceneObject> counterObjContainer = [], counterObjContainerFromTop = [], iceCreamFillerContainer = [];
    public List<SceneObject> colorDiamondContainer = [], CandybagContainer = [], LockContainer = [], ingList = [];

    /// <summary>Gift boxes and party packs.</summary>
    public List<SceneObject> surprisePowerCandyContainer = [], partypackContainer = [];

    /// <summary>Trays for water drops.</summary>
    public List<SceneObject> flowerContainer = [];

    public List<SceneObject> rainbowList = [], pineAppleList = [], StarObjects = [];
    public List<SceneObject> movingUpObjectList = [], movingDownObjectList = [];
    public List<SceneObject> OpenCloseObjList = [], EMoveOpenCloseObjList = [];
    public List<s_frogAnimation> FrogObjects = [];

    // ---- Ready to be collected or to act; the next cascade step works them in its own order ----

    public List<SceneObject> generatePartypack = [], generateColorBlast = [], destroyJar = [],
        generateSurprisePower = [], locksReadyToBlast = [], pineAppleReadyToGet = [], ingReadyToGet = [],
        ReadyRocketForBlast = [];

    public List<BlockManager> readyRainbowGen = [], readyRockets = [], readyMines = [], readyForHoneyBee = [],
        affectedColorGenerator = [], readyHiddenObjects = [];

    public List<JamSliceManager> affectedJSM = [], completedJamSlice = [];
    public List<shapedHCManager> doneShapedHC = [];

    /// <summary>Of each jar in <see cref="readyForHoneyBee"/>: colour, throws, count and columns.</summary>
    public List<int> _HcandyNo = [], _TotalHCCount = [];

    public List<string> _OnHoneyCombCount = [], _HoneyCombColumns = [];

    /// <summary>Honey bees made so far.</summary>
    public int HBeeCount;

    /// <summary>Colours of the colour diamonds on the board.</summary>
    public List<int> IcebagColors = [], IcebagColorsForPlusOne = [];

    /// <summary>Ingredient pictures not yet given out.</summary>
    public List<int> remainingIngList = [];
}
