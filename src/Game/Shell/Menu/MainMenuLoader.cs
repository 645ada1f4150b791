using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Begins the game with the main menu: wakes the controllers once the player has agreed, and then presses Play.</summary>
public sealed class MainMenuLoader : Component
{
    private const float WakeDelay = 0.1f, LoadTime = 2;

    [Names(NameOf.Sound)]
    public string LogoSound = "";

    public SceneObject? ControllersRoot, StackController;

    private MainMenu Menu => Object.Require<MainMenu>();

    protected override void OnStart()
    {
        Menu.EnablePlayButton();
        PlayLogoSound();
        StartRoutine(Begin());
    }

    /// <summary>Later launches pass the menu without a press.</summary>
    private IEnumerator<Wait> Begin()
    {
        RegisterScreens(Stage.Current.Find("Canvas"));
        if (!HasConsent) yield break;
        StartRoutine(EnableControllers());
        yield return Wait.Seconds(LoadTime);
        Menu.StopWaitingForGame();
        GameUIController.Instance.ActivateParticleSpawner();
    }

    /// <summary>The player has just agreed.</summary>
    public IEnumerator<Wait> BeginAfterConsent()
    {
        StartRoutine(EnableControllers());
        Menu.StopWaitingForGame();
        yield return Wait.Seconds(LoadTime);
        GameUIController.Instance.ActivateParticleSpawner();
        // The menu has shut the input while it came in.
        InputController.Instance.EnableInput();
        Menu.OnPlayButtonPressed();
    }

    private static bool HasConsent => ConsentController.AreTermsAccepted || GameStart.SkipsConsent;

    public void RegisterScreens(SceneObject? canvas)
    {
        if (canvas == null) return;
        PlacedScreens.Register(canvas, StackController, Object, true);
        PlacedScreens.Register(canvas.Find("rootCanvas"), StackController, Object, true);
        SkipMenu();
    }

    /// <summary>Those who make levels have something to do in the menu.</summary>
    public void SkipMenu()
    {
        if (HasConsent && !GameEditor.IsMakingLevels) Menu.OnPlayButtonPressed();
    }

    public IEnumerator<Wait> EnableControllers()
    {
        yield return Wait.Seconds(WakeDelay);
        if (ControllersRoot != null) ControllersRoot.SetActive(true);
        // The map asks for it when it is shown; it sleeps until then.
        if (ScreenStack.Instance.FindReady(ScreenNames.Map)?.Screen is { } map) map.Require<MapScreen>().NoteGameLoaded();
        yield return Wait.Seconds(WakeDelay);
        AdvertIdController.Instance.FetchAdvertisingId();
        ScreenStack.Instance.PushScreen(Object);
    }

    public void PlayLogoSound() => Object.PlaySound(LogoSound);
}
