using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The level controller: starts one level, watches it and hands over its end. It stands on the same object as the
/// board.
/// </summary>
public partial class LevelController : Component
{
    public static LevelController? Instance;

    // The screens after a level show these; they open when the controller is gone already.
    public static int TotalLevelScore;
    public static bool IsHighScore;

    public bool HasEnded, IsRescueUsed, IsAlternateLevelLoaded, IsComboPowerUsed, IsOtherVideoWatched;
    public int RescueCount;

    /// <summary>The objective rows are shown.</summary>
    public bool AreObjectivesShown;

    /// <summary>Boosts offered before the level, chosen or not, and crown powers to place.</summary>
    public List<PowerChoice> OfferedBoosts = [], CrownPowers = [];

    /// <summary>The object "Board" and its containers: cells, pieces, things in passing, spare sweets.</summary>
    public SceneObject? BoardRoot, CellRoot, PieceRoot, PassingRoot, SpareRoot;
    public List<Cell> TappedCells = [];

    protected override void OnCreate()
    {
        if (Instance != null && Instance != this)
        {
            Log.Warn("A second level controller was added while one is alive");
            Destroy(this);
            return;
        }

        Instance = this;
    }

    /// <summary>The cell whose index stands in an object's tag; the first cell for an index below the board.</summary>
    public Cell? GetCellByIndex(string tag)
    {
        if (tag == SceneObject.NoTag || Board.Instance == null) return null;
        var board = Board.Instance!;
        var index = tag.ToIntOrDefault(0);
        var row = index / board.Grid.ColumnCount;
        return row < board.Grid.RowCount ? board.Grid[row, index % board.Grid.ColumnCount] : board.Grid[0, 0];
    }
}
