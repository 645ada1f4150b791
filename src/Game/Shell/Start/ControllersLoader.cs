using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins the game on the map: registers the screens that stand ready, waits until the player has agreed to the terms, and then
/// wakes everything below <see cref="ControllersRoot"/>. The first time this leads straight into a level, later to the map.
/// </summary>
public sealed class ControllersLoader : Component
{
    private const float SecondLook = 5, LevelLoading = 1;

    /// <summary>The map is drawn, or the question for consent.</summary>
    internal static bool IsReady { get; private set; }

    public SceneObject? ControllersRoot, StackController, rootCanvas;

    protected override void OnStart()
    {
        ReadSocialSwitch();
        StartRoutine(CheckForSceneLoaded());
    }

    internal static void ReadSocialSwitch() => Constants.isFacebookAvaiable = Settings.GetInt(DataBaseManager.SocialSwitch, 1) != 0;

    public void SetupStackManager()
    {
        if (PlacedScreens.TableOf(StackController) is { } table && (table[1] is not { } map || map.screenObject == null)) table[1] = new PrespawedScreen(Object);
        PlacedScreens.Register(rootCanvas, StackController, Object, false);
        if (rootCanvas != null) Destroy(rootCanvas);
    }

    public void EnableControllers()
    {
        GDPRController.GetGDPR_Data();
        if (ControllersRoot != null) ControllersRoot.SetActive(true);
        StackManager.instance.PushScreen(Object);
    }

    public void AfterEnableControllers()
    {
        EpisodeScreen.instance!.isGameLoaded = true;
        AdvertIdController.Instance.GetAdIdFunction();
        EpisodeScreen.instance!.AfterInit();
        ErasureRequest.Instance.Watch();
    }

    /// <summary>The player has just agreed.</summary>
    public void EnableControllersFirstTime() => StartRoutine(CheckForSceneLoaded1());

    /// <summary>Opens the current level without its window.</summary>
    public void StartGame(int level)
    {
        StackManager.instance.DisableEpisodeScreen();
        StackManager.instance.isFromGDPRScreen = true;
        GameUIController.instance.ShowLoadingScreen(LevelLoading, false);
        BoostScreen.OpenLevel([], []);
    }

    private IEnumerator<Wait> CheckForSceneLoaded()
    {
        SetupStackManager();
        if (!GDPRController.AreTermsAccepted && !GameStart.SkipsConsent)
        {
            while (!EpisodeScreen.instance!.AsksForConsent) yield return Wait.Frame;
            yield return StartRoutine(TellOnceDrawn());
            yield break;
        }

        EnableControllers();
        AfterEnableControllers();
        if (!GameStart.IsLevelWanted)
        {
            while (EpisodeScrollManager.Instance == null) yield return Wait.Frame;
            yield return Wait.Frame;
            yield return StartRoutine(TellOnceDrawn());
            yield break;
        }

        while (UserProfile.LastUnlokedLevel == 0) yield return Wait.Frame;
        GameStart.IsLevelWanted = false;
        StartGame(UserProfile.CurrentLevel);
    }

    /// <summary>A slow machine needs a while for all the pictures that are there now.</summary>
    private static IEnumerator<Wait> TellOnceDrawn()
    {
        for (var made = Stage.Current.Frame; Stage.Current.View.LastCompleteFrame <= made;) yield return Wait.Frame;
        IsReady = true;
    }

    private IEnumerator<Wait> CheckForSceneLoaded1()
    {
        // It fades in over the question, and the road stays out of sight until the level comes.
        GameUIController.instance.ShowLoadingScreen(SecondLook, FadeinLoading: true);
        yield return Wait.Seconds(LoadingOverlay.Appear);
        EpisodeScreen.instance!.CloseConsent();
        EnableControllers();
        // The profile reads its files in the first frames of its life.
        while (UserProfile.LastUnlokedLevel == 0) yield return Wait.Frame;
        StartGame(UserProfile.CurrentLevel);
        Templates.Load("Map/RoadAhead")!.Spawn();
        CallLater(nameof(AfterEnableControllers), SecondLook);
        EpisodeScreen.instance!.AfterInit();
    }
}
