using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the buttons of the menu do. Play is in MainMenu.Play.cs.</summary>
public sealed partial class MainMenu
{
    /// <summary>Seconds without another tap, and until the button does what it is for.</summary>
    private const float PressPause = 0.5f,
        ActionDelay = 0.4f;

    /// <param name="action">The method that does what the button is for.</param>
    private void Press(Button button, string action)
    {
        if (WindowTaps.TryTap(button, PressPause))
            CallLater(action, ActionDelay);
    }

    // ---- Consent ----

    public void OnConsentAgreeButtonPressed(Button clickedButton)
    {
        // At once: a player who closes the window now isn't asked again.
        if (InputController.IsInputEnabled)
            ConsentController.StoreTermsAccepted();
        Press(clickedButton, nameof(AgreeToTerms));
    }

    public void AgreeToTerms()
    {
        Settings.SetInt(MapScreen.HasConsentKey, 0);
        Settings.Save();
        Object.ShowPart(Consent, false);
        if (Object.Get<MainMenuLoader>() is { } loader)
            loader.StartRoutine(nameof(MainMenuLoader.BeginAfterConsent));
    }

    public void OnPrivacyPolicyButtonPressed(Button clickedButton) => Press(clickedButton, nameof(OpenPrivacyPolicy));

    public void OpenPrivacyPolicy() => PolicyPage.Open(PolicyPage.Privacy);

    public void OnTermsOfServiceButtonPressed(Button clickedButton) => Press(clickedButton, nameof(OpenTermsOfService));

    public void OpenTermsOfService() => PolicyPage.Open(PolicyPage.Terms);

    // ---- Friends ----

    /// <summary>How much lower the other buttons stand without the one to connect.</summary>
    private const float ConnectHeight = 50;

    /// <summary>Without internet the other buttons stand further to the right.</summary>
    private const float WideOfflineShift = 50,
        UprightOfflineShift = 20;

    public SceneObject? FacebookConnectButton;

    private bool wasPaused;

    public void OnConnectButtonPressed(Button clickedButton) => Press(clickedButton, nameof(Connect));

    public void Connect()
    {
        if (!Internet.IsReachable || !FacebookManager.Instance.IsLoggedIn())
            LoginGate.AskToLogIn();
    }

    /// <summary>Greets a player who has just logged in. The coins for that are granted elsewhere.</summary>
    public void ShowLoginSuccess() => Object.Parent!.ShowPart("GoogleLoginSuccessful", true);

    private void OnSocialChanged(bool status) => CallLater(nameof(UpdateConnectButton), 0);

    protected override void OnPause(bool paused)
    {
        if (wasPaused && !paused)
            UpdateConnectButton();
        wasPaused = paused;
    }

    /// <summary>
    /// Shows the button to connect with friends while there is a use for it. The other buttons stand higher then.
    /// </summary>
    public void UpdateConnectButton()
    {
        if (!Constants.IsFacebookAvailable)
        {
            ShowConnect(false);
            return;
        }

        Object.ShowPart(Content + "/btn-play", true);
        var isWide = OrientationDetector.IsLandscape;
        var height = isWide ? WideHeight : UprightHeight;
        if (!Internet.IsReachable)
        {
            Place(new Vector2(isWide ? WideOfflineShift : UprightOfflineShift, height));
            return;
        }

        var isMember = FacebookManager.Instance.IsLoggedIn();
        ShowConnect(!isMember);
        Place(new Vector2(0, isMember ? height - ConnectHeight : height));
    }

    private void ShowConnect(bool shown)
    {
        if (FacebookConnectButton != null)
            FacebookConnectButton.SetActive(shown);
    }

    private void Place(Vector2 place)
    {
        if (Object.Find(Content) is { } content)
            content.AnchoredPosition = place;
    }

    // ---- Settings ----

    /// <summary>
    /// Switches whether a tap on a special sweet sets it off, and writes the new state on the button.
    /// </summary>
    public void OnTapPowerButtonPressed(TextView text)
    {
        var isOn = Settings.GetInt(PieceTaps.TapToFireKey) == 0;
        Settings.SetInt(PieceTaps.TapToFireKey, isOn ? 1 : 0);
        text.Text = isOn ? "True" : "False";
    }
}
