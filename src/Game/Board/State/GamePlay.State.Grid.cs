using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The grid, its links that are no neighbours (teleports, sticks), and the objects that cover several cells.</summary>
public partial class GamePlay
{
    /// <summary>The grid by rows, the top row first. Every place has a cell, holes too.</summary>
    public List<List<BlockManager>> _BlockList = [];

    public int TotalRowCount, TotalColumnCount;

    /// <summary>Size of a cell. The level controller sets 0.79 before a level is read.</summary>
    public float ObjectBaseScale = 0.7917f;

    /// <summary>Scale of board places in collection flights.</summary>
    public float aspectDiff = 1;

    public List<BlockManager> totalBlockList = [], totalUsebleBlockList = [];

    /// <summary>Cells taken by the spreading obstacle.</summary>
    public List<BlockManager> InfectedBlocks = [];

    public List<BlockManager> PlusPowerBlocks = [];

    /// <summary>Cells where colour diamonds, ingredients and stars leave the board.</summary>
    public List<BlockManager> colorDiamondExitColumns = [], ingExit = [];

    public BlockManager? StarObjExitBlock;

    /// <summary>Cells at the edge where jelly monsters leave the board.</summary>
    public List<BlockManager> blocksWithSaucerTop = [], blocksWithSaucerBottom = [];

    /// <summary>One list for each teleport chain, from its top cell to its bottom cell, each exit right after its entry.</summary>
    public List<List<BlockManager>> teleportColumns = [];

    /// <summary>The teleports of the chain at the same index: entry, exit, entry, exit.</summary>
    public List<List<BlockManager>> teleportObjectsList = [];

    public List<List<BlockManager>> positiveAreas = [];

    public bool isStickUsed = true;
    public List<StickManager> groupOfStick = [];

    // ---- Objects of several cells: gravity reads the first list of each pair, powers and hits the second ----

    public List<List<BlockManager>> bearBlocks = [], bearBlocksList = [];
    public List<List<BlockManager>> wormsBlocks = [], wormsBlocksList = [];
    public List<List<BlockManager>> coneBlocks = [], coneBlocksList = [];
    public List<List<BlockManager>> princessBlocks = [], princessBlocksList = [];
    public List<List<BlockManager>> ringggBlocks = [], ringggBlocksList = [];
    public List<List<BlockManager>> ringggWormBlocks = [], ringggWormBlocksList = [];
    public List<List<BlockManager>> newringggBlocks = [], newringggBlocksList = [];
    public List<List<BlockManager>> iceCreamBlocks = [], iceCreamBlocksList = [];
    public List<List<BlockManager>> bigBombBlocks = [], bigBombBlocksList = [];

    public List<int> ringggColours = [], newringggColours = [];
    public List<RingggManager> groupOfRinggg = [], newgroupOfRinggg = [];
    public List<ConeManager> groupOfCone = [];
    public List<shapedHCManager> shapedHCList = [];
    public List<JamSliceManager> JamSliceObjList = [];
}
