using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Closes the screen on top. The back key and nearly every button that closes something end here.</summary>
public partial class ScreenStack
{
    /// <summary>Seconds for which nothing can be tapped after something was closed.</summary>
    private const float BackPause = 0.5f;

    /// <summary>Seconds for which a loading screen covers the map when the player comes back from a level.</summary>
    private const float MapLoading = 1;

    /// <summary>Tells every open screen that the player has pressed the back key.</summary>
    /// <returns>Whether the key may now close the screen on top: any of them can say no.</returns>
    public bool OfferBackKey()
    {
        var top = PeekScreen();
        return top != null && EveryScreenAgrees((window, screen) => window.OnBackKey(isOnTop: screen == top));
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

        var isFullScreen = IsFullScreen(top);
        // A screen without an answer of its own closes if it is a window, and stays if it is a full screen.
        var mayClose = top.Get<IBackKeyHandler>()?.OnBackButton() ?? !isFullScreen;
        if (!mayClose)
            return;
        if (isFullScreen)
            CloseFullScreen(top);
        else
            CloseWindow(top);
    }

    /// <summary>
    /// Takes the board away, with all that lies over it and the window from which it was opened, and shows the map.
    /// </summary>
    /// <param name="back">What the map is told; null: nothing.</param>
    public void LeaveLevel(MapReturn? back = null)
    {
        while (IsScreenOpen(ScreenNames.Level) && PeekScreenName() != ScreenNames.Level)
        {
            var window = PopScreen()!;
            TellClosed(window);
            HideOrDestroy(window);
        }

        PopAndHide();
        while (PeekScreen().Ask(window => window.GoesWithLevel))
            PopAndHide();

        var map = MapController.Instance;
        if (back is not null && map != null)
            map.Return(back);
        OpenScreen(ScreenNames.Map, requiresLoading: true, MapLoading);
    }

    /// <param name="top">The screen on top.</param>
    private void CloseFullScreen(SceneObject top)
    {
        PopScreen();
        var closesItself = top.PlayClosing();

        var below = PeekScreenName();
        if (below.Length > 0)
            OpenScreen(below);
        TellClosed(top);

        if (!closesItself)
            HideOrDestroy(top);
    }

    /// <param name="top">The window on top.</param>
    private void CloseWindow(SceneObject top)
    {
        // First of all: what follows may open and close others, and looks for the screen on top.
        PopScreen();
        var closesItself = top.PlayClosing();

        TellClosed(top);
        CloseCompanion(top);
        if (top.Ask(window => window.EndsLevel))
            LeaveLevel(top.Ask(window => window.Return));
        top.Tell(window => window.OnClosed());

        if (!closesItself)
            HideOrDestroy(top);
    }

    /// <summary>Some windows take the one directly below along; see <see cref="IWindow.TakesBelow"/>.</summary>
    private void CloseCompanion(SceneObject closed)
    {
        var companion = closed.Ask(window => window.TakesBelow);
        if (companion is null || PeekScreenName() != companion)
            return;
        var below = PopScreen()!;
        TellClosed(below);
        Destroy(below);
    }

    /// <summary>Nobody is told of it.</summary>
    private void PopAndHide()
    {
        var screen = PopScreen();
        if (screen != null)
            screen.SetActive(false);
    }

    /// <summary>
    /// Screens that are kept ready are only hidden, and shown again when they are opened next. All others are
    /// destroyed.
    /// </summary>
    private void HideOrDestroy(SceneObject screen)
    {
        if (FindReady(screen) is null)
            Destroy(screen);
        else
            screen.SetActive(false);
    }
}
