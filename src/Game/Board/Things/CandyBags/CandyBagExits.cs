using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Below each column of a level with <see cref="CandyBags"/> is an exit, except where a teleport leads on. Bags at the
/// foot of their column leave there, and <see cref="ReturningCandyBags"/> brings them back from the top.
/// </summary>
public sealed class CandyBagExits : BoardThing
{
    /// <summary>The picture of an exit, below the tile of the lowest cell of a column.</summary>
    private const string Exit = "candyBagTeleport";

    /// <summary>Shows an exit below each column of a level with candy bags.</summary>
    internal void MarkExits()
    {
        if (!Board.CandyBags.IsInLevel)
            return;
        foreach (var cell in Grid.LowestCells())
            if (!Board.Teleports.IsTeleportEntry(cell))
                AddPart(cell.Tile, "Prefabs/GamePlay/Teleport", Exit, new Vector3(0, -0.45f, 0.11f));
        MakeRoomForExits();
    }

    /// <summary>Shrinks a board of 8 or 9 rows or columns, below which the exits would not fit.</summary>
    private void MakeRoomForExits()
    {
        const float scaleOfNine = 0.85f,
            scaleOfEight = 0.9f;
        var (rows, columns) = (Grid.RowCount, Grid.ColumnCount);
        if (rows == 9 || columns == 9)
            Object.LocalScale = new Vector3(scaleOfNine, scaleOfNine, 1);
        else if (rows == 8 || columns == 8)
            Object.LocalScale = new Vector3(scaleOfEight, scaleOfEight, 1);
    }

    /// <summary>Bags at the foot of their column leave the board, and come back from the top as they were.</summary>
    internal IEnumerator<Wait> RemoveBagsAtExits()
    {
        const float untilBoardSettles = 0.5f;
        if (Board.CandyBags.CandyBagsOnBoard.Count == 0)
            yield break;
        var hasLeft = false;
        for (var column = 0; column < Grid.ColumnCount; column++)
        {
            var lowest = Grid.EndCell(column, fromTop: false);
            if (lowest is null || !CandyBagSteps.HoldsBag(lowest) || IsExitBlocked(lowest))
                continue;
            if (lowest.Tile.Find(Exit) is not { } exit)
                continue;
            hasLeft = true;
            yield return StartRoutine(LeaveThrough(lowest, exit));
        }

        if (!hasLeft)
            yield break;
        yield return Wait.Seconds(untilBoardSettles);
        yield return StartRoutine(Settle());
    }

    /// <summary>A teleport takes the bag elsewhere, or a stick lies below it.</summary>
    private bool IsExitBlocked(Cell cell) =>
        Board.Teleports.FindOtherEnd(cell, goesDown: true) is not null
        || (cell.Down is { } below && Sticks.AnyBetween(cell, below));

    private IEnumerator<Wait> LeaveThrough(Cell cell, SceneObject exit)
    {
        const float untilFlash = 0.1f,
            timeToShrink = 0.45f,
            timeToSink = 0.5f;
        var bag = cell.Piece!;
        // The piece forgets both when it is cleared.
        var (colour, health) = (bag.Colour(), bag.GetNumber(HealthPart) ?? 1);
        PlaySound(BoardClips.Instance.CandyBagEntersTeleport);
        if (exit.Find("mask") is { } mask)
            bag.DoMoveY(mask.Position.Y, timeToSink);
        bag.DoScale(0.05f, timeToShrink).SetEase(Ease.InQuad);
        yield return Wait.Seconds(untilFlash);
        if (exit.Find("twister_collect") is { } flash)
            StartRoutine(ShowTeleportFlash(flash));
        yield return Wait.Seconds(timeToSink - untilFlash);
        Board.CandyBags.Unregister(bag);
        ClearCell(cell, bag, shrinks: false);
        Board.ReturningCandyBags.Add(colour, health);
    }

    private static IEnumerator<Wait> ShowTeleportFlash(SceneObject flash)
    {
        const float time = 1.2f;
        flash.SetActive(true);
        yield return Wait.Seconds(time);
        if (flash != null)
            flash.SetActive(false);
    }
}
