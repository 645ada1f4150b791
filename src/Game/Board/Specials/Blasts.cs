using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets a blast take whole lines, a square, or all sweets of one colour. Covers on its cells are hit at once; what
/// stands on the cells is queued, and the caller clears it.
/// </summary>
public sealed partial class Blasts : PartOfBoard
{
    /// <summary>Cells along a side.</summary>
    internal const int LargeSquare = 5,
        SmallSquare = 3;

    /// <summary>The colours in which the power that takes a row and a column is seen.</summary>
    private const int PowerColumnColour = 5,
        PowerRowColour = 7;

    /// <summary>
    /// The cells that blasts have gone over. Sticks between two of them are hit. Empty when no blast is under way.
    /// </summary>
    [PerStep]
    internal List<Cell> BlastedCells = [];

    /// <summary>Each cell is taken once in a cascade step, however many blasts reach it.</summary>
    [PerStep]
    private List<Cell> takenCells = [];

    /// <summary>
    /// Cells where a bird's glass has stopped a line. Later lines of the step stop there, too, even if the glass is
    /// gone.
    /// </summary>
    [PerStep]
    private List<Cell> cellsWithBirds = [];

    /// <summary>The blast is over: what is hit next has nothing to do with it.</summary>
    internal void Forget() => BlastedCells.Clear();

