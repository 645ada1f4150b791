using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts the moves down; the last one decides the level.</summary>
public sealed class MoveCounter : BoardPart
{
    /// <summary>Moves that the player has won at the wheel in this level.</summary>
    private int wheelMoves;

    /// <summary>
    /// Moves that the player has made in this level. Those that he has won at the wheel are among the moves left, but
    /// not in the total.
    /// </summary>
    internal int Made => LevelScreen.Instance!.TotalMoves + wheelMoves - LevelScreen.Instance!.MovesLeft;

    internal void AddWheelMoves(int moves) => wheelMoves += moves;

    /// <summary>The player has made a move. If it was the last one, this waits until the level is decided.</summary>
    internal IEnumerator<Wait> CountMove()
    {
        var screen = LevelScreen.Instance!;
        if (!screen.Moves.AreCounted)
            yield break;
        // If the last move wins, it stays on the counter.
        if (!IsWon || screen.MovesLeft > 1)
            screen.Moves.UseMove();
        if (screen.MovesLeft < 1)
            yield return StartRoutine(DecideLevel());
    }

    /// <summary>Waits for what is still on its way: it may meet the last objective, or bring moves.</summary>
    private IEnumerator<Wait> DecideLevel()
    {
        const float timeToHurtBoss = 2;

        if (Board.Goals.IsOpen(Objective.BossHealth))
            yield return Wait.Seconds(timeToHurtBoss);
        yield return StartRoutine(PendingFlights.WaitUntilLanded());
        if (Board.Goals.AreObjectivesMet())
            Board.Winning.Declare(lockOrientation: false);
        else if (LevelScreen.Instance!.MovesLeft < 1)
            Board.Outcome.Lose();
    }
}
