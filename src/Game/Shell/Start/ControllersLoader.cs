using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins the game when its main scene has opened, in one of three ways. A new player first has to agree to the terms,
/// and then comes straight into the first level. Everybody else comes to the map, or into a level if
/// <see cref="GameStart"/> asks for one. A component of the map's screen.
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

    /// <summary>The profile reads its files in the first frames of its life.</summary>
    private static bool IsProfileRead => UserProfile.LastUnlockedLevel != 0;

    protected override void OnStart()
    {
        RegisterScreens();
        if (!ConsentController.HasAnswered && !GameStart.SkipsConsent)
            StartRoutine(WelcomeNewPlayer());
        else
            BeginAtOnce();
    }

    private void BeginAtOnce()
    {
        WakeControllers();
        TellThatGameIsLoaded();
        StartRoutine(GameStart.IsLevelWanted ? OpenWantedLevel() : WaitForMap());
    }

    private static IEnumerator<Wait> OpenWantedLevel()
    {
        while (!IsProfileRead)
            yield return Wait.Frame;
        GameStart.IsLevelWanted = false;
        OpenLevel();
    }

    private IEnumerator<Wait> WaitForMap()
    {
        while (MapRoad.Instance == null)
            yield return Wait.Frame;
        yield return Wait.Frame;
        StartRoutine(FirstDrawing.WaitFor());
    }

    /// <summary>Asks for consent, and then leads straight into the first level.</summary>
    private IEnumerator<Wait> WelcomeNewPlayer()
    {
        var question = Object.Require<MapConsent>();
        while (!question.IsAsking)
            yield return Wait.Frame;
        StartRoutine(FirstDrawing.WaitFor());
        while (!question.HasAgreed)
            yield return Wait.Frame;

        // The loading screen fades in over the question, and hides the road until the level comes.
        GameUIController.Instance.ShowLoadingScreen(FirstLevelTime, fadesIn: true);
        yield return Wait.Seconds(LoadingOverlay.FadeInTime);
        question.Close();
        WakeControllers();
        while (!IsProfileRead)
            yield return Wait.Frame;
        MapScreen.Instance!.OnProfileRead();
        Templates.Load("Map/RoadAhead")!.Spawn();

        // Not by a wait: the level hides the map, and with that this routine ends.
        CallLater(nameof(TellThatGameIsLoaded), FirstLevelTime);
        OpenLevel();
    }

    // ---- The steps ----

    /// <summary>
    /// Tells the stack of screens which of them stand ready: the map, which is this object, and those of the scene.
    /// </summary>
    private void RegisterScreens()
    {
        var stack = PlacedScreens.StackOf(StackController);
        if (stack != null && stack.Ready.Find(ScreenNames.Map) is null)
            stack.Ready.Add(new PreloadedScreen(Object));
        PlacedScreens.Register(RootCanvas, StackController, Object);
        if (RootCanvas != null)
            Destroy(RootCanvas);
    }

    private void WakeControllers()
    {
        ConsentController.Consent.Load();
        if (ControllersRoot != null)
            ControllersRoot.SetActive(true);
        ScreenStack.Instance.PushScreen(Object);
    }

    /// <summary>The map opens, and what has waited for the player's files begins.</summary>
    private void TellThatGameIsLoaded()
    {
        MapScreen.Instance!.NoteGameLoaded();
        MapScreen.Instance!.OnProfileRead();
        ErasureWatch.Instance.Begin();
    }

    /// <summary>Opens the current level at once, without the window in which boosts are chosen.</summary>
    private static void OpenLevel()
    {
        ScreenStack.Instance.HideMap();
        GameUIController.Instance.ShowLoadingScreen(LevelLoading, fadesIn: false);
        LevelLaunch.OpenWithoutTip();
    }
}
