using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The button in a window with good news that shares them with friends. It asks players to log in if they are not, and
/// goes once they have shared. Where the game has no friends' network, it never shows.
/// </summary>
public sealed class ShareOffer : Component
{
    private const float LoginDelay = 1;

    private enum Step
    {
        NotShared,

        /// <summary>The player has seen what is to be shared, and has not shared it yet.</summary>
        Opened,

        Shared,
    }

    /// <summary>The window that has the button, by the name that reports use.</summary>
    [Names(NameOf.Nothing)]
    public string Source = "";

    public SceneObject? ShareButton;

    private bool IsAfterWonLevel => Source == ScreenNames.LevelComplete;

    private Func<SharedNews>? makeCard;
    private Action? onShared;
    private Step step;

    /// <summary>The player was asked to log in for this: then they share at once.</summary>
    private bool isLoginAwaited;

    public bool IsOffered => FacebookManager.IsAvailable && step != Step.Shared;

    /// <summary>To be called by the window as it opens.</summary>
    /// <param name="card">Makes title, message and picture at the moment when the player shares them.</param>
    public void Prepare(Func<SharedNews> card) => makeCard = card;

    /// <param name="action">What the window does once the player has shared.</param>
    public void OnceShared(Action action) => onShared = action;

    public void Show(bool isShown)
    {
        if (ShareButton != null)
            ShareButton.SetActive(isShown && IsOffered);
    }

    /// <summary>Begins anew, for some windows are kept and shown again with other news.</summary>
    protected override void OnEnable()
    {
        (step, isLoginAwaited) = (Step.NotShared, false);
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
    }

    protected override void OnDisable()
    {
        FacebookManager.OnLoginCompleted -= OnLoginCompleted;
        if (step == Step.Opened)
            Report(isDone: false);
    }

    public void OnShareButtonPressed(Button button) => this.Tap(button, nameof(ShareOrLogIn));

    public void ShareOrLogIn()
    {
        if (!Internet.IsReachable)
        {
            isLoginAwaited = false;
            ShowNoConnection();
        }
        else if (FacebookManager.Instance.IsLoggedIn())
        {
            OpenShareDialog();
        }
        else
        {
            isLoginAwaited = true;
            LoginGate.OpenLogin();
        }
    }

    private void ShowNoConnection()
    {
        // After a won level the window of the login says so, and everywhere else a message.
        if (IsAfterWonLevel)
            LoginGate.OpenLogin();
        else
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
    }

    public void OnLoginCompleted(bool isSuccess)
    {
        if (isLoginAwaited && isSuccess)
            CallLater(nameof(OpenShareDialog), LoginDelay);
        isLoginAwaited = false;
    }

    public void OpenShareDialog()
    {
        var social = FacebookManager.Instance;
        if (makeCard is null || step == Step.Shared || !social.IsLoggedIn())
            return;
        step = Step.Opened;
        var (title, message, picture) = makeCard();
        FriendShare.Send(title, message, picture, OnShareCompleted);
    }

    public void OnShareCompleted(bool isDone)
    {
        var isWindowGone = this == null;
        if (isWindowGone || !isDone || step != Step.Opened)
            return;
        step = Step.Shared;
        Report(isDone: true);
        Show(false);
        onShared?.Invoke();
    }

    /// <summary>Reports whether the player has shared.</summary>
    private void Report(bool isDone) =>
        SharingReport.Send(Source, sharingTo: "Facebook", isRewardGiven: false, isDone);
}
