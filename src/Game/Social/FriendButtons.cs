using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The map's button for messages of friends. Maps of other editions have a second one, for an account that keeps the
/// player's progress; here the settings have it.
/// </summary>
public sealed class FriendButtons : Component
{
    private const float SaveDelay = 0.4f;

    public void OnInboxButtonPressed(Button button) => this.Tap(button, nameof(OpenInbox));

    public void OpenInbox()
    {
        if (!Internet.IsReachable)
            MapTaps.OpenWindow(LoginGate.LoginWindow);
        else
            MapTaps.OpenWindow(FacebookManager.Instance.IsLoggedIn() ? "Facebook-Inbox" : "FacebookLogin_Message");
    }

    public void OnSaveProgressButtonClicked() => this.Tap(button: null, nameof(OpenSaveProgress), SaveDelay);

    public void OpenSaveProgress() => MapTaps.OpenWindow("SaveYourProgress");
}
