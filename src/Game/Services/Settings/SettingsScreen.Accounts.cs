using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Who plays: face and name, the friends' network, the game's own account, and purchases that come back.</summary>
public sealed partial class SettingsScreen
{
    private const string NoAccount = "NA";

    public SceneObject? AvatarContainer, BtnFacebookConnect, BtnTalConnect;

    /// <summary>Stands beside the face of a player without any account.</summary>
    public SceneObject? saveProgress;

    public TextView? txt_email;

    private static FacebookManager Social => FacebookManager.instance;

    private static bool HasAccount => UserProfile.UserEmailId != NoAccount;

    private void ShowAccounts()
    {
        if (isInLevel)
        {
            foreach (var row in new[] { AvatarContainer, BtnFacebookConnect, BtnTalConnect })
                if (row != null) row.SetActive(false);
            SpreadSwitches();
            return;
        }

        if (BtnFacebookConnect != null) BtnFacebookConnect.SetActive(false);
        CallLater(nameof(UpdateFacebookButton), LateRows);
        ShowAvatar();
        UpdateTalButton();
    }

    private void ShowAvatar()
    {
        if (AvatarContainer == null) return;
        AvatarContainer.SetActive(!Social.isUserLoggedIn());
        SpreadSwitches();
        LeaveRoomForCloud(Constants.isFacebookAvaiable && !Social.isUserLoggedIn() && !HasAccount);
        AvatarContainer.Require("Image-icon").Require<ImageView>().Sprite = Faces.Own;
        var name = UserProfile.instance.GetUserName(true);
        AvatarContainer.Require("txt-userName").Require<TextView>().Text = name.Length > 0 ? name : LocalizationExtention.GetTextFromID("txtYou");
    }

    private void LeaveRoomForCloud(bool isShown)
    {
        const float width = 456, room = 76;
        if (saveProgress == null || AvatarContainer == null) return;
        saveProgress.SetActive(isShown);
        var row = AvatarContainer.AddRect();
        // A wide window has moved it to another place.
        if (isShown == row.SizeDelta.X < width) return;
        row.SizeDelta = row.SizeDelta with { X = isShown ? width - room : width };
        row.AnchoredPosition += new Vector2(isShown ? -room / 2 : room / 2, 0);
    }

    // ---- The friends' network ----

    private void OnSocialChange(bool isDone)
    {
        InputController.instance.DisableInputForDelay(PressPause);
        if (!isInLevel) CallLater(nameof(UpdateFacebookButton), PressPause);
    }

    public void UpdateFacebookButton()
    {
        // Whoever is logged in when the makers switch the friends off can still log out.
        var isIn = Social.isUserLoggedIn();
        var isOffered = Constants.isFacebookAvaiable || isIn;
        if (BtnFacebookConnect == null || !(isOffered || BtnFacebookConnect.ActiveSelf)) return;
        BtnFacebookConnect.SetActive(isOffered);
        if (!Internet.IsReachable) return;
        BtnFacebookConnect.Require("Text-facebook").Require<TextView>().setTextWithID(isIn ? "txt_logout" : "txt_fb_login", false);
        BtnFacebookConnect.ShowPart("Reward-Panel", !isIn);
        BtnFacebookConnect.SiblingIndex = isIn ? int.MaxValue : 1;
        ShowAvatar();
        UpdateTalButton();
    }

    public void OnFacebookConnectButtonPressed() => Press(nameof(OnFBButton), Constants.MethodInvokeDelay);

    public void OnFBButton()
    {
        if (Social.isUserLoggedIn()) Leave("FacebookLogout_Message");
        else LoginGate.AskToLogIn();
    }

    public void OnFacebookLogoutButtonClicked() => Press(nameof(OnFacebookLogout), LegalDelay);

    public void OnFacebookLogout() => Open("FacebookLogout_Message");

    public void OnAppleLogoutButtonClicked() => Press(nameof(OnAppleLogout), LegalDelay);

    public void OnAppleLogout() => Open("AppleLogout_Message");

    /// <summary>There is no such account on a desktop.</summary>
    public void DoAppleLogout()
    {
    }

    // ---- The game's own account ----

    public void UpdateTalButton()
    {
        if (BtnTalConnect == null) return;
        BtnTalConnect.SetActive(!Social.isUserLoggedIn());
        var isIn = HasAccount && Internet.IsReachable;
        BtnTalConnect.ShowPart("Login-Panel", !isIn);
        BtnTalConnect.ShowPart("Logout-Panel", isIn);
        if (txt_email != null) Faces.WriteLine(txt_email, isIn ? UserProfile.UserEmailId : "");
    }

    public void OnTalButtonPressed()
    {
        if (!InputController.canInput) return;
        Start(nameof(OnTalButton), CloseDelay);
    }

    public void OnTalButton()
    {
        if (Internet.IsReachable)
        {
            Leave(HasAccount ? "TalLogoutScreen" : "TalLoginScreen");
            return;
        }

        OnClose();
        InputController.instance.EnableInput();
        Stack.ShowMessage("txt_error", "msg_internet", true);
    }

    public void OnSaveProgressButtonClicked() => Press(nameof(OnSaveProgress), LegalDelay);

    public void OnSaveProgress() => Open("SaveYourProgress");

    // ---- Purchases ----

    public void OnRestoreButton()
    {
        if (Internet.IsReachable) InAppDataManager.Instance.RestorePurchase();
        else Stack.ShowMessage("txt_error", "msg_internet", true);
    }
}