    // ---- Lines ----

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
        TakeLine(cell, found, down: -1, right: 0);
        TakeLine(cell, found, down: 1, right: 0);
        StartRoutine(Board.BlastWaves.WaveAlongColumns(cell, distance: 1));
    }

    private void TakeRow(Cell cell, List<Cell> found, int colour)
    {
        FireRocketsAlongRow(cell, colour);
        StartRoutine(Board.Spotlight.DimForLine());
        TakeLine(cell, found, down: 0, right: -1);
        TakeLine(cell, found, down: 0, right: 1);
        StartRoutine(Board.BlastWaves.WaveAlongRows(cell, distance: 1));
    }

    private void TakeDiagonals(Cell cell, List<Cell> found)
    {
        TakeLine(cell, found, down: -1, right: -1);
        TakeLine(cell, found, down: 1, right: 1);
        TakeLine(cell, found, down: -1, right: 1);
        TakeLine(cell, found, down: 1, right: -1);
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
    private void TakeLine(Cell from, List<Cell> found, int down, int right)
    {
        // Diagonals pass between the sticks.
        var meetsSticks = down == 0 || right == 0;
        for (Cell? cell = from; cell is not null; cell = Grid.CellAt(cell.Row + down, cell.Column + right))
        {
            var hasHitStick =
                meetsSticks && Board.Sticks.HitStickAhead(cell, alongRow: down == 0, towardsHigher: down + right > 0);
            TakeCell(cell, found);
            if (Board.Birds.HaveGlassOn(cell))
                cellsWithBirds.AddOnce(cell);
            if (hasHitStick || cellsWithBirds.Contains(cell) || cell.Code == CellCode.Snow)
                return;
        }
    }

    // ---- Squares ----

    /// <summary>
    /// The blast spreads from the middle in four arms, and from each to its sides. Birds and snow shield what lies
    /// behind them; but a corner can be reached by two arms.
    /// </summary>
    /// <param name="size"><see cref="SmallSquare"/> or <see cref="LargeSquare"/>.</param>
    /// <param name="takesMiddle">A special stands in the middle and goes off.</param>
    /// <param name="byPower">The power of the power bar strikes here. It takes candy bags, too.</param>
    internal List<Cell> BlastSquare(Cell? middle, int size, bool showsBlast, bool takesMiddle, bool byPower = false)
    {
        List<Cell> found = [];
        if (middle is null)
            return found;
        if (takesMiddle && middle.Piece != null)
            TakeOrigin(middle, found);
        if (showsBlast)
            ShowAreaBlast(middle, size, byPower);
        // The power's own darkness has just ended.
        if (!byPower)
            StartRoutine(Board.Spotlight.DimForSquare());

        var reach = size / 2;
        (int, int)[] upright = [(-1, 0), (1, 0)],
            lying = [(0, -1), (0, 1)];
        Take(middle);
        foreach (var arm in upright)
            Spread(middle, arm, reach, lying);
        foreach (var arm in lying)
            Spread(middle, arm, reach, upright);
        QueueBlasted(found);
        StartRoutine(Board.SleepingSweets.FollowBlast(middle, found));
        return found;

        void Take(Cell cell) => TakeCell(cell, found, takesCandyBags: byPower);

        // The cells that lie further out are taken first.
        void Spread(Cell from, (int Down, int Right) step, int cellsLeft, (int, int)[] sides)
        {
            if (Grid.CellAt(from.Row + step.Down, from.Column + step.Right) is not { } cell)
                return;
            if (!Board.Birds.HaveGlassOrSnowOn(cell))
            {
                foreach (var side in sides)
                    Spread(cell, side, reach, sides: []);
                if (cellsLeft > 1)
                    Spread(cell, step, cellsLeft - 1, sides);
            }

            Take(cell);
        }
    }

    // ---- All of one colour ----

    /// <summary>What a colour bomb takes: itself, then everything of its colour from the top left.</summary>
    /// <param name="hit">Gets the cells to hit once the bomb's trails have landed. Covered ones, too, whose objects
    /// stay.</param>
    internal List<Cell> TakeColourOf(Cell? bomb, List<Cell> hit)
    {
        List<Cell> found = [];
        if (bomb is null || bomb.Piece == null)
            return found;
        TakeOrigin(bomb, found);
        // With the marker in its name nothing is like it: two bombs that were swapped leave the board to their
        // combination.
        if (!Board.Combinations.IsBombWithBomb)
            bomb.Piece.Name = bomb.Piece.PlainName();
        TakeAlike(found, bomb.Piece.Name, hit);
        return found;
    }

    /// <summary>Every object of exactly this name that can be taken.</summary>
    /// <inheritdoc cref="TakeColourOf"/>
    internal List<Cell> TakeAlike(string name, List<Cell> hit)
    {
        List<Cell> found = [];
        TakeAlike(found, name, hit);
        return found;
    }

    private void TakeAlike(List<Cell> found, string name, List<Cell> hit)
    {
        foreach (var cell in Grid.CellsWhere(cell => CanBombTake(cell, name, isSwapped: false)))
        {
            var isBomb = cell.Piece!.Name.Contains(PieceNames.BombMarker);
            if (!isBomb && Admit(cell, found))
                hit.Add(cell);
        }
    }

    /// <summary>Whether a colour bomb that takes things of this name takes what stands on the cell.</summary>
    /// <param name="isSwapped">The bomb was swapped with another special. Else it looks for its colour by
    /// itself.</param>
    internal bool CanBombTake(Cell cell, string name, bool isSwapped) =>
        cell.Piece != null
        && cell.Piece.Name == name
        && IsTakenByBomb(cell.Piece.Kind(), isSwapped)
        && CellCode.IsMatchable(cell.Code);

    /// <summary>A bomb that was swapped leaves rocket squares alone, one that looks for itself wobble toys.</summary>
    private static bool IsTakenByBomb(int kind, bool isSwapped) =>
        Trait.TakenByBomb.Has(kind) && kind != (isSwapped ? PieceKind.RocketSquare : PieceKind.WobbleToy);

    // ---- One cell ----

    internal void TakeCell(Cell cell, List<Cell> taken, bool takesCandyBags = false)
    {
        if (Admit(cell, taken, takesCandyBags))
            Board.HitCell(cell);
    }

    /// <summary>Lists the cell if a blast takes what stands on it.</summary>
    /// <returns>Whether the cell is to be hit: not if a blast of this step has taken it before.</returns>
    private bool Admit(Cell cell, List<Cell> taken, bool takesCandyBags = false)
    {
        var isFirstBlast = takenCells.AddOnce(cell);
        if (!isFirstBlast)
            return false;
        var kind = cell.IsPlayable && cell.Piece != null ? cell.Piece.Kind() : PieceKind.None;
        // Water drops are only hit: they leave through their trays.
        if (kind == PieceKind.WaterDrop)
            return true;

        var canBeTaken = Trait.TakenByBlasts.Has(kind) || (takesCandyBags && kind == PieceKind.CandyBag);
        var isListed = taken.Contains(cell) || Board.Unsettled.CellsToClear.Contains(cell);
        if (canBeTaken && isListed)
            return true;
        if (BlastedCells.Count > 0)
            BlastedCells.AddOnce(cell);
        if (canBeTaken)
            taken.Add(cell);
        return true;
    }

    internal void HitAll(List<Cell> cells)
    {
        foreach (var cell in cells)
            Board.HitCell(cell);
    }

    /// <summary>The special itself comes first, and as a plain sweet: so it does not go off again.</summary>
    private static void TakeOrigin(Cell cell, List<Cell> found)
    {
        if (cell.Piece != null)
            cell.Piece.SetKind(PieceKind.Sweet);
        found.Add(cell);
    }

    /// <summary>The cells wait with the matched ones. A ghost among them shows that it counts.</summary>
    private void QueueBlasted(List<Cell> cells)
    {
        foreach (var cell in cells)
        {
            if (!Board.Unsettled.AddToClear(cell))
                continue;
            if (HoldsKind(cell, PieceKind.Ghost) && !LevelScreen.Instance!.IsPowerInUse)
                Board.GhostSweets.ShowCollectedCount(cell.Tile.Position, 1);
        }
    }
}
