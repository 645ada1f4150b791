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

    public ImageView? BtnAllFriendsTab { get; set; }

    public ImageView? BtnPlayingFriendsTab { get; set; }

    [Names(NameOf.Picture)]
    public string ActiveTabSprite = "", NormalTabSprite = "";

    protected static FacebookManager Social => FacebookManager.instance;

    protected abstract string Data { get; }

    protected abstract string Title { get; }

    /// <summary>Follows the player's first name.</summary>
    protected abstract string Message { get; }

    protected virtual bool IsForPlayers => true;

    /// <summary>One of a list: somebody who plays has been fetched with more than a name.</summary>
    private readonly record struct Line(string Id, string Name, string Picture);

    protected override void OnEnable()
    {
        FacebookManager.OnPlayingFriendsListReceived += OnPlayingFriendsListReceivedEvent;
        FacebookManager.OnInvitableFriendsListReceived += OnInvitableFriendsListReceivedEvent;
        CallLater(nameof(UpdateFriendsdata), 0);
    }

    protected override void OnDisable()
    {
        FacebookManager.OnPlayingFriendsListReceived -= OnPlayingFriendsListReceivedEvent;
        FacebookManager.OnInvitableFriendsListReceived -= OnInvitableFriendsListReceivedEvent;
    }

    public virtual void UpdateFriendsdata()
    {
        Social.GetPlayingFriendsList();
        Social.GetInvitableFriendsList();
    }

    // ---- The list ----

    private void OnPlayingFriendsListReceivedEvent(List<PlayingFriendsData> friends) => ShowFriends();

    private void OnInvitableFriendsListReceivedEvent(List<InvitableFriendsData> friends) => ShowFriends();

    private void ShowFriends()
    {
        // It must not say meanwhile that there are none.
        if (IsForPlayers && Social.IsFetchingFriends) return;
        var players = Social.lstPlayingFriendsData.Where(one => one.id != Social.MeId).Select(one => new Line(one.id, one.name, ""));
        var others = Social.lstInvitableFriendsData.Select(one => new Line(one.id, one.name, one.isImageDownloaded ? one.sprite : "")).ToArray();
        var hasTabs = IsForPlayers && others.Length > 0;
        if (Tabs != null) Tabs.SetActive(hasTabs);
        if (Words != null) Words.Object.SetActive(!hasTabs);
        Friends!.Fill(!IsForPlayers ? others : hasTabs && showsAll ? players.Concat(others) : players, one => one.Id, (row, one) =>
        {
            Faces.WriteName(row.Require("Text-name").Require<TextView>(), one.Name);
            var picture = row.Require("Friend-image/Image-Frame/Image-Profilepic");
            if (one.Picture.Length > 0) picture.Require<ImageView>().Sprite = one.Picture;
            else FacebookImageUpdator.Show(picture.Require<ImageView>(), one.Id);
        });
    }

    public void OnAllFriendsTabSelected() => Turn(true);

    public void OnPlayingFriendsTabSelected() => Turn(false);

    private void Turn(bool toAll)
    {
        if (!InputController.canInput || showsAll == toAll) return;
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_fconnect);
        showsAll = toAll;
        BtnAllFriendsTab!.Sprite = toAll ? ActiveTabSprite : NormalTabSprite;
        BtnPlayingFriendsTab!.Sprite = toAll ? NormalTabSprite : ActiveTabSprite;
        ShowFriends();
        Friends!.TickAll();
    }

    // ---- Sending ----

    public void OnAcceptButtonPressed(Button button)
    {
        if (!this.TryTap(button, GameUIController.ButtonTypes.Green_button_type_1) || isSending) return;
        if (!Social.isUserLoggedIn())
        {
            LoginGate.AskToLogIn();
            return;
        }

        waiting.Clear();
        waiting.AddRange(Friends!.Ticked);
        (reached, isSending) = (0, waiting.Count > 0);
        SendLifeRequest();
    }

    /// <summary>The next fifty, if there are any.</summary>
    public void SendLifeRequest()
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
        Social.SendAppRequest(Title, Social.MyFirstName + Message, Data, string.Join(',', next), OnSuccessfulSent);
    }

    public void OnSuccessfulSent(bool isRequestSent, List<string> friends)
    {
        if (this == null) return;
        reached += friends.Count;
        if (!isRequestSent) waiting.Clear();
        CallLater(nameof(SendLifeRequest), NextDelay);
    }

    private void Tell(string text)
    {
        if (Words == null) return;
        Words.Text = LocaleManager.instance.GetFormattedTextFromID(text, new TextFormation("###", reached.ToString()));
        Words.Object.DoPunchScale(new System.Numerics.Vector3(0.1f, 0.1f, 0), 0.3f);
    }

    // ---- The way out ----

    public void OnCloseButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.close_button, nameof(OnClose), CloseTime);

    public void OnClose() => StackManager.instance.Close(Object);
}

/// <summary>Asks friends for lives.</summary>
public sealed class FacebookLives : FriendRequestWindow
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

/// <summary>Asks friends who don't play yet to join. Nothing leads here while <see cref="Constants.isFacebookInviteAvaiable"/> is off.</summary>
public sealed class FacebookInviteFriends : FriendRequestWindow
{
    internal const string InviteTitle = "Invite Friends!", InviteMessage = " has invited you to play Pelloria!";

    protected override string Data => FacebookManager.Invite;

    protected override string Title => InviteTitle;

    protected override string Message => InviteMessage;

    protected override bool IsForPlayers => false;

    protected override void OnDisable()
    {
        base.OnDisable();
        if (FrequencyManager.HasInstance) FrequencyManager.instance.EnableInvite();
    }
}
