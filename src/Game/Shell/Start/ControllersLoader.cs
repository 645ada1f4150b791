using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins the game. It waits until the player has agreed to the terms, and then wakes everything below
/// <see cref="ControllersRoot"/>. A player who has just agreed comes straight into a level, everybody else to the map.
/// Hangs on the map's screen.
/// </summary>
public sealed class ControllersLoader : Component
{
    /// <summary>
    /// Seconds that the first level has to begin after a new player has agreed. Only then the map behind it is told
    /// that the game is loaded.
    /// </summary>
    private const float FirstLevelTime = 5;

    private const float LevelLoading = 1;

    /// <summary>Holds the game's controllers, which sleep until the player has agreed.</summary>
    public SceneObject? ControllersRoot;

    /// <summary>The object with the stack of screens.</summary>
    public SceneObject? StackController;

    /// <summary>Holds the screens that stand ready, and goes when they have got their places.</summary>
    public SceneObject? RootCanvas;

    protected override void OnStart() => StartRoutine(Begin());

    private IEnumerator<Wait> Begin()
    {
        RegisterScreens();
        if (!ConsentController.HasAnswered && !GameStart.SkipsConsent)
        {
            // The answer goes on with OnConsentGiven.
            while (!Object.Require<MapConsent>().IsAsking)
                yield return Wait.Frame;
            yield return StartRoutine(FirstDrawing.WaitFor());
            yield break;
        }

        EnableControllers();
        FinishStart();
        yield return StartRoutine(GameStart.IsLevelWanted ? BeginInLevel() : BeginOnMap());
    }

    private IEnumerator<Wait> BeginOnMap()
    {
        while (MapRoad.Instance == null)
            yield return Wait.Frame;
        yield return Wait.Frame;
        yield return StartRoutine(FirstDrawing.WaitFor());
    }

    private IEnumerator<Wait> BeginInLevel()
    {
        while (!IsProfileRead)
            yield return Wait.Frame;
        GameStart.IsLevelWanted = false;
        StartLevel();
    }

    /// <summary>The player has just agreed to the terms.</summary>
    public void OnConsentGiven() => StartRoutine(BeginAfterConsent());

    private IEnumerator<Wait> BeginAfterConsent()
    {
        // It fades in over the question, and the road stays out of sight until the level comes.
        GameUIController.Instance.ShowLoadingScreen(FirstLevelTime, fadesIn: true);
        yield return Wait.Seconds(LoadingOverlay.FadeInTime);
        Object.Require<MapConsent>().Close();
        EnableControllers();
        while (!IsProfileRead)
            yield return Wait.Frame;
        StartLevel();
        Templates.Load("Map/RoadAhead")!.Spawn();
        CallLater(nameof(FinishStart), FirstLevelTime);
        // The map is filled now, and by FinishStart once more: only then the game counts as loaded.
        MapScreen.Instance!.OnProfileRead();
    }

    // ---- The steps ----

    /// <summary>
    /// Tells the stack of screens which of them stand ready: the map, which is this object, and those of the scene.
    /// </summary>
    public void RegisterScreens()
    {
        var stack = PlacedScreens.StackOf(StackController);
        if (stack != null && stack.Ready.Find(ScreenNames.Map) is null)
            stack.Ready.Add(new PreloadedScreen(Object));
        PlacedScreens.Register(RootCanvas, StackController, Object);
        if (RootCanvas != null)
            Destroy(RootCanvas);
    }

    public void EnableControllers()
    {
        ConsentController.Consent.Load();
        if (ControllersRoot != null)
            ControllersRoot.SetActive(true);
        ScreenStack.Instance.PushScreen(Object);
    }

    /// <summary>Tells the map that the game is loaded, and begins what has waited for that.</summary>
    public void FinishStart()
    {
        MapScreen.Instance!.NoteGameLoaded();
        AdvertIdController.Instance.FetchAdvertisingId();
        MapScreen.Instance!.OnProfileRead();
        ErasureWatch.Instance.Begin();
    }

    /// <summary>Opens the current level at once, without the window in which boosts are chosen.</summary>
    public void StartLevel()
    {
        ScreenStack.Instance.HideMap();
        GameUIController.Instance.ShowLoadingScreen(LevelLoading, fadesIn: false);
        LevelLaunch.OpenWithoutTip();
    }

    /// <summary>The profile reads its files in the first frames of its life.</summary>
    private static bool IsProfileRead => UserProfile.LastUnlockedLevel != 0;
}
