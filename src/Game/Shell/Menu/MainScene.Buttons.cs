/*
 * Handles taps on the main menu's buttons, places those buttons, and opens windows over the menu.
 * A tap goes through Press, which schedules the matching step by name after a short delay.
 * HandleConnectBtn recomputes the layout from the current login and connection state, and runs on
 * account events and on return from a pause. Windows that open after a delay check the screen
 * stack and PlayButtonPressed first, since the player may have moved on by then.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The menu's buttons, and windows that may open over it.</summary>
public sealed partial class MainScene
{
    private const float PressPause = 0.5f, StepDelay = 0.4f, BonusDelay = 1;

    /// <summary>
    /// The step is a method name that CallLater looks up on this component, so callers pass nameof.
    /// If TryTap refuses the tap, nothing is scheduled.
    /// </summary>
    private void Press(Button button, string step)
    {
        if (this.TryTap(button, GameUIController.ButtonTypes.blue_button_type_fconnect, PressPause)) CallLater(step, StepDelay);
    }

    // ---- Consent ----

    public void OnConsentAgreeButtonPressed(Button clickedButton)
    {
        // Acceptance is recorded at the tap itself, before the delayed step, but not while input
        // is off.
        if (InputController.canInput) GDPRController.AreTermsAccepted = true;
        Press(clickedButton, nameof(OnConsentAgreeButton));
    }

    public void OnConsentAgreeButton()
    {
        Settings.SetInt(EpisodeScreen.HasConsentKey, 0);
        Settings.Save();
        Object.ShowPart(Consent, false);
        if (Object.Get<MainMenuLoader>() is { } loader) loader.StartRoutine(nameof(MainMenuLoader.CheckForSceneLoaded1));
    }

    public void OnPrivacyPolicyButtonPressed(Button clickedButton) => Press(clickedButton, nameof(OnPrivacyPolicyButton));

    public void OnPrivacyPolicyButton() => PolicyPage.Open("privacy");

    public void OnTermsOfServiceButtonPressed(Button clickedButton) => Press(clickedButton, nameof(OnTermsOfServiceButton));

    public void OnTermsOfServiceButton() => PolicyPage.Open("terms");

    // ---- Friends ----

    public void OnConnectButtonPressed(Button clickedButton) => Press(clickedButton, nameof(connectButtonTap));

    public void connectButtonTap()
    {
        // Login state is only asked for when there is internet; offline, the prompt opens
        // regardless.
        if (!Internet.IsReachable || !FacebookManager.instance.isUserLoggedIn()) LoginGate.AskToLogIn();
    }

    /// <summary>Greets a player who has just logged in. The coins for that are granted elsewhere.</summary>
    public void GoogleLogin() => Object.Parent!.ShowPart("GoogleLoginSuccessful", true);

    /// <summary>
    /// The status is ignored, because HandleConnectBtn reads the login state afresh.
    /// </summary>
    private void OnSocialChanged(bool status) => CallLater(nameof(HandleConnectBtn), 0);

    protected override void OnPause(bool paused)
    {
        // Acts only on the change from paused to running, as the player may have logged in or lost
        // the connection meanwhile.
        if (isPauseCalled && !paused) HandleConnectBtn();
        isPauseCalled = paused;
    }

    /// <summary>The buttons move up when there is one more below them.</summary>
    public void HandleConnectBtn()
    {
        DoEnablePlayButton = true;
        if (!Constants.isFacebookAvaiable)
        {
            ShowConnect(false);
            return;
        }

        Object.ShowPart(Content + "/btn-play", true);
        var isWide = OrientationDetector.IsLandscape;
        // Offline, the connect button stays shown or hidden as it was; only the position changes.
        if (!Internet.IsReachable)
        {
            Place(isWide ? new Vector2(50, -630) : new Vector2(20, -750));
            return;
        }

        var isMember = FacebookManager.instance.isUserLoggedIn();
        ShowConnect(!isMember);
        // A member has no connect button, so the rest sit 50 lower: -680 instead of -630 when
        // wide, -800 instead of -750 when upright.
        Place(new Vector2(0, (isWide ? -630 : -750) - (isMember ? 50 : 0)));
    }

    private void ShowConnect(bool shown)
    {
        if (btnFacebookConnect != null) btnFacebookConnect.SetActive(shown);
    }

    private void Place(Vector2 place)
    {
        if (Object.Find(Content) is { } content) content.AnchoredPosition = place;
    }

    // ---- Windows over the menu ----

    public void CheckForMegabonus()
    {
        if (!GameEditor.withCreator) dailyBonusActivated(MegaBonusManager.Instance.ShowDailyBonus);
    }

    public void dailyBonusActivated(bool isActive)
    {
        // On this path input isn't enabled here; OpenIfWaiting does that once BonusDelay has
        // passed.
        if (isActive && IsOnTop) CallLater(nameof(SpawnDailyBonus), BonusDelay);
        else if (!isPlayButtonPressed) InputController.instance.EnableInput();
    }

    public void SpawnDailyBonus() => OpenIfWaiting("DailyRewards");

    public void SpawnFacebookPopup() => OpenIfWaiting("FacebookLogin");

    private void OpenIfWaiting(string window)
    {
        if (IsOnTop && !PlayButtonPressed) Stack.SpawnUIScreen(window);
        // Runs even when no window opens, otherwise input could stay off.
        InputController.instance.EnableInput();
    }

    public void CallDailyRewardScreen() => Stack.SpawnUIScreen("DailyRewards");

    public void spawnOtherGamesPopup() => Stack.SpawnUIScreen("TryOtherGameScreen");

    public void ShowTournamentStartScreen() => OpenAtHome("TournamentStartScreen");

    public void ShowTournamentCloseScreen() => OpenAtHome("TournamentClosedScreen");

    private static void OpenAtHome(string window)
    {
        // With any other screen on top the request is dropped, not kept for later.
        if (Stack.PeekScreenName() is "MainMenu" or ScreenNames.EpisodeScreen) Stack.SpawnUIScreen(window);
    }

    public void ShowTournamentCompleteScreen()
    {
        if (!LeagueManager.IsPrizeTaken) Stack.SpawnUIScreen("League_Winner_Rewards");
    }

    public void OnSoundReplaceBtnPressed()
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(PressPause);
        Stack.SpawnUIScreen("AudioReplacer");
    }

    /// <summary>Asks a new player for the language.</summary>
    /// <param name="code">The one that suits the player beside English, such as "DE".</param>
    public IEnumerator<Wait> CallLanguagePopUp(string code)
    {
        yield return Wait.Seconds(0.3f);
        if (IsOnTop && !PlayButtonPressed) OfferLanguage(code);
    }

    internal static void OfferLanguage(string code)
    {
        if (Stack.SpawnUIScreen("languageSelection_new") is not { } window) return;
        var choice = window.Require<languageSelectionForLaunch>();
        (choice.DefaultLanguageCode, choice.SuggestedLanguageCode) = ("EN", code);
    }

    /// <summary>A special sweet can be set off by a tap.</summary>
    public void OnTapPowerButtonPressed(TextView text)
    {
        // Holds the new state, not the stored one: a stored 0 gives true, so 1 is saved and "True"
        // shown.
        var isOn = Settings.GetInt(PowerUse.TapToFireKey) == 0;
        Settings.SetInt(PowerUse.TapToFireKey, isOn ? 1 : 0);
        text.Text = isOn ? "True" : "False";
    }
}
