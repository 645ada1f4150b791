using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves an ice bag whose number has reached zero: it goes through its teleport, or changes places with the next piece
/// below, and shows its next number. That happens only between the player's moves.
/// </summary>
public sealed class IceBagSteps : BoardThing
{
    private IceBagSwaps IceBagSwaps => field ??= Create<IceBagSwaps>();

    /// <summary>A bag has moved since <see cref="PauseBeforeHint"/> was called last.</summary>
    private bool hasIceBagMoved;

    /// <summary>
    /// Called at the end of a move, before hints begin again. If a bag has moved since the last time, players see first
    /// where it is now.
    /// </summary>
    internal IEnumerator<Wait> PauseBeforeHint()
    {
        const float timeToSeeBag = 0.5f;
        if (!hasIceBagMoved)
            yield break;
        hasIceBagMoved = false;
        yield return Wait.Seconds(timeToSeeBag);
    }

    /// <summary>
    /// Lets the bag take its step as soon as the player's move is over and something can change places with it. Nobody
    /// tells when that is, so this looks again and again.
    /// </summary>
    /// <param name="start">
    /// The cell on which the number of the bag has reached zero. If it has a teleport, the bag goes through this, even
    /// if something has moved it meanwhile.
    /// </param>
    internal IEnumerator<Wait> MoveBag(SceneObject bag, Cell start)
    {
        const float untilNextLook = 0.1f;
        hasIceBagMoved = true;
        var teleportExit = Board.Teleports.FindOtherEnd(start, goesDown: true);
        while (IsBag(bag) && FindCell(bag) is { } cell)
        {
            var isBetweenMoves = InputController.IsInputEnabled && IsUndecided;
            if (isBetweenMoves && FindTarget(cell, teleportExit) is { } target)
            {
                var swap = teleportExit is null
                    ? IceBagSwaps.SwapDown(cell, target)
                    : IceBagSwaps.SwapThroughTeleport(cell, target);
                yield return StartRoutine(TakeStep(bag, swap));
                yield break;
            }

            yield return Wait.Seconds(untilNextLook);
        }
    }

    /// <summary>A piece that has left the board may come back as another one.</summary>
    private static bool IsBag(SceneObject? piece) => piece != null && piece.IsKind(PieceKind.IceBag);

    /// <summary>
    /// The bag takes its step and shows its next number. Then the board settles as after a power, which costs the
    /// player no move.
    /// </summary>
    private IEnumerator<Wait> TakeStep(SceneObject bag, IEnumerator<Wait> swap)
    {
        Board.StartMove();
        HintFinder.PauseHints();
        yield return StartRoutine(swap);
        if (IsBag(bag))
            Board.IceBagCounts.StartNextNumber(bag);
        yield return StartRoutine(Board.PowerEffects.EndPower());
    }

    // ---- With what the bag changes places ----

    /// <returns>The cell to which the bag goes next; null as long as it can't.</returns>
    private Cell? FindTarget(Cell bag, Cell? teleportExit)
    {
        if (teleportExit is null)
            return FindCellBelow(bag);
        // Candy bags pass through teleports by the same rule.
        return Board.CandyBagSteps.CanSwap(bag, teleportExit) ? teleportExit : null;
    }

    /// <summary>
    /// The cell of the next piece below a bag, past cells that hold none; null if the bag can't sink.
    /// </summary>
    private Cell? FindCellBelow(Cell bag)
    {
        var next = Grid.Column(bag.Column)
            .Skip(bag.Row + 1)
            .FirstOrDefault(cell => cell.Piece != null || StopsBag(cell));
        return next is not null && CanSinkTo(bag, next) ? next : null;
    }

    private static bool CanSinkTo(Cell bag, Cell target) =>
        target.IsPlayable
        && target.Piece != null
        && !Trait.BlocksIceBags.Has(target.Piece.Kind())
        && !Sticks.AnyBetween(bag, target);

    /// <summary>Whether a bag waits above an empty cell, which will hold a piece again, and doesn't pass it.</summary>
    private static bool StopsBag(Cell cell)
    {
        var code = cell.Code;
        var isUnderLowStones = code is >= StoneCode.Two and <= CellCode.LastStone;
        var hasOnlyLowStones = code is >= StoneCode.VacantTwo and <= CellCode.LastVacantStone;
        return isUnderLowStones
            || hasOnlyLowStones
            || CellCode.IsWafer(code)
            || CellCode.IsWired(code)
            || CellCode.IsCloud(code)
            || code is CellCode.VacantPlain or CellCode.TrayOrWeb or CellCode.DoubleWeb;
    }
}
