using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Asks players who click on the window's X in the middle of a level whether they want to give the level up. The
/// question comes once an open clip or purchase has ended and the board rests. What another click on the X does depends
/// on how far the question is:
/// <list type="bullet">
/// <item>On its way, or open for less than a second: nothing. It may be the second half of a double-click.</item>
/// <item>Open for longer: the program closes. That is the player's answer.</item>
/// <item>Still not there after <see cref="Timeout"/>: the program closes, too.</item>
/// </list>
/// </summary>
internal sealed class ExitConfirmation(LevelScreen screen)
{
    /// <summary>After so many seconds without a question, another click on the X closes the program at once.</summary>
    private const float Timeout = 10;

    /// <summary>
    /// Since when, in real time, the player has been waiting for the question, or reading it. Null before the first
    /// click on the X, and once there was time to read.
    /// </summary>
    private float? waitingSince;

    /// <summary>
    /// The question takes too long, or cannot come: nothing moves while another program's window has the focus.
    /// </summary>
    private bool IsStuck => waitingSince is { } start && (Stage.Current.IsPaused || Clock.RealTime - start > Timeout);

    /// <summary>The level has opened, and no move is under way.</summary>
    private bool IsBoardReady => !screen.Pauses.Has(LevelController.Opening) && InputController.IsInputEnabled;

    /// <summary>The player has clicked on the window's X.</summary>
    /// <returns>Whether the program may close now.</returns>
    public bool TryClose()
    {
        if (IsStuck)
            return true;
        CancelClipPrompt();
        if (waitingSince is not null)
            return false;
        if (ScreenStack.Instance.IsScreenOpen(EventLevelWindows.Quit!))
            return true;
        screen.StartRoutine(ShowQuestionWhenFree());
        return false;
    }

    /// <summary>
    /// If a clip asks whether to stop, closing the program means "Stop", as soon as that button can be pressed.
    /// </summary>
    private static void CancelClipPrompt()
    {
        var canPressButtons = Stage.Current.Service<InputService>().InterfaceEnabled;
        if (canPressButtons && ServiceWindow.Newest is ClipScreen { IsAsking: true } clip)
            clip.OnLeave();
    }

    private IEnumerator<Wait> ShowQuestionWhenFree()
    {
        waitingSince = Clock.RealTime;
        try
        {
            var clip = CloseServiceWindow();
            while (clip != null && clip.IsAsking)
            {
                // The clip asks whether to stop it. However long the player thinks about that, nobody is stuck.
                waitingSince = Clock.RealTime;
                yield return Wait.Frame;
            }

            var goesOnWatching = clip != null;
            if (goesOnWatching)
                yield break;

            while (LevelClosing.IsAtStake && !IsBoardReady)
                yield return Wait.Frame;
            // It was won or lost meanwhile, or begins with a lesson.
            if (!LevelClosing.IsAtStake)
            {
                DeviceScreen.Window.Close();
                yield break;
            }

            yield return screen.StartRoutine(ShowUntilRead());
        }
        finally
        {
            waitingSince = null;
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
    /// Opens the window that also asks when the player quits the level, and tells it that the program closes then.
    /// </summary>
    private IEnumerator<Wait> ShowUntilRead()
    {
        CloseHelp();
        screen.OnQuitButtonPressed();
        var question = ScreenStack.Instance.FindScreen(EventLevelWindows.Quit!)!;
        question.Require<QuitLevelWindow>().CloseProgramOnQuit();
        WindowPlanes.LiftAboveAll(question);

        var shownAt = Clock.RealTime;
        waitingSince = shownAt;
        while (
            Clock.RealTime - shownAt < ProgramWindow.TimeToSeeMessage
            && ScreenStack.Instance.IsScreenOpen(question.Name)
        )
            yield return Wait.Frame;
    }

    /// <summary>
    /// Closes whatever explains a power. It would stay on the screen, or keep the back key from the question.
    /// </summary>
    private void CloseHelp()
    {
        Board.Instance!.PowerUse.Disarm();
        screen.Combo.Help.Close();
        if (screen.PowerClipBadges.Help.IsOpen)
            screen.CloseVideoHelp();
    }
}
