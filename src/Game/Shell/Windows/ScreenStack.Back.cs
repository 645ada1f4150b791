using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The back action: the back key and nearly every close button end here. It closes what is on top.</summary>
public partial class ScreenStack
{
    private const float BackPause = 0.5f;
    private const float MapLoading = 1;

    public void OnBackButtonPressed(bool ignoreInput)
    {
        if (!ignoreInput && !InputController.IsInputEnabled) return;
        InputController.Instance.DisableInputFor(BackPause);
        var top = PeekScreen();
        if (top == null) return;
        var answer = top.Get<IBackKeyHandler>();
        if (FindReady(top) is { IsFullScreen: true })
        {
            if (answer is not null && answer.OnBackButton()) LeaveFullScreen(top);
        }
        else if (answer is null || answer.OnBackButton()) LeaveWindow(top);
    }

    /// <summary>Takes the board away, with all that lies over it and what it was opened from, and shows the map.</summary>
    public void LeaveLevel(MapReturn? back = null)
    {
        while (IsScreenOpen(ScreenNames.Level) && PeekScreenName() != ScreenNames.Level) RemoveTop();
        HideTop();
        while (Rule(PeekScreen(), window => window.GoesWithLevel)) HideTop();
        var map = MapController.Instance;
        if (back is not null && map != null) map.Return(back);
        OpenScreen(ScreenNames.Map, requiresLoading: true, MapLoading);
    }

    private void LeaveFullScreen(SceneObject top)
    {
        PopScreen();
        var goesByItself = top.PlayClosing();
        var below = PeekScreenName();
        if (below.Length > 0) OpenScreen(below);
        TellStatus(false, top);
        if (!goesByItself) Remove(top);
    }

    private void LeaveWindow(SceneObject top)
    {
        PopScreen();
        var goesByItself = top.PlayClosing();
        TellStatus(false, top);
        if (Rule(top, window => window.TakesBelow) is { } below && PeekScreenName() == below && PopScreen() is { } lower)
        {
            TellStatus(false, lower);
            Destroy(lower);
        }

        if (Rule(top, window => window.EndsLevel)) LeaveLevel(Rule(top, window => window.Return));
        Tell(top, window => window.OnClosed());
        if (!goesByItself) Remove(top);
    }

    private void HideTop()
    {
        var screen = PopScreen();
        if (screen != null) screen.SetActive(false);
    }

    private void RemoveTop()
    {
        var screen = PopScreen()!;
        TellStatus(false, screen);
        Remove(screen);
    }

    private void Remove(SceneObject screen)
    {
        if (FindReady(screen) is null) Destroy(screen);
        else screen.SetActive(false);
    }
}
