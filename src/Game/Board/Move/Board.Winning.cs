using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Wins the level when the last objective is met, in three steps. First the win is declared (<see cref="IsWon"/>):
/// nobody can play or buy anything any more. When the move is over, it is settled (<see cref="IsWinSettled"/>), and the
/// closing sequence runs. At last the level has ended (<see cref="LevelController.HasEnded"/>), and its result is
/// shown.
/// </summary>
public partial class Board
{
    private bool isWinDeclaredInCascade;

    /// <summary>
    /// What is on its way to a goal. A level that has run out of moves or time waits for it: it may still be won.
    /// </summary>
    public PendingFlights PendingFlights { get; } = new();

    /// <summary>Shuts all that the player could do on a board that is won.</summary>
    internal void DeclareWin(bool lockOrientation)
    {
        Outcome.Win();
        PowerUse.PutArmedBack();

        var screen = LevelScreen.Instance!;
        screen.ShutPowers();
        if (lockOrientation)
            OrientationDetector.Instance.LockOrientation(isHard: true);
        screen.HidePowerPanel();
        screen.HideOffers();
        if (SettingsPanel != null && SettingsPanel.IsOpen)
            SettingsPanel.Close();
        screen.HideSettingsPanel();
    }

    /// <summary>Each step of a cascade asks for this. The move then runs on to its end.</summary>
    private void DeclareWinInCascade()
    {
        // Once is enough, except when the time has run out.
        var hasTimeRunOut = LevelClock.IsTimed && LevelClock.SecondsLeft == 0;
        if (isWinDeclaredInCascade && !hasTimeRunOut)
            return;
        if (!Goals.AreObjectivesMet())
            return;
        isWinDeclaredInCascade = true;
        DeclareWin(lockOrientation: true);
    }

    /// <summary>
    /// Wins the level if the last objective was met between two moves: by the clock, or by something that has landed
    /// late. If a move is under way, it wins the level itself, and this does nothing.
    /// </summary>
    internal IEnumerator<Wait> WinBetweenMoves()
    {
        while (IsHeld() && !IsWinSettled)
            yield return Wait.Frame;
        if (IsWinSettled || LevelController.Instance!.HasEnded || !Goals.AreObjectivesMet())
            yield break;

        DeclareWin(lockOrientation: true);
        StartClosingSequence();

        bool IsHeld()
        {
            // The player has to answer a window first. Only that of a lost level is not waited for.
            var isWindowOpen = LevelScreen.IsCovered && !IsGameOver;
            return isWindowOpen || !InputController.IsInputEnabled;
        }
    }

    private void StartClosingSequence()
    {
        Outcome.SettleWin();
        InputController.Instance.DisableInput();
        LevelClock.StopTimer();
        StartRoutine(ClosingSequence.Run());
    }

    private static LevelSettingsPanel? SettingsPanel
    {
        get
        {
            var panel = LevelScreen.Instance!.SettingsPanel;
            return panel == null ? null : panel.Get<LevelSettingsPanel>();
        }
    }
}
