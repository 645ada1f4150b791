using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The buttons of the settings that log the player in and out: with the friends' network, or with an account by e-mail.
/// Who is logged in with the friends' network needs no other account, and is offered none.
/// </summary>
public sealed class SettingsAccounts : SettingsPart
{
    private const float MailDelay = 0.5f;

    /// <summary>Names of templates: the windows for an account by e-mail.</summary>
    private const string MailLogin = "TalLoginScreen",
        MailLogout = "TalLogoutScreen";

    /// <summary>
    /// The settings were opened from a paused level. They offer no accounts there: nobody may become another player in
    /// the middle of a level.
    /// </summary>
    public bool IsInLevel;

    public SceneObject? FriendsButton,
        MailButton;

    /// <summary>The address of a player who is logged in by e-mail.</summary>
    public TextView? EmailText;

    private static bool IsFacebookLoggedIn => FacebookManager.Instance.IsLoggedIn();

    private bool OffersMailAccount => !IsFacebookLoggedIn && !IsInLevel;

    protected override void OnEnable()
    {
        FacebookManager.OnLoginCompleted += OnLoginChanged;
        FacebookManager.OnLogoutCompleted += OnLoginChanged;
        Refresh();
    }

    protected override void OnDisable()
    {
        FacebookManager.OnLoginCompleted -= OnLoginChanged;
        FacebookManager.OnLogoutCompleted -= OnLoginChanged;
    }

    /// <summary>The player has logged in or out, or has failed to.</summary>
    private void OnLoginChanged(bool isDone)
    {
        InputController.Instance.DisableInputFor(AccountPause);
        CallLater(nameof(RefreshIfOnline), AccountPause);
    }

    /// <summary>Without a connection nobody counts as logged in: what is shown stays as it is.</summary>
    public void RefreshIfOnline()
    {
        if (Internet.IsReachable)
            Refresh();
    }

    private void Refresh()
    {
        Object.Require<SettingsAvatar>().Refresh(isShown: OffersMailAccount);
        if (FriendsButton != null)
            ShowFriendsLogin(FriendsButton);
        if (MailButton != null)
            ShowMailAccount(MailButton);
    }

    // ---- The friends' network ----

    private void ShowFriendsLogin(SceneObject button)
    {
        // The makers can switch the network off. Players who are logged in then can still log out.
        var isOffered = FacebookManager.IsAvailable || IsFacebookLoggedIn;
        button.SetActive(isOffered && !IsInLevel);
        button
            .Require("Text-facebook")
            .Require<TextView>()
            .SetTextById(IsFacebookLoggedIn ? "txt_logout" : "txt_fb_login");
        button.ShowPart("Reward-Panel", !IsFacebookLoggedIn);
        // The way in stands near the top, the way out at the end.
        button.SiblingIndex = IsFacebookLoggedIn ? int.MaxValue : 1;
    }

    public void OnFriendsButtonPressed() => Press(nameof(LogInOrOut), GameUIController.LongTapDelay);

    public void LogInOrOut()
    {
        if (IsFacebookLoggedIn)
            ReplaceBy("FacebookLogout_Message");
        else
            LoginGate.OpenLogin();
    }

    // ---- The account by e-mail ----

    private void ShowMailAccount(SceneObject button)
    {
        button.SetActive(OffersMailAccount);
        var isLoggedIn = MailAccount.IsLoggedIn && Internet.IsReachable;
        button.ShowPart("Login-Panel", !isLoggedIn);
        button.ShowPart("Logout-Panel", isLoggedIn);
        if (EmailText != null)
            NameLabel.WriteLine(EmailText, isLoggedIn ? MailAccount.Address : "");
    }

    public void OnMailButtonPressed() => Press(nameof(OpenMailAccount), MailDelay);

    public void OpenMailAccount()
    {
        if (Internet.IsReachable)
        {
            ReplaceBy(MailAccount.IsLoggedIn ? MailLogout : MailLogin);
            return;
        }

        ScreenStack.Instance.Close(Object);
        InputController.Instance.EnableInput();
        ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
    }
}
