using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The level controller: starts one level, watches it and hands over its end. It stands on the same object as the
/// board.
/// </summary>
public partial class LevelController : Component
{
    public static LevelController? Instance { get; private set; }

    /// <summary>The level is won, lost or given up, and its result is on the way.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>How often the player has played on after a loss.</summary>
    public int RescueCount { get; private set; }

    /// <summary>The boosts of the window before the level, chosen or not: the same objects, so that it sees which are left.</summary>
    public List<PowerChoice> OfferedBoosts { get; } = [];

    public ComboOffer Combo { get; } = new();

    /// <summary>Rewards of the crown, to be placed as the level opens.</summary>
    public List<RewardItem> CrownPowers { get; } = [];

    /// <summary>Sweets that were tapped for a swap: none or one.</summary>
    public List<Cell> TappedCells { get; } = [];

    /// <summary>The player has given up. Nothing that looks for the level's end may start another one.</summary>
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
