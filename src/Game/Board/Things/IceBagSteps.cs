using System.Numerics;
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
        .. CodesBetween(CellCode.FirstWired, CellCode.LastWired),
        CellCode.VacantPlain,
        CellCode.TrayOrWeb,
        CellCode.DoubleWeb,
        .. CodesBetween(CellCode.FirstCloud, CellCode.LastCloud),
        .. CodesBetween(CellCode.FirstWafer, CellCode.LastWafer),
        .. CodesBetween(CellCode.FirstVacantWafer, CellCode.LastVacantWafer),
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
                var target = exit ?? Below(cell);
                if (target is null)
                    yield break;
                var step = exit is null ? StepDown(cell, target) : StepThroughTeleport(cell, exit);
                if (step is not null)
                {
                    yield return StartRoutine(Take(step, number));
                    yield break;
                }
            }

            yield return Wait.Seconds(untilNextTry);
        }
    }

    /// <returns>Null if the bag can't sink to the cell now.</returns>
    private IEnumerator<Wait>? StepDown(Cell cell, Cell below) =>
        CanSinkTo(cell, below) ? SinkByCell(cell, below) : null;

    /// <returns>Null if the bag can't come out there now.</returns>
    private IEnumerator<Wait>? StepThroughTeleport(Cell cell, Cell exit) =>
        Board.CandyBagSteps.CanChangePlaces(cell, exit) ? GoThroughTeleport(cell, exit) : null;

    /// <summary>The bag takes its step and shows its next number. Then the board settles as after a move.</summary>
    private IEnumerator<Wait> Take(IEnumerator<Wait> step, TextView number)
    {
        Board.BeginMove();
        HintFinder.PauseHints();
        yield return StartRoutine(step);
        if (number != null)
            Board.IceBags.BeginNextNumber(number);
        yield return StartRoutine(Board.PowerEffects.EndPower());
    }

    /// <summary>The next object in its column, or a cell that will hold one.</summary>
    private Cell? Below(Cell bag) =>
        Grid.Column(bag.Column)
            .Skip(bag.Row + 1)
            .FirstOrDefault(cell => cell.Piece != null || CodesThatStopBags.Contains(cell.Code));

    private bool CanSinkTo(Cell bag, Cell target) =>
        target.IsPlayable
        && target.Piece != null
        && !Trait.BlocksIceBags.Has(target.Piece.Kind())
        && !Sticks.AreBetween(bag, target);

    /// <summary>The bag sinks by a cell, and what was there comes up behind it.</summary>
    private IEnumerator<Wait> SinkByCell(Cell start, Cell end)
    {
        var (bag, other) = (start.Piece!, end.Piece!);
        bag.Position -= new Vector3(0, 0, 0.1f);
        Tween.Stop(bag);
        Tween.Stop(other);
        yield return Wait.EndOfFrame;
        SwellFor(bag, 1.5f);
        SwellFor(other, 0.5f);
        DropBag(bag, end);
        GlidePiece(other, start, Board.MoveTime);
        ChangePlaces(start, end);
        yield return Wait.Seconds(Board.MoveTime);
    }

    /// <summary>The bag draws back a little before it drops.</summary>
    private void DropBag(SceneObject bag, Cell target)
    {
        Tween
            .MoveTo(
                bag,
                new TweenArgs
                {
                    Position = target.Tile.LocalPosition,
                    Ease = Ease.InBack,
                    Time = Board.MoveTime,
                    IsLocal = true,
                }
            )
            .OnComplete(() => BounceBag(bag));
        target.Code = CellCode.Filled(target.Code);
    }

    private void BounceBag(SceneObject bag)
    {
        Tween.Stop(bag);
        bag.LocalScale = Vector3.One;
        Tween.PunchScale(
            bag,
            new TweenArgs
            {
                X = 0.4f,
                Y = -0.15f,
                Time = 1,
            }
        );
    }

    private static void SwellFor(SceneObject moved, float scale) =>
        moved.DoScale(scale, 0.15f).OnComplete(() => moved.DoScale(1, 0.1f));

    private void ChangePlaces(Cell one, Cell other)
    {
        (one.Piece, other.Piece) = (other.Piece, one.Piece);
        NoteChanged(one);
        NoteChanged(other);
    }

    /// <summary>
    /// The bag and what lies at the other end change places: each sinks into its end of the teleport, and comes out of
    /// the other.
    /// </summary>
    private IEnumerator<Wait> GoThroughTeleport(Cell start, Cell end)
    {
        const float halfWay = 0.5f;
        var (bag, other) = (start.Piece!, end.Piece!);
        bag.DoMoveY(Teleports.MouthOf(start).Y, halfWay);
        other.DoMoveY(Teleports.MouthOf(end).Y, halfWay);
        yield return Wait.Seconds(halfWay);
        if (bag == null || other == null)
            yield break;
        (bag.Position, other.Position) = (other.Position, bag.Position);
        GlidePiece(bag, end, halfWay);
        GlidePiece(other, start, halfWay);
        ChangePlaces(start, end);
        yield return Wait.Seconds(halfWay);
    }
}
