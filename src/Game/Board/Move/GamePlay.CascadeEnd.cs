using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The end of a cascade step: the board falls once more, or the move is over.</summary>
public partial class GamePlay
{
    /// <summary>The move has been handed to the end-of-move step.</summary>
    [UntilNextMove]
    public bool finishMoveCalled;

    public bool checkAgainAfterMove;

    /// <summary>True until the cascade step has ended for the first time.</summary>
    public bool boardGenerateMove = true;

    /// <summary>Cascade steps of this move that left columns to refill.</summary>
    public int matches = -1;

    /// <summary>Cascade steps of this move that cleared something.</summary>
    [UntilNextMove]
    public int clearedSteps;

    private IEnumerator<Wait> EndCascadeStep(bool finishMove)
    {
        if (affectedColumns.Count == 0)
        {
            // What acted in this step may have met the last goal.
            Goals.UpdateOrders();
            CloseWhenComplete();
            if ((finishMove && !finishMoveCalled) || gameComplete) FinishMove();
            affectedBlock.Clear();
            yield break;
        }

        matches++;
        FromTop.QueueDropsByMatches();
        yield return StartRoutine(CheckAllAffectedColumns(finishMove));
    }

    private void FinishMove()
    {
        // A won level gets here after every fall, and its last move must be counted once.
        if (finishMoveCalled && (isEndOfMoveRunning || askedOnce)) return;
        var countsMove = !finishMoveCalled && !isPowerInUseFlag;
        finishMoveCalled = true;
        if (boardGenerateMove)
        {
            boardGenerateMove = false;
            FromTop.QueueDueFromTop();
            StartRoutine(afterMove(countMove: false));
            GhostSweets.setGhostToGenerate();
        }
        else if (checkAgainAfterMove)
        {
            checkAgainAfterMove = false;
            StartRoutine(afterMove(countMove: false));
        }
        else StartRoutine(afterMove(countsMove));
    }
}
