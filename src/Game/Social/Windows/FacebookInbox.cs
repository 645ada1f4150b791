using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window with all that friends have sent: lives, and wishes for lives. The player ticks what to accept.
/// </summary>
public sealed class FacebookInbox : Component
{
    private const float ButtonTime = 0.5f,
        HeartTime = 0.6f;

    /// <summary>More letters would push the rest out of the row.</summary>
    private const int LongestName = 24;

    /// <summary>Lives are on their way to friends who have asked for them.</summary>
    private bool isAnswering;

    /// <summary>The player has accepted something since the window was opened.</summary>
    private bool hasChanged;

    public TickList? Messages { get; set; }

    /// <summary>Parts that are shown while there are messages, and while there are none.</summary>
    public List<SceneObject> MessageParts = [],
        NoMessageParts = [];

    /// <summary>Says what the window is for, and later whether the player's lives are full.</summary>
    public TextView? AboutText;

    /// <summary>Stands in the rows of lives.</summary>
    [Names(NameOf.Picture)]
    public string LifeSprite = "";

    public string LifeAddedSound = "";

    private static FacebookManager Social => FacebookManager.Instance;

    private static bool Brings(AppRequest request, string data) =>
        request.Data.Contains(data, StringComparison.Ordinal);

    protected override void OnEnable()
    {
        FacebookManager.OnAppRequestsReceived += OnAppRequestsReceived;
        ShowMessages();
        FetchFriendRequests();
    }

    protected override void OnDisable()
    {
        FacebookManager.OnAppRequestsReceived -= OnAppRequestsReceived;
        LifePanel.LandAllHearts();
        // Others show how many messages wait: the answer tells them.
        if (hasChanged)
            FetchFriendRequests();
    }

    public void FetchFriendRequests() => Social.FetchAppRequests();

    private void OnAppRequestsReceived(IReadOnlyList<AppRequest> requests) => ShowMessages();

    private void ShowMessages()
    {
        var requests = Social.AppRequests;
        foreach (var part in MessageParts)
            part.SetActive(requests.Count > 0);
        foreach (var part in NoMessageParts)
            part.SetActive(requests.Count == 0);
        Messages!.Fill(
            requests,
            request => request.Id,
            (row, request) =>
            {
                var isLife = Brings(request, FacebookManager.SendLife);
                var text = isLife ? "txt_fbmsglifeaccept" : "txt_fbmsglifesend";
                var sender = Platform.People.CleanName(request.SenderName, LongestName) ?? "";
                row.Require("Text-messgae").Require<TextView>().Text = LocaleManager.Instance.GetFormattedText(
                    text,
                    new TextPlaceholder("###", sender)
                );
                if (isLife)
                    row.Require("Image-message").Require<ImageView>().Sprite = LifeSprite;
                FriendImage.Show(
                    row.Require("Friend-image/Image-Frame/Image-Profilepic").Require<ImageView>(),
                    request.SenderId
                );
            }
        );
    }

    // ---- Accepting ----

    public void OnAcceptButtonPressed(Button button) => this.Tap(button, nameof(OnAccept), ButtonTime);

    public void OnAccept()
    {
        if (isAnswering)
            return;
        if (!Social.IsLoggedIn())
        {
            LoginGate.AskToLogIn();
            return;
        }

        var ticked = Messages!.Ticked.ToHashSet();
        var accepted = Social.AppRequests.Where(request => ticked.Contains(request.Id)).ToArray();
        TakeLives([.. accepted.Where(request => Brings(request, FacebookManager.SendLife))]);
        SendLives([
            .. accepted.Where(request => Brings(request, FacebookManager.AskLife)).Select(request => request.SenderId),
        ]);
    }

    /// <summary>Takes as many lives as the player has room for. The others stay in the list.</summary>
    private void TakeLives(AppRequest[] gifts)
    {
        if (gifts.Length == 0)
            return;
        var lives = LifeController.Instance!;
        var taken = gifts.Take(LifeController.MaxLivesCount - lives.LivesCount).ToArray();
        foreach (var gift in taken)
        {
            SendHeart(gift);
            lives.AddLives(1);
            Social.Accept(gift);
        }

        if (taken.Length > 0)
            Object.PlaySound(LifeAddedSound);
        if (taken.Length < gifts.Length && AboutText != null)
            AboutText.SetTextById("txt_livesFull");
        hasChanged |= taken.Length > 0;
        ShowMessages();
    }

    /// <summary>
    /// Lets a heart fly from its row to the header of the map, which counts the new life as it lands. If the row or the
    /// header can't be seen, nothing flies, and the header counts it at once.
    /// </summary>
    private void SendHeart(AppRequest gift)
    {
        var map = MapScreen.Instance;
        if (
            map == null
            || map.LifeHeader is not { ActiveInTree: true } header
            || Messages!.LineOf(gift.Id) is not { } row
        )
            return;
        var (heart, list) = (row.Require("Image-message"), Messages.Object);
        var place = list.ToLocal(heart.Position);
        if (!list.Rect!.Contains(new Vector2(place.X, place.Y)))
            return;
        LifePanel.LetHeartFly();
        // The row goes as soon as the list is shown anew.
        heart.SetParent(Object);
        heart.DoScale(heart.LocalScale.X * 0.8f, HeartTime).SetEase(Ease.InSine);
        heart
            .DoMove(header.Position with { Z = heart.Position.Z }, HeartTime)
            .SetEase(Ease.InOutSine)
            .OnComplete(() =>
            {
                ParticleSpawner.ParticlePool.Spawn("life add 1", position: heart.Position - new Vector3(0, 0, 10));
                Destroy(heart);
                LifePanel.LandHeart();
            });
    }

    /// <summary>Answers wishes: all who have asked get a life by one request.</summary>
    private void SendLives(string[] friends)
    {
        if (friends.Length == 0)
            return;
        isAnswering = true;
        Social.SendAppRequest(
            Social.MyFirstName + FacebookSendLives.LifeMessage,
            FacebookManager.SendLife,
            string.Join(',', friends),
            OnLivesSent,
            answersWish: true
        );
    }

    /// <summary>The window may be closed by now: whoever got a life must not get it again.</summary>
    public void OnLivesSent(bool isMessageSent, List<string> friends)
    {
        var answered = Social
            .AppRequests.Where(request =>
                friends.Contains(request.SenderId) && Brings(request, FacebookManager.AskLife)
            )
            .ToArray();
        foreach (var wish in answered)
            Social.Accept(wish);
        if (this == null)
            return;
        isAnswering = false;
        hasChanged |= isMessageSent;
        ShowMessages();
    }

    // ---- The ways out ----

    public void OnSendLivesButtonPressed(Button button) => this.Tap(button, nameof(OnSendLivesClick), ButtonTime);

    public void OnSendLivesClick()
    {
        OnClose();
        LoginGate.Open("Facebook-SendLives");
    }

    public void OnCloseButtonPressed(Button button) => this.Tap(button, nameof(OnClose), ButtonTime);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
