using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens, stacks and closes all screens by their names; the one on top has the player's attention. Five screens stand
/// ready in the main scene and are only shown and hidden, all others are made from their template and destroyed.
/// </summary>
public partial class StackManager : Singleton<StackManager>
{
    private const string ScreenFolder = "Prefabs/UIScreeens/";

    /// <summary>Opened (true) or closed, and the name of the screen.</summary>
    public static event Action<bool, string>? OnScreenStatusUpdatedEvent;

    public static StackManager instance => Instance;

    public List<SceneObject> GameWindowStack = [];

    /// <summary>The screens that stand ready; the start-up fills entries 1 to 5.</summary>
    public PrespawedScreen?[] prespawedScreens = new PrespawedScreen?[6];

    /// <summary>The first level starts right after the player's consent: its opening shows no tips.</summary>
    public bool isFromGDPRScreen;

    public bool DoCheckTournamentCloseFlow;

    // ---- The stack ----

    public SceneObject? PeekScreen()
    {
        // Some screens end without telling: the main menu, for one, removes itself.
        while (GameWindowStack.Count > 0 && GameWindowStack[^1] == null) GameWindowStack.RemoveAt(GameWindowStack.Count - 1);
        return GameWindowStack.Count > 0 ? GameWindowStack[^1] : null;
    }

    public string PeekScreenName()
    {
        var top = PeekScreen();
        return top == null ? "" : top.Name;
    }

    /// <summary>Takes the top screen off the stack and leaves it as it is.</summary>
    public SceneObject? PopScreeen()
    {
        var top = PeekScreen();
        if (top != null) GameWindowStack.RemoveAt(GameWindowStack.Count - 1);
        return top;
    }

    public void PushScreen(SceneObject screen)
    {
        if (!GameWindowStack.Contains(screen)) GameWindowStack.Add(screen);
        Tell(screen, window => window.OnStacked());
    }

    /// <summary>Something lies over the map or the board that wants an answer.</summary>
    public bool IsWindowOpen => PeekScreen() is { } top && FindReady(top) is not { isScreen: true };

    /// <summary>All that lies over a screen, the highest first.</summary>
    public IEnumerable<SceneObject> WindowsOver(string screen) =>
        GameWindowStack.AsEnumerable().Reverse().Where(one => one != null).TakeWhile(one => one.Name != screen);

    public bool isScreenAvailable(string screenName) => FindScreen(screenName) != null;

    /// <summary>An open screen, also below others.</summary>
    internal SceneObject? FindScreen(string name) => GameWindowStack.Find(screen => screen != null && screen.Name == name);

    // ---- Opening ----

    public SceneObject? SpawnUIScreen(string _screenName, bool doRequireLoading = false) => SpawnUIScreen(_screenName, doRequireLoading, 0);

    /// <summary>Opens a screen. Only those that stand ready take time to load.</summary>
    public SceneObject? SpawnUIScreen(string _screenName, bool doRequireLoading, float loadTime)
    {
        var ready = FindReady(_screenName);
        return ready is null ? OpenTemplate(_screenName) : OpenReady(ready, doRequireLoading, loadTime);
    }

    public void DisableEpisodeScreen()
    {
        if (FindReady(ScreenNames.EpisodeScreen) is { } map) map.screenObject!.SetActive(false);
    }

    /// <summary>Makes an object from a template; the caller places it. Null when one of that name is there and must not be doubled.</summary>
    public SceneObject? SpawnPrefabFromResources(string path, bool SpawnIfDuplicate)
    {
        var name = path[(path.LastIndexOf('/') + 1)..];
        if (!SpawnIfDuplicate && Stage.Current.Find(name) != null) return null;
        if (Templates.Load(path) is not { } template) return null;
        var made = template.Spawn();
        made.Name = made.Name.Replace(SceneObject.CopySuffix, "", StringComparison.Ordinal);
        return made;
    }

    public void invokeScreenStatusMethod(bool isSpawned, string name)
    {
        if (OnScreenStatusUpdatedEvent is null) return;
        FirebaseController.Instance.SetCustomKey("CurrentScreen", name);
        InvokeScreenStatusUpdate(isSpawned, name);
    }

    public void InvokeScreenStatusUpdate(bool isSpawned, string popupName) =>
        Listeners.Call(OnScreenStatusUpdatedEvent, isSpawned, popupName);

    public void PrintStack()
    {
    }

    protected override void OnEnable() => InputController.OnBackButtonPressedEvent += OnBackButtonPressed;

    protected override void OnDisable() => InputController.OnBackButtonPressedEvent -= OnBackButtonPressed;

    private PrespawedScreen? FindReady(string name) =>
        Array.Find(prespawedScreens, screen => screen is { } known && known.screenObject != null && known.screenName == name);

    private PrespawedScreen? FindReady(SceneObject? screen) =>
        screen == null ? null : Array.Find(prespawedScreens, known => known is not null && known.screenObject == screen);

    private SceneObject OpenReady(PrespawedScreen ready, bool doRequireLoading, float loadTime)
    {
        var screen = ready.screenObject!;
        if (doRequireLoading) InputController.instance.DisableInputForDelay(loadTime);
        Tell(screen, window => window.OnOpening(doRequireLoading ? loadTime : null));
        screen.SetActive(true);
        if (!ready.isScreen) PlaceInOrder(screen);
        Tell(screen, window => window.OnOpened());
        screen.OnWindowSpawned();
        var below = PeekScreen();
        if (ready.isScreen && below != null && !GameWindowStack.Contains(screen)) below.SetActive(false);
        PushScreen(screen);
        TellOpened(screen);
        if (!ready.isScreen) InputController.instance.IgnoreStrayTaps();
        return screen;
    }

    private SceneObject? OpenTemplate(string name)
    {
        if (Templates.Load(ScreenFolder + name) is not { } template) return null;
        // Asleep until it has its name and place: its components ask for both when they wake.
        var screen = template.Spawn(GameUIController.instance.UICanvas, active: false);
        screen.Name = name;
        screen.ResetRectTransform();
        PlaceInOrder(screen);
        Tell(screen, window => window.OnOpening(null));
        screen.SetActive(true);
        Tell(screen, window => window.OnOpened());
        screen.OnWindowSpawned();
        TellOpened(screen);
        // What will close with it is not seen behind it.
        if (Rule(screen, window => window.TakesBelow) is { } below && PeekScreenName() == below && PeekScreen()!.Get<WindowTransition>() is { } lower) lower.ShrinkAway();
        PushScreen(screen);
        InputController.instance.IgnoreStrayTaps();
        return screen;
    }

    private void TellOpened(SceneObject screen)
    {
        if (OnScreenStatusUpdatedEvent is null) return;
        FirebaseController.Instance.SetCustomKey("CurrentScreen", screen.Name);
        TellStatus(true, screen);
    }

    private void TellStatus(bool isSpawned, SceneObject screen)
    {
        var outer = ChangingScreen;
        ChangingScreen = screen;
        InvokeScreenStatusUpdate(isSpawned, screen.Name);
        ChangingScreen = outer;
    }
}
