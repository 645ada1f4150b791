using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Closes windows that need not be on top, and lets a window make room for another and come back after it.
/// </summary>
public partial class ScreenStack
{
    /// <summary>Seconds for which nothing else may open before a window comes back.</summary>
    private const float ReturnDelay = 0.5f;

    /// <summary>A window may open another as it closes. Two that open each other must not stop the game.</summary>
    private const int MostWindows = 50;

    /// <summary>
    /// Closes one window, if it is still open: a second call must not close the one that lay below it. Others may lie
    /// over it, and stay.
    /// </summary>
    public void Close(SceneObject? window)
    {
        if (window == null || !open.Contains(window))
            return;
        // The result of a level takes the board away, and with it whatever has opened over the result meanwhile.
        while (Rule(window, one => one.EndsLevel) && PeekScreen() is { } top && top != window)
            LeaveWindow(top);
        if (PeekScreen() == window)
            GoBack();
        else
            TakeOut(window);
    }

    /// <summary>Closes the window of this name, if one is open.</summary>
    public void Close(string name) => Close(FindScreen(name));

    /// <summary>Closes a window wherever it lies, without asking it and without its own way to go.</summary>
    private void TakeOut(SceneObject window)
    {
        open.Remove(window);
        TellStatus(isOpened: false, window);
        Tell(window, one => one.OnClosed());
        Remove(window);
    }

    /// <summary>
    /// Ends the level and closes every window but one, because somebody else is about to play. What a window still pays
    /// as it closes goes to the player who has opened it.
    /// </summary>
    /// <param name="kept">Name of the window that stays; empty: none does.</param>
    public void CloseAllBut(string kept)
    {
        for (var closed = 0; closed < MostWindows; closed++)
        {
            var window = open.FindLast(one =>
                one != null && one.Name != kept && FindReady(one) is not { IsFullScreen: true }
            );
            if (window == null)
                break;
            TakeOut(window);
        }

        if (IsScreenOpen(ScreenNames.Level))
            LevelScreen.Instance!.Abandon();
    }

    /// <summary>
    /// Takes the window on top away, to make room for the shop, the wheel or a message. Whatever is opened and closed
    /// then, the window comes back once the screen below it is on top again. It doesn't if that screen is left.
    /// </summary>
    /// <param name="back">Opens the window anew.</param>
    /// <param name="isSettled">Whether the window is needed no more, such as the offer to play on once the player has
    /// taken it. Then it doesn't come back.</param>
    public void StepAside(Action back, Func<bool>? isSettled = null)
    {
        var window = PopScreen();
        if (window != null)
            Remove(window);
        if (PeekScreen() is { } below)
            StartRoutine(ReturnTo(below, back, isSettled));
    }

    private IEnumerator<Wait> ReturnTo(SceneObject below, Action back, Func<bool>? isSettled)
    {
        // One window may open right after another has closed: the screen below has to be on top for a while.
        for (var onTopFor = 0f; onTopFor < ReturnDelay; onTopFor += Clock.Step)
        {
            yield return Wait.Frame;
            if (below == null || !open.Contains(below) || isSettled?.Invoke() == true)
                yield break;
            if (PeekScreen() != below)
                onTopFor = 0;
            else
                Darkness.StayFor(ReturnDelay - onTopFor);
        }

        back();
    }
}
