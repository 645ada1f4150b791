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

    public SceneObject? ControllersRoot, StackController, RootCanvas;

    protected override void OnStart()
    {
        StartRoutine(Begin());
    }

    public void RegisterScreens()
    {
        if (PlacedScreens.StackOf(StackController) is { } stack && stack.FindReady(ScreenNames.Map) is null) stack.AddReady(new PreloadedScreen(Object));
        PlacedScreens.Register(RootCanvas, StackController, Object, false);
        if (RootCanvas != null) Destroy(RootCanvas);
    }

    public void EnableControllers()
    {
        ConsentController.LoadConsent();
        if (ControllersRoot != null) ControllersRoot.SetActive(true);
        ScreenStack.Instance.PushScreen(Object);
    }

    public void FinishStart()
    {
        MapScreen.Instance!.NoteGameLoaded();
        AdvertIdController.Instance.FetchAdvertisingId();
        MapScreen.Instance!.AfterInit();
        ErasureRequest.Instance.Watch();
    }

    /// <summary>The player has just agreed.</summary>
    public void OnConsentGiven() => StartRoutine(BeginAfterConsent());

    /// <summary>Opens the current level without its window.</summary>
    public void StartLevel()
    {
        ScreenStack.Instance.HideMap();
        GameUIController.Instance.ShowLoadingScreen(LevelLoading, false);
        BoostScreen.OpenLevelWithoutTip();
    }

    private IEnumerator<Wait> Begin()
    {
        RegisterScreens();
        if (!ConsentController.AreTermsAccepted && !GameStart.SkipsConsent)
        {
            while (!MapScreen.Instance!.AsksForConsent) yield return Wait.Frame;
            yield return StartRoutine(TellOnceDrawn());
            yield break;
        }

        EnableControllers();
        FinishStart();
        if (!GameStart.IsLevelWanted)
        {
            while (MapRoad.Instance == null) yield return Wait.Frame;
            yield return Wait.Frame;
            yield return StartRoutine(TellOnceDrawn());
            yield break;
        }

        while (UserProfile.LastUnlockedLevel == 0) yield return Wait.Frame;
        GameStart.IsLevelWanted = false;
        StartLevel();
    }

    /// <summary>A slow machine needs a while for all the pictures that are there now.</summary>
    private static IEnumerator<Wait> TellOnceDrawn()
    {
        for (var made = Stage.Current.Frame; Stage.Current.View.LastCompleteFrame <= made;) yield return Wait.Frame;
        IsReady = true;
    }

    private IEnumerator<Wait> BeginAfterConsent()
    {
        // It fades in over the question, and the road stays out of sight until the level comes.
        GameUIController.Instance.ShowLoadingScreen(SecondLook, fadesIn: true);
        yield return Wait.Seconds(LoadingOverlay.Appear);
        MapScreen.Instance!.CloseConsent();
        EnableControllers();
        // The profile reads its files in the first frames of its life.
        while (UserProfile.LastUnlockedLevel == 0) yield return Wait.Frame;
        StartLevel();
        Templates.Load("Map/RoadAhead")!.Spawn();
        CallLater(nameof(FinishStart), SecondLook);
        MapScreen.Instance!.AfterInit();
    }
}
