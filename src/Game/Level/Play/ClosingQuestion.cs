using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks players who close the program in the middle of a level whether they want to give the level up. The question
/// comes as soon as the board rests. Another click on the window's X is then the answer.
/// </summary>
internal sealed class ClosingQuestion(LevelScreen screen)
{
    /// <summary>After so many seconds even a busy board lets the program close.</summary>
    private const float Timeout = 10;

    /// <summary>
    /// Real time since which the player has been waiting for the question, or reading it. Null before the first click
    /// on the X, and again when there was time to read.
    /// </summary>
    private float? waitingSince;

    /// <summary>The player has clicked on the window's X.</summary>
    /// <returns>Whether the program may close now.</returns>
    public bool TryClose()
    {
        if (IsWaiting && IsStuck)
            return true;
        StopAskingClip();
        // A double-click is no answer: the question could not be read yet.
        if (IsWaiting)
            return false;
        var hasReadQuestion = ScreenStack.Instance.IsScreenOpen(EventLevelWindows.Quit!);
        if (hasReadQuestion)
            return true;

        waitingSince = Clock.Real;
        screen.StartRoutine(Ask());
        return false;
    }

    /// <summary>The player has clicked on the X, and has not had time to read the question yet.</summary>
    private bool IsWaiting => waitingSince is not null;

    /// <summary>
    /// The question has taken too long, or cannot come: nothing moves while another program's window has the focus.
    /// </summary>
    private bool IsStuck => Stage.Current.IsPaused || Clock.Real - waitingSince > Timeout;

    /// <summary>
    /// If a clip asks whether to stop, closing the program means "Stop", as soon as that button can be pressed.
    /// </summary>
    private static void StopAskingClip()
    {
        var canPressButtons = Stage.Current.Service<InputService>().InterfaceEnabled;
        if (canPressButtons && ServiceWindow.Newest is ClipScreen { IsAsking: true } clip)
            clip.OnLeave();
    }

    private IEnumerator<Wait> Ask()
    {
        try
        {
            var clip = CloseServiceWindow();
            while (clip != null && clip.IsAsking)
            {
                // However long the player thinks about the clip, the program does not close.
                waitingSince = Clock.Real;
                yield return Wait.Frame;
            }

            // A clip that the player has stopped is gone.
            var goesOnWatching = clip != null;
            if (goesOnWatching)
                yield break;

            while (LevelClosing.IsAtStake(screen) && !HasPlayerTheBoard)
                yield return Wait.Frame;
            // It was won or lost meanwhile, or begins with a lesson.
            if (!LevelClosing.IsAtStake(screen))
            {
                DeviceScreen.Window.Close();
                yield break;
            }

            var question = OpenWindow();
            waitingSince = Clock.Real;
            var readAt = Clock.Real + ProgramWindow.FirstLook;
            while (Clock.Real < readAt && ScreenStack.Instance.IsScreenOpen(question.Name))
                yield return Wait.Frame;
        }
        finally
        {
            waitingSince = null;
        }
    }

    /// <summary>The level has opened, and no move is under way.</summary>
    private bool HasPlayerTheBoard => !screen.Pauses.Has(LevelController.Opening) && InputController.IsInputEnabled;

    /// <summary>Closes a clip or the till, which would cover the question.</summary>
    /// <returns>A clip that asks first whether the player really wants to stop it; otherwise null.</returns>
    private static ClipScreen? CloseServiceWindow()
    {
        var service = ServiceWindow.Newest;
        if (service != null && service is not ClipScreen { IsAsking: true })
            service.OnClose();
        return service is ClipScreen { IsAsking: true } clip ? clip : null;
    }

    /// <summary>
    /// Opens the window that also asks when the player quits the level, and tells it what closes now.
    /// </summary>
    private SceneObject OpenWindow()
    {
        CloseHelp();
        screen.OnQuitButtonPressed();
        var question = ScreenStack.Instance.FindScreen(EventLevelWindows.Quit!)!;
        question.Require<QuitLevelWindow>().AskToClose();
        WindowPlanes.LiftAboveAll(question);
        return question;
    }

    /// <summary>
    /// Closes whatever explains a power. It would stay on the screen, or keep the back key from the question.
    /// </summary>
    private void CloseHelp()
    {
        var powers = Board.Instance!.PowerUse;
        // As a tap on its button does, which puts the armed power back.
        if (powers.ArmedPower != 0)
            powers.TriggerPower(powers.ArmedPower);
        screen.Combo.Help.Close();
        if (screen.PowerVideoHelp != null && screen.PowerVideoHelp.ActiveSelf)
            screen.OnWatchVideoGreatButton();
    }
}
