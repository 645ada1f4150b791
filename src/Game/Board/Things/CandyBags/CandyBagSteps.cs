using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Moves candy bags down the board: after each move of the player they sink by one cell. Those at the foot of their
/// column leave through one of the <see cref="CandyBagExits"/>.
/// </summary>
public sealed class CandyBagSteps : BoardThing
{
    /// <summary>
    /// An empty object below a bag that has just come from the top. Such a bag rests for a move before it sinks.
    /// </summary>
    private const string RestMark = "fromTopBag";

    /// <summary>Seconds in which a bag changes places with what is below it.</summary>
    private const float StepTime = 0.2f;

    internal static void MarkResting(SceneObject bag) => _ = new SceneObject(RestMark, bag);

    /// <summary>Each bag sinks by one cell, the lowest first: straight down, else to one side.</summary>
    internal IEnumerator<Wait> Move()
    {
        const float untilBoardSettles = StepTime + 0.3f;
        if (Board.CandyBags.CandyBagsOnBoard.Count == 0)
            yield break;
        var hasMoved = false;
        var lowestFirst = Grid.Where(HoldsBag).Reverse().ToList();
        foreach (var cell in lowestFirst)
        {
            if (cell.Piece!.Find(RestMark) is { } mark)
            {
                Destroy(mark);
                continue;
            }

            var exit = Board.Teleports.FindOtherEnd(cell, goesDown: true);
            if (exit is not null && CanSwap(cell, exit))
            {
                hasMoved = true;
                yield return StartRoutine(Board.Teleports.SwapThrough(cell, exit));
            }
            else if (FindNextCell(cell) is { } next)
            {
                hasMoved = true;
                SwapPlaces(cell, next);
            }
        }

        if (!hasMoved)
            yield break;
        yield return Wait.Seconds(untilBoardSettles);
        yield return StartRoutine(Settle());
    }

    internal static bool HoldsBag(Cell cell) => cell.IsPlayable && HoldsKind(cell, PieceKind.CandyBag);

    /// <summary>The cell below, else one of the two beside that; null if the bag has to stay.</summary>
    private Cell? FindNextCell(Cell cell)
    {
        if (CanSwap(cell, cell.Down))
            return cell.Down;
        // A bag would push a pineapple aside that is on its way to a slicer.
        List<Cell?> sides = [cell.DownLeft, cell.DownRight];
        sides.RemoveAll(side => !CanSwap(cell, side) || Board.Pineapples.IsAboveSlicer(side!));
        return sides.Count == 0 ? null : Chance.Pick(sides);
    }

    /// <summary>
    /// Whether a bag may change places with what is on another cell: the one below, one of the two beside that, or the
    /// other end of a teleport. Sticks close the way there.
    /// </summary>
    public bool CanSwap(Cell start, Cell? end)
    {
        if (end is not { IsPlayable: true } || end.Piece == null || BlocksCandyBags.Has(end.Piece.Kind()))
            return false;
        // The way to a lower corner leads over the cell beside the bag.
        var corner =
            end == start.DownLeft ? start.Left
            : end == start.DownRight ? start.Right
            : null;
        return corner is null
            ? !Sticks.AnyBetween(start, end)
            : !Sticks.AnyBetween(start, corner) && !Sticks.AnyBetween(corner, end);
    }

    /// <summary>The bag passes in front of the other piece.</summary>
    private void SwapPlaces(Cell cell, Cell next)
    {
        var (bag, other) = (cell.Piece!, next.Piece!);
        bag.Position -= new Vector3(0, 0, 0.1f);
        ScaleInPassing(bag, 1.5f);
        ScaleInPassing(other, 0.5f);
        Board.PieceMotion.Glide(bag, next, StepTime);
        Board.PieceMotion.Glide(other, cell, StepTime);
        PlaySound(BoardClips.Instance.CandyBagStepDown);
        (cell.Piece, next.Piece) = (other, bag);
        MarkChanged(cell);
        MarkChanged(next);
    }

    private static void ScaleInPassing(SceneObject piece, float scale)
    {
        const float timeToChange = 0.15f,
            timeToChangeBack = 0.1f;
        piece.DoScale(scale, timeToChange);
        piece.DoScale(1, timeToChangeBack).SetDelay(timeToChange);
    }
}
