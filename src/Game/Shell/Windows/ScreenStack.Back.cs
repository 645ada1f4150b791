using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Closes the screen on top. The back key and nearly every button that closes something end here.</summary>
public partial class ScreenStack
{
    /// <summary>Seconds for which nothing can be tapped after something was closed.</summary>
    private const float BackPause = 0.5f;

    /// <summary>Tells every open screen that the player has pressed the back key.</summary>
    /// <returns>Whether the key may now close the screen on top: any of them can say no.</returns>
    public bool OfferBackKey()
    {
        var top = PeekScreen();
        return top != null && EveryScreenAgrees((window, screen) => window.OnBackKey(isOnTop: screen == top));
    }

    private void OnBackKey()
    {
        // A second press is still meant for the window that fades, not for the one below it.
        if (ServicePlane.IsWindowFading)
            return;
        var isKeyHeard = InputController.IsInputEnabled && !InputController.Instance.BackKeyBlocks.Any;
        // Asked again at the end: a screen that answers may have shut the input.
        if (isKeyHeard && OfferBackKey() && InputController.IsInputEnabled)
            GoBack();
    }

    /// <summary>Closes the screen on top, if it agrees. After a full screen the one below it opens again.</summary>
    public void GoBack()
    {
        InputController.Instance.DisableInputFor(BackPause);
        var top = PeekScreen();
        if (top == null)
            return;

        var isFullScreen = Ready.IsFullScreen(top);
        // A screen without an answer of its own closes if it is a window, and stays if it is a full screen.
        var mayClose = top.Get<IBackKeyHandler>()?.OnCloseRequested() ?? !isFullScreen;
        if (!mayClose)
            return;
        if (isFullScreen)
            CloseFullScreen(top);
        else
            CloseWindow(top);
    }

    private void CloseFullScreen(SceneObject top)
    {
        PopScreen();
        var closesItself = top.PlayClosing();

        var below = PeekScreenName();
        if (below.Length > 0)
            OpenScreen(below);
        ScreenNews.TellClosed(top);

        if (!closesItself)
            PutAway(top);
    }

    private void CloseWindow(SceneObject top)
    {
        // First of all: what follows may open and close others, and looks for the screen on top.
        PopScreen();
        var closesItself = top.PlayClosing();

        ScreenNews.TellClosed(top);
        CloseCompanion(top);
        if (top.Ask(window => window.EndsLevel))
            LevelExit.ShowMap(top.Ask(window => window.Return));
        top.Tell(window => window.OnClosed());

        if (!closesItself)
            PutAway(top);
    }

    /// <summary>Some windows take the one directly below along; see <see cref="IWindow.TakesBelow"/>.</summary>
    private void CloseCompanion(SceneObject closed)
    {
        var companion = closed.Ask(window => window.TakesBelow);
        if (companion is null || PeekScreenName() != companion)
            return;
        var below = PopScreen()!;
        ScreenNews.TellClosed(below);
        Destroy(below);
    }

    /// <summary>
    /// Hides a screen that is kept ready: it is shown again when it is opened next. All others are destroyed.
    /// </summary>
    internal void PutAway(SceneObject screen)
    {
        if (Ready.Contains(screen))
            screen.SetActive(false);
        else
            Destroy(screen);
    }
}
