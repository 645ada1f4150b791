using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends a step of a cascade. If it has emptied cells, the board falls once more, and a new step follows. Otherwise the
/// move is over.
/// </summary>
public partial class Board
{
    private IEnumerator<Wait> EndCascadeStep(bool finishMove)
    {
        var mustFall = Unsettled.FallingColumns.Count > 0;
        if (mustFall)
        {
            Cascade.CountRefill();
            DropsByMatches.QueueWhatIsDue();
            yield return StartRoutine(LetPiecesFall(finishMove));
            yield break;
        }

        // What acted in this step may have met the last goal.
        GoalProgress.UpdateOrders();
        Winning.DeclareInCascade();
        if (Turn.IsFinished ? IsWonAfterMove() : finishMove || IsWon)
            FinishMove();
        Unsettled.ForgetLanded();
    }

    /// <summary>
    /// What still falls when the move has ended may win the level. Then the move ends once more, to start the closing
    /// sequence.
    /// </summary>
    private bool IsWonAfterMove()
    {
        var isEndUnderWay = IsEndOfMoveRunning || IsWinSettled;
        return IsWon && !isEndUnderWay;
    }

    private void FinishMove()
    {
        var countsMove = Turn.IsCounted;
        Turn.Finish();

        if (!Turn.IsFirstSettling)
        {
            StartRoutine(EndMove(countsMove));
            return;
        }

        Turn.EndFirstSettling();
        FromTopQueue.QueueWhatIsDue();
        StartRoutine(EndMove(countMove: false));
        GhostArrivals.DecideNextGhost();
    }
}
