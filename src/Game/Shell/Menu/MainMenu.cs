using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The main menu, for an edition of the game that begins with it and not on the map (scene "MenuFirst").
/// <see cref="MainMenuLoader"/> presses Play by itself, so a player who has agreed to the terms only passes by: into
/// the first level, later to the map.
/// </summary>
public sealed partial class MainMenu : Component, IBackKeyHandler
{
    /// <summary>Parts of the template: the question whether the player agrees to the terms, and the buttons.</summary>
    private const string Consent = "GDPR-Confirmation",
        Content = "MainMenu-Content";

    /// <summary>Seconds for which Play waits for the game's controllers.</summary>
    private const float GameTimeout = 7;

    /// <summary>Seconds after which everybody else stops waiting for them, too.</summary>
    private const float ForcedAfter = 10;

    /// <summary>Places of the buttons, from the upper edge.</summary>
    private const float WideHeight = -630,
        UprightHeight = -750;

    /// <summary>The game's controllers are awake, or have taken too long.</summary>
    public static bool IsGameLoaded { get; private set; }

    /// <summary>
    /// Play has been pressed since the program began. Until then the menu opens the input when no bonus is due.
    /// </summary>
    private static bool isPlayButtonPressed;

    public SceneObject? FacebookConnectButton,
        PlayButton,
        LoadingScreen;

    [Names(NameOf.Sound)]
    public string PlayButtonTapSound = "",
        LogoSound = "";

    /// <summary>The menu is in the stack of screens, or about to be.</summary>
    private bool hasStarted;

    /// <summary>Play was pressed: nothing may open over the menu any more.</summary>
    private bool isLeaving;

    private bool wasPaused;

    /// <summary>The menu has been shown before, and does not come in anew.</summary>
    private bool comesAgain;

    private static ScreenStack Stack => ScreenStack.Instance;

    private bool IsOnTop => Stack.PeekScreen() == Object;

    protected override void OnEnable()
    {
        Object.ShowPart("SoundReplace", GameEditor.IsMakingLevels);
        if (GameEditor.IsMakingLevels)
            return;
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

        if (OrientationDetector.IsLandscape)
            Place(new Vector2(0, WideHeight));
        while (!IsGameLoaded)
            yield return Wait.Frame;
        CallLater(nameof(StartListening), 0.1f);
    }

    public void StartListening()
    {
        if (comesAgain && hasStarted && Object.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("idle");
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
        while (!IsGameLoaded)
            yield return Wait.Frame;
        var theme = UserProfile.CurrentSeason;
        if (UserProfile.AreSeasonsOn && !theme.Contains("Halloween") && !theme.Contains("Easter"))
            CallLater(nameof(EnableParticles), 3);
        hasStarted = true;
        CallLater(nameof(PushOnStack), 0.05f);
    }

    public void PushOnStack()
    {
        if (ScreenStack.HasInstance)
            Stack.PushScreen(Object);
        else
            Log.Info("The screen stack is not there yet");
        CallLater(nameof(OfferMegaBonus), 0.2f);
        InputController.Instance.DisableInputFor(2.6f);
        OrientationDetector.Instance.UnlockOrientation(true);
    }

    /// <summary>Gives the game the device's language, if it knows that one.</summary>
    public void UseDeviceLanguage()
    {
        if (LocaleManager.Instance.DeviceLocale is { } locale)
            LocaleManager.Instance.ChangeLocale(locale);
    }

    /// <summary>
    /// Lets something fall in the background: rose petals around Valentine's day, or else what the menu always has.
    /// </summary>
    public void EnableParticles()
    {
        var hasPetals =
            UserProfile.CurrentSeason.Contains("Valentine") && Object.Find("heaven particle/rose patels") != null;
        if (hasPetals)
            Object.ShowPart("heaven particle/rose patels", true);
        else
            Object.ShowPart("heaven particle", false);
        Object.ShowPart("main_menu_particles", !hasPetals);
    }

    /// <summary>The question for the terms wants an answer.</summary>
    public bool OnBackButton() => Object.Find(Consent) is not { ActiveInTree: true };

    // ---- Play ----

    public void EnablePlayButton()
    {
        if (PlayButton != null)
            PlayButton.SetActive(true);
    }

    public void OnPlayButtonPressed()
    {
        if (!InputController.IsInputEnabled || isLeaving)
            return;
        InputController.Instance.DisableInputFor(2);
        StartRoutine(nameof(LeaveMenu));
    }

    public IEnumerator<Wait> LeaveMenu()
    {
        isPlayButtonPressed = true;
        if (!IsGameLoaded)
        {
            if (LoadingScreen != null)
                LoadingScreen.SetActive(true);
            CallLater(nameof(StopWaitingForGame), ForcedAfter);
            for (var end = Clock.Real + GameTimeout; !IsGameLoaded && Clock.Real < end;)
                yield return Wait.Frame;
        }

        isLeaving = true;
        InputController.Instance.DisableInputFor(GameTimeout);
        yield return Wait.Seconds(0.5f);
        if (LoadingScreen != null)
            LoadingScreen.SetActive(false);
        // The menu leaves by itself, and is not hidden by what opens.
        if (IsOnTop)
            Stack.PopScreen();
        var isNewPlayer = UserProfile.LastUnlockedLevel == 1 && Settings.GetInt(Introduction.FirstPlay) == 0;
        // Those who make levels choose one on the map: there may be no first one yet.
        if (isNewPlayer && !GameEditor.IsMakingLevels)
            OpenFirstLevel();
        else
            OpenMap();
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
        if (MapController.Instance != null)
            MapController.Instance.State.ShowNewestEpisode();
        Stack.OpenScreen(ScreenNames.Map, requiresLoading: true, 2);
    }

    /// <summary>Called by the loader when the controllers are awake, and at last by the menu itself.</summary>
    public void StopWaitingForGame() => IsGameLoaded = true;

    /// <summary>
    /// Opens the first level from the menu. Map and boost window lie below it, as if the player had come from there.
    /// </summary>
    public void PlayFirstLaunch()
    {
        foreach (var name in (string[])[ScreenNames.Map, ScreenNames.BoostScreen])
            if (Stack.FindReady(name) is { Screen: { } screen })
                Stack.PushScreen(screen);
        BoostScreen.OpenLevel([], []);
        Object.SetActive(false);
    }
}
