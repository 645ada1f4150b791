using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The main menu, for a build that begins with it and not on the map. Its loader presses Play by itself, so a player who has agreed
/// to the terms only passes by: into the first level, later to the map.
/// </summary>
public sealed partial class MainScene : Component, INavigationController
{
    private const string Consent = "GDPR-Confirmation", Content = "MainMenu-Content";
    private const float GameTimeout = 7, ForcedAfter = 10;

    /// <summary>The game's controllers are awake.</summary>
    public static bool isGameLoaded;

    public static bool isPlayButtonPressed;

    public SceneObject? btnFacebookConnect, btnPlay, loadingScreen;

    [Names(NameOf.Sound)]
    public string playButtonTapSound = "", LogoSound = "";

    public bool logoAnimationDone, PlayButtonPressed, isInternet = true, DoEnablePlayButton, isPauseCalled;

    /// <summary>How often the menu has come.</summary>
    public int enableCount;

    private static StackManager Stack => StackManager.instance;

    private bool IsOnTop => Stack.PeekScreen() == Object;

    protected override void OnEnable()
    {
        Object.ShowPart("SoundReplace", GameEditor.withCreator);
        if (GameEditor.withCreator) return;
        PlayButtonPressed = false;
        StartRoutine(nameof(InitEnableStuff));
    }

    protected override void OnDisable()
    {
        FacebookManager.OnInitCompleted -= OnSocialChanged;
        FacebookManager.OnLoginCompleted -= OnSocialChanged;
        MegaBonusManager.DailybonusActivated -= dailyBonusActivated;
    }

    public IEnumerator<Wait> InitEnableStuff()
    {
        CheckForLanguage();
        if (!GDPRController.AreTermsAccepted && !GameStart.SkipsConsent)
        {
            Object.ShowPart(Consent, true);
            Settings.SetInt(EpisodeScreen.HasConsentKey, 0);
            isInternet = false;
        }

        if (OrientationDetector.IsLandscape) Place(new Vector2(0, -630));
        while (!isGameLoaded) yield return Wait.Frame;
        CallLater(nameof(InitEnabledStuff), 0.1f);
    }

    public void InitEnabledStuff()
    {
        enableCount++;
        if (enableCount > 1 && logoAnimationDone && Object.Get<StateAnimator>() is { } animator) animator.SetTrigger("idle");
        FacebookManager.OnInitCompleted += OnSocialChanged;
        FacebookManager.OnLoginCompleted += OnSocialChanged;
        MegaBonusManager.DailybonusActivated += dailyBonusActivated;
        CallLater(nameof(HandleConnectBtn), 0.1f);
        InputController.instance.DisableInputForDelay(1.5f);
    }

    protected override void OnStart() => StartRoutine(nameof(Start));

    public IEnumerator<Wait> Start()
    {
        while (!isGameLoaded) yield return Wait.Frame;
        if (UserProfile.ThemeAvailble && !UserProfile.CurrentTheme.Contains("Halloween") && !UserProfile.CurrentTheme.Contains("Easter"))
            CallLater(nameof(EnableParticles), 3);
        logoAnimationDone = true;
        CallLater(nameof(InitStartStuff), 0.05f);
    }

    public void InitStartStuff()
    {
        if (StackManager.HasInstance) Stack.PushScreen(Object);
        else Log.Info("Stack Not Ready..");
        CallLater(nameof(CheckForMegabonus), 0.2f);
        InputController.instance.DisableInputForDelay(2.6f);
        OrientationDetector.instance.UnlockOrientation(true);
    }

    /// <summary>For a new player the game is in the device's language, if it knows that one.</summary>
    public void CheckForLanguage()
    {
        if (LocaleManager.instance.OfDevice is { } locale) LocaleManager.instance.ChangeLocale(locale, false);
    }

    /// <summary>What falls in the background belongs to the season.</summary>
    public void EnableParticles()
    {
        var hasPetals = UserProfile.CurrentTheme.Contains("Valentine") && Object.Find("heaven particle/rose patels") != null;
        if (hasPetals) Object.ShowPart("heaven particle/rose patels", true);
        else Object.ShowPart("heaven particle", false);
        Object.ShowPart("main_menu_particles", !hasPetals);
    }

    public bool OnBackButton() => Object.Find(Consent) is not { ActiveInTree: true };

    // ---- Play ----

    public void EnablePlayButton()
    {
        if (btnPlay != null) btnPlay.SetActive(true);
    }

    public void OnPlayButtonPressed()
    {
        if (!InputController.canInput || PlayButtonPressed) return;
        InputController.instance.DisableInputForDelay(2);
        StartRoutine(nameof(PlayButtonPressd));
    }

    public IEnumerator<Wait> PlayButtonPressd()
    {
        isPlayButtonPressed = true;
        if (!isGameLoaded)
        {
            if (loadingScreen != null) loadingScreen.SetActive(true);
            CallLater(nameof(CheckIfGameLoaded), ForcedAfter);
            for (var end = Clock.Real + GameTimeout; !isGameLoaded && Clock.Real < end;) yield return Wait.Frame;
        }

        PlayButtonPressed = true;
        InputController.instance.DisableInputForDelay(GameTimeout);
        yield return Wait.Seconds(0.5f);
        if (loadingScreen != null) loadingScreen.SetActive(false);
        // The menu leaves by itself, and is not hidden by what opens.
        if (IsOnTop) Stack.PopScreeen();
        // Those who make levels choose one on the map: there may be no first one yet.
        if (UserProfile.LastUnlokedLevel == 1 && Settings.GetInt(intro.FirstPlay) == 0 && !GameEditor.withCreator) OpenFirstLevel();
        else OpenMap();
        Object.OnWindowDepawned();
    }

    private static void OpenFirstLevel()
    {
        Settings.SetInt(intro.FirstPlay, 1);
        BoostScreen.OpenLevel([], []);
        Settings.SetInt(GameStart.PlayedKey, 0);
    }

    private static void OpenMap()
    {
        Settings.SetInt(GameStart.PlayedKey, 1);
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.EpisodeData._currentEpisodeNumber = 0;
        Stack.SpawnUIScreen(ScreenNames.EpisodeScreen, doRequireLoading: true, 2);
    }

    public void CheckIfGameLoaded() => isGameLoaded = true;

    /// <summary>Straight into the level, with the map and its window below.</summary>
    public void playFirstlaunch()
    {
        foreach (var name in (string[])[ScreenNames.EpisodeScreen, ScreenNames.BoostScreen])
            if (Array.Find(Stack.prespawedScreens, ready => ready?.screenName == name) is { screenObject: { } screen }) Stack.PushScreen(screen);
        BoostScreen.OpenLevel([], []);
        Object.SetActive(false);
    }
}
