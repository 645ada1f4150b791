using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Finds the cells on which a power would hit something. Powers can also strike by themselves there, when nobody has
/// aimed at a cell.
/// </summary>
public sealed partial class PowerUse
{
    /// <summary>All cells on which a power would hit something, row by row from the upper left.</summary>
    public List<Cell> CellsFor(int id, bool isLesson)
    {
        var strike = StrikeOf(id, isLesson);
        // A tray can be filled without a sweet on it.
        var mayBeEmpty = id == PowerIds.FillTray;
        return [.. Grid.Where(cell => strike.Fits(cell) && (mayBeEmpty || cell.Piece != null))];
    }

    /// <summary>There is something on this board that the power can be used on.</summary>
    internal bool IsOfUse(int id)
    {
        if (id == PowerIds.Rocket)
            return Board.Goals.IsOpen(Objective.BossHealth);
        return StrikeOf(id, isLesson: false).IsOfUseOn(Board) && CellsFor(id, isLesson: false).Count > 0;
    }

    // ---- Strikes that come by themselves ----

    /// <summary>Uses a power on a cell that nobody has aimed at. It costs the player nothing.</summary>
    internal IEnumerator<Wait> StrikeAt(int id, Cell cell)
    {
        if (id == PowerIds.FillTray)
            NewestLevelCounts.CountPower(id);
        return Play(StrikeOf(id, isLesson: false), cell);
    }

    /// <summary>Draws a cell for a power; null if it fits none.</summary>
    internal Cell? PickForStrike(int id)
    {
        var cells = CellsFor(id, isLesson: false);
        return cells.Count > 0 ? Chance.Pick(cells) : null;
    }
}
