using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends a step of a cascade. If it has emptied cells, the board falls once more, and a new step follows. Otherwise the
/// move is over, unless gaps have still to be filled from the sides, or whoever has let the board settle has more to
/// do.
/// </summary>
public partial class Board
{
    private IEnumerator<Wait> EndCascadeStep(bool finishMove)
    {
        var mustFall = Unsettled.FallingColumns.Count > 0;
        if (mustFall)
        {
            Cascade.CountRefill();
            DropsByMatches.QueueAfterMatch();
            yield return StartRoutine(LetPiecesFall(finishMove));
            yield break;
        }

        // What acted in this step may have met the last goal.
        GoalProgress.CloseOrders();
        Winning.DeclareInCascade();
        if (IsMoveOver(finishMove))
        {
            if (Turn.IsFirstSettling)
                FinishFirstSettling();
            else
                FinishMove();
        }

        Unsettled.ResetLandedCells();
    }

    /// <param name="finishMove">Whoever has let the board settle wants the move to end with it.</param>
    private bool IsMoveOver(bool finishMove)
    {
        if (!Turn.IsFinished)
            return finishMove || IsWon;
        // The move has ended before. But what has fallen since may have won the level: then it ends once more, to start
        // the closing sequence.
        var hasWonSince = IsJustWon && !IsEndOfMoveRunning;
        return hasWonSince;
    }

    private void FinishMove()
    {
        // Asked first: a finished move counts no more.
        var countsMove = Turn.IsCounted;
        Turn.Finish();
        StartRoutine(EndMove(countsMove));
    }

    /// <summary>A new board has come to rest. That goes like the end of a move, but takes none.</summary>
    private void FinishFirstSettling()
    {
        Turn.Finish();
        Turn.EndFirstSettling();
        FromTopQueue.QueueForFirstMove();
        StartRoutine(EndMove(countMove: false));
        GhostArrivals.DecideNextGhost();
    }
}
