using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Closes windows wherever they lie, and lets a window make room for another and come back after it.
/// </summary>
public partial class ScreenStack
{
    /// <summary>A window may open another as it closes. Two that open each other must not stop the game.</summary>
    private const int MaxWindows = 50;

    /// <summary>
    /// Closes one window, if it is still open: a second call must not close the one that lay below it. The window on
    /// top is asked first, and plays how it closes. One that lies below others just goes.
    /// </summary>
    public void Close(SceneObject? window)
    {
        if (!IsOpen(window))
            return;
        // The result of a level takes the board away, and with it whatever has opened over the result meanwhile.
        if (window.Query(one => one.EndsLevel))
            CloseAllOver(window);

        if (PeekScreen() == window)
            RequestCloseTop();
        else
            CloseAtOnce(window);
    }

    private void CloseAllOver(SceneObject window)
    {
        for (var closed = 0; closed < MaxWindows; closed++)
        {
            if (PeekScreen() is not { } top || top == window)
                break;
            CloseTop();
        }
    }

    /// <summary>Closes the window of this name, if one is open.</summary>
    public void Close(string name) => Close(FindScreen(name));

    /// <summary>Closes a window without asking it, and without playing how it closes.</summary>
    private void CloseAtOnce(SceneObject window)
    {
        RemoveFromStack(window);
        ScreenEvents.NotifyClosed(window);
        window.Notify(one => one.OnClosed());
        HideOrDestroy(window);
    }

    /// <summary>
    /// Ends the level and closes every window but one, because somebody else is about to play. What a window still pays
    /// as it closes goes to the player who has opened it.
    /// </summary>
    /// <param name="kept">Name of the window that stays.</param>
    public void CloseAllExcept(string kept)
    {
        for (var closed = 0; closed < MaxWindows; closed++)
        {
            if (FindTopWindow(except: kept) is not { } window)
                break;
            CloseAtOnce(window);
        }

        if (IsScreenOpen(ScreenNames.Level))
            LevelScreen.Instance!.Abandon();
    }

    /// <summary>As <see cref="CloseAllExcept"/>, but no window stays.</summary>
    public void CloseAll() => CloseAllExcept(kept: "");

    private SceneObject? FindTopWindow(string except) =>
        open.FindLast(one => one != null && one.Name != except && !Preloaded.IsFullScreen(one));

    /// <summary>
    /// Takes the window on top away, to make room for the shop, the wheel or a message. Whatever is opened and closed
    /// then, the window comes back once the screen below it is on top again. It doesn't if that screen is left.
    /// </summary>
    /// <param name="reopen">Opens the window anew.</param>
    /// <param name="isSettled">Whether the window is needed no more, such as the offer to play on once the player has
    /// taken it. Then it doesn't come back.</param>
    public void SuspendTopWindow(Action reopen, Func<bool>? isSettled = null)
    {
        var window = PopScreen();
        if (window != null)
            HideOrDestroy(window);
        if (PeekScreen() is { } below)
            StartRoutine(WindowReturn.ReopenOver(below, reopen, isSettled));
    }
}
