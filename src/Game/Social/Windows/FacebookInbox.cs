using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What friends have sent. The player ticks what to accept: a life is taken, a wish for one is answered.</summary>
public sealed class FacebookInbox : Component
{
    private const float ButtonTime = 0.5f, HeartTime = 0.6f;

    /// <summary>More letters would push the rest out of the row.</summary>
    private const int LongestName = 24;

    private bool isAnswering, hasChanged;

    public TickList? Messages { get; set; }

    /// <summary>Shown while there is something, and while there is nothing.</summary>
    public List<SceneObject> MessageParts = [], NoMessageParts = [];

    /// <summary>What the window is for.</summary>
    public TextView? txtAbout;

    /// <summary>Stands in the rows of lives.</summary>
    [Names(NameOf.Picture)]
    public string image_life = "";

    public string lifeAddAnimationSound = "";

    private static FacebookManager Social => FacebookManager.instance;

    private static bool Brings(AppRequestsData request, string data) => request.data.Contains(data, StringComparison.Ordinal);

    protected override void OnEnable()
    {
        FacebookManager.OnApprequestListReceived += OnApprequestListReceivedEvent;
        ShowMessages();
        UpdateFriendsdata();
    }

    protected override void OnDisable()
    {
        FacebookManager.OnApprequestListReceived -= OnApprequestListReceivedEvent;
        LifePanel.HeartsInFlight = 0;
        // Others count what waits here.
        if (hasChanged) UpdateFriendsdata();
    }

    public void UpdateFriendsdata() => Social.GetAppRequestData();

    private void OnApprequestListReceivedEvent(List<AppRequestsData> requests) => ShowMessages();

    private void ShowMessages()
    {
        var requests = Social.lstAppRequestsData;
        foreach (var part in MessageParts) part.SetActive(requests.Count > 0);
        foreach (var part in NoMessageParts) part.SetActive(requests.Count == 0);
        Messages!.Fill(requests, request => request.request_id, (row, request) =>
        {
            var isLife = Brings(request, FacebookManager.SendLife);
            var text = isLife ? "txt_fbmsglifeaccept" : "txt_fbmsglifesend";
            var sender = Platform.People.CleanName(request.senderName, LongestName) ?? "";
            row.Require("Text-messgae").Require<TextView>().Text = LocaleManager.instance.GetFormattedTextFromID(text, new TextFormation("###", sender));
            if (isLife) row.Require("Image-message").Require<ImageView>().Sprite = image_life;
            FacebookImageUpdator.Show(row.Require("Friend-image/Image-Frame/Image-Profilepic").Require<ImageView>(), request.sender_uid);
        });
    }

    // ---- Accepting ----

    public void OnAcceptButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(AcceptButton), ButtonTime);

    public void AcceptButton()
    {
        if (isAnswering) return;
        if (!Social.isUserLoggedIn())
        {
            LoginGate.AskToLogIn();
            return;
        }

        var ticked = Messages!.Ticked.ToHashSet();
        var accepted = Social.lstAppRequestsData.Where(request => ticked.Contains(request.request_id)).ToArray();
        TakeLives([.. accepted.Where(request => Brings(request, FacebookManager.SendLife))]);
        SendMessages([.. accepted.Where(request => Brings(request, FacebookManager.AskLife)).Select(request => request.sender_uid)]);
    }

    /// <summary>What finds no room stays here until there is some.</summary>
    private void TakeLives(AppRequestsData[] gifts)
    {
        if (gifts.Length == 0) return;
        var lives = LifeController.instance!;
        var taken = gifts.Take(lives.maxLivesCount - lives.livesCount).ToArray();
        foreach (var gift in taken)
        {
            SendHeart(gift);
            lives.OnLifeRefilled(1);
            Social.Accept(gift);
        }

        if (taken.Length > 0) Object.audio_playOneShot(lifeAddAnimationSound);
        if (taken.Length < gifts.Length && txtAbout != null) txtAbout.setTextWithID("txt_livesFull", false);
        hasChanged |= taken.Length > 0;
        ShowMessages();
    }

    /// <summary>It flies from its row to the map's header, which counts it there. One that cannot be seen is counted at once.</summary>
    private void SendHeart(AppRequestsData gift)
    {
        var map = EpisodeScreen.instance;
        if (map == null || map.Life_Header is not { ActiveInTree: true } header || Messages!.LineOf(gift.request_id) is not { } row) return;
        var (heart, list) = (row.Require("Image-message"), Messages.Object);
        var place = list.ToLocal(heart.Position);
        if (!list.Rect!.Contains(new Vector2(place.X, place.Y))) return;
        LifePanel.HeartsInFlight++;
        // The row goes as soon as the list is shown anew.
        heart.SetParent(Object);
        heart.DoScale(heart.LocalScale.X * 0.8f, HeartTime).SetEase(Ease.InSine);
        heart.DoMove(header.Position with { Z = heart.Position.Z }, HeartTime).SetEase(Ease.InOutSine).OnComplete(() =>
        {
            ParticleSpawner.ParticlePool.Spawn("life add 1", position: heart.Position - new Vector3(0, 0, 10));
            Destroy(heart);
            LifePanel.HeartsInFlight = Math.Max(LifePanel.HeartsInFlight - 1, 0);
        });
    }

    /// <summary>All who ask get their life by one request.</summary>
    private void SendMessages(string[] friends)
    {
        if (friends.Length == 0) return;
        isAnswering = true;
        Social.SendAppRequest(FacebookSendLives.LifeTitle, Social.MyFirstName + FacebookSendLives.LifeMessage, FacebookManager.SendLife, string.Join(',', friends), OnSuccessfulMessageSent, true);
    }

    /// <summary>The window may be closed by now: whoever got a life must not get it again.</summary>
    public void OnSuccessfulMessageSent(bool isMessageSent, List<string> friends)
    {
        foreach (var wish in Social.lstAppRequestsData.Where(request => friends.Contains(request.sender_uid) && Brings(request, FacebookManager.AskLife)).ToArray()) Social.Accept(wish);
        if (this == null) return;
        isAnswering = false;
        hasChanged |= isMessageSent;
        ShowMessages();
    }

    // ---- The ways out ----

    public void OnInviteButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.blue_button_type_fconnect, nameof(OnInviteClick), ButtonTime);

    public void OnInviteClick()
    {
        OnClose();
        LoginGate.Open("Facebook-SendLives");
    }

    public void OnCloseButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.close_button, nameof(OnClose), ButtonTime);

    public void OnClose() => StackManager.instance.Close(Object);
}
