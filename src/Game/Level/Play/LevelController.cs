using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Starts one level, watches for its end (LevelController.End.cs), and leads to the result. This file holds what others
/// ask of it. Each level has a controller of its own, on the same object as its board.
/// </summary>
public partial class LevelController : Component
{
    public static LevelController? Instance { get; private set; }

    /// <summary>The level is won, lost or given up, and its result is on the way.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>How often the player has played on in this level after losing it.</summary>
    public int RescueCount { get; private set; }

    /// <summary>
    /// The boosts that the window before the level has offered, chosen or not. These are the window's own objects: it
    /// sees on them which boosts the level has not used.
    /// </summary>
    public List<PowerChoice> OfferedBoosts { get; } = [];

    /// <summary>The offer of extra moves and strikes of a power for watching a clip.</summary>
    public ComboOffer Combo { get; } = new();

    internal ClipHelp ClipHelp { get; } = new();

    internal WinRecorder WinRecorder { get; }

    /// <summary>Specials that the player gets for a row of wins. They are placed as the level opens.</summary>
    public List<RewardItem> CrownPowers { get; } = [];

    /// <summary>
    /// When the player swaps by two clicks (<see cref="ClickSwap"/>): the cell that was clicked first. Null before
    /// that.
    /// </summary>
    public Cell? ClickedCell { get; set; }

    public LevelController() => WinRecorder = new WinRecorder(this);

    /// <summary>
    /// The player has given up, and <see cref="LevelScreen.OnLevelQuit"/> shows the loss. The level counts as ended
    /// now, so that <see cref="OnFrame"/> does not end it once more.
    /// </summary>
    internal void GiveUp() => HasEnded = true;

    /// <summary>The player has lost, but got more moves or time: the level goes on.</summary>
    internal void GoOnAfterRescue()
    {
        RescueCount++;
        HasEnded = false;
    }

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

    /// <summary>
    /// Finds a cell by the tag of its object, which is the cell's number: "0" is the upper left one, and the others
    /// follow row by row. A tag that is no number, or too high a one, gives the first cell.
    /// </summary>
    /// <returns>Null if the object has no tag.</returns>
    public Cell? FindCellByTag(string tag)
    {
        var board = Board.Instance;
        if (tag == SceneObject.NoTag || board == null)
            return null;
        var grid = board.Grid;
        var cellNumber = tag.ToIntOrDefault(0);
        var (row, column) = Math.DivRem(cellNumber, grid.ColumnCount);
        var isOnBoard = row < grid.RowCount;
        return isOnBoard ? grid[row, column] : grid[0, 0];
    }
}
