using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Logs the player in to the friends' network, and says how it goes.</summary>
public sealed class FacebookLoginWindow : Component, IWindow
{
    private const float StartDelay = 0.25f, TapTime = 0.5f, LoginTime = 10, FillStep = 0.05f;
    private const string Status = "Image-connect-status";

    public TextView? TitleText, DescriptionText;

    /// <summary>The three states, each with its picture.</summary>
    public SceneObject? ConnectionLoading, ConnectionSuccess, ConnectionFail;

    public Button? OkButton, CloseButton;

    /// <summary>Heard as the heart appears between the friends.</summary>
    public string SuccessSound = "";

    /// <summary>The login begins by itself. Off, the window only says that there is no connection.</summary>
    public bool LogsInAtOnce = true;

    /// <summary>The window that the login is for; empty without one.</summary>
    private string next = "";

    internal void LeadTo(string window) => next = window;

    protected override void OnEnable()
    {
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
        CloudGateway.OnUserChanged += OnUserChanged;
    }

    protected override void OnDisable()
    {
        FacebookManager.OnLoginCompleted -= OnLoginCompleted;
        CloudGateway.OnUserChanged -= OnUserChanged;
    }

    protected override void OnStart()
    {
        InputController.Instance.DisableInputFor(TapTime);
        if (LogsInAtOnce && Internet.IsReachable) CallLater(nameof(ConnectToFacebook), StartDelay);
        else OnFacebookConnectionFail();
    }

    public void ConnectToFacebook()
    {
        if (FacebookManager.Instance.IsLoggedIn())
        {
            OnFacebookConnectionDone();
            return;
        }

        Say("txt_connect_fb_title", "txt_connect_fb_loading");
        Show(ConnectionLoading);
        InputController.Instance.DisableInputFor(LoginTime);
        CallLater(nameof(EnableCloseButton), LoginTime);
        FacebookManager.Instance.Login();
    }

    /// <summary>Who waits for data that never come can go.</summary>
    public void EnableCloseButton() => CloseButton!.Object.SetActive(true);

    private void OnLoginCompleted(bool isDone)
    {
        if (isDone) OnFacebookConnectionDone();
        else OnFacebookConnectionFail();
        InputController.Instance.DisableInputFor(InputController.StrayTapPause);
    }

    /// <summary>It was for whoever has left.</summary>
    private void OnUserChanged(bool changed) => next = "";

    public void OnFacebookConnectionDone()
    {
        Say("txt_connect_fb_success_title", "txt_connect_fb_success_desc");
        End(ConnectionSuccess, isClosable: true);
        Object.PlaySound(SuccessSound);
    }

    /// <summary>Coins for the first login come only once it is clear whose progress lies here: the window has said by then that all is well.</summary>
    internal static void TellGift(int coins)
    {
        if (Stage.Current.FindFirst<FacebookLoginWindow>() is { DescriptionText: { } text }) text.Text = $"{PurchaseSuccess.Got(coins)} {text.Text}";
    }

    public void OnFacebookConnectionFail()
    {
        Say("txt_connect_fb_fail_title", "txt_connect_fb_fail_desc");
        End(ConnectionFail, isClosable: false);
    }

    private void End(SceneObject? state, bool isClosable)
    {
        Show(state);
        OkButton!.Object.SetActive(true);
        CloseButton!.Object.SetActive(isClosable);
        StartRoutine(FillImage(state!.Require(Status).Require<ImageView>()));
    }

    private void Say(string title, string text)
    {
        TitleText!.SetTextById(title);
        DescriptionText!.SetTextById(text);
    }

    private void Show(SceneObject? state)
    {
        foreach (var one in new[] { ConnectionLoading, ConnectionSuccess, ConnectionFail }) one!.SetActive(one == state);
    }

    private static IEnumerator<Wait> FillImage(ImageView picture)
    {
        for (var filled = 0f; filled < 1 - FillStep / 2; filled += FillStep)
        {
            picture.FillAmount = filled;
            yield return Wait.Frame;
        }

        picture.FillAmount = 1;
    }

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnCloseClick), TapTime);

    public void OnOkButtonPressed(Button button) => this.Tap(button, nameof(OnCloseClick), TapTime);

    public void OnCloseClick() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed()
    {
        if (next.Length > 0 && ConnectionSuccess!.ActiveSelf) LoginGate.Open(next);
    }
}
