namespace Pelloria.Game;

/// <summary>A blast that takes a square, such as that of a wrapper.</summary>
public sealed class SquareBlast : PartOfBoard
{
    /// <summary>Cells along a side.</summary>
    internal const int Large = 5,
        Small = 3;

    private BlastFlashes Flashes => field ??= Create<BlastFlashes>();

    /// <summary>Hits what lies in the square around a cell.</summary>
    /// <param name="size"><see cref="Small"/> or <see cref="Large"/>.</param>
    /// <param name="takesMiddle">A special stands in the middle and goes off.</param>
    /// <param name="byPower">The power of the power bar strikes here. It takes candy bags, too.</param>
    /// <returns>The cells to clear. They are queued, and the caller clears them.</returns>
    internal List<Cell> Fire(Cell middle, int size, bool takesMiddle = true, bool isSeen = true, bool byPower = false)
    {
        List<Cell> found = [];
        if (takesMiddle && middle.Piece != null)
            Blasts.TakeOrigin(middle, found);
        if (isSeen)
            Flashes.Show(middle, size, byPower);
        // The power's own darkness has just ended.
        if (!byPower)
            StartRoutine(Board.Dimming.DimForSquare());

        foreach (var cell in ReachInSquare(middle, size / 2))
            Board.Blasts.TakeCell(cell, found, takesCandyBags: byPower);
        Board.Blasts.Queue(found, middle);
        return found;
    }

    /// <summary>
    /// The cells that the blast reaches. It spreads from the middle in four arms, and from each cell of an arm to both
    /// sides. A corner can be reached by two arms. Each cell is to be taken before the next one is asked for: the blow
    /// may break what shields others.
    /// </summary>
    /// <param name="reach">Cells from the middle to the edge of the square.</param>
    private IEnumerable<Cell> ReachInSquare(Cell middle, int reach)
    {
        Offset[] upAndDown = [Offset.Up, Offset.Down];
        Offset[] leftAndRight = [Offset.Left, Offset.Right];
        yield return middle;
        foreach (var arm in upAndDown)
            foreach (var cell in ReachAlong(middle, arm, reach, sides: leftAndRight))
                yield return cell;
        foreach (var arm in leftAndRight)
            foreach (var cell in ReachAlong(middle, arm, reach, sides: upAndDown))
                yield return cell;
    }

    /// <summary>
    /// The cells of one arm, the outermost first, after those at its sides. Birds in glass and snow shield what lies
    /// behind and beside them.
    /// </summary>
    private IEnumerable<Cell> ReachAlong(Cell from, Offset arm, int reach, Offset[] sides)
    {
        Stack<Cell> reached = [];
        for (var cell = arm.From(from); cell is not null && reached.Count < reach; cell = arm.From(cell))
        {
            reached.Push(cell);
            if (cell.Code == CellCode.Snow || Board.Birds.HaveGlassOn(cell))
                break;
            foreach (var side in sides)
                foreach (var beside in ReachAlong(cell, side, reach, sides: []))
                    yield return beside;
        }

        foreach (var cell in reached)
            yield return cell;
    }
}
