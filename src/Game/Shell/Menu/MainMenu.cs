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

    /// <summary>Parts of the template: what falls in the background, and the petals among it.</summary>
    private const string Particles = "main_menu_particles",
        HeavenParticles = "heaven particle",
        RosePetals = "heaven particle/rose patels";

    /// <summary>Places of the buttons, from the upper edge.</summary>
    private const float WideHeight = -630,
        UprightHeight = -750;

    /// <summary>Seconds after the game is loaded until the menu does each of these.</summary>
    private const float PushDelay = 0.05f,
        ListeningDelay = 0.1f,
        ParticlesDelay = 3;

    /// <summary>Seconds for which no tap acts while the menu comes in: each time, and longer at first.</summary>
    private const float ShutWhenShown = 1.5f,
        ShutAtFirst = 2.6f;

    [Names(NameOf.Sound)]
    public string PlayButtonTapSound = "",
        LogoSound = "";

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
        MegaBonusManager.OnDailyCardDue -= OnDailyCardDue;
    }

    // ---- Whenever the menu is shown ----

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
        CallLater(nameof(StartListening), ListeningDelay);
    }

    public void StartListening()
    {
        if (comesAgain && Object.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("idle");
        comesAgain = true;
        FacebookManager.OnInitCompleted += OnSocialChanged;
        FacebookManager.OnLoginCompleted += OnSocialChanged;
        MegaBonusManager.OnDailyCardDue += OnDailyCardDue;
        CallLater(nameof(UpdateConnectButton), 0.1f);
        InputController.Instance.DisableInputFor(ShutWhenShown);
    }

    /// <summary>Gives the game the device's language, if it knows that one.</summary>
    public void UseDeviceLanguage()
    {
        if (LocaleManager.Instance.DeviceLocale is { } locale)
            LocaleManager.Instance.ChangeLocale(locale);
    }

    // ---- Once ----

    protected override void OnStart() => StartRoutine(nameof(Start));

    public IEnumerator<Wait> Start()
    {
        while (!IsGameLoaded)
            yield return Wait.Frame;
        var season = UserProfile.CurrentSeason;
        var hasParticles = UserProfile.AreSeasonsOn && !season.Contains("Halloween") && !season.Contains("Easter");
        if (hasParticles)
            CallLater(nameof(EnableParticles), ParticlesDelay);
        CallLater(nameof(PushOnStack), PushDelay);
    }

    public void PushOnStack()
    {
        if (ScreenStack.HasInstance)
            Stack.PushScreen(Object);
        else
            Log.Info("The screen stack is not there yet");
        CallLater(nameof(OfferMegaBonus), 0.2f);
        InputController.Instance.DisableInputFor(ShutAtFirst);
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    /// <summary>
    /// Lets something fall in the background: rose petals around Valentine's day, or else what the menu always has.
    /// </summary>
    public void EnableParticles()
    {
        var hasPetals = UserProfile.CurrentSeason.Contains("Valentine") && Object.Find(RosePetals) != null;
        if (hasPetals)
            Object.ShowPart(RosePetals, true);
        else
            Object.ShowPart(HeavenParticles, false);
        Object.ShowPart(Particles, !hasPetals);
    }

    /// <summary>The question for the terms wants an answer.</summary>
    public bool OnBackButton() => Object.Find(Consent) is not { ActiveInTree: true };
}
