using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The end of a cascade step: the board falls once more, or the move is over.</summary>
public partial class GamePlay
{
    private IEnumerator<Wait> EndCascadeStep(bool finishMove)
    {
        if (affectedColumns.Count == 0)
        {
            if ((finishMove && !finishMoveCalled) || gameComplete) FinishMove();
            affectedBlock.Clear();
            yield break;
        }

        matches++;
        QueueDropsByMatches();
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
            PlanFirstFromTop();
            StartRoutine(afterMove(false, true));
            setGhostToGenerate();
        }
        else if (checkAgainAfterMove)
        {
            checkAgainAfterMove = false;
            StartRoutine(afterMove(false, true));
        }
        else StartRoutine(afterMove(countsMove, true));
    }
}
