using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The share button of a window with good news: asks to log in if that is needed, shares once, and tells how it ended. Goes
/// away without a network of friends, and once it has been used.
/// </summary>
public sealed class ShareOffer : Component
{
    private const float LoginDelay = 1;

    private enum Step
    {
        Nothing,
        Opened,
        Done,
    }

    /// <summary>How shares from here are counted.</summary>
    [Names(NameOf.Nothing)]
    public string Source = "";

    public SceneObject? ShareButton;

    private Func<(string Title, string Message, string Picture)>? makeCard;
    private Action? onShared;
    private Step step;
    private bool isLoginAwaited;

    public bool IsOffered => Constants.IsFacebookAvailable && step != Step.Done;

    /// <param name="card">Makes title, message and picture of what is shared, at the moment when it is.</param>
    public void Prepare(Func<(string Title, string Message, string Picture)> card) => makeCard = card;

    /// <summary>The window does this once the player has shared.</summary>
    public void OnceShared(Action action) => onShared = action;

    public void Show(bool isShown)
    {
        if (ShareButton != null) ShareButton.SetActive(isShown && IsOffered);
    }

    /// <summary>Some windows are kept and shown again, with other news.</summary>
    protected override void OnEnable()
    {
        (step, isLoginAwaited) = (Step.Nothing, false);
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
    }

    protected override void OnDisable()
    {
        FacebookManager.OnLoginCompleted -= OnLoginCompleted;
        if (step == Step.Opened) Report(false);
    }

    public void OnShareButtonPressed(Button button) => this.Tap(button, nameof(OnShareButton));

    public void OnShareButton()
    {
        if (Internet.IsReachable && FacebookManager.Instance.IsLoggedIn())
        {
            OpenShareDialog();
            return;
        }

        if (!Internet.IsReachable && Source != ScreenNames.LevelComplete)
        {
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", true);
            return;
        }

        isLoginAwaited = Internet.IsReachable;
        LoginGate.AskToLogIn();
    }

    public void OnLoginCompleted(bool isSuccess)
    {
        if (isLoginAwaited && isSuccess) CallLater(nameof(OpenShareDialog), LoginDelay);
        isLoginAwaited = false;
    }

    public void OpenShareDialog()
    {
        var social = FacebookManager.Instance;
        if (makeCard is null || step == Step.Done || !social.IsLoggedIn()) return;
        step = Step.Opened;
        var (title, message, picture) = makeCard();
        social.ShareMessage(title, message, social.StoreLink, picture, OnShareCompleted);
    }

    public void OnShareCompleted(bool isDone)
    {
        if (this == null || !isDone || step != Step.Opened) return;
        step = Step.Done;
        Report(true);
        Show(false);
        onShared?.Invoke();
    }

    /// <summary>It only measures, so it needs the player's consent.</summary>
    private void Report(bool isDone)
    {
        if (ConsentController.AllowsAnalytics) CloudGateway.Instance.ReportSharing(Source, "Facebook", false, isDone);
    }
}
