using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Wins the level when the last objective is met or the boss is beaten, in three steps. First the win is declared
/// (<see cref="Board.IsWon"/>): nobody can play or buy anything any more. When the move is over, it is settled
/// (<see cref="Board.IsWinFinal"/>), and the closing sequence runs. At last the level has ended
/// (<see cref="LevelController.HasEnded"/>), and its result is shown.
/// </summary>
public sealed class Winning : BoardPart
{
    private bool isDeclaredInCascade;

    /// <summary>Shuts all that the player could do on a board that is won.</summary>
    internal void Declare(bool lockOrientation)
    {
        Board.Outcome.Win();
        Board.PowerUse.Disarm();

        var screen = LevelScreen.Instance!;
        screen.DisablePowers();
        if (lockOrientation)
            OrientationDetector.Instance.LockOrientation(isHard: true);
        screen.HidePowerPanel();
        screen.ClipButtons.Hide();
        var pausePanel = screen.PausePanel;
        if (pausePanel != null && pausePanel.IsOpen)
            pausePanel.Close();
        screen.HidePauseButton();
    }

    /// <summary>Each step of a cascade asks for this. The move then runs on to its end.</summary>
    internal void DeclareInCascade()
    {
        // Once is enough, except when the time has run out.
        var hasTimeRunOut = Board.LevelClock.IsTimed && Board.LevelClock.SecondsLeft == 0;
        if (isDeclaredInCascade && !hasTimeRunOut)
            return;
        if (!Board.Goals.AreObjectivesMet())
            return;
        isDeclaredInCascade = true;
        Declare(lockOrientation: true);
    }

    /// <summary>
    /// Wins the level if the last objective was met between two moves: by the clock, or by something that has landed
    /// late. If a move is under way, it wins the level itself, and this does nothing.
    /// </summary>
    internal IEnumerator<Wait> WinBetweenMoves()
    {
        while (IsBlocked && !Board.IsWinFinal)
            yield return Wait.Frame;
        if (Board.IsWinFinal || LevelController.Instance!.HasEnded || !Board.Goals.AreObjectivesMet())
            yield break;

        Declare(lockOrientation: true);
        StartClosingSequence();
    }

    /// <summary>
    /// A move is under way, or the player has to answer a window first, but not that of a lost level.
    /// </summary>
    private bool IsBlocked => !InputController.IsInputEnabled || (LevelScreen.IsCovered && !Board.IsGameOver);

    internal void StartClosingSequence()
    {
        Board.Outcome.FinalizeWin();
        InputController.Instance.DisableInput();
        Board.LevelClock.StopTimer();
        StartRoutine(Board.ClosingSequence.Run());
    }
}
