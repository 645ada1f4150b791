using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Blasts that take a square, such as that of a wrapper.</summary>
public sealed partial class Blasts
{
    /// <summary>Cells along a side.</summary>
    internal const int LargeSquare = 5,
        SmallSquare = 3;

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
}
