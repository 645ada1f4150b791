using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The menu's buttons, and windows that may open over it.</summary>
public sealed partial class MainMenu
{
    private const float PressPause = 0.5f, StepDelay = 0.4f, BonusDelay = 1;

    private void Press(Button button, string step)
    {
        if (WindowTaps.TryTap(button, PressPause)) CallLater(step, StepDelay);
    }

    // ---- Consent ----

    public void OnConsentAgreeButtonPressed(Button clickedButton)
    {
        if (InputController.IsInputEnabled) ConsentController.AcceptTerms();
        Press(clickedButton, nameof(AgreeToTerms));
    }

    public void AgreeToTerms()
    {
        Settings.SetInt(MapScreen.HasConsentKey, 0);
        Settings.Save();
        Object.ShowPart(Consent, false);
        if (Object.Get<MainMenuLoader>() is { } loader) loader.StartRoutine(nameof(MainMenuLoader.BeginAfterConsent));
    }

    public void OnPrivacyPolicyButtonPressed(Button clickedButton) => Press(clickedButton, nameof(OpenPrivacyPolicy));

    public void OpenPrivacyPolicy() => PolicyPage.Open("privacy");

    public void OnTermsOfServiceButtonPressed(Button clickedButton) => Press(clickedButton, nameof(OpenTermsOfService));

    public void OpenTermsOfService() => PolicyPage.Open("terms");

    // ---- Friends ----

    public void OnConnectButtonPressed(Button clickedButton) => Press(clickedButton, nameof(Connect));

    public void Connect()
    {
        if (!Internet.IsReachable || !FacebookManager.Instance.IsLoggedIn()) LoginGate.AskToLogIn();
    }

    /// <summary>Greets a player who has just logged in. The coins for that are granted elsewhere.</summary>
    public void ShowLoginSuccess() => Object.Parent!.ShowPart("GoogleLoginSuccessful", true);

    private void OnSocialChanged(bool status) => CallLater(nameof(UpdateConnectButton), 0);

    protected override void OnPause(bool paused)
    {
        if (wasPaused && !paused) UpdateConnectButton();
        wasPaused = paused;
    }

    /// <summary>The buttons move up when there is one more below them.</summary>
    public void UpdateConnectButton()
    {
        if (!Constants.IsFacebookAvailable)
        {
            ShowConnect(false);
            return;
        }

        Object.ShowPart(Content + "/btn-play", true);
        var isWide = OrientationDetector.IsLandscape;
        if (!Internet.IsReachable)
        {
            Place(isWide ? new Vector2(50, -630) : new Vector2(20, -750));
            return;
        }

        var isMember = FacebookManager.Instance.IsLoggedIn();
        ShowConnect(!isMember);
        Place(new Vector2(0, (isWide ? -630 : -750) - (isMember ? 50 : 0)));
    }

    private void ShowConnect(bool shown)
    {
        if (FacebookConnectButton != null) FacebookConnectButton.SetActive(shown);
    }

    private void Place(Vector2 place)
    {
        if (Object.Find(Content) is { } content) content.AnchoredPosition = place;
    }

    // ---- Windows over the menu ----

    public void OfferMegaBonus()
    {
        if (!GameEditor.IsMakingLevels) OnDailyBonusDue(MegaBonusManager.Instance.IsDailyCardWaiting);
    }

    public void OnDailyBonusDue(bool isActive)
    {
        if (isActive && IsOnTop) CallLater(nameof(OpenDailyBonus), BonusDelay);
        else if (!isPlayButtonPressed) InputController.Instance.EnableInput();
    }

    public void OpenDailyBonus() => OpenIfWaiting("DailyRewards");

    public void OpenFacebookLogin() => OpenIfWaiting("FacebookLogin");

    private void OpenIfWaiting(string window)
    {
        if (IsOnTop && !isLeaving) Stack.OpenScreen(window);
        InputController.Instance.EnableInput();
    }

    public void OpenDailyRewards() => Stack.OpenScreen("DailyRewards");

    public void OpenOtherGames() => Stack.OpenScreen("TryOtherGameScreen");

    public void ShowTournamentStartScreen() => OpenAtHome("TournamentStartScreen");

    public void ShowTournamentCloseScreen() => OpenAtHome("TournamentClosedScreen");

    private static void OpenAtHome(string window)
    {
        if (Stack.PeekScreenName() is "MainMenu" or ScreenNames.Map) Stack.OpenScreen(window);
    }

    public void ShowTournamentCompleteScreen()
    {
        if (!LeagueManager.IsPrizeTaken) Stack.OpenScreen("League_Winner_Rewards");
    }

    public void OnSoundReplaceButtonPressed()
    {
        if (!InputController.IsInputEnabled) return;
        InputController.Instance.DisableInputFor(PressPause);
        Stack.OpenScreen("AudioReplacer");
    }

    /// <summary>Asks a new player for the language.</summary>
    /// <param name="code">The one that suits the player beside English, such as "DE".</param>
    public IEnumerator<Wait> AskForLanguage(string code)
    {
        yield return Wait.Seconds(0.3f);
        if (IsOnTop && !isLeaving) OfferLanguage(code);
    }

    internal static void OfferLanguage(string code)
    {
        if (Stack.OpenScreen("languageSelection_new") is not { } window) return;
        var choice = window.Require<LanguageOffer>();
        (choice.DefaultLanguageCode, choice.SuggestedLanguageCode) = ("EN", code);
    }

    /// <summary>A special sweet can be set off by a tap.</summary>
    public void OnTapPowerButtonPressed(TextView text)
    {
        var isOn = Settings.GetInt(PowerUse.TapToFireKey) == 0;
        Settings.SetInt(PowerUse.TapToFireKey, isOn ? 1 : 0);
        text.Text = isOn ? "True" : "False";
    }
}
