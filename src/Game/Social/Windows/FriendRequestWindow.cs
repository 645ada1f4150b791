using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows in which players tick friends and send all of them the same request. The network takes fifty at
/// a time, so the window sends several, one after the other. If there are friends who don't play yet, it has two tabs:
/// all friends, and those who play.
/// </summary>
public abstract class FriendRequestWindow : Component
{
    private const int MostAtOnce = 50;
    private const float NextDelay = 0.5f,
        CloseTime = 0.5f;

    /// <summary>Ids of ticked friends to whom the request is still to be sent.</summary>
    private readonly List<string> waiting = [];

    private bool isSending;

    /// <summary>The tab with all friends is open.</summary>
    private bool showsAll;

    /// <summary>How many friends have got the request.</summary>
    private int reachedCount;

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

    /// <summary>Of the request, such as <see cref="FacebookManager.SendLife"/>.</summary>
    protected abstract string Kind { get; }

    /// <summary>What the friends read. It follows the player's first name.</summary>
    protected abstract string Message { get; }

    /// <summary>False if the request is only for friends who don't play yet.</summary>
    protected virtual bool IsForPlayers => true;

    /// <param name="Picture">Empty for friends who play: their pictures are fetched by their ids.</param>
    private readonly record struct Line(string Id, string Name, string Picture);

    protected override void OnEnable()
    {
        FacebookManager.OnPlayingFriendsReceived += OnPlayingFriendsReceived;
        FacebookManager.OnInvitableFriendsReceived += OnInvitableFriendsReceived;
        CallLater(nameof(FetchFriends), 0);
    }

    protected override void OnDisable()
    {
        FacebookManager.OnPlayingFriendsReceived -= OnPlayingFriendsReceived;
        FacebookManager.OnInvitableFriendsReceived -= OnInvitableFriendsReceived;
    }

    public virtual void FetchFriends()
    {
        Social.FetchPlayingFriends();
        Social.FetchInvitableFriends();
    }

    // ---- The list ----

    private void OnPlayingFriendsReceived(IReadOnlyList<PlayingFriend> friends) => ShowFriends();

    private void OnInvitableFriendsReceived(List<InvitableFriend> friends) => ShowFriends();

    private void ShowFriends()
    {
        // The list is on its way: the window must not say meanwhile that there are no friends.
        if (IsForPlayers && Social.IsFetchingFriends)
            return;

        var players = Social.PlayingFriends.Where(one => one.Id != Social.MyId).Select(LineOf).ToArray();
        var others = Social.InvitableFriends.Select(LineOf).ToArray();
        var hasTabs = IsForPlayers && others.Length > 0;
        if (Tabs != null)
            Tabs.SetActive(hasTabs);
        if (Words != null)
            Words.Object.SetActive(!hasTabs);

        if (!IsForPlayers)
            Friends!.Fill(others, one => one.Id, WriteLine);
        else if (hasTabs && showsAll)
            Friends!.Fill([.. players, .. others], one => one.Id, WriteLine);
        else
            Friends!.Fill(players, one => one.Id, WriteLine);
    }

    private static Line LineOf(PlayingFriend friend) => new(friend.Id, friend.Name, Picture: "");

    private static Line LineOf(InvitableFriend friend) => new(friend.Id, friend.Name, friend.Sprite);

    private static void WriteLine(SceneObject row, Line line)
    {
        Faces.WriteName(row.Require("Text-name").Require<TextView>(), line.Name);
        var picture = row.Require("Friend-image/Image-Frame/Image-Profilepic").Require<ImageView>();
        if (line.Picture.Length > 0)
            picture.Sprite = line.Picture;
        else
            FriendImage.Show(picture, line.Id);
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
        if (!WindowTaps.TryTap(button) || isSending)
            return;
        if (!Social.IsLoggedIn())
        {
            LoginGate.AskToLogIn();
            return;
        }

        waiting.Clear();
        waiting.AddRange(Friends!.Ticked);
        reachedCount = 0;
        isSending = waiting.Count > 0;
        SendNext();
    }

    /// <summary>Sends the request to the next fifty friends, or tells how it went if there are none left.</summary>
    public void SendNext()
    {
        if (!isSending)
            return;
        if (waiting.Count == 0)
        {
            isSending = false;
            ShowResult();
            return;
        }

        var next = waiting.Take(MostAtOnce).ToArray();
        waiting.RemoveRange(0, next.Length);
        Social.SendAppRequest(Social.MyFirstName + Message, Kind, next, OnRequestSent);
    }

    /// <param name="friends">Ids of those who have got it.</param>
    public void OnRequestSent(IReadOnlyList<string> friends)
    {
        if (this == null)
            return;
        reachedCount += friends.Count;
        // Without a connection the others would wait in vain, too.
        if (friends.Count == 0)
            waiting.Clear();
        CallLater(nameof(SendNext), NextDelay);
    }

    private void ShowResult()
    {
        if (Words == null)
            return;
        Words.Text = LocaleManager.Instance.GetFormattedText(
            reachedCount > 0 ? "txt_friendsReached" : "msg_internet",
            new TextPlaceholder("###", reachedCount.ToString())
        );
        Words.Object.DoPunchScale(new System.Numerics.Vector3(0.1f, 0.1f, 0), 0.3f);
    }

    // ---- The way out ----

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), CloseTime);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
