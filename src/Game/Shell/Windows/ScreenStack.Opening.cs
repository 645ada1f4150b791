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
    /// <param name="loadTime">For map and level: seconds for which a loading screen covers them and no tap acts. Null:
    /// they are seen at once, as all others are.</param>
    /// <returns>The screen; null if there is none of that name.</returns>
    public SceneObject? OpenScreen(string screenName, float? loadTime = null)
    {
        var ready = Ready.Find(screenName);
        return ready is null ? OpenTemplate(screenName) : OpenReady(ready, loadTime);
    }

    /// <summary>Hides the map, and leaves it in the stack: a level comes to lie over it.</summary>
    public void HideMap()
    {
        if (Ready.Find(ScreenNames.Map) is { } map)
            map.Screen.SetActive(false);
    }

    /// <summary>Makes an object from a template, which is no screen; the caller places it.</summary>
    /// <param name="path">Its last part becomes the object's name.</param>
    /// <param name="spawnsDuplicates">Off: returns null if the scene has an object of that name.</param>
    public SceneObject? SpawnTemplate(string path, bool spawnsDuplicates)
    {
        var name = path[(path.LastIndexOf('/') + 1)..];
        if (!spawnsDuplicates && Stage.Current.Find(name) != null)
            return null;
        if (Templates.Load(path) is not { } template)
            return null;
        var made = template.Spawn();
        made.Name = made.Name.Replace(SceneObject.CopySuffix, "", StringComparison.Ordinal);
        return made;
    }

    private SceneObject OpenReady(PreloadedScreen ready, float? loadTime)
    {
        var screen = ready.Screen;
        if (loadTime is { } seconds)
            InputController.Instance.DisableInputFor(seconds);
        screen.Tell(window => window.OnOpening(loadTime));
        screen.SetActive(true);
        if (!ready.IsFullScreen)
            WindowPlanes.PlaceOpened(screen);
        screen.Tell(window => window.OnOpened());
        screen.PlayOpening();

        if (ready.IsFullScreen)
            HideScreenBelow(screen);
        PushScreen(screen);
        ScreenNews.TellOpened(screen);
        if (!ready.IsFullScreen)
            InputController.Instance.IgnoreStrayTaps();
        return screen;
    }

    /// <summary>Not if the full screen was in the stack already, and only comes to be seen again.</summary>
    private void HideScreenBelow(SceneObject fullScreen)
    {
        if (PeekScreen() is { } below && !IsOpen(fullScreen))
            below.SetActive(false);
    }

    private SceneObject? OpenTemplate(string name)
    {
        if (Templates.Load(ScreenFolder + name) is not { } template)
            return null;
        // Asleep until it has its name and place: its components ask for both when they wake.
        var screen = template.Spawn(GameUIController.Instance.UICanvas, active: false);
        screen.Name = name;
        screen.PlaceAsWindow();
        WindowPlanes.PlaceOpened(screen);
        screen.Tell(window => window.OnOpening(loadTime: null));
        screen.SetActive(true);
        screen.Tell(window => window.OnOpened());
        screen.PlayOpening();

        ScreenNews.TellOpened(screen);
        ShrinkCompanion(screen);
        PushScreen(screen);
        InputController.Instance.IgnoreStrayTaps();
        return screen;
    }

    /// <summary>
    /// A window that will be closed together with the new one is not seen behind it; see
    /// <see cref="IWindow.TakesBelow"/>.
    /// </summary>
    private void ShrinkCompanion(SceneObject screen)
    {
        var companion = screen.Ask(window => window.TakesBelow);
        if (companion is null || PeekScreenName() != companion)
            return;
        if (PeekScreen()!.Get<WindowTransition>() is { } transition)
            transition.StartClosingTweens();
    }
}
