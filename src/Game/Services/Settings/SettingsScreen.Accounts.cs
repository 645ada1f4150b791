using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// In the settings the player's face and name, and the ways to log in and out: with the friends' network, or with an
/// account by e-mail. A button brings back what was bought on another device.
/// </summary>
public sealed partial class SettingsScreen
{
    /// <summary>The address of a player who is not logged in by e-mail.</summary>
    private const string NoAccount = "NA";

    /// <summary>The player's face and name, and the buttons to log in and out.</summary>
    public SceneObject? AvatarContainer,
        FacebookConnectButton,
        MailConnectButton;

    /// <summary>
    /// Stands beside the name of a player without any account: it tells them that their progress is safe with one.
    /// </summary>
    public SceneObject? SaveProgressButton;

    public TextView? EmailText;

    private static FacebookManager Social => FacebookManager.Instance;

    private static bool HasAccount => UserProfile.UserEmail != NoAccount;

    private void ShowAccounts()
    {
        if (IsInLevel)
        {
            foreach (var row in new[] { AvatarContainer, FacebookConnectButton, MailConnectButton })
                if (row != null)
                    row.SetActive(false);
            SpreadSwitches();
            return;
        }

        if (FacebookConnectButton != null)
            FacebookConnectButton.SetActive(false);
        CallLater(nameof(UpdateFacebookButton), LateRows);
        ShowAvatar();
        UpdateMailButton();
    }

    /// <summary>
    /// The row with the player's face and name is for those who are not logged in with the friends' network.
    /// </summary>
    private void ShowAvatar()
    {
        if (AvatarContainer == null)
            return;
        AvatarContainer.SetActive(!Social.IsLoggedIn());
        SpreadSwitches();
        ShowSaveProgress(Constants.IsFacebookAvailable && !Social.IsLoggedIn() && !HasAccount);

        AvatarContainer.Require("Image-icon").Require<ImageView>().Sprite = Faces.Own;
        var name = UserProfile.Instance.GetNameOrYou();
        AvatarContainer.Require("txt-userName").Require<TextView>().Text =
            name.Length > 0 ? name : LocaleExtensions.GetText("txtYou");
    }

    /// <summary>
    /// Shows or hides the button that saves the player's progress. The row with their name gets narrower for it, at its
    /// right end.
    /// </summary>
    private void ShowSaveProgress(bool isShown)
    {
        const float fullWidth = 456,
            buttonWidth = 76;
        if (SaveProgressButton == null || AvatarContainer == null)
            return;
        SaveProgressButton.SetActive(isShown);
        var row = AvatarContainer.AddRect();
        var isNarrow = row.SizeDelta.X < fullWidth;
        if (isShown == isNarrow)
            return;
        row.SizeDelta = row.SizeDelta with { X = isShown ? fullWidth - buttonWidth : fullWidth };
        // Moved, not placed: where the row stands depends on the window's shape.
        row.AnchoredPosition += new Vector2(isShown ? -buttonWidth / 2 : buttonWidth / 2, 0);
    }

    // ---- The friends' network ----

    private void OnSocialChange(bool isDone)
    {
        InputController.Instance.DisableInputFor(PressPause);
        if (!IsInLevel)
            CallLater(nameof(UpdateFacebookButton), PressPause);
    }

    public void UpdateFacebookButton()
    {
        if (FacebookConnectButton == null)
            return;
        // The makers can switch the friends' network off. Players who are logged in then can still log out.
        var isLoggedIn = Social.IsLoggedIn();
        var isOffered = Constants.IsFacebookAvailable || isLoggedIn;
        var staysHidden = !isOffered && !FacebookConnectButton.ActiveSelf;
        if (staysHidden)
            return;
        FacebookConnectButton.SetActive(isOffered);
        if (!Internet.IsReachable)
            return;
        FacebookConnectButton
            .Require("Text-facebook")
            .Require<TextView>()
            .SetTextById(isLoggedIn ? "txt_logout" : "txt_fb_login");
        FacebookConnectButton.ShowPart("Reward-Panel", !isLoggedIn);
        FacebookConnectButton.SiblingIndex = isLoggedIn ? int.MaxValue : 1;
        ShowAvatar();
        UpdateMailButton();
    }

    public void OnFacebookConnectButtonPressed() => Press(nameof(OnFacebookConnectButton), Constants.TapDelay);

    public void OnFacebookConnectButton()
    {
        if (Social.IsLoggedIn())
            ReplaceBy("FacebookLogout_Message");
        else
            LoginGate.AskToLogIn();
    }

    public void OnFacebookLogoutButtonClicked() => Press(nameof(OnFacebookLogout), OpenDelay);

    public void OnFacebookLogout() => Open("FacebookLogout_Message");

    public void OnAppleLogoutButtonClicked() => Press(nameof(OnAppleLogout), OpenDelay);

    public void OnAppleLogout() => Open("AppleLogout_Message");

    /// <summary>There is no such account on a desktop.</summary>
    public void DoAppleLogout() { }

    // ---- The game's own account ----

    public void UpdateMailButton()
    {
        if (MailConnectButton == null)
            return;
        MailConnectButton.SetActive(!Social.IsLoggedIn());
        var isLoggedIn = HasAccount && Internet.IsReachable;
        MailConnectButton.ShowPart("Login-Panel", !isLoggedIn);
        MailConnectButton.ShowPart("Logout-Panel", isLoggedIn);
        if (EmailText != null)
            Faces.WriteLine(EmailText, isLoggedIn ? UserProfile.UserEmail : "");
    }

    public void OnMailButtonPressed()
    {
        if (!InputController.IsInputEnabled)
            return;
        ActLater(nameof(OnMailButton), CloseDelay);
    }

    public void OnMailButton()
    {
        if (Internet.IsReachable)
        {
            ReplaceBy(HasAccount ? "TalLogoutScreen" : "TalLoginScreen");
            return;
        }

        OnClose();
        InputController.Instance.EnableInput();
        Stack.ShowMessage("txt_error", "msg_internet", true);
    }

    public void OnSaveProgressButtonClicked() => Press(nameof(OnSaveProgress), OpenDelay);

    public void OnSaveProgress() => Open("SaveYourProgress");

    // ---- Purchases ----

    public void OnRestoreButton()
    {
        if (Internet.IsReachable)
            PurchaseRestoring.Begin();
        else
            Stack.ShowMessage("txt_error", "msg_internet", true);
    }
}
