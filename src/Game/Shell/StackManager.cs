using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens, stacks and closes all screens by their names; the one on top has the player's attention. Five screens stand
/// ready in the main scene and are only shown and hidden, all others are made from their template and destroyed.
/// </summary>
public partial class StackManager : Singleton<StackManager>
{
    private const string ScreenFolder = "Prefabs/UIScreeens/";

    private static readonly string[] RescueRelated = ["RescueScreen", "RescueScreen-Ad"];

    /// <summary>Opened (true) or closed, and the name of the screen.</summary>
    public static event Action<bool, string>? OnScreenStatusUpdatedEvent;

    public static StackManager instance => Instance;

    public List<SceneObject> GameWindowStack = [];

    /// <summary>The screens that stand ready; the start-up fills entries 1 to 5.</summary>
    public PrespawedScreen?[] prespawedScreens = new PrespawedScreen?[6];

    /// <summary>The first level starts right after the player's consent: its opening shows no tips.</summary>
    public bool isFromGDPRScreen;

    /// <summary>The rescue offer comes back after a successful purchase.</summary>
    public bool doOpenRescueAfterSuccess;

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
        // The board lays itself out for the way the window is held now, even while turning is locked.
        if (screen.Name == ScreenNames.GamePlay && OrientationDetector.HasInstance)
            OrientationDetector.instance.StartRoutine(nameof(OrientationDetector.callOrientationChangedEvent), 0f);
    }

    public bool isScreenAvailable(string screenName) => GameWindowStack.Exists(screen => screen != null && screen.Name == screenName);

    // ---- Opening ----

    public SceneObject? SpawnUIScreen(string _screenName, bool doRequireLoading) => SpawnUIScreen(_screenName, doRequireLoading, 0);

    /// <summary>Opens a screen. Only those that stand ready take time to load; null: there is no such screen.</summary>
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
        if (doRequireLoading)
        {
            InputController.instance.DisableInputForDelay(loadTime);
            if (screen.Name == ScreenNames.GamePlay) CoverLevelStart(loadTime);
        }

        screen.SetActive(true);
        if (screen.Name == ScreenNames.EpisodeScreen) ShowEpisodeContent();
        else if (screen.Name == ScreenNames.BoostScreen) CentreBoostScreen(screen);
        if (!ready.isScreen) GiveOwnPlane(screen);
        screen.OnWindowSpawned();
        var below = PeekScreen();
        if (ready.isScreen && below != null && !GameWindowStack.Contains(screen)) below.SetActive(false);
        PushScreen(screen);
        invokeScreenStatusMethod(true, screen.Name);
        return screen;
    }

    private void CoverLevelStart(float loadTime)
    {
        if (isFromGDPRScreen) isFromGDPRScreen = false;
        else GameUIController.instance.showLoadingHintScreen(loadTime, false);
        if (UserProfile.instance != null) UserProfile.instance.ReleaseAllMemeory();
    }

    /// <summary>A tournament had hidden the map's levels.</summary>
    private static void ShowEpisodeContent()
    {
        var map = EpisodeScreenManager.instance;
        if (map != null && !map.EpisodeData._isSpecialEpisode && IsThemeRunning && map._container_episodeContent != null)
            map._container_episodeContent.SetActive(true);
    }

    /// <summary>It had moved out of sight when the level began; its tweens must end where it stands now.</summary>
    private static void CentreBoostScreen(SceneObject screen)
    {
        var content = screen.Find("SafeArea/BoostScreen-Content");
        if (content == null) return;
        content.AnchoredPosition = default;
        foreach (var tween in content.Components.OfType<PreparedTween>().ToArray())
        {
            tween.To = tween.To with { Y = content.AnchoredPosition.Y, Z = 0 };
            tween.Rebuild();
        }
    }

    private SceneObject? OpenTemplate(string name)
    {
        if (Templates.Load(ScreenFolder + name) is not { } template) return null;
        // Asleep until it has its name and place: its components ask for both when they wake.
        var screen = template.Spawn(GameUIController.instance.UICanvas, active: false);
        screen.Name = name;
        if (name.Contains("Facebook-Connection", StringComparison.Ordinal)) screen.ResetRectTransformFB();
        else screen.ResetRectTransform();
        GiveOwnPlane(screen);
        screen.SetActive(true);
        screen.OnWindowSpawned();
        invokeScreenStatusMethod(true, name);
        PushScreen(screen);
        return screen;
    }

    private static bool IsThemeRunning =>
        UserProfile.instance != null && UserProfile.instance.GetCurrentRunningSpecialTheme().Length > 0;
}
