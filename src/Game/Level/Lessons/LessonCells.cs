using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Finds the cells that a lesson names, and decides which cells the player can touch meanwhile.</summary>
public static class LessonCells
{
    /// <summary>
    /// Finds cells by names such as "4_2,4_3": row and column. They come in the order of the board, not in that of the
    /// names, and a cell that is named twice comes twice.
    /// </summary>
    public static List<Cell> Find(string cellNames)
    {
        List<Cell> found = [];
        if (cellNames.Length == 0 || Board.Instance == null)
            return found;
        var names = cellNames.Split(',');
        foreach (var cell in Board.Instance.Grid)
            foreach (var name in names)
                if (cell.Tile != null && cell.Tile.Name == name)
                    found.Add(cell);
        return found;
    }

    /// <summary>Only the given cells can be touched, and swapped with each other.</summary>
    internal static void RestrictTouchTo(List<Cell> cells) => SetTouchable(cells.Contains);

    internal static void AllowTouchEverywhere() => SetTouchable(static _ => true);

    private static void SetTouchable(Func<Cell, bool> isTouchable)
    {
        if (Board.Instance == null)
            return;
        foreach (var cell in Board.Instance.Grid)
        {
            if (cell.Tile == null || cell.IsHole)
                continue;
            var area = cell.Tile.Get<HitArea>();
            if (area != null)
                area.Enabled = isTouchable(cell);
        }
    }
}
