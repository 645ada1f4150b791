using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens, stacks and closes all screens by their names; the one on top has the player's attention. Five screens stand
/// ready in the main scene and are only shown and hidden, all others are made from their template and destroyed.
/// </summary>
public partial class ScreenStack : Singleton<ScreenStack>
{
    private const string ScreenFolder = "Prefabs/UIScreeens/";

    /// <summary>Opened (true) or closed, and the name of the screen.</summary>
    public static event Action<bool, string>? OnScreenChanged;

    private readonly List<SceneObject> open = [];

    private readonly List<PreloadedScreen> ready = [];

    /// <summary>The highest one is the last.</summary>
    public IReadOnlyList<SceneObject> OpenScreens => open;

    /// <summary>Tells of a screen that stands ready in the scene. It takes the place of one that had its name.</summary>
    public void AddReady(PreloadedScreen screen)
    {
        ready.RemoveAll(one => one.Screen == null || one.Name == screen.Name);
        ready.Add(screen);
    }

    // ---- The stack ----

    public SceneObject? PeekScreen()
    {
        // Some screens end without telling: the main menu, for one, removes itself.
        while (open.Count > 0 && open[^1] == null) open.RemoveAt(open.Count - 1);
        return open.Count > 0 ? open[^1] : null;
    }

    public string PeekScreenName()
    {
        var top = PeekScreen();
        return top == null ? "" : top.Name;
    }

    /// <summary>Takes the top screen off the stack and leaves it as it is.</summary>
    public SceneObject? PopScreen()
    {
        var top = PeekScreen();
        if (top != null) open.RemoveAt(open.Count - 1);
        return top;
    }

    /// <summary>Takes a screen off the stack, wherever it lies, and leaves it as it is.</summary>
    internal void Forget(SceneObject screen) => open.Remove(screen);

    public void PushScreen(SceneObject screen)
    {
        if (!open.Contains(screen)) open.Add(screen);
        Tell(screen, window => window.OnStacked());
    }

    /// <summary>Something lies over the map or the board that wants an answer.</summary>
    public bool IsWindowOpen => PeekScreen() is { } top && FindReady(top) is not { IsFullScreen: true };

    /// <summary>All that lies over a screen, the highest first.</summary>
    public IEnumerable<SceneObject> WindowsOver(string screen) =>
        open.AsEnumerable().Reverse().Where(one => one != null).TakeWhile(one => one.Name != screen);

    public bool IsScreenOpen(string screenName) => FindScreen(screenName) != null;

    /// <summary>An open screen, also below others.</summary>
    internal SceneObject? FindScreen(string name) => open.Find(screen => screen != null && screen.Name == name);

    // ---- Opening ----

    public SceneObject? OpenScreen(string screenName, bool requiresLoading = false) => OpenScreen(screenName, requiresLoading, 0);

    /// <summary>Opens a screen. Only those that stand ready take time to load.</summary>
    public SceneObject? OpenScreen(string screenName, bool requiresLoading, float loadTime)
    {
        var ready = FindReady(screenName);
        return ready is null ? OpenTemplate(screenName) : OpenReady(ready, requiresLoading, loadTime);
    }

    public void HideMap()
    {
        if (FindReady(ScreenNames.Map) is { } map) map.Screen!.SetActive(false);
    }

    /// <summary>Makes an object from a template; the caller places it. Null when one of that name is there and must not be doubled.</summary>
    public SceneObject? SpawnTemplate(string path, bool spawnsDuplicates)
    {
        var name = path[(path.LastIndexOf('/') + 1)..];
        if (!spawnsDuplicates && Stage.Current.Find(name) != null) return null;
        if (Templates.Load(path) is not { } template) return null;
        var made = template.Spawn();
        made.Name = made.Name.Replace(SceneObject.CopySuffix, "", StringComparison.Ordinal);
        return made;
    }

    public void ReportScreenChanged(bool isSpawned, string name)
    {
        if (OnScreenChanged is null) return;
        FirebaseController.Instance.SetCustomKey("CurrentScreen", name);
        NotifyScreenChanged(isSpawned, name);
    }

    public void NotifyScreenChanged(bool isSpawned, string popupName) =>
        Listeners.Call(OnScreenChanged, isSpawned, popupName);

    public void PrintStack()
    {
    }

    protected override void OnEnable() => InputController.OnBackButtonPressed += OnBackButtonPressed;

    protected override void OnDisable() => InputController.OnBackButtonPressed -= OnBackButtonPressed;

    /// <summary>A screen that stands ready, open or not.</summary>
    internal PreloadedScreen? FindReady(string name) => ready.Find(known => known.Screen != null && known.Name == name);

    private PreloadedScreen? FindReady(SceneObject? screen) => screen == null ? null : ready.Find(known => known.Screen == screen);

    private SceneObject OpenReady(PreloadedScreen ready, bool requiresLoading, float loadTime)
    {
        var screen = ready.Screen!;
        if (requiresLoading) InputController.Instance.DisableInputFor(loadTime);
        Tell(screen, window => window.OnOpening(requiresLoading ? loadTime : null));
        screen.SetActive(true);
        if (!ready.IsFullScreen) PlaceInOrder(screen);
        Tell(screen, window => window.OnOpened());
        screen.PlayOpening();
        var below = PeekScreen();
        if (ready.IsFullScreen && below != null && !open.Contains(screen)) below.SetActive(false);
        PushScreen(screen);
        TellOpened(screen);
        if (!ready.IsFullScreen) InputController.Instance.IgnoreStrayTaps();
        return screen;
    }

    private SceneObject? OpenTemplate(string name)
    {
        if (Templates.Load(ScreenFolder + name) is not { } template) return null;
        // Asleep until it has its name and place: its components ask for both when they wake.
        var screen = template.Spawn(GameUIController.Instance.UICanvas, active: false);
        screen.Name = name;
        screen.PlaceAsWindow();
        PlaceInOrder(screen);
        Tell(screen, window => window.OnOpening(null));
        screen.SetActive(true);
        Tell(screen, window => window.OnOpened());
        screen.PlayOpening();
        TellOpened(screen);
        // What will close with it is not seen behind it.
        if (Rule(screen, window => window.TakesBelow) is { } below && PeekScreenName() == below && PeekScreen()!.Get<WindowTransition>() is { } lower) lower.ShrinkAway();
        PushScreen(screen);
        InputController.Instance.IgnoreStrayTaps();
        return screen;
    }

    private void TellOpened(SceneObject screen)
    {
        if (OnScreenChanged is null) return;
        FirebaseController.Instance.SetCustomKey("CurrentScreen", screen.Name);
        TellStatus(true, screen);
    }

    private void TellStatus(bool isSpawned, SceneObject screen)
    {
        var outer = ChangingScreen;
        ChangingScreen = screen;
        NotifyScreenChanged(isSpawned, screen.Name);
        ChangingScreen = outer;
    }
}
