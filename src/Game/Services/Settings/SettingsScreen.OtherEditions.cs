namespace Pelloria.Game;

/// <summary>
/// Buttons that only other editions of the game have in their settings. Their templates call these methods by name,
/// which is why they belong to the screen.
/// </summary>
public sealed partial class SettingsScreen
{
    public void OnFacebookLogoutButtonClicked() => Press(nameof(OpenFacebookLogout), OpenDelay);

    public void OpenFacebookLogout() => Open("FacebookLogout_Message");

    public void OnAppleLogoutButtonClicked() => Press(nameof(OpenAppleLogout), OpenDelay);

    public void OpenAppleLogout() => Open("AppleLogout_Message");

    // What these two lead to does not exist on a desktop: they only keep the player from tapping on.
    public void OnGoogleButtonPressed() => InputController.Instance.DisableInputFor(PressPause);

    public void OnFAQButtonPressed() => InputController.Instance.DisableInputFor(PressPause);
}
