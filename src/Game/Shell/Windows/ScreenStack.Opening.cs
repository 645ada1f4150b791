using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens screens by their names. Five of them stand ready in the main scene and are only shown; all others are made
/// from their template, which has the same name.
/// </summary>
public partial class ScreenStack
{
    /// <summary>Has the templates of all screens; it is really spelt like this.</summary>
    private const string ScreenFolder = "Prefabs/UIScreeens/";

    /// <param name="screenName">Name of the screen, and of its template.</param>
    /// <returns>The screen; null if there is none of that name.</returns>
    public SceneObject? OpenScreen(string screenName)
    {
        var screen = Preloaded.Find(screenName) is { } ready ? ready.Screen : Make(screenName);
        if (screen == null)
            return null;
        if (Preloaded.IsFullScreen(screen))
            OpenFullScreen(screen);
        else
            OpenWindow(screen);
        return screen;
    }

    private void OpenFullScreen(SceneObject screen)
    {
        Show(screen);
        HideScreenBelow(screen);
        PutOnTop(screen);
    }

    private void OpenWindow(SceneObject window)
    {
        WindowPlanes.AssignPlane(window);
        Show(window);
        HideCompanion(window);
        PutOnTop(window);
        InputController.Instance.IgnoreStrayTaps();
    }

    private static void Show(SceneObject screen)
    {
        screen.SetActive(true);
        screen.Notify(window => window.OnOpened());
        screen.PlayOpening();
    }

    private void PutOnTop(SceneObject screen)
    {
        PushScreen(screen);
        ScreenEvents.NotifyOpened(screen);
    }

    /// <summary>Makes a screen that still sleeps: as its components wake, they ask for its name and place.</summary>
    private static SceneObject? Make(string name)
    {
        if (Templates.Load(ScreenFolder + name) is not { } template)
            return null;
        var screen = template.Spawn(GameUIController.Instance.UICanvas, active: false);
        screen.Name = name;
        screen.PlaceAsWindow();
        return screen;
    }

    /// <summary>
    /// A window that will be closed together with the new one is not seen behind it; see
    /// <see cref="IWindow.CompanionWindow"/>.
    /// </summary>
    private void HideCompanion(SceneObject window)
    {
        var companion = window.Query(one => one.CompanionWindow);
        if (companion is null || PeekScreenName() != companion)
            return;
        if (PeekScreen()!.Get<WindowTransition>() is { } transition)
            transition.StartClosingTweens();
    }

    /// <summary>Not if the full screen was in the stack already, and only comes to be seen again.</summary>
    private void HideScreenBelow(SceneObject fullScreen)
    {
        if (PeekScreen() is { } below && !IsOpen(fullScreen))
            below.SetActive(false);
    }

    /// <summary>Hides the map, and leaves it in the stack: a level comes to lie over it.</summary>
    public void HideMap()
    {
        if (Preloaded.Find(ScreenNames.Map) is { } map)
            map.Screen.SetActive(false);
    }
}
