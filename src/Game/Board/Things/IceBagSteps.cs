using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Moves an ice bag whose number has reached zero: it goes through its teleport, or sinks by one cell, and shows its
/// next number. That happens only between the player's moves.
/// </summary>
public sealed class IceBagSteps : ThingOnBoard
{
    private IceBagSwaps IceBagSwaps => field ??= Create<IceBagSwaps>();

    /// <summary>A bag has moved since the last hint.</summary>
    private bool hasIceBagMoved;

    /// <summary>
    /// A bag changes places with the next piece below it, past cells that hold none. It does not pass cells with these
    /// codes, for they will hold something again.
    /// </summary>
    private static readonly HashSet<int> CodesThatStopBags =
    [
        .. CellCode.All(StoneLayers.HasOneOrTwo),
        .. CellCode.All(CellCode.IsWafer),
        .. CellCode.All(CellCode.IsWired),
        .. CellCode.All(CellCode.IsCloud),
        CellCode.VacantPlain,
        CellCode.TrayOrWeb,
        CellCode.DoubleWeb,
    ];

    /// <summary>
    /// Called before each hint. If a bag has moved since the last one, players see first where it is now.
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
    /// The bag waits until the player's move is over, and until something can change places with it. Then it takes its
    /// step.
    /// </summary>
    /// <param name="start">Where the bag is now. If it falls while it waits, it keeps to the teleport of this
    /// cell.</param>
    internal IEnumerator<Wait> MoveOn(SceneObject bag, Cell start)
    {
        const float untilNextTry = 0.1f;
        hasIceBagMoved = true;
        var teleportExit = Board.Teleports.TeleportFrom(start, goesDown: true);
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

            yield return Wait.Seconds(untilNextTry);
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
        Board.BeginMove();
        HintFinder.PauseHints();
        yield return StartRoutine(swap);
        if (IsBag(bag))
            Board.IceBagCounts.BeginNextNumber(bag);
        yield return StartRoutine(Board.PowerEffects.EndPower());
    }

    // ---- Where to ----

    /// <summary>The cell whose piece changes places with the bag; null as long as it can't.</summary>
    /// <param name="teleportExit">Where the bag's teleport comes out. Without one the bag sinks.</param>
    private Cell? FindTarget(Cell bag, Cell? teleportExit)
    {
        if (teleportExit is not null)
            return Board.CandyBagSteps.CanChangePlaces(bag, teleportExit) ? teleportExit : null;
        var below = NextBelow(bag);
        return below is not null && CanSinkTo(bag, below) ? below : null;
    }

    /// <summary>The next piece in its column, or a cell that will hold one.</summary>
    private Cell? NextBelow(Cell bag) =>
        Grid.Column(bag.Column)
            .Skip(bag.Row + 1)
            .FirstOrDefault(cell => cell.Piece != null || CodesThatStopBags.Contains(cell.Code));

    private static bool CanSinkTo(Cell bag, Cell target) =>
        target.IsPlayable
        && target.Piece != null
        && !Trait.BlocksIceBags.Has(target.Piece.Kind())
        && !Sticks.AreBetween(bag, target);
}
