using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows in which players tick friends and send all of them the same request. If there are friends who
/// don't play yet, it has two tabs: all friends, and those who play.
/// </summary>
public abstract class FriendRequestWindow : Component
{
    private const float NextDelay = 0.5f,
        CloseTime = 0.5f;

    /// <summary>The words grow by this share of their size for a moment when they tell the result.</summary>
    private const float PunchScale = 0.1f,
        PunchTime = 0.3f;

    private readonly FriendRequestQueue queue = new();

    /// <summary>The tab with all friends is open.</summary>
    private bool showsAll;

    public TickList? Friends { get; set; }

    /// <summary>Says what the window is for, and later how many friends were reached.</summary>
    public TextView? Words { get; set; }

    public SceneObject? Tabs { get; set; }

    public ImageView? AllFriendsTab { get; set; }

    public ImageView? PlayingFriendsTab { get; set; }

    [Names(NameOf.Picture)]
    public string ActiveTabSprite = "",
        NormalTabSprite = "";

    protected static FacebookManager Social => FacebookManager.Instance;

    /// <summary>Of the request, such as <see cref="FriendRequestKind.Life"/>.</summary>
    protected abstract string Kind { get; }

    /// <summary>What the friends read. It follows the player's first name.</summary>
    protected abstract string Message { get; }

    /// <summary>The request is for friends who don't play yet, and only for those.</summary>
    protected virtual bool IsInvitation => false;

    protected override void OnEnable()
    {
        FriendList.OnReceived += OnFriendsReceived;
        CallLater(nameof(FetchFriends), 0);
    }

    protected override void OnDisable() => FriendList.OnReceived -= OnFriendsReceived;

    public void FetchFriends()
    {
        Social.Friends.Fetch();
        ShowFriends();
    }

    // ---- The list ----

    private void OnFriendsReceived(IReadOnlyList<PlayingFriend> friends) => ShowFriends();

    private void ShowFriends()
    {
        // The list is on its way: the window must not say meanwhile that there are no friends.
        if (!IsInvitation && Social.Friends.IsFetching)
            return;

        var hasTabs = !IsInvitation && Social.Friends.Invitable.Count > 0;
        if (Tabs != null)
            Tabs.SetActive(hasTabs);
        if (Words != null)
            Words.Object.SetActive(!hasTabs);
        Friends!.Fill(ChooseFriends(), one => one.Id, (row, friend) => friend.WriteInto(row));
    }

    private IEnumerable<ListedFriend> ChooseFriends()
    {
        var players = Social.Friends.Others.Select(ListedFriend.Of);
        var others = Social.Friends.Invitable.Select(ListedFriend.Of);
        if (IsInvitation)
            return others;
        return showsAll ? players.Concat(others) : players;
    }

    public void OnAllFriendsTabSelected() => OpenTab(toAll: true);

    public void OnPlayingFriendsTabSelected() => OpenTab(toAll: false);

    private void OpenTab(bool toAll)
    {
        if (!InputController.IsInputEnabled || showsAll == toAll)
            return;
        GameUIController.Instance.PlayTapSound();
        showsAll = toAll;
        AllFriendsTab!.Sprite = toAll ? ActiveTabSprite : NormalTabSprite;
        PlayingFriendsTab!.Sprite = toAll ? NormalTabSprite : ActiveTabSprite;
        ShowFriends();
        Friends!.TickAll();
    }

    // ---- Sending ----

    public void OnAcceptButtonPressed(Button button)
    {
        if (!ButtonTaps.TryTap(button) || queue.IsSending)
            return;
        if (!Social.IsLoggedIn())
        {
            LoginGate.OpenLogin();
            return;
        }

        queue.Begin(Friends!.Ticked);
        SendNext();
    }

    /// <summary>Sends the request to the next friends, or tells how it went if there are none left.</summary>
    public void SendNext()
    {
        if (!queue.IsSending)
            return;
        var friendIds = queue.TakeNext();
        if (friendIds.Length > 0)
            FriendRequestSender.Send(Social.MyFirstName + Message, Kind, friendIds, OnRequestSent);
        else
            ShowResult();
    }

    private void OnRequestSent(IReadOnlyList<string> reachedIds)
    {
        var isWindowGone = this == null;
        if (isWindowGone)
            return;
        queue.AddReached(reachedIds.Count);
        CallLater(nameof(SendNext), NextDelay);
    }

    private void ShowResult()
    {
        if (Words == null)
            return;
        Words.Text = LocaleManager.Instance.GetFormattedText(
            queue.ReachedCount > 0 ? "txt_friendsReached" : "msg_internet",
            new TextPlaceholder("###", queue.ReachedCount.ToString())
        );
        Words.Object.DoPunchScale(new System.Numerics.Vector3(PunchScale, PunchScale, 0), PunchTime);
    }

    // ---- The way out ----

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), CloseTime);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
