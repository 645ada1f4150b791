using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Moves candy bags down the board. After each move of the player they sink by one cell. Those at the foot of their
/// column leave through an exit there, and <see cref="ReturningCandyBags"/> brings them back from the top.
/// </summary>
public sealed class CandyBagSteps : ThingOnBoard
{
    /// <summary>The picture of an exit, below the tile of the lowest cell of a column.</summary>
    private const string Exit = "candyBagTeleport";

    // ---- Sinking ----

    /// <summary>Each bag sinks by one cell, the lowest first: straight down, else to one side.</summary>
    internal IEnumerator<Wait> Move()
    {
        if (Board.CandyBags.CandyBagsOnBoard.Count == 0)
            yield break;
        var hasMoved = false;
        var lowestFirst = Grid.Where(HoldsBag).Reverse().ToList();
        foreach (var cell in lowestFirst)
        {
            // The way of another bag through its teleport takes time, in which this one may have gone.
            if (!HoldsKind(cell, PieceKind.CandyBag))
                continue;
            if (CandyBags.RestMarkOf(cell.Piece!) is { } mark)
            {
                Destroy(mark);
                continue;
            }

            if (Board.Teleports.TeleportFrom(cell, goesDown: true) is { } exit && CanChangePlaces(cell, exit))
            {
                hasMoved = true;
                yield return StartRoutine(Board.Teleports.SwapThrough(cell, exit));
            }
            else if (NextFor(cell) is { } next)
            {
                hasMoved = true;
                ChangePlaces(cell, next);
            }
        }

        if (!hasMoved)
            yield break;
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(Settle());
    }

    private static bool HoldsBag(Cell cell) => cell.IsPlayable && HoldsKind(cell, PieceKind.CandyBag);

    /// <summary>The cell below, else one of the two beside that; null if the bag has to stay.</summary>
    private Cell? NextFor(Cell cell)
    {
        if (CanChangePlaces(cell, cell.Down))
            return cell.Down;
        List<Cell?> sides = [cell.DownLeft, cell.DownRight];
        sides.RemoveAll(side => !CanChangePlaces(cell, side) || Board.Pineapples.IsAboveSlicer(side!));
        return sides.Count == 0 ? null : Chance.Pick(sides);
    }

    /// <summary>
    /// Whether a bag may change places with what is on another cell: the one below, one of the two beside that, or the
    /// other end of a teleport. Sticks close the way there.
    /// </summary>
    public bool CanChangePlaces(Cell start, Cell? end)
    {
        if (end is not { IsPlayable: true } || end.Piece == null || BlocksCandyBags.Has(end.Piece.Kind()))
            return false;
        // The way to a lower corner leads over the cell beside the bag.
        var corner =
            end == start.DownLeft ? start.Left
            : end == start.DownRight ? start.Right
            : null;
        return corner is null
            ? !Sticks.AreBetween(start, end)
            : !Sticks.AreBetween(start, corner) && !Sticks.AreBetween(corner, end);
    }

    /// <summary>The bag passes in front of the other piece.</summary>
    private void ChangePlaces(Cell cell, Cell next)
    {
        const float time = 0.2f;
        var (bag, other) = (cell.Piece!, next.Piece!);
        bag.Position -= new Vector3(0, 0, 0.1f);
        ScaleInPassing(bag, 1.5f);
        ScaleInPassing(other, 0.5f);
        GlidePiece(bag, next, time);
        GlidePiece(other, cell, time);
        StartClip(BoardClips.Instance.CandyBagStepDown);
        (cell.Piece, next.Piece) = (other, bag);
        NoteChanged(cell);
        NoteChanged(next);
    }

    private static void ScaleInPassing(SceneObject piece, float scale)
    {
        const float half = 0.15f;
        piece.DoScale(scale, half);
        piece.DoScale(1, 0.1f).SetDelay(half);
    }

    // ---- Leaving ----

    /// <summary>Bags at the foot of their column leave the board, and come back from the top as they were.</summary>
    internal IEnumerator<Wait> LetBagsLeave()
    {
        if (Board.CandyBags.CandyBagsOnBoard.Count == 0)
            yield break;
        var hasLeft = false;
        for (var column = 0; column < Grid.ColumnCount; column++)
        {
            var lowest = Grid.Column(column).LastOrDefault(cell => cell.Code >= CellCode.FirstStone);
            if (lowest is null || !HoldsBag(lowest) || IsWayOutClosed(lowest))
                continue;
            if (lowest.Tile.Find(Exit) is not { } exit)
                continue;
            hasLeft = true;
            yield return StartRoutine(LeaveThrough(lowest, exit));
        }

        if (!hasLeft)
            yield break;
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(Settle());
    }

    /// <summary>A teleport takes the bag elsewhere, or a stick lies below it.</summary>
    private bool IsWayOutClosed(Cell cell) =>
        Board.Teleports.TeleportFrom(cell, goesDown: true) is not null
        || (cell.Down is { } below && Sticks.AreBetween(cell, below));

    private IEnumerator<Wait> LeaveThrough(Cell cell, SceneObject exit)
    {
        var bag = cell.Piece!;
        // The piece forgets both when it is cleared.
        var (colour, health) = (bag.Colour(), bag.CountOf(Health) ?? 1);
        CandyBags.RemoveWrappers(bag);
        StartClip(BoardClips.Instance.CandyBagEntersTeleport);
        if (exit.Find("mask") is { } mask)
            bag.DoMoveY(mask.Position.Y, 0.5f);
        bag.DoScale(0.05f, 0.45f).SetEase(Ease.InQuad);
        yield return Wait.Seconds(0.1f);
        if (exit.Find("twister_collect") is { } flash)
            StartRoutine(ShowTeleportFlash(flash));
        yield return Wait.Seconds(0.4f);
        Board.CandyBags.Forget(bag);
        ClearCell(cell, bag, shrinks: false);
        Board.ReturningCandyBags.Add(colour, health);
    }

    private static IEnumerator<Wait> ShowTeleportFlash(SceneObject flash)
    {
        flash.SetActive(true);
        yield return Wait.Seconds(1.2f);
        if (flash != null)
            flash.SetActive(false);
    }

    // ---- Exits ----

    /// <summary>Shows an exit below each column of a level with candy bags.</summary>
    internal void MarkExits()
    {
        if (!Board.CandyBags.AreInLevel)
            return;
        foreach (var cell in Grid.LowestCells())
            if (!Board.Teleports.IsTeleportEntry(cell))
                AddPart(cell.Tile, "Prefabs/GamePlay/Teleport", Exit, new Vector3(0, -0.45f, 0.11f));
        MakeRoomForExits();
    }

    /// <summary>Shrinks a large board, below which the exits would not fit.</summary>
    private void MakeRoomForExits()
    {
        var (rows, columns) = (Grid.RowCount, Grid.ColumnCount);
        if (rows == 9 || columns == 9)
            LevelReader.Instance!.SetScale(0.85f);
        else if (rows == 8 || columns == 8)
            LevelReader.Instance!.SetScale(0.9f);
    }
}
