namespace Pelloria.Game;

/// <summary>A blast that runs along rows, columns or diagonals, such as that of a stripe.</summary>
public sealed class LineBlast : BoardPart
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
        Board.BlastTrail.StartAt(start);
        if (!byPower)
            Blasts.AddOrigin(start, found);

        var (columnColour, rowColour) = PickColours(start, partner, byPower);
        switch (lines)
        {
            case BlastLines.Column:
                BlastColumn(start, found, columnColour);
                break;
            case BlastLines.Row:
                BlastRow(start, found, rowColour);
                break;
            case BlastLines.RowAndColumn:
                BlastColumn(start, found, columnColour);
                BlastRow(start, found, rowColour);
                break;
            case BlastLines.ThreeColumns:
                foreach (var cell in WithNeighbours(start, start.Left, start.Right))
                    BlastColumn(cell, found, columnColour);
                break;
            case BlastLines.ThreeRows:
                foreach (var cell in WithNeighbours(start, start.Up, start.Down))
                    BlastRow(cell, found, rowColour);
                break;
            case BlastLines.Diagonals:
                foreach (var direction in Diagonals)
                    BlastLine(start, found, direction);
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

    private void BlastColumn(Cell cell, List<Cell> found, int colour)
    {
        Rockets.FireAlongColumn(cell, colour);
        StartRoutine(Board.Dimming.DimForLine());
        BlastLine(cell, found, Offset.Up);
        BlastLine(cell, found, Offset.Down);
        Board.BlastWaves.RunBesideColumn(cell);
    }

    private void BlastRow(Cell cell, List<Cell> found, int colour)
    {
        Rockets.FireAlongRow(cell, colour);
        StartRoutine(Board.Dimming.DimForLine());
        BlastLine(cell, found, Offset.Left);
        BlastLine(cell, found, Offset.Right);
        Board.BlastWaves.RunBesideRow(cell);
    }

    /// <summary>The cell itself and those beside it that are on the board.</summary>
    private List<Cell> WithNeighbours(Cell middle, params ReadOnlySpan<Cell?> sides)
    {
        List<Cell> cells = [middle];
        foreach (var side in sides)
        {
            if (side is null)
                continue;
            Board.BlastTrail.StartAt(side);
            cells.Add(side);
        }

        return cells;
    }

    /// <summary>
    /// Takes cells in one direction, the first included, up to the edge, a stick, or a bird's glass or snow that the
    /// hit has not removed.
    /// </summary>
    private void BlastLine(Cell first, List<Cell> found, Offset direction)
    {
        for (var cell = first; cell is not null; cell = direction.From(cell))
        {
            var isStoppedByStick = HitStickAhead(cell, direction);
            Board.Blasts.TakeAndHit(cell, found);
            if (Board.Birds.HasGlassOn(cell))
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
