using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the best scores of the player and their friends on a level, below the windows before and after it. A tap on a
/// friend's heart sends them a life. Players who are not logged in see a button to log in instead.
/// </summary>
public sealed class FacebookPanel : Component
{
    /// <summary>After this the rows have found their places, and the length of the list is known.</summary>
    private const float LayoutTime = 0.05f;

    /// <summary>Shown to players who are not logged in.</summary>
    public SceneObject? FacebookConnectContainer;

    /// <summary>Shown to all others.</summary>
    public SceneObject? FacebookFriendsListContainer;

    /// <summary>Holds the rows of the list.</summary>
    public SceneObject? FriendRows;

    /// <summary>Hidden among the rows, and copied for each friend.</summary>
    public SceneObject? FriendRowTemplate;

    private FriendScoreList list = null!;

    private static FacebookManager Social => FacebookManager.Instance;

    /// <summary>The panel is for levels of the road, and not for those of events.</summary>
    private bool IsOffered => FacebookManager.IsAvailable && UserProfile.PlayedEventName.Length == 0 && !IsPlaceTaken;

    /// <summary>Below a lost level an offer of the shop stands here while there is one.</summary>
    private bool IsPlaceTaken => IsBelowLostLevel && OfferController.Instance.IsOfferOnSale;

    private bool IsBelowLostLevel =>
        Object.Parent is { } window && window.Name.Contains(ScreenNames.LevelFail, StringComparison.Ordinal);

    protected override void OnCreate() =>
        list = new FriendScoreList(FacebookFriendsListContainer!, FriendRows!, FriendRowTemplate!);

    // ---- Following what is known of the friends ----

    protected override void OnEnable()
    {
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
        FriendList.OnReceived += OnFriendsReceived;
        FriendLevels.OnFetched += FetchScores;
        FriendScoreDownload.OnFetched += FillScores;
        UpdatePanel();
    }

    protected override void OnDisable()
    {
        FacebookManager.OnLoginCompleted -= OnLoginCompleted;
        FriendList.OnReceived -= OnFriendsReceived;
        FriendLevels.OnFetched -= FetchScores;
        FriendScoreDownload.OnFetched -= FillScores;
    }

    private void OnLoginCompleted(bool isSuccess)
    {
        if (isSuccess)
            UpdatePanel();
    }

    private void OnFriendsReceived(IReadOnlyList<PlayingFriend> friends) => UpdatePanel();

    public void UpdatePanel()
    {
        var (isOffered, isLoggedIn) = (IsOffered, Social.IsLoggedIn());
        var showsFriends = isOffered && isLoggedIn;
        FacebookConnectContainer!.SetActive(isOffered && !isLoggedIn);
        FacebookFriendsListContainer!.SetActive(showsFriends);
        FacebookFriendsListContainer.ShowPart("btn-invitefriends", Social.Friends.Invitable.Count > 0);

        if (!showsFriends)
            return;
        FillScores();
        FetchScores();
    }

    // ---- The scores ----

    /// <summary>Fetches the scores that are not known yet. <see cref="FillScores"/> then shows them.</summary>
    private void FetchScores()
    {
        var level = UserProfile.CurrentLevel;
        if (GameSwitches.IsCloudEnabled && IsOffered && !Social.FriendScores.HasAllScores(level))
            FriendScoreDownload.Fetch(level);
    }

    /// <summary>Shows the scores that are known.</summary>
    public void FillScores()
    {
        if (!FacebookFriendsListContainer!.ActiveSelf)
            return;
        list.Fill(UserProfile.CurrentLevel);
        CallLater(nameof(ShowOwnRow), LayoutTime);
    }

    public void ShowOwnRow() => list.ScrollToOwnRow();

    // ---- Buttons ----

    public void OnSendLifeButtonClick(Button button) => PressInRow(button, nameof(SendLife));

    public void OnSmallInviteButtonClick(Button button) => PressInRow(button, nameof(SendInvitation));

    private void PressInRow(Button button, string action)
    {
        if (!InputController.IsInputEnabled)
            return;
        list.Buttons.SetPressed(button);
        this.Tap(button, action, ButtonTaps.TapTime);
    }

    public void SendLife() => list.Buttons.SendToPressed(FacebookSendLives.LifeMessage, FriendRequestKind.Life);

    public void SendInvitation() =>
        list.Buttons.SendToPressed(FacebookInviteFriends.InviteMessage, FriendRequestKind.Invitation);

    public void OnInviteButtonPressed(Button button) => this.Tap(button, nameof(OpenInvitations), ButtonTaps.TapTime);

    public void OpenInvitations() => LoginGate.Open("Facebook-InviteFriends");

    public void OnConnectButtonPressed(Button button) => this.Tap(button, nameof(OpenLogin));

    public void OpenLogin() => LoginGate.OpenLogin();
}
