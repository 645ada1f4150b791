using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts the moves down; the last one decides the level.</summary>
public partial class Board
{
    /// <summary>
    /// Moves of this level so far. Those that were won at the wheel make the level longer, and are no moves taken back.
    /// </summary>
    internal int MovesMade => LevelScreen.Instance!.TotalMoves + movesOfWheel - LevelScreen.Instance!.MovesLeft;

    public void UseMove()
    {
        var screen = LevelScreen.Instance!;
        // The move that wins stays on the counter.
        if (!IsWon || screen.MovesLeft > 1)
            screen.UseMove();
    }

    private IEnumerator<Wait> CountMove()
    {
        const int noMoves = -1;
        const float timeToHurtBoss = 2;
        var screen = LevelScreen.Instance!;
        var isAgainstClock = screen.TotalMoves == noMoves;
        if (isAgainstClock)
            yield break;
        UseMove();
        if (screen.MovesLeft >= 1)
            yield break;

        // What is still on its way may meet the last objective or bring moves.
        if (Goals.IsOpen(Objective.BossHealth))
            yield return Wait.Seconds(timeToHurtBoss);
        yield return StartRoutine(PendingFlights.WaitUntilLanded());
        if (Goals.AreObjectivesMet())
            Winning.Declare(lockOrientation: false);
        else if (screen.MovesLeft < 1)
            Outcome.Lose();
    }
}
