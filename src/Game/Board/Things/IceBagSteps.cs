using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves an ice bag whose number has reached zero: it goes through its teleport, or sinks by one cell, and shows its
/// next number. That happens only between the player's moves.
/// </summary>
public sealed class IceBagSteps : ThingOnBoard
{
    /// <summary>
    /// A bag has moved since the last hint. The next hint then comes a little later, so that players see first where
    /// the bag is now.
    /// </summary>
    private bool hasIceBagMoved;

    /// <summary>
    /// A bag changes places with the next piece below it, past cells that hold none. These are the codes of cells that
    /// it does not pass, for they will hold something again. Stones are among them if they have at most two layers.
    /// </summary>
    private static readonly HashSet<int> CodesThatStopBags =
    [
        .. CodesBetween(StoneLayers.Two, CellCode.LastStone),
        .. CodesBetween(StoneLayers.TwoVacant, CellCode.LastVacantStone),
        .. CellCode.All(CellCode.IsWired),
        CellCode.VacantPlain,
        CellCode.TrayOrWeb,
        CellCode.DoubleWeb,
        .. CellCode.All(CellCode.IsCloud),
        .. CellCode.All(CellCode.IsWafer),
    ];

    private static IEnumerable<int> CodesBetween(int first, int last) => Enumerable.Range(first, last - first + 1);

    internal bool HaveMovedSinceLastAsked()
    {
        var haveMoved = hasIceBagMoved;
        hasIceBagMoved = false;
        return haveMoved;
    }

    /// <summary>
    /// Waits until the player's move is over and the target can take the bag: while things fall, there may be nothing
    /// below it for a moment.
    /// </summary>
    /// <param name="start">Where the bag is now. It may fall while it waits.</param>
    /// <param name="number">The number on the bag, which is at zero.</param>
    internal IEnumerator<Wait> MoveOn(Cell start, TextView number)
    {
        const float untilNextTry = 0.1f;
        hasIceBagMoved = true;
        var bag = start.Piece;
        // Where the bag's teleport comes out. Without one the bag sinks.
        var exit = Board.Teleports.TeleportFrom(start, goesDown: true);
        while (number != null && bag != null && FindCell(bag) is { } cell)
        {
            var isBetweenMoves = InputController.IsInputEnabled && IsUndecided;
            if (isBetweenMoves)
            {
                if ((exit ?? NextBelow(cell)) is not { } target)
                    yield break;
                if (FindStep(cell, target, usesTeleport: exit is not null) is { } step)
                {
                    yield return StartRoutine(TakeStep(step, number));
                    yield break;
                }
            }

            yield return Wait.Seconds(untilNextTry);
        }
    }

    /// <summary>The way in which a bag changes places with what is on the target.</summary>
    /// <returns>Null while the target can't take the bag.</returns>
    private IEnumerator<Wait>? FindStep(Cell bag, Cell target, bool usesTeleport)
    {
        if (!usesTeleport)
            return CanSinkTo(bag, target) ? Board.IceBagSwaps.SwapDown(bag, target) : null;
        var canChange = Board.CandyBagSteps.CanChangePlaces(bag, target);
        return canChange ? Board.IceBagSwaps.SwapThroughTeleport(bag, target) : null;
    }

    /// <summary>
    /// The bag takes its step and shows its next number. Then the board settles as after a power, which costs the
    /// player no move.
    /// </summary>
    private IEnumerator<Wait> TakeStep(IEnumerator<Wait> step, TextView number)
    {
        Board.BeginMove();
        HintFinder.PauseHints();
        yield return StartRoutine(step);
        if (number != null)
            Board.IceBagCounts.BeginNextNumber(number);
        yield return StartRoutine(Board.PowerEffects.EndPower());
    }

    /// <summary>The next object in its column, or a cell that will hold one.</summary>
    private Cell? NextBelow(Cell bag) =>
        Grid.Column(bag.Column)
            .Skip(bag.Row + 1)
            .FirstOrDefault(cell => cell.Piece != null || CodesThatStopBags.Contains(cell.Code));

    private bool CanSinkTo(Cell bag, Cell target) =>
        target.IsPlayable
        && target.Piece != null
        && !Trait.BlocksIceBags.Has(target.Piece.Kind())
        && !Sticks.AreBetween(bag, target);
}
