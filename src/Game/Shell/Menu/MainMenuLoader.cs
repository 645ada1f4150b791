using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins the game with the main menu: wakes the game's controllers once the player has agreed to the terms, and then
/// presses Play.
/// </summary>
public sealed class MainMenuLoader : Component
{
    /// <summary>Seconds that pass before the controllers wake, and again before they are used.</summary>
    private const float WakeDelay = 0.1f;

    /// <summary>Seconds that the controllers need until the game can be played.</summary>
    private const float LoadTime = 2;

    [Names(NameOf.Sound)]
    public string LogoSound = "";

    /// <summary>Holds the game's controllers, which sleep until the player has agreed.</summary>
    public SceneObject? ControllersRoot;

    /// <summary>The object with the stack of screens.</summary>
    public SceneObject? StackController;

    private MenuPlay Play => Object.Require<MenuPlay>();

    protected override void OnStart()
    {
        Play.EnablePlayButton();
        PlayLogoSound();
        RegisterScreens(Stage.Current.Find("Canvas"));
        SkipMenu();
        // Other players have to agree first. The button for that calls BeginAfterConsent.
        if (HasConsent)
            StartRoutine(Begin());
    }

    private IEnumerator<Wait> Begin()
    {
        StartRoutine(EnableControllers());
        yield return Wait.Seconds(LoadTime);
        Play.StopWaitingForGame();
        GameUIController.Instance.ActivateParticleSpawner();
    }

    /// <summary>The player has just agreed.</summary>
    public IEnumerator<Wait> BeginAfterConsent()
    {
        StartRoutine(EnableControllers());
        Play.StopWaitingForGame();
        yield return Wait.Seconds(LoadTime);
        GameUIController.Instance.ActivateParticleSpawner();
        // The menu has shut the input while it came in.
        InputController.Instance.EnableInput();
        Play.OnPlayButtonPressed();
    }

    private static bool HasConsent => ConsentController.HasAnswered || GameStart.SkipsConsent;

    /// <summary>
    /// Tells the stack which screens stand ready: those on the canvas, or in the object that held them.
    /// </summary>
    public void RegisterScreens(SceneObject? canvas)
    {
        if (canvas == null)
            return;
        PlacedScreens.Register(canvas, StackController, Object);
        PlacedScreens.Register(canvas.Find("rootCanvas"), StackController, Object);
    }

    /// <summary>
    /// Presses Play for the player. Those who make levels stay: they have something to do in the menu.
    /// </summary>
    public void SkipMenu()
    {
        if (HasConsent && !GameEditor.IsMakingLevels)
            Play.OnPlayButtonPressed();
    }

    /// <summary>Wakes the game's controllers, and begins what has waited for them.</summary>
    public IEnumerator<Wait> EnableControllers()
    {
        yield return Wait.Seconds(WakeDelay);
        if (ControllersRoot != null)
            ControllersRoot.SetActive(true);
        // The map still sleeps. When it is shown, it asks whether the game is loaded.
        if (ScreenStack.Instance.Ready.Find(ScreenNames.Map)?.Screen is { } map)
            map.Require<MapScreen>().NoteGameLoaded();
        yield return Wait.Seconds(WakeDelay);
        AdvertIdController.Instance.FetchAdvertisingId();
        ScreenStack.Instance.PushScreen(Object);
    }

    public void PlayLogoSound() => Object.PlaySound(LogoSound);
}
