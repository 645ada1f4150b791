using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Begins the game with the main menu: wakes the controllers once the player has agreed, and then presses Play.</summary>
public sealed class MainMenuLoader : Component
{
    private const float WakeDelay = 0.1f, LoadTime = 2;

    [Names(NameOf.Sound)]
    public string LogoSound = "";

    public SceneObject? ControllersRoot, StackController;

    private MainScene Menu => Object.Require<MainScene>();

    protected override void OnStart()
    {
        ControllersLoader.ReadSocialSwitch();
        Menu.EnablePlayButton();
        PlayLogoSound();
        StartRoutine(CheckForSceneLoaded());
    }

    /// <summary>Later launches pass the menu without a press.</summary>
    private IEnumerator<Wait> CheckForSceneLoaded()
    {
        SetupStackManager(Stage.Current.Find("Canvas"));
        if (!HasConsent) yield break;
        StartRoutine(EnableControllers());
        yield return Wait.Seconds(LoadTime);
        MainScene.isGameLoaded = true;
        GameUIController.instance.ActivateParticleSpawner();
    }

    /// <summary>The player has just agreed.</summary>
    public IEnumerator<Wait> CheckForSceneLoaded1()
    {
        StartRoutine(EnableControllers());
        MainScene.isGameLoaded = true;
        yield return Wait.Seconds(LoadTime);
        GameUIController.instance.ActivateParticleSpawner();
        // The menu has shut the input while it came in.
        InputController.instance.EnableInput();
        Menu.OnPlayButtonPressed();
    }

    private static bool HasConsent => GDPRController.AreTermsAccepted || GameStart.SkipsConsent;

    public void SetupStackManager(SceneObject? canvas)
    {
        if (canvas == null) return;
        PlacedScreens.Register(canvas, StackController, Object, true);
        PlacedScreens.Register(canvas.Find("rootCanvas"), StackController, Object, true);
        DisableMainMenuAndEnableEpisode();
    }

    /// <summary>Those who make levels have something to do in the menu.</summary>
    public void DisableMainMenuAndEnableEpisode()
    {
        if (HasConsent && !GameEditor.withCreator) Menu.OnPlayButtonPressed();
    }

    public IEnumerator<Wait> EnableControllers()
    {
        yield return Wait.Seconds(WakeDelay);
        if (ControllersRoot != null) ControllersRoot.SetActive(true);
        // The map asks for it when it is shown; it sleeps until then.
        if (StackManager.instance.prespawedScreens[1]?.screenObject is { } map) map.Require<EpisodeScreen>().isGameLoaded = true;
        yield return Wait.Seconds(WakeDelay);
        AdvertIdController.Instance.GetAdIdFunction();
        StackManager.instance.PushScreen(Object);
    }

    public void PlayLogoSound() => Object.audio_playOneShot(LogoSound);
}
