using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Closes the screen on top. The back key and nearly every button that closes something end here.</summary>
public partial class ScreenStack
{
    private const float BackPause = 0.5f;
    private const float MapLoading = 1;

    /// <summary>Tells every open screen that the player has pressed the back key.</summary>
    /// <returns>Whether the key may now close the screen on top: any of them can say no.</returns>
    public bool TellBackKey()
    {
        var top = PeekScreen();
        return top != null && EveryScreen((window, screen) => window.OnBackKey(screen == top));
    }

    private void OnBackKey()
    {
        if (InputController.IsInputEnabled)
            GoBack();
    }

    /// <summary>Closes the screen on top, if it agrees. After a full screen the one below it opens again.</summary>
    public void GoBack()
    {
        InputController.Instance.DisableInputFor(BackPause);
        var top = PeekScreen();
        if (top == null)
            return;
        var answer = top.Get<IBackKeyHandler>();
        var isFullScreen = FindReady(top) is { IsFullScreen: true };
        var mayClose = answer?.OnBackButton() ?? !isFullScreen;
        if (!mayClose)
            return;
        if (isFullScreen)
            LeaveFullScreen(top);
        else
            LeaveWindow(top);
    }

    /// <summary>
    /// Takes the board away, with all that lies over it and the window from which it was opened, and shows the map.
    /// </summary>
    /// <param name="back">What the map is told; null: nothing.</param>
    public void LeaveLevel(MapReturn? back = null)
    {
        while (IsScreenOpen(ScreenNames.Level) && PeekScreenName() != ScreenNames.Level)
            RemoveTop();
        HideTop();
        while (Rule(PeekScreen(), window => window.GoesWithLevel))
            HideTop();
        var map = MapController.Instance;
        if (back is not null && map != null)
            map.Return(back);
        OpenScreen(ScreenNames.Map, requiresLoading: true, MapLoading);
    }

    private void LeaveFullScreen(SceneObject top)
    {
        PopScreen();
        var closesItself = top.PlayClosing();
        var below = PeekScreenName();
        if (below.Length > 0)
            OpenScreen(below);
        TellStatus(isOpened: false, top);
        if (!closesItself)
            Remove(top);
    }

    private void LeaveWindow(SceneObject top)
    {
        PopScreen();
        var closesItself = top.PlayClosing();
        TellStatus(isOpened: false, top);
        CloseWindowBelow(top);
        if (Rule(top, window => window.EndsLevel))
            LeaveLevel(Rule(top, window => window.Return));
        Tell(top, window => window.OnClosed());
        if (!closesItself)
            Remove(top);
    }

    /// <summary>Some windows take the one directly below along.</summary>
    private void CloseWindowBelow(SceneObject closed)
    {
        var below = Rule(closed, window => window.TakesBelow);
        if (below is null || PeekScreenName() != below)
            return;
        var lower = PopScreen()!;
        TellStatus(isOpened: false, lower);
        Destroy(lower);
    }

    /// <summary>Hides the screen on top, and tells nobody.</summary>
    private void HideTop()
    {
        var screen = PopScreen();
        if (screen != null)
            screen.SetActive(false);
    }

    private void RemoveTop()
    {
        var screen = PopScreen()!;
        TellStatus(isOpened: false, screen);
        Remove(screen);
    }

    /// <summary>
    /// Screens that are kept ready are only hidden, and shown again when they are opened next. All others are
    /// destroyed.
    /// </summary>
    private void Remove(SceneObject screen)
    {
        if (FindReady(screen) is null)
            Destroy(screen);
        else
            screen.SetActive(false);
    }
}
