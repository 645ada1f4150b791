using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides what becomes of a level when the player closes the program. If that would give the level up, the player is
/// asked first, and the next click on the window's X is the answer.
/// </summary>
public partial class LevelScreen
{
    /// <summary>After so many seconds even a busy board lets the program close.</summary>
    private const float CloseTimeout = 10;

    /// <summary>
    /// The player has tried to close the program, and waits for the question or reads it. Clicks on the X count again
    /// when there was time to read.
    /// </summary>
    private bool isAskingToClose;

    /// <summary>Real time since which the player waits for the question.</summary>
    private float askingSince;

    /// <summary>The player has given up to close the program. It closes when the loss has been saved.</summary>
    private bool closesAfterLoss;

    /// <summary>The player has clicked on the window's X.</summary>
    /// <returns>Whether the program may close now.</returns>
    public static bool TryClose()
    {
        var screen = Instance;
        if (screen == null)
            return true;
        if (screen.IsAtStake)
            return screen.TryCloseAtStake();
        if (screen.IsCelebrating)
            EndCelebration();
        // A lesson cannot be left in any other way, so the start of the level costs nothing.
        if (screen.IsInLessonBeforeFirstMove)
            BoostScreen.TakeBackStart();
        return true;
    }

    private bool TryCloseAtStake()
    {
        var isStuck = isAskingToClose && Clock.Real - askingSince > CloseTimeout;
        if (isStuck || (isAskingToClose && Stage.Current.IsPaused))
            return true;
        StopAskingClip();
        // A double-click is no answer: the question could not be read yet.
        if (isAskingToClose)
            return false;
        var hasReadQuestion = ScreenStack.Instance.IsScreenOpen(QuitWindow!);
        if (hasReadQuestion)
            return true;
        isAskingToClose = true;
        askingSince = Clock.Real;
        StartRoutine(AskToClose());
        return false;
    }

    /// <summary>
    /// If a clip asks whether to stop, closing the program means "Stop", as soon as that button can be pressed.
    /// </summary>
    private static void StopAskingClip()
    {
        var canPressButtons = Stage.Current.Service<InputService>().InterfaceEnabled;
        if (canPressButtons && ServiceWindow.Newest is ClipScreen { IsAsking: true } clip)
            clip.OnLeave();
    }

    /// <summary>
    /// Asks whether to give up the level, as soon as the board rests. If nothing is at stake by then, the program
    /// closes.
    /// </summary>
    private IEnumerator<Wait> AskToClose()
    {
        try
        {
            // A clip or the till would cover the question.
            var service = ServiceWindow.Newest;
            if (service != null && service is not ClipScreen { IsAsking: true })
                service.OnClose();
            // A clip does not close at once: it asks first whether the player really wants to stop.
            if (service is ClipScreen { IsAsking: true } clip)
            {
                while (clip != null && clip.IsAsking)
                {
                    askingSince = Clock.Real;
                    yield return Wait.Frame;
                }

                var goesOnWatching = clip != null;
                if (goesOnWatching)
                    yield break;
            }

            while (IsAtStake && (IsOpening || !InputController.IsInputEnabled))
                yield return Wait.Frame;
            // It was won or lost meanwhile, or begins with a lesson.
            if (!IsAtStake)
            {
                DeviceScreen.Window.Close();
                yield break;
            }

            var question = OpenQuestion();
            askingSince = Clock.Real;
            var readAt = Clock.Real + DeviceScreen.FirstLook;
            while (Clock.Real < readAt && ScreenStack.Instance.IsScreenOpen(question.Name))
                yield return Wait.Frame;
        }
        finally
        {
            isAskingToClose = false;
        }
    }

    /// <summary>
    /// Opens the window that also asks when the player quits the level, and tells it what closes now.
    /// </summary>
    private SceneObject OpenQuestion()
    {
        CloseHelp();
        OnQuitButtonPressed();
        var question = ScreenStack.Instance.FindScreen(QuitWindow!)!;
        question.Require<QuitLevelWindow>().AskToClose();
        WindowPlanes.LiftAboveAll(question);
        return question;
    }

    /// <summary>Help for a power would stay on the screen, or keep the back key from the question.</summary>
    private void CloseHelp()
    {
        var powers = Board.Instance!.PowerUse;
        if (powers.ArmedPower != 0)
            powers.TriggerPower(powers.ArmedPower);
        ShowComboHelp(false);
        if (PowerVideoHelp != null && PowerVideoHelp.ActiveSelf)
            OnWatchVideoGreatButton();
    }

    // ---- What is at stake ----

    /// <summary>
    /// Whoever leaves now loses what the level has cost. Lessons cannot be interrupted, and level makers pay nothing.
    /// </summary>
    private bool IsAtStake
    {
        get
        {
            var costsSomething =
                RunsLevels && !GameEditor.IsMakingLevels && Stage.Current.DataFolder is not null && !IsIntroLevel;
            if (!costsSomething || QuitWindow is null || !IsResultDue)
                return false;
            var board = Board.Instance;
            return board != null && board.CurrentLesson is null && !board.IsWinSettled;
        }
    }

    private bool IsInLessonBeforeFirstMove =>
        RunsLevels && MovesLeft == TotalMoves && Board.Instance != null && Board.Instance.CurrentLesson is not null;

    private bool IsOpening => Pauses.Has(LevelController.Opening);

    private bool IsCelebrating =>
        RunsLevels && !IsIntroLevel && Board.Instance != null && Board.Instance.IsWinSettled && IsResultDue;

    /// <summary>The controller has not noticed the end of the level yet, so the result is still to come.</summary>
    private static bool IsResultDue => LevelController.Instance != null && !LevelController.Instance.HasEnded;

    /// <summary>Ends the celebration of a won level at once, so that nothing it still brings is lost.</summary>
    private static void EndCelebration()
    {
        const int mostSteps = 10;
        // Closed from outside, while another window has the focus, nothing would move.
        Stage.Current.SetFocus(true);
        Board.Instance!.ClosingSequence.RunToEnd();
        for (var steps = 0; steps < mostSteps && IsResultDue; steps++)
            Stage.Current.Step();
    }
}
