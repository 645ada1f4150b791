using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player ticks friends, and all of them get the same request: fifty at a time, the next ones as soon as these have it. With
/// friends who don't play yet there are two lists, everybody and those who play; else one.
/// </summary>
public abstract class FriendRequestWindow : Component
{
    private const int MostAtOnce = 50;
    private const float NextDelay = 0.5f, CloseTime = 0.5f;

    private readonly List<string> waiting = [];
    private bool isSending, showsAll;
    private int reached;

    public TickList? Friends { get; set; }

    /// <summary>Says what this is about, and then how it went.</summary>
    public TextView? Words { get; set; }

    public SceneObject? Tabs { get; set; }

    public ImageView? AllFriendsTab { get; set; }

    public ImageView? PlayingFriendsTab { get; set; }

    [Names(NameOf.Picture)]
    public string ActiveTabSprite = "", NormalTabSprite = "";

    protected static FacebookManager Social => FacebookManager.Instance;

    protected abstract string Data { get; }

    protected abstract string Title { get; }

    /// <summary>Follows the player's first name.</summary>
    protected abstract string Message { get; }

    protected virtual bool IsForPlayers => true;

    /// <summary>One of a list: somebody who plays has been fetched with more than a name.</summary>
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
        // It must not say meanwhile that there are none.
        if (IsForPlayers && Social.IsFetchingFriends) return;
        var players = Social.PlayingFriends.Where(one => one.Id != Social.MyId).Select(one => new Line(one.Id, one.Name, ""));
        var others = Social.InvitableFriends.Select(one => new Line(one.Id, one.Name, one.HasPicture ? one.Sprite : "")).ToArray();
        var hasTabs = IsForPlayers && others.Length > 0;
        if (Tabs != null) Tabs.SetActive(hasTabs);
        if (Words != null) Words.Object.SetActive(!hasTabs);
        Friends!.Fill(!IsForPlayers ? others : hasTabs && showsAll ? players.Concat(others) : players, one => one.Id, (row, one) =>
        {
            Faces.WriteName(row.Require("Text-name").Require<TextView>(), one.Name);
            var picture = row.Require("Friend-image/Image-Frame/Image-Profilepic");
            if (one.Picture.Length > 0) picture.Require<ImageView>().Sprite = one.Picture;
            else FriendImage.Show(picture.Require<ImageView>(), one.Id);
        });
    }

    public void OnAllFriendsTabSelected() => Turn(true);

    public void OnPlayingFriendsTabSelected() => Turn(false);

    private void Turn(bool toAll)
    {
        if (!InputController.IsInputEnabled || showsAll == toAll) return;
        GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.FacebookConnect);
        showsAll = toAll;
        AllFriendsTab!.Sprite = toAll ? ActiveTabSprite : NormalTabSprite;
        PlayingFriendsTab!.Sprite = toAll ? NormalTabSprite : ActiveTabSprite;
        ShowFriends();
        Friends!.TickAll();
    }

    // ---- Sending ----

    public void OnAcceptButtonPressed(Button button)
    {
        if (!WindowTaps.TryTap(button) || isSending) return;
        if (!Social.IsLoggedIn())
        {
            LoginGate.AskToLogIn();
            return;
        }

        waiting.Clear();
        waiting.AddRange(Friends!.Ticked);
        (reached, isSending) = (0, waiting.Count > 0);
        SendNext();
    }

    /// <summary>The next fifty, if there are any.</summary>
    public void SendNext()
    {
        if (!isSending) return;
        if (waiting.Count == 0)
        {
            isSending = false;
            Tell(reached > 0 ? "txt_friendsReached" : "msg_internet");
            return;
        }

        var next = waiting.Take(MostAtOnce).ToArray();
        waiting.RemoveRange(0, next.Length);
        Social.SendAppRequest(Social.MyFirstName + Message, Data, string.Join(',', next), OnRequestSent);
    }

    public void OnRequestSent(bool isRequestSent, List<string> friends)
    {
        if (this == null) return;
        reached += friends.Count;
        if (!isRequestSent) waiting.Clear();
        CallLater(nameof(SendNext), NextDelay);
    }

    private void Tell(string text)
    {
        if (Words == null) return;
        Words.Text = LocaleManager.Instance.GetFormattedText(text, new TextPlaceholder("###", reached.ToString()));
        Words.Object.DoPunchScale(new System.Numerics.Vector3(0.1f, 0.1f, 0), 0.3f);
    }

    // ---- The way out ----

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), CloseTime);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>Asks friends for lives.</summary>
public sealed class FacebookAskForLives : FriendRequestWindow
{
    protected override string Data => FacebookManager.AskLife;

    protected override string Title => "Ask Life!";

    protected override string Message => " has asked you to send life. True friend always helps!";
}

/// <summary>Sends lives to friends.</summary>
public sealed class FacebookSendLives : FriendRequestWindow
{
    /// <summary>Who answers a friend's wish writes the same.</summary>
    internal const string LifeTitle = "Send Life!", LifeMessage = " Sent You A Life In Pelloria!";

    protected override string Data => FacebookManager.SendLife;

    protected override string Title => LifeTitle;

    protected override string Message => LifeMessage;
}

/// <summary>Asks friends who don't play yet to join. Nothing leads here while <see cref="Constants.IsFacebookInviteAvailable"/> is off.</summary>
public sealed class FacebookInviteFriends : FriendRequestWindow
{
    internal const string InviteTitle = "Invite Friends!", InviteMessage = " has invited you to play Pelloria!";

    protected override string Data => FacebookManager.Invite;

    protected override string Title => InviteTitle;

    protected override string Message => InviteMessage;

    protected override bool IsForPlayers => false;
}
