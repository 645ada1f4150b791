using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks players who close the program in the middle of a level whether they want to give the level up. First an
/// advertising clip or a purchase that is open has to end, then the board has to rest, and then the question opens. As
/// soon as it could be read, another click on the window's X is the answer.
/// </summary>
internal sealed class ClosingQuestion(LevelScreen screen)
{
    /// <summary>After so many seconds without a question, another click on the X closes the program at once.</summary>
    private const float Timeout = 10;

    /// <summary>
    /// Since when, in real time, the player has been waiting for the question. Null if none is on its way: nobody has
    /// clicked on the X, or the question has been there for long enough to be read.
    /// </summary>
    private float? waitsSince;

    /// <summary>
    /// The question takes too long, or cannot come: nothing moves while another program's window has the focus.
    /// </summary>
    private bool IsStuck => waitsSince is { } start && (Stage.Current.IsPaused || Clock.Real - start > Timeout);

    /// <summary>The level has opened, and no move is under way.</summary>
    private bool HasPlayerTheBoard => !screen.Pauses.Has(LevelController.Opening) && InputController.IsInputEnabled;

    /// <summary>The player has clicked on the window's X.</summary>
    /// <returns>Whether the program may close now.</returns>
    public bool TryClose()
    {
        if (IsStuck)
            return true;
        StopAskingClip();
        // A double-click is no answer: the question could not be read yet.
        var isQuestionOnItsWay = waitsSince is not null;
        if (isQuestionOnItsWay)
            return false;
        var hasReadQuestion = ScreenStack.Instance.IsScreenOpen(EventLevelWindows.Quit!);
        if (!hasReadQuestion)
            screen.StartRoutine(BringQuestion());
        return hasReadQuestion;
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

    private IEnumerator<Wait> BringQuestion()
    {
        waitsSince = Clock.Real;
        try
        {
            var clip = CloseServiceWindow();
            while (clip != null && clip.IsAsking)
            {
                // However long the player thinks about the clip, the program does not close.
                waitsSince = Clock.Real;
                yield return Wait.Frame;
            }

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

            yield return screen.StartRoutine(ShowUntilRead());
        }
        finally
        {
            waitsSince = null;
        }
    }

    /// <summary>Closes a clip or the window of a purchase, which would cover the question.</summary>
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
    private IEnumerator<Wait> ShowUntilRead()
    {
        CloseHelp();
        screen.OnQuitButtonPressed();
        var question = ScreenStack.Instance.FindScreen(EventLevelWindows.Quit!)!;
        question.Require<QuitLevelWindow>().AskToClose();
        WindowPlanes.LiftAboveAll(question);

        var shownSince = Clock.Real;
        waitsSince = shownSince;
        while (Clock.Real - shownSince < ProgramWindow.FirstLook && ScreenStack.Instance.IsScreenOpen(question.Name))
            yield return Wait.Frame;
    }

    /// <summary>
    /// Closes whatever explains a power. It would stay on the screen, or keep the back key from the question.
    /// </summary>
    private void CloseHelp()
    {
        var powers = Board.Instance!.PowerUse;
        // A second tap on its button puts an armed power back.
        if (powers.IsAnyArmed)
            powers.TriggerPower(powers.ArmedPower);
        screen.Combo.Help.Close();
        if (screen.PowerClipBadges.Help.IsOpen)
            screen.CloseVideoHelp();
    }
}
