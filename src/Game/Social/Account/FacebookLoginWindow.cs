using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows how a login to the friends' network goes: a moment after it has opened it begins the login, and then tells how
/// that has ended.
/// </summary>
public sealed class FacebookLoginWindow : Component, IWindow
{
    private const float StartDelay = 0.25f;

    /// <summary>Seconds until a player who waits for the login may close the window.</summary>
    private const float LongestWait = 10;

    public TextView? TitleText,
        DescriptionText;

    /// <summary>One for each state of the login. One of them is shown.</summary>
    public SceneObject? ConnectionLoading,
        ConnectionSuccess,
        ConnectionFail;

    public Button? OkButton,
        CloseButton;

    /// <summary>Heard as the heart appears between the friends.</summary>
    public string SuccessSound = "";

    /// <summary>The window that the player wanted, and that needs the login; empty without one.</summary>
    private string windowAfterLogin = "";

    private LoginPictures Pictures =>
        field ??= new LoginPictures(ConnectionLoading!, ConnectionSuccess!, ConnectionFail!);

    internal void OpenAfterLogin(string window) => windowAfterLogin = window;

    protected override void OnEnable()
    {
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
        PlayerSwitch.OnSwitched += OnUserChanged;
    }

    protected override void OnDisable()
    {
        FacebookManager.OnLoginCompleted -= OnLoginCompleted;
        PlayerSwitch.OnSwitched -= OnUserChanged;
    }

    protected override void OnStart()
    {
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
        if (Internet.IsReachable)
            CallLater(nameof(ConnectToFacebook), StartDelay);
        else
            ShowFailure();
    }

    // ---- The login ----

    public void ConnectToFacebook()
    {
        if (FacebookManager.Instance.IsLoggedIn())
        {
            ShowSuccess();
            return;
        }

        ShowTexts("txt_connect_fb_title", "txt_connect_fb_loading");
        Pictures.Show(ConnectionLoading!);
        InputController.Instance.DisableInputFor(LongestWait);
        CallLater(nameof(EnableCloseButton), LongestWait);
        FacebookManager.Instance.Login();
    }

    /// <summary>Lets a player go who has waited in vain.</summary>
    public void EnableCloseButton() => CloseButton!.Object.SetActive(true);

    private void OnLoginCompleted(bool isDone)
    {
        if (isDone)
            ShowSuccess();
        else
            ShowFailure();
        InputController.Instance.DisableInputFor(InputController.StrayTapPause);
    }

    /// <summary>Somebody else plays now: the wanted window was for whoever has left.</summary>
    private void OnUserChanged() => windowAfterLogin = "";

    // ---- What it shows ----

    private void ShowSuccess()
    {
        ShowTexts("txt_connect_fb_success_title", "txt_connect_fb_success_desc");
        ShowResult(ConnectionSuccess!, isClosable: true);
        Object.PlaySound(SuccessSound);
    }

    /// <summary>
    /// Adds to the good news what the first login has brought. To be called after the window has told that the login is
    /// done.
    /// </summary>
    internal static void ShowGift(int coins)
    {
        if (Stage.Current.FindFirst<FacebookLoginWindow>() is { DescriptionText: { } text })
            text.Text = $"{ProductTexts.CoinsReceivedText(coins)} {text.Text}";
    }

    private void ShowFailure()
    {
        ShowTexts("txt_connect_fb_fail_title", "txt_connect_fb_fail_desc");
        ShowResult(ConnectionFail!, isClosable: false);
    }

    /// <param name="isClosable">Whether there is a cross, too, beside the button "OK".</param>
    private void ShowResult(SceneObject picture, bool isClosable)
    {
        Pictures.Show(picture);
        OkButton!.Object.SetActive(true);
        CloseButton!.Object.SetActive(isClosable);
        StartRoutine(LoginPictures.Fill(picture));
    }

    private void ShowTexts(string titleId, string textId)
    {
        TitleText!.SetTextById(titleId);
        DescriptionText!.SetTextById(textId);
    }

    // ---- The way out ----

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(Close), ButtonTaps.TapTime);

    public void OnOkButtonPressed(Button button) => this.Tap(button, nameof(Close), ButtonTaps.TapTime);

    public void Close() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (windowAfterLogin.Length == 0)
            return;
        var hasLoggedIn = ConnectionSuccess!.ActiveSelf;
        if (hasLoggedIn)
            LoginGate.Open(windowAfterLogin);
    }
}
