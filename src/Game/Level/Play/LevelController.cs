using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Starts one level, watches for its end, and shows the result. Each level has a controller of its own, on the same
/// object as its board.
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

    public ComboOffer Combo { get; } = new();

    /// <summary>Specials that the player gets for a row of wins. They are placed as the level opens.</summary>
    public List<RewardItem> CrownPowers { get; } = [];

    /// <summary>The sweet that was tapped first, when the player swaps by two taps; otherwise empty.</summary>
    public List<Cell> TappedCells { get; } = [];

    /// <summary>The player has given up. The level has ended with that, so that nobody ends it a second time.</summary>
    internal void GiveUp() => HasEnded = true;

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
    /// Finds a cell by the tag of its object: row by row from the upper left, such as "12". Too high a number gives the
    /// first cell.
    /// </summary>
    public Cell? FindCellByTag(string tag)
    {
        if (tag == SceneObject.NoTag || Board.Instance == null)
            return null;
        var board = Board.Instance!;
        var index = tag.ToIntOrDefault(0);
        var row = index / board.Grid.ColumnCount;
        return row < board.Grid.RowCount ? board.Grid[row, index % board.Grid.ColumnCount] : board.Grid[0, 0];
    }
}
