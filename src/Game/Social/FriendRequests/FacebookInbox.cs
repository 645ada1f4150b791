using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window with all that friends have sent: lives, and wishes for lives. The player ticks what to accept.
/// </summary>
public sealed class FacebookInbox : Component
{
    private const float ButtonTime = 0.5f;

    /// <summary>The player has sent lives to friends who wish for them, and the network has not answered yet.</summary>
    private bool isSendingLives;

    /// <summary>The player has accepted something since the window was opened.</summary>
    private bool hasAccepted;

    public TickList? Messages { get; set; }

    /// <summary>Parts that are shown while there are messages, and while there are none.</summary>
    public List<SceneObject> MessageParts = [],
        NoMessageParts = [];

    /// <summary>
    /// Says what the window is for, and after a gift that found no room, that the player's lives are full.
    /// </summary>
    public TextView? AboutText;

    /// <summary>Stands in the rows of lives.</summary>
    [Names(NameOf.Picture)]
    public string LifeSprite = "";

    public string LifeAddedSound = "";

    private static FacebookManager Social => FacebookManager.Instance;

    protected override void OnEnable()
    {
        FriendInbox.OnReceived += OnInboxReceived;
        ShowMessages();
        Social.Inbox.Fetch();
    }

    protected override void OnDisable()
    {
        FriendInbox.OnReceived -= OnInboxReceived;
        HeartsInFlight.LandAll();
        // If the network still has something that was accepted, this deletes it.
        if (hasAccepted)
            Social.Inbox.Fetch();
    }

    private void OnInboxReceived(IReadOnlyList<ReceivedRequest> requests) => ShowMessages();

    private void ShowMessages()
    {
        var requests = Social.Inbox.Requests;
        foreach (var part in MessageParts)
            part.SetActive(requests.Count > 0);
        foreach (var part in NoMessageParts)
            part.SetActive(requests.Count == 0);
        Messages!.Fill(
            requests,
            request => request.Id,
            (row, request) => FriendMessageRow.Write(row, request, LifeSprite)
        );
    }

    // ---- Accepting ----

    public void OnAcceptButtonPressed(Button button) => this.Tap(button, nameof(AcceptTicked), ButtonTime);

    public void AcceptTicked()
    {
        if (isSendingLives)
            return;
        if (!Social.IsLoggedIn())
        {
            LoginGate.OpenLogin();
            return;
        }

        var ticked = Messages!.Ticked.ToHashSet();
        var accepted = Social.Inbox.Requests.Where(request => ticked.Contains(request.Id)).ToArray();
        TakeLives([.. accepted.Where(request => request.IsLife)]);
        SendLives([.. accepted.Where(request => request.IsWishForLife).Select(wish => wish.SenderId)]);
    }

    private void Accept(ReceivedRequest request)
    {
        hasAccepted = true;
        Social.Inbox.Accept(request);
    }

    /// <summary>Takes as many lives as the player has room for. The others stay in the list.</summary>
    private void TakeLives(ReceivedRequest[] gifts)
    {
        if (gifts.Length == 0)
            return;
        var lives = LifeController.Instance!;
        var taken = gifts.Take(LifeController.MaxLivesCount - lives.LivesCount).ToArray();
        foreach (var gift in taken)
        {
            if (Messages!.LineOf(gift.Id) is { } row)
                FlyingHeart.SendIfSeen(row, Messages.Object, Object);
            lives.AddLives(1);
            Accept(gift);
        }

        if (taken.Length > 0)
            Object.PlaySound(LifeAddedSound);
        if (taken.Length < gifts.Length && AboutText != null)
            AboutText.SetTextById("txt_livesFull");
        ShowMessages();
    }

    /// <summary>All who have wished for a life get one by the same request.</summary>
    private void SendLives(string[] friends)
    {
        if (friends.Length == 0)
            return;
        isSendingLives = true;
        FriendRequestSender.Send(
            Social.MyFirstName + FacebookSendLives.LifeMessage,
            FriendRequestKind.Life,
            friends,
            OnLivesSent,
            answersWish: true
        );
    }

    /// <param name="friends">Ids of those who have got a life.</param>
    public void OnLivesSent(IReadOnlyList<string> friends)
    {
        // Even if the window is closed by now: whoever has got a life must not get it again.
        var answered = Social.Inbox.Requests.Where(request =>
            request.IsWishForLife && friends.Contains(request.SenderId)
        );
        foreach (var wish in answered.ToArray())
            Accept(wish);

        if (this == null)
            return;
        isSendingLives = false;
        ShowMessages();
    }

    // ---- The ways out ----

    public void OnSendLivesButtonPressed(Button button) => this.Tap(button, nameof(OpenSendLives), ButtonTime);

    public void OpenSendLives()
    {
        OnClose();
        LoginGate.Open("Facebook-SendLives");
    }

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), ButtonTime);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
