namespace Pelloria.Game;

/// <summary>A blast that takes a square, such as that of a wrapper.</summary>
public sealed class SquareBlast : BoardPart
{
    /// <summary>Cells along a side. Effects are as large, and ExpectedPoints goes by the small one.</summary>
    internal const int Large = 5,
        Small = 3;

    private BlastFlashes Flashes => field ??= Create<BlastFlashes>();

    /// <summary>Hits what lies in the square around a cell.</summary>
    /// <param name="size"><see cref="Small"/> or <see cref="Large"/>.</param>
    /// <param name="takesMiddle">A special stands in the middle and goes off.</param>
    /// <param name="byPower">The bomb of the power bar strikes here. It takes candy bags, too.</param>
    /// <returns>The cells to clear. They are queued, and the caller clears them.</returns>
    internal List<Cell> Fire(
        Cell middle,
        int size,
        bool takesMiddle = true,
        bool isVisible = true,
        bool byPower = false
    )
    {
        List<Cell> found = [];
        if (takesMiddle && middle.Piece != null)
            Blasts.AddOrigin(middle, found);
        if (isVisible)
            Flashes.Show(middle, size, byPower);
        // The power's own darkness has just ended.
        if (!byPower)
            StartRoutine(Board.Dimming.DimForSquare());

        SpreadFrom(middle, reach: size / 2, cell => Board.Blasts.TakeAndHit(cell, found, takesCandyBags: byPower));
        Board.Blasts.QueueToClear(found, middle);
        return found;
    }

    /// <summary>
    /// Spreads from the middle in four arms, and from each cell of an arm to both sides. Corners are reached from two
    /// arms: a shield on one of these does not save them.
    /// </summary>
    /// <param name="reach">Cells from the middle to the edge of the square.</param>
    /// <param name="take">What the blast does to each cell. That may break what shields the next ones.</param>
    private void SpreadFrom(Cell middle, int reach, Action<Cell> take)
    {
        Offset[] upAndDown = [Offset.Up, Offset.Down];
        Offset[] leftAndRight = [Offset.Left, Offset.Right];
        take(middle);
        foreach (var arm in upAndDown)
            SpreadAlong(arm, middle, reach, take, sides: leftAndRight);
        foreach (var arm in leftAndRight)
            SpreadAlong(arm, middle, reach, take, sides: upAndDown);
    }

    /// <summary>Takes what lies at the sides of an arm, and then the arm itself, from its end to the middle.</summary>
    /// <param name="sides">Empty for what is itself the side of an arm.</param>
    private void SpreadAlong(Offset arm, Cell from, int reach, Action<Cell> take, Offset[] sides)
    {
        Stack<Cell> reached = [];
        for (var cell = arm.From(from); cell is not null && reached.Count < reach; cell = arm.From(cell))
        {
            reached.Push(cell);
            if (ShieldsOthers(cell))
                break;
            foreach (var side in sides)
                SpreadAlong(side, cell, reach, take, sides: []);
        }

        foreach (var cell in reached)
            take(cell);
    }

    /// <summary>Snow and birds in glass protect what lies behind and beside them.</summary>
    private bool ShieldsOthers(Cell cell) => cell.Code == CellCode.Snow || Board.Birds.HasGlassOn(cell);
}
