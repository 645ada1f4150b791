using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// In the settings the buttons to log in and out: with the friends' network, or with an account by e-mail. Who is
/// logged in with the friends' network needs no other account, and is offered none.
/// </summary>
public sealed partial class SettingsScreen
{
    public SceneObject? FacebookConnectButton,
        MailConnectButton;

    public TextView? EmailText;

    private static FacebookManager Social => FacebookManager.Instance;

    private void ShowAccounts()
    {
        if (FacebookConnectButton != null)
            FacebookConnectButton.SetActive(false);
        CallLater(nameof(UpdateAccounts), LateRowsDelay);
        ShowAvatar();
        UpdateMailButton();
    }

    private void HideAccounts()
    {
        if (FacebookConnectButton != null)
            FacebookConnectButton.SetActive(false);
        if (MailConnectButton != null)
            MailConnectButton.SetActive(false);
        HideAvatar();
    }

    // ---- The friends' network ----

    /// <summary>The player has logged in or out, or has failed to.</summary>
    private void OnSocialChange(bool isDone)
    {
        InputController.Instance.DisableInputFor(PressPause);
        if (!IsInLevel)
            CallLater(nameof(UpdateAccounts), PressPause);
    }

    /// <summary>
    /// Shows the button for the friends' network, and all that depends on whether the player is logged in there.
    /// </summary>
    public void UpdateAccounts()
    {
        if (FacebookConnectButton == null)
            return;
        // The makers can switch the friends' network off. Players who are logged in then can still log out.
        var isLoggedIn = Social.IsLoggedIn();
        var isOffered = FacebookManager.IsAvailable || isLoggedIn;
        var wasOffered = FacebookConnectButton.ActiveSelf;
        if (!isOffered && !wasOffered)
            return;

        FacebookConnectButton.SetActive(isOffered);
        // Without a connection nobody counts as logged in: the rows stay as they are.
        if (!Internet.IsReachable)
            return;
        ShowFacebookLogin(FacebookConnectButton, isLoggedIn);
        ShowAvatar();
        UpdateMailButton();
    }

    /// <summary>The way in stands near the top and names the coins that it brings, the way out at the end.</summary>
    private static void ShowFacebookLogin(SceneObject button, bool isLoggedIn)
    {
        button.Require("Text-facebook").Require<TextView>().SetTextById(isLoggedIn ? "txt_logout" : "txt_fb_login");
        button.ShowPart("Reward-Panel", !isLoggedIn);
        button.SiblingIndex = isLoggedIn ? int.MaxValue : 1;
    }

    public void OnFacebookConnectButtonPressed() => Press(nameof(LogInOrOut), GameUIController.LongTapDelay);

    public void LogInOrOut()
    {
        if (Social.IsLoggedIn())
            ReplaceBy("FacebookLogout_Message");
        else
            LoginGate.AskToLogIn();
    }

    // ---- The game's own account ----

    public void UpdateMailButton()
    {
        if (MailConnectButton == null)
            return;
        MailConnectButton.SetActive(!Social.IsLoggedIn());
        var isLoggedIn = MailAccount.IsLoggedIn && Internet.IsReachable;
        MailConnectButton.ShowPart("Login-Panel", !isLoggedIn);
        MailConnectButton.ShowPart("Logout-Panel", isLoggedIn);
        if (EmailText != null)
            NameLabel.WriteLine(EmailText, isLoggedIn ? MailAccount.Address : "");
    }

    public void OnMailButtonPressed()
    {
        if (InputController.IsInputEnabled)
            ActLater(nameof(OpenMailAccount), CloseDelay);
    }

    public void OpenMailAccount()
    {
        if (Internet.IsReachable)
        {
            ReplaceBy(MailAccount.IsLoggedIn ? "TalLogoutScreen" : "TalLoginScreen");
            return;
        }

        OnClose();
        InputController.Instance.EnableInput();
        Stack.ShowMessage("txt_error", "msg_internet", isOnTop: true);
    }
}
