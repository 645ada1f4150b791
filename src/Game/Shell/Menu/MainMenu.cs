using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The main menu, for an edition of the game that begins with it and not on the map (scene "MenuFirst").
/// <see cref="MainMenuLoader"/> presses Play by itself, so a player who has agreed to the terms only passes by: into
/// the first level, later to the map.
/// </summary>
/// <remarks>
/// This component lets the menu come in. What its buttons do is in others on the same object: <see cref="MenuPlay"/>,
/// <see cref="MenuConsent"/>, <see cref="MenuConnectButton"/> and <see cref="MenuWindows"/>.
/// </remarks>
public sealed class MainMenu : Component, IBackKeyHandler
{
    /// <summary>
    /// Seconds from the end of loading until the menu is put on the stack of screens, and until its parts follow the
    /// player's account.
    /// </summary>
    private const float PushDelay = 0.05f,
        ListeningDelay = 0.1f;

    /// <summary>Seconds from the menu's place on the stack of screens until it looks for a daily bonus.</summary>
    private const float BonusDelay = 0.2f;

    /// <summary>Seconds for which no tap acts while the menu comes in: each time, and longer at first.</summary>
    private const float ShutWhenShown = 1.5f,
        ShutAtFirst = 2.6f;

    private bool hasBeenShown;

    // ---- Whenever the menu is shown ----

    protected override void OnEnable()
    {
        Object.ShowPart("SoundReplace", GameEditor.IsMakingLevels);
        if (!GameEditor.IsMakingLevels)
            StartRoutine(PrepareMenu());
    }

    private IEnumerator<Wait> PrepareMenu()
    {
        UseDeviceLanguage();
        Object.Require<MenuConsent>().AskIfNeeded();
        Object.Require<MenuConnectButton>().PlaceButtonsInWideWindow();
        while (!MenuPlay.IsGameLoaded)
            yield return Wait.Frame;
        CallLater(nameof(StartListening), ListeningDelay);
    }

    /// <summary>The menu has come in: its parts follow the player's account and the daily bonus from now on.</summary>
    public void StartListening()
    {
        if (hasBeenShown && Object.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("idle");
        hasBeenShown = true;
        Object.Require<MenuConnectButton>().FollowAccount();
        Object.Require<MenuWindows>().WaitForDailyBonus();
        InputController.Instance.DisableInputFor(ShutWhenShown);
    }

    /// <summary>Gives the game the device's language, if it knows that one.</summary>
    public void UseDeviceLanguage()
    {
        if (LocaleManager.Instance.Languages.OfDevice is { } locale)
            LocaleManager.Instance.ChangeLocale(locale);
    }

    // ---- Once ----

    protected override void OnStart() => StartRoutine(BeginOnceLoaded());

    private IEnumerator<Wait> BeginOnceLoaded()
    {
        while (!MenuPlay.IsGameLoaded)
            yield return Wait.Frame;
        CallLater(nameof(PushOnStack), PushDelay);
    }

    public void PushOnStack()
    {
        if (ScreenStack.HasInstance)
            ScreenStack.Instance.PushScreen(Object);
        else
            Log.Info("The screen stack is not there yet");
        CallLater(nameof(OfferDailyBonus), BonusDelay);
        InputController.Instance.DisableInputFor(ShutAtFirst);
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
    }

    public void OfferDailyBonus()
    {
        if (!GameEditor.IsMakingLevels)
            Object.Require<MenuWindows>().OpenBonusOrInput(DailyCard.Instance.IsWaiting);
    }

    // ---- The back key ----

    public bool OnCloseRequested() => !Object.Require<MenuConsent>().IsAsking;
}
