using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts the moves down. The last one decides the level.</summary>
public partial class GamePlay
{
    public void reduceMoveCounter()
    {
        var screen = GamePlayUI.instance!;
        // The move that wins stays on the counter.
        if (!gameComplete || screen.moveCount > 1) screen.moveCount--;
    }

    private IEnumerator<Wait> CountMove()
    {
        var screen = GamePlayUI.instance!;
        // Against the clock there are no moves.
        if (screen.totalMoves == -1) yield break;
        reduceMoveCounter();
        if (screen.moveCount >= 1) yield break;

        // What is still on its way may meet the last objective or bring moves.
        if (Goals.IsOpen(Objective.BossHealth)) yield return Wait.Seconds(2);
        yield return StartRoutine(InTheAir.WaitUntilLanded());
        if (Goals.AreObjectivesMet()) CloseBoardForWin(lockOrientation: false);
        else if (screen.moveCount < 1) gameOver = true;
    }
}
