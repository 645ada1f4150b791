using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Blasts that run along rows, columns or diagonals, such as that of a stripe.</summary>
public sealed partial class Blasts
{
    /// <summary>The colours in which the power that takes a row and a column is seen.</summary>
    private const int PowerColumnColour = 5,
        PowerRowColour = 7;

    /// <summary>
    /// Cells where a bird's glass has stopped a line. Later lines of the step stop there, too, even if the glass is
    /// gone.
    /// </summary>
    [PerStep]
    private List<Cell> cellsWithBirds = [];

    /// <summary>Shows a blast that runs along lines, and hits what it meets there.</summary>
    /// <param name="byPower">A power strikes here: what stands on the cell is no special that goes off.</param>
    /// <param name="partner">The other one of two specials that were swapped gives the row its colour.</param>
    internal List<Cell> BlastAlong(Cell? start, BlastLines lines, bool byPower = false, Cell? partner = null)
    {
        List<Cell> found = [];
        if (start is null)
            return found;
        BlastedCells.Add(start);
        if (!byPower)
            TakeOrigin(start, found);
        var colour = BlastColour(start);
        var rowColour = partner is null ? colour : BlastColour(partner);
        switch (lines)
        {
            case BlastLines.Column:
                TakeColumn(start, found, colour);
                break;
            case BlastLines.Row:
                TakeRow(start, found, colour);
                break;
            case BlastLines.RowAndColumn:
                TakeColumn(start, found, byPower ? PowerColumnColour : colour);
                TakeRow(start, found, byPower ? PowerRowColour : rowColour);
                break;
            case BlastLines.ThreeColumns:
                foreach (var cell in Abreast(start, start.Left, start.Right))
                    TakeColumn(cell, found, colour);
                break;
            case BlastLines.ThreeRows:
                foreach (var cell in Abreast(start, start.Up, start.Down))
                    TakeRow(cell, found, colour);
                break;
            case BlastLines.Diagonals:
                TakeDiagonals(start, found);
                break;
        }

        QueueBlasted(found);
        StartRoutine(Board.SleepingSweets.FollowBlast(start, found));
        return found;
    }

    private void TakeColumn(Cell cell, List<Cell> found, int colour)
    {
        FireRocketsAlongColumn(cell, colour);
        StartRoutine(Board.Spotlight.DimForLine());
        TakeLine(cell, found, Offset.Up);
        TakeLine(cell, found, Offset.Down);
        StartRoutine(Board.BlastWaves.WaveAlongColumns(cell, distance: 1));
    }

    private void TakeRow(Cell cell, List<Cell> found, int colour)
    {
        FireRocketsAlongRow(cell, colour);
        StartRoutine(Board.Spotlight.DimForLine());
        TakeLine(cell, found, Offset.Left);
        TakeLine(cell, found, Offset.Right);
        StartRoutine(Board.BlastWaves.WaveAlongRows(cell, distance: 1));
    }

    private void TakeDiagonals(Cell cell, List<Cell> found)
    {
        TakeLine(cell, found, new Offset(Row: -1, Column: -1));
        TakeLine(cell, found, new Offset(Row: 1, Column: 1));
        TakeLine(cell, found, new Offset(Row: -1, Column: 1));
        TakeLine(cell, found, new Offset(Row: 1, Column: -1));
    }

    /// <summary>The cell itself and those beside it that are on the board.</summary>
    private List<Cell> Abreast(Cell middle, params ReadOnlySpan<Cell?> sides)
    {
        List<Cell> cells = [middle];
        foreach (var side in sides)
        {
            if (side is null)
                continue;
            BlastedCells.Add(side);
            cells.Add(side);
        }

        return cells;
    }

    /// <summary>
    /// Takes cells in one direction, the first included, up to the edge, a stick, a bird in glass or snow.
    /// </summary>
    private void TakeLine(Cell first, List<Cell> found, Offset direction)
    {
        for (var cell = first; cell is not null; cell = direction.From(cell))
        {
            var hasHitStick = HitStickAhead(cell, direction);
            TakeCell(cell, found);
            if (Board.Birds.HaveGlassOn(cell))
                cellsWithBirds.AddOnce(cell);
            if (hasHitStick || cellsWithBirds.Contains(cell) || cell.Code == CellCode.Snow)
                return;
        }
    }

    /// <summary>Hits the stick between a cell and the next one. Diagonals pass between the sticks.</summary>
    /// <returns>Whether there is one.</returns>
    private bool HitStickAhead(Cell cell, Offset direction)
    {
        var alongRow = direction.Row == 0;
        var alongColumn = direction.Column == 0;
        return (alongRow || alongColumn)
            && Board.Sticks.HitStickAhead(
                cell,
                alongRow,
                towardsHigher: direction == Offset.Right || direction == Offset.Down
            );
    }
}
