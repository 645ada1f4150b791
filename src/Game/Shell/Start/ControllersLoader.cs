using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins the game when its main scene has opened, in one of three ways. A new player first has to agree to the terms,
/// and then comes straight into the first level, see <see cref="NewPlayerStart"/>. Everybody else comes to the map, or
/// into a level if <see cref="GameStart"/> asks for one. A component of the map's screen.
/// </summary>
public sealed class ControllersLoader : Component
{
    /// <summary>
    /// Seconds for which the loading picture covers a level. Its goals open half a second later: LevelScreen.GoalsDelay.
    /// </summary>
    private const float LevelLoading = 1;

    /// <summary>Holds the game's controllers, which sleep until the player has agreed.</summary>
    public SceneObject? ControllersRoot;

    /// <summary>The object with the stack of screens.</summary>
    public SceneObject? StackController;

    /// <summary>Holds the screens that stand ready, and goes when they have got their places.</summary>
    public SceneObject? RootCanvas;

    /// <summary>The profile reads its files in the first frames of its life.</summary>
    internal static bool IsProfileRead => UserProfile.LastUnlockedLevel != 0;

    protected override void OnStart()
    {
        RegisterScreens();
        if (!ConsentController.HasAnswered && !GameStart.SkipsConsent)
            StartRoutine(NewPlayerStart.Run(this));
        else
            StartNow();
    }

    private void StartNow()
    {
        WakeControllers();
        NotifyGameLoaded();
        StartRoutine(GameStart.StartsWithLevel ? OpenWantedLevel() : WaitForMap());
    }

    private static IEnumerator<Wait> OpenWantedLevel()
    {
        while (!IsProfileRead)
            yield return Wait.Frame;
        GameStart.StartsWithLevel = false;
        OpenLevel();
    }

    private IEnumerator<Wait> WaitForMap()
    {
        while (MapRoad.Instance == null)
            yield return Wait.Frame;
        yield return Wait.Frame;
        // The splash screen goes when the map has been drawn.
        StartRoutine(FirstRender.Watch());
    }

    // ---- The steps ----

    /// <summary>
    /// Tells the stack of screens which of them stand ready: the map, which is this object, and those of the scene.
    /// </summary>
    private void RegisterScreens()
    {
        var stack = PreloadedScreenSetup.StackOf(StackController);
        if (stack != null && stack.Preloaded.Find(ScreenNames.Map) is null)
            stack.Preloaded.Add(new PreloadedScreen(Object));
        PreloadedScreenSetup.Register(RootCanvas, StackController, Object);
        if (RootCanvas != null)
            Destroy(RootCanvas);
    }

    internal void WakeControllers()
    {
        ConsentController.Consent.Load();
        if (ControllersRoot != null)
            ControllersRoot.SetActive(true);
        ScreenStack.Instance.PushScreen(Object);
    }

    /// <summary>The map opens, and what has waited for the player's files begins.</summary>
    internal void NotifyGameLoaded()
    {
        MapScreen.Instance!.OnGameLoaded();
        MapScreen.Instance!.OnProfileRead();
        ErasureWatch.Instance.StartWatch();
    }

    /// <summary>Opens the current level at once, without the window in which boosts are chosen.</summary>
    internal static void OpenLevel()
    {
        ScreenStack.Instance.HideMap();
        GameUIController.Instance.ShowLoadingScreen(LevelLoading, fadesIn: false);
        LevelLaunch.OpenWithoutTip();
    }
}
