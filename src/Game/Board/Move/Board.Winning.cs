using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Closes the board when the last objective is met. That can also happen between two moves: by the clock, or by
/// something that lands after its move.
/// </summary>
public partial class Board
{
    /// <summary>
    /// A cascade step has closed the board already. It does so once, except when the time has run out.
    /// </summary>
    private bool isClosedForWin;

    /// <summary>
    /// What is on its way to a goal. A level that has run out of moves or time waits for it: it may still be won.
    /// </summary>
    public PendingFlights PendingFlights { get; } = new();

    /// <summary>
    /// A move that is under way notices the win itself. Otherwise the level closes as soon as nothing holds it: a tap
    /// may have opened a window over the board meanwhile, which has to be answered first. A lost level doesn't wait for
    /// its window.
    /// </summary>
    internal IEnumerator<Wait> CloseIfWonWhenIdle()
    {
        while (IsHeld() && !IsWinSettled)
            yield return Wait.Frame;
        if (IsWinSettled || LevelController.Instance!.HasEnded || !Goals.AreObjectivesMet())
            yield break;
        CloseBoardForWin(lockOrientation: true);
        StartClosingSequence();

        bool IsHeld()
        {
            var isWindowOpen = LevelScreen.IsCovered && !IsGameOver;
            return isWindowOpen || !InputController.IsInputEnabled;
        }
    }

    private void CloseBoardIfWon()
    {
        var hasTimeRunOut = LevelClock.IsTimed && LevelClock.SecondsLeft == 0;
        if (!Goals.AreObjectivesMet() || (isClosedForWin && !hasTimeRunOut))
            return;
        isClosedForWin = true;
        CloseBoardForWin(lockOrientation: true);
    }

    /// <summary>The level is won: nothing may be played, bought or changed any more.</summary>
    internal void CloseBoardForWin(bool lockOrientation)
    {
        Outcome.Win();
        PowerUse.PutArmedBack();
        var screen = LevelScreen.Instance!;
        screen.ShutPowers();
        if (lockOrientation)
            OrientationDetector.Instance.LockOrientation(true);
        screen.HidePowerPanel();
        screen.HideOffers();
        var panel = SettingsPanel;
        if (panel != null && panel.IsOpen)
            panel.Close();
        screen.HideSettingsPanel();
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
