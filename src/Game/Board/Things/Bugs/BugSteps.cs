using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets good and bad bugs jump after every so many moves of the player. <see cref="Spiders"/> jump later in the turn.
/// </summary>
public sealed class BugSteps : BoardThing
{
    /// <summary>After a move: bugs that are due jump.</summary>
    internal IEnumerator<Wait> Move()
    {
        var goodBugsJump = Board.Creatures.IntervalOf(Creatures.GoodBug) != 0;
        var badBugsJump = Board.Creatures.IntervalOf(Creatures.BadBug) != 0;
        if (!IsUndecided || !(goodBugsJump || badBugsJump))
            yield break;
        yield return StartRoutine(MoveReadyBugs());
        if (goodBugsJump)
            WakeGoodBugs();
    }

    /// <summary>
    /// Bugs that are due jump together, each to another cell. If there are too few cells, none does, and all wait for
    /// another interval.
    /// </summary>
    private IEnumerator<Wait> MoveReadyBugs()
    {
        const float almostLanded = CreatureJumps.HalfOfFlight + 0.24f;
        var due = CountDownAll();
        var targets = Board.CreatureJumps.FindTargets();
        if (due.Count == 0 || targets.Count < due.Count)
            yield break;
        ShuffleList(due);
        ShuffleList(targets);
        for (var i = 0; i < due.Count; i++)
            StartRoutine(Board.CreatureJumps.Jump(due[i], targets[i]));
        yield return Wait.Seconds(almostLanded);
        yield return StartRoutine(Settle());
    }

    /// <summary>All bugs have a move less until they jump.</summary>
    /// <returns>The cells of those that jump now.</returns>
    private List<Cell> CountDownAll()
    {
        List<Cell> due = [];
        foreach (var cell in Grid)
            if (HoldsCountingBug(cell) && CountMoveOf(cell.Piece!))
                due.Add(cell);
        return due;
    }

    /// <summary>Under snow, bugs keep their countdown. Spiders have none.</summary>
    private static bool HoldsCountingBug(Cell cell) =>
        cell.Code != CellCode.Snow
        && HoldsKind(cell, PieceKind.Creature)
        && cell.Piece!.GetNumber(Creatures.CreatureType) is Creatures.GoodBug or Creatures.BadBug;

    /// <summary>The bug has a move less until it jumps. At 0 it jumps, and begins to count anew.</summary>
    /// <returns>Whether it jumps now.</returns>
    private bool CountMoveOf(SceneObject bug)
    {
        var interval = Board.Creatures.IntervalOf(bug.GetNumber(Creatures.CreatureType)!.Value);
        var movesLeft = (bug.GetNumber(Creatures.MoveCount) ?? 0) - 1;
        var isOver = movesLeft <= 0;
        bug.SetNumber(Creatures.MoveCount, isOver ? interval : movesLeft);
        // Bugs of one kind may never jump, though those of the other do.
        var canJump = interval != 0;
        return isOver && canJump;
    }

    /// <summary>Good bugs wake up one move before they jump.</summary>
    private void WakeGoodBugs()
    {
        foreach (var bug in Board.Creatures.CreaturesOnBoard)
        {
            if (bug == null || bug.GetNumber(Creatures.CreatureType) != Creatures.GoodBug)
                continue;
            if (bug.GetNumber(Creatures.MoveCount) == 1)
                GoodBugBehaviour.WakeUp(bug);
        }
    }
}
