using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// After each move, and when not even a shuffle gives the player a move, the snow on every row and column that the boss
/// has frozen loses a layer (<see cref="SnowOnBoard"/>).
/// </summary>
public sealed class SnowThaw : BoardThing
{
    /// <summary>Cells that have thawed after this move: one that two lines share thaws once.</summary>
    private readonly HashSet<Cell> thawed = [];

    private bool hasFreedCell;

    /// <summary>Snow lies on the board, and thaws with the next move.</summary>
    internal bool ShouldThaw => Board.FrozenLines.HasAny && !IsWon && IsOpen(Objective.BossHealth);

    internal IEnumerator<Wait> ThawOneLayer()
    {
        if (!ShouldThaw)
            yield break;
        thawed.Clear();
        hasFreedCell = false;
        Board.FrozenLines.Thaw(ThawLine);
        if (hasFreedCell)
            yield return StartRoutine(Settle(finishMove: false));
    }

    /// <returns>Whether snow is left on the line.</returns>
    private bool ThawLine(IEnumerable<Cell> line)
    {
        var isSnowLeft = false;
        foreach (var cell in line)
        {
            // A cell that two lines share thaws once, and counts only for the first of them.
            if (cell.Code != CellCode.Snow || !thawed.Add(cell))
                continue;
            var layersLeft = Board.SnowOnBoard.BreakLayer(cell);
            if (layersLeft > 0)
                isSnowLeft = true;
            if (layersLeft == 0)
                hasFreedCell = true;
        }

        return isSnowLeft;
    }
}
