using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Windows that close by themselves, and those that make room for another one and come back after it.</summary>
public partial class ScreenStack
{
    private const float ReturnDelay = 0.5f;
    private const int MostWindows = 50;

    /// <summary>
    /// Closes one window, once: what has several reasons to close must not take the window below with it. Another window may
    /// lie on it.
    /// </summary>
    public void Close(SceneObject? window)
    {
        if (window == null || !open.Contains(window)) return;
        // The result of a level leaves it, with whatever has opened over the result meanwhile.
        while (Rule(window, one => one.EndsLevel) && PeekScreen() is { } top && top != window) LeaveWindow(top);
        if (PeekScreen() == window)
        {
            OnBackButtonPressed(true);
            return;
        }

        TakeOut(window);
    }

    /// <summary>The window of this name, wherever it lies.</summary>
    public void Close(string name) => Close(FindScreen(name));

    private void TakeOut(SceneObject window)
    {
        open.Remove(window);
        TellStatus(false, window);
        Tell(window, one => one.OnClosed());
        Remove(window);
    }

    /// <summary>
    /// Somebody else is about to play: the level is over, and every window closes but one. What they still pay then goes to whoever has
    /// opened them.
    /// </summary>
    public void CloseAllBut(string kept)
    {
        // One may open another as it closes.
        for (var most = MostWindows; most > 0 && open.FindLast(one => one != null && one.Name != kept && FindReady(one) is not { IsFullScreen: true }) is { } window; most--) TakeOut(window);
        if (IsScreenOpen(ScreenNames.Level)) LevelScreen.Instance!.Abandon();
    }

    /// <summary>
    /// Takes the window on top away, to make room for the shop, the wheel or a message. Whatever is opened and closed then:
    /// once the screen below is on top again, <paramref name="back"/> is called, which opens the window anew. It is not if that
    /// screen has been left.
    /// </summary>
    /// <param name="isSettled">What the window was for has come about meanwhile: it doesn't return, and nothing waits for it in the dark.</param>
    public void StepAside(Action back, Func<bool>? isSettled = null)
    {
        var window = PopScreen();
        if (window != null) Remove(window);
        if (PeekScreen() is { } below) StartRoutine(ReturnTo(below, back, isSettled));
    }

    private IEnumerator<Wait> ReturnTo(SceneObject below, Action back, Func<bool>? isSettled)
    {
        // One window may open right after another has closed.
        for (var rest = 0f; rest < ReturnDelay; rest += Clock.Step)
        {
            yield return Wait.Frame;
            if (below == null || !open.Contains(below) || isSettled?.Invoke() == true) yield break;
            if (PeekScreen() != below) rest = 0;
            else Darkness.StayFor(ReturnDelay - rest);
        }

        back();
    }
}
