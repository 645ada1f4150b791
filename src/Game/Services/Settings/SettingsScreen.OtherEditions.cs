namespace Pelloria.Game;

/// <summary>Buttons of the settings that only other editions of the game have.</summary>
public sealed partial class SettingsScreen
{
    public void OnFacebookLogoutButtonClicked() => Press(nameof(OpenFacebookLogout), OpenDelay);

    public void OpenFacebookLogout() => Open("FacebookLogout_Message");

    public void OnAppleLogoutButtonClicked() => Press(nameof(OpenAppleLogout), OpenDelay);

    public void OpenAppleLogout() => Open("AppleLogout_Message");

    /// <summary>Does nothing here: there is no such account on a desktop.</summary>
    public void DoAppleLogout() { }

    // These two only answer the tap: what they lead to does not exist on a desktop.
    public void OnGoogleButtonPressed() => InputController.Instance.DisableInputFor(PressPause);

    public void OnFAQButtonPressed() => InputController.Instance.DisableInputFor(PressPause);
}
