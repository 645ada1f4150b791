using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The end of a cascade step: the board falls once more, or the move is over.</summary>
public partial class Board
{
    /// <summary>The move has been handed to the end-of-move step.</summary>
    [UntilNextMove]
    public bool IsMoveFinished;

    public bool ShouldEndUncounted;

    /// <summary>True until the cascade step has ended for the first time.</summary>
    public bool IsFirstSettling = true;

    /// <summary>Cascade steps of this move that left columns to refill.</summary>
    public int RefillSteps = -1;

    /// <summary>Cascade steps of this move that cleared something.</summary>
    [UntilNextMove]
    public int ClearedSteps;

    private IEnumerator<Wait> EndCascadeStep(bool finishMove)
    {
        if (FallingColumns.Count == 0)
        {
            // What acted in this step may have met the last goal.
            Goals.UpdateOrders();
            CloseBoardIfWon();
            if ((finishMove && !IsMoveFinished) || IsWon) FinishMove();
            LandedCells.Clear();
            yield break;
        }

        RefillSteps++;
        FromTop.QueueDropsByMatches();
        yield return StartRoutine(LetPiecesFall(finishMove));
    }

    private void FinishMove()
    {
        // A won level gets here after every fall, and its last move must be counted once.
        if (IsMoveFinished && (IsEndOfMoveRunning || IsWinSettled)) return;
        var countsMove = !IsMoveFinished && !IsPowerUnderWay;
        IsMoveFinished = true;
        if (IsFirstSettling)
        {
            IsFirstSettling = false;
            FromTop.QueueDueFromTop();
            StartRoutine(EndMove(countMove: false));
            GhostSweets.DecideNextGhost();
        }
        else if (ShouldEndUncounted)
        {
            ShouldEndUncounted = false;
            StartRoutine(EndMove(countMove: false));
        }
        else StartRoutine(EndMove(countsMove));
    }
}
