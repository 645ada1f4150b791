namespace Pelloria.Game;

/// <summary>A blast that runs along rows, columns or diagonals, such as that of a stripe.</summary>
public sealed class LineBlast : PartOfBoard
{
    /// <summary>The colours in which the power that takes a row and a column is seen.</summary>
    private const int PowerColumnColour = 5,
        PowerRowColour = 7;

    private static readonly Offset[] Diagonals =
    [
        new(Row: -1, Column: -1),
        new(Row: 1, Column: 1),
        new(Row: -1, Column: 1),
        new(Row: 1, Column: -1),
    ];

    private BlastRockets Rockets => field ??= Create<BlastRockets>();

    /// <summary>
    /// Cells where a bird's glass has stopped a line. Later lines of the step stop there, too, even if the glass is
    /// gone.
    /// </summary>
    [PerStep]
    private List<Cell> cellsWithBirds = [];

    /// <summary>Shows the blast, and hits what it meets.</summary>
    /// <param name="byPower">A power strikes here: what stands on the cell is no special that goes off.</param>
    /// <param name="partner">The other one of two specials that were swapped gives the row its colour.</param>
    /// <returns>The cells to clear. They are queued, and the caller clears them.</returns>
    internal List<Cell> Fire(Cell start, BlastLines lines, bool byPower = false, Cell? partner = null)
    {
        List<Cell> found = [];
        Board.BlastTrail.BeginAt(start);
        if (!byPower)
            Blasts.AddOrigin(start, found);

        var (columnColour, rowColour) = PickColours(start, partner, byPower);
        switch (lines)
        {
            case BlastLines.Column:
                TakeColumn(start, found, columnColour);
                break;
            case BlastLines.Row:
                TakeRow(start, found, rowColour);
                break;
            case BlastLines.RowAndColumn:
                TakeColumn(start, found, columnColour);
                TakeRow(start, found, rowColour);
                break;
            case BlastLines.ThreeColumns:
                foreach (var cell in Abreast(start, start.Left, start.Right))
                    TakeColumn(cell, found, columnColour);
                break;
            case BlastLines.ThreeRows:
                foreach (var cell in Abreast(start, start.Up, start.Down))
                    TakeRow(cell, found, rowColour);
                break;
            case BlastLines.Diagonals:
                foreach (var direction in Diagonals)
                    TakeLine(start, found, direction);
                break;
        }

        Board.Blasts.QueueToClear(found, start);
        return found;
    }

    private static (int Column, int Row) PickColours(Cell start, Cell? partner, bool byPower)
    {
        // Asked for a power, too: a cell without a colour draws one, and all that chance brings later depends on that.
        var ofStart = BlastRockets.ColourAt(start);
        var ofPartner = partner is null ? ofStart : BlastRockets.ColourAt(partner);
        return byPower ? (PowerColumnColour, PowerRowColour) : (ofStart, ofPartner);
    }

    private void TakeColumn(Cell cell, List<Cell> found, int colour)
    {
        Rockets.FireAlongColumn(cell, colour);
        StartRoutine(Board.Dimming.DimForLine());
        TakeLine(cell, found, Offset.Up);
        TakeLine(cell, found, Offset.Down);
        Board.BlastWaves.RunBesideColumn(cell);
    }

    private void TakeRow(Cell cell, List<Cell> found, int colour)
    {
        Rockets.FireAlongRow(cell, colour);
        StartRoutine(Board.Dimming.DimForLine());
        TakeLine(cell, found, Offset.Left);
        TakeLine(cell, found, Offset.Right);
        Board.BlastWaves.RunBesideRow(cell);
    }

    /// <summary>The cell itself and those beside it that are on the board.</summary>
    private List<Cell> Abreast(Cell middle, params ReadOnlySpan<Cell?> sides)
    {
        List<Cell> cells = [middle];
        foreach (var side in sides)
        {
            if (side is null)
                continue;
            Board.BlastTrail.BeginAt(side);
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
            var isStoppedByStick = HitStickAhead(cell, direction);
            Board.Blasts.TakeCell(cell, found);
            if (Board.Birds.HaveGlassOn(cell))
                cellsWithBirds.AddOnce(cell);
            if (isStoppedByStick || cellsWithBirds.Contains(cell) || cell.Code == CellCode.Snow)
                return;
        }
    }

    /// <summary>Hits the stick between a cell and the next one.</summary>
    /// <returns>Whether it stops the blast.</returns>
    private bool HitStickAhead(Cell cell, Offset direction)
    {
        // Diagonals pass between the sticks.
        var isDiagonal = direction.Row != 0 && direction.Column != 0;
        return !isDiagonal && direction.From(cell) is { } next && Board.StickHits.StopBlast(cell, next);
    }
}
