using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The level controller: starts one level, watches it and hands over its end. It stands on the same object as the
/// board.
/// </summary>
public partial class GameProcess : Component
{
    public static GameProcess? instance;

    // The screens after a level show these; they open when the controller is gone already.
    public static int TotalLevelScore;
    public static bool isHighScore;

    public bool levelResultCalled, isRescueUsed, isAlternateLevelLoaded, combopowerused, othervideowatched;
    public int isRescueUsedCount;

    /// <summary>The objective rows are shown.</summary>
    public bool introDone;

    /// <summary>Boosts chosen before the level, and trophy powers to place.</summary>
    public List<PowerDetails> powerDetails = [], TrophyPowerDetails = [];

    /// <summary>The object "Board" and its containers: cells, objects on cells, things in passing, spare candies.</summary>
    public SceneObject? gameBoard, _BlockRoot, _CandyRoot, _Temp, _GarbaseRoot;
    public List<BlockManager> tappedObjects = [];

    protected override void OnCreate()
    {
        if (instance != null && instance != this)
        {
            Log.Warn("A second level controller was added while one is alive");
            Destroy(this);
            return;
        }

        instance = this;
    }

    /// <summary>The cell whose index stands in an object's tag; the first cell for an index below the board.</summary>
    public BlockManager? GetBlockByIndex(string BlockTag)
    {
        if (BlockTag == SceneObject.NoTag || GamePlay.instance == null) return null;
        var board = GamePlay.instance!;
        var index = BlockTag.TryParseInt(0);
        var row = index / board.Grid.ColumnCount;
        return row < board.Grid.RowCount ? board.Grid[row, index % board.Grid.ColumnCount] : board.Grid[0, 0];
    }
}
