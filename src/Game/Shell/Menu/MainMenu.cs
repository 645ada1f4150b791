using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The main menu, for a build that begins with it and not on the map. Its loader presses Play by itself, so a player who has agreed
/// to the terms only passes by: into the first level, later to the map.
/// </summary>
public sealed partial class MainMenu : Component, IBackKeyHandler
{
    private const string Consent = "GDPR-Confirmation", Content = "MainMenu-Content";
    private const float GameTimeout = 7, ForcedAfter = 10;

    /// <summary>The game's controllers are awake.</summary>
    public static bool IsGameLoaded { get; private set; }

    private static bool isPlayButtonPressed;

    public SceneObject? FacebookConnectButton, PlayButton, LoadingScreen;

    [Names(NameOf.Sound)]
    public string PlayButtonTapSound = "", LogoSound = "";

    private bool hasStarted, isLeaving, wasPaused;

    /// <summary>The menu has been there before.</summary>
    private bool comesAgain;

    private static ScreenStack Stack => ScreenStack.Instance;

    private bool IsOnTop => Stack.PeekScreen() == Object;

    protected override void OnEnable()
    {
        Object.ShowPart("SoundReplace", GameEditor.IsMakingLevels);
        if (GameEditor.IsMakingLevels) return;
        isLeaving = false;
        StartRoutine(nameof(PrepareMenu));
    }

    protected override void OnDisable()
    {
        FacebookManager.OnInitCompleted -= OnSocialChanged;
        FacebookManager.OnLoginCompleted -= OnSocialChanged;
        MegaBonusManager.OnDailyCardDue -= OnDailyBonusDue;
    }

    public IEnumerator<Wait> PrepareMenu()
    {
        UseDeviceLanguage();
        if (!ConsentController.AreTermsAccepted && !GameStart.SkipsConsent)
        {
            Object.ShowPart(Consent, true);
            Settings.SetInt(MapScreen.HasConsentKey, 0);
        }

        if (OrientationDetector.IsLandscape) Place(new Vector2(0, -630));
        while (!IsGameLoaded) yield return Wait.Frame;
        CallLater(nameof(StartListening), 0.1f);
    }

    public void StartListening()
    {
        if (comesAgain && hasStarted && Object.Get<StateAnimator>() is { } animator) animator.SetTrigger("idle");
        comesAgain = true;
        FacebookManager.OnInitCompleted += OnSocialChanged;
        FacebookManager.OnLoginCompleted += OnSocialChanged;
        MegaBonusManager.OnDailyCardDue += OnDailyBonusDue;
        CallLater(nameof(UpdateConnectButton), 0.1f);
        InputController.Instance.DisableInputFor(1.5f);
    }

    protected override void OnStart() => StartRoutine(nameof(Start));

    public IEnumerator<Wait> Start()
    {
        while (!IsGameLoaded) yield return Wait.Frame;
        if (UserProfile.IsThemeAvailable && !UserProfile.CurrentTheme.Contains("Halloween") && !UserProfile.CurrentTheme.Contains("Easter"))
            CallLater(nameof(EnableParticles), 3);
        hasStarted = true;
        CallLater(nameof(PushOnStack), 0.05f);
    }

    public void PushOnStack()
    {
        if (ScreenStack.HasInstance) Stack.PushScreen(Object);
        else Log.Info("The screen stack is not there yet");
        CallLater(nameof(OfferMegaBonus), 0.2f);
        InputController.Instance.DisableInputFor(2.6f);
        OrientationDetector.Instance.UnlockOrientation(true);
    }

    /// <summary>For a new player the game is in the device's language, if it knows that one.</summary>
    public void UseDeviceLanguage()
    {
        if (LocaleManager.Instance.OfDevice is { } locale) LocaleManager.Instance.ChangeLocale(locale);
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
        if (PlayButton != null) PlayButton.SetActive(true);
    }

    public void OnPlayButtonPressed()
    {
        if (!InputController.IsInputEnabled || isLeaving) return;
        InputController.Instance.DisableInputFor(2);
        StartRoutine(nameof(LeaveMenu));
    }

    public IEnumerator<Wait> LeaveMenu()
    {
        isPlayButtonPressed = true;
        if (!IsGameLoaded)
        {
            if (LoadingScreen != null) LoadingScreen.SetActive(true);
            CallLater(nameof(StopWaitingForGame), ForcedAfter);
            for (var end = Clock.Real + GameTimeout; !IsGameLoaded && Clock.Real < end;) yield return Wait.Frame;
        }

        isLeaving = true;
        InputController.Instance.DisableInputFor(GameTimeout);
        yield return Wait.Seconds(0.5f);
        if (LoadingScreen != null) LoadingScreen.SetActive(false);
        // The menu leaves by itself, and is not hidden by what opens.
        if (IsOnTop) Stack.PopScreen();
        // Those who make levels choose one on the map: there may be no first one yet.
        if (UserProfile.LastUnlockedLevel == 1 && Settings.GetInt(Introduction.FirstPlay) == 0 && !GameEditor.IsMakingLevels) OpenFirstLevel();
        else OpenMap();
        Object.PlayClosing();
    }

    private static void OpenFirstLevel()
    {
        Settings.SetInt(Introduction.FirstPlay, 1);
        BoostScreen.OpenLevel([], []);
        Settings.SetInt(GameStart.PlayedKey, 0);
    }

    private static void OpenMap()
    {
        Settings.SetInt(GameStart.PlayedKey, 1);
        if (MapController.Instance != null) MapController.Instance.State.ShowNewestEpisode();
        Stack.OpenScreen(ScreenNames.Map, requiresLoading: true, 2);
    }

    /// <summary>The game's controllers are awake, or have taken too long.</summary>
    public void StopWaitingForGame() => IsGameLoaded = true;

    /// <summary>Straight into the level, with the map and its window below.</summary>
    public void PlayFirstLaunch()
    {
        foreach (var name in (string[])[ScreenNames.Map, ScreenNames.BoostScreen])
            if (Stack.FindReady(name) is { Screen: { } screen }) Stack.PushScreen(screen);
        BoostScreen.OpenLevel([], []);
        Object.SetActive(false);
    }
}
