using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Finds the cells on which a power of the bar would hit something.</summary>
public sealed class PowerTargets : BoardPart
{
    /// <summary>All such cells, row by row from the upper left.</summary>
    /// <param name="isLesson">A lesson teaches the power, which may do something else then.</param>
    public List<Cell> CellsFor(int id, bool isLesson)
    {
        var strike = Strike.Of(id, isLesson);
        // A tray can be filled without a sweet on it.
        var mayBeEmpty = id == PowerIds.FillTray;
        return [.. Grid.Where(cell => strike.Fits(cell) && (mayBeEmpty || cell.Piece != null))];
    }

    /// <summary>There is something on this board that the power can be used on.</summary>
    internal bool IsUseful(int id)
    {
        // It flies at the boss, and needs no cell.
        if (id == PowerIds.Rocket)
            return Board.Goals.IsOpen(Objective.BossHealth);
        return Strike.Of(id, isLesson: false).IsUsefulOn(Board) && CellsFor(id, isLesson: false).Count > 0;
    }

    /// <summary>Picks a cell for a power that comes by itself, so nobody aims it; null if it fits none.</summary>
    internal Cell? PickAtRandom(int id)
    {
        var cells = CellsFor(id, isLesson: false);
        return cells.Count > 0 ? Chance.Pick(cells) : null;
    }
}
