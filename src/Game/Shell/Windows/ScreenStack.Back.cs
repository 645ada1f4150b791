using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Closes the window on top. The back key and nearly every button that closes something end here.</summary>
public partial class ScreenStack
{
    /// <summary>Seconds for which nothing can be tapped after something was closed.</summary>
    private const float BackPause = 0.5f;

    private void OnBackKey()
    {
        // A second press is still meant for the window that fades, not for the one below it.
        if (ServicePlane.IsWindowFading)
            return;
        var isKeyHeard = InputController.IsInputEnabled && !InputController.Instance.BackKeyBlocks.Any;
        if (!isKeyHeard || !TellScreensOfBackKey())
            return;
        // A screen that has answered may have disabled the input.
        if (InputController.IsInputEnabled)
            RequestCloseTop();
    }

    /// <summary>Tells every open screen of the back key, until one of them says that nothing may close.</summary>
    /// <returns>Whether the screen on top may be asked to close.</returns>
    internal bool TellScreensOfBackKey()
    {
        var top = PeekScreen();
        // A copy, for a screen may open or close others as it answers.
        foreach (var screen in open.ToArray())
            if (screen != null && !screen.Agrees(window => window.OnBackKey(isOnTop: screen == top)))
                return false;
        return top != null;
    }

    /// <summary>Closes the window on top, if it agrees.</summary>
    public void RequestCloseTop()
    {
        InputController.Instance.DisableInputFor(BackPause);
        var top = PeekScreen();
        if (top != null && CanClose(top))
            CloseTop();
    }

    /// <summary>Map and level stay open: the level pauses, for example.</summary>
    private bool CanClose(SceneObject screen)
    {
        if (screen.Get<ICloseHandler>() is { } handler)
            return handler.OnCloseRequested();
        return !Preloaded.IsFullScreen(screen);
    }

    /// <summary>Closes the window on top without asking it.</summary>
    private void CloseTop()
    {
        // First of all: what follows may open and close others, and looks for the screen on top.
        var window = PopScreen()!;
        var closesItself = window.PlayClosing();

        ScreenEvents.NotifyClosed(window);
        CloseCompanion(window);
        if (window.Query(one => one.EndsLevel))
            LevelExit.ShowMap(window.Query(one => one.ResultForMap));

        // Some windows open the next one now. The way back to the map would close that, too.
        window.Notify(one => one.OnClosed());

        if (!closesItself)
            HideOrDestroy(window);
    }

    /// <summary>Some windows take the one directly below along; see <see cref="IWindow.CompanionWindow"/>.</summary>
    private void CloseCompanion(SceneObject closed)
    {
        var nameBelow = closed.Query(window => window.CompanionWindow);
        if (nameBelow is null || PeekScreenName() != nameBelow)
            return;
        var below = PopScreen()!;
        ScreenEvents.NotifyClosed(below);
        Destroy(below);
    }

    /// <summary>
    /// Hides a screen that is kept ready: it is shown again when it is opened next. All others are destroyed.
    /// </summary>
    internal void HideOrDestroy(SceneObject screen)
    {
        if (Preloaded.Contains(screen))
            screen.SetActive(false);
        else
            Destroy(screen);
    }
}
