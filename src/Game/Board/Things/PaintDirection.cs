using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Where a painter or a rocket box points. Levels and pieces have the direction as a number: 1 up, 2 right, 3 down, 4
/// left.
/// </summary>
internal static class PaintDirection
{
    internal const int Up = 1;

    /// <summary>From one cell to the next, by direction from 1 on.</summary>
    private static readonly (int Rows, int Columns)[] Steps = [(-1, 0), (0, 1), (1, 0), (0, -1)];

    /// <summary>How far a figure that points up is turned; none for an unknown direction.</summary>
    internal static float AngleOf(int direction) => IsValid(direction) ? -90 * (direction - Up) : 0;

    internal static int PickRandom() => Chance.Range(Up, Steps.Length + 1);

    internal static bool IsValid(int direction) => direction >= Up && direction <= Steps.Length;

    /// <summary>All cells from the next one to the edge of the board; none for an unknown direction.</summary>
    internal static List<Cell> CellsAhead(Grid grid, Cell start, int direction)
    {
        List<Cell> line = [];
        if (!IsValid(direction))
            return line;
        var (rows, columns) = Steps[direction - 1];
        var cell = grid.CellAt(start.Row + rows, start.Column + columns);
        while (cell is not null)
        {
            line.Add(cell);
            cell = grid.CellAt(cell.Row + rows, cell.Column + columns);
        }

        return line;
    }
}
