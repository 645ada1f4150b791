using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The best scores of the player and friends on the current level, below the windows around a level. Who is not logged in is asked to.
/// What is known shows at once; the rest is asked for once a level. A friend's heart sends them a life.
/// </summary>
public sealed class FacebookPanel : Component
{
    private const string Image = "Friend-image/", LostLevel = "LevelFail";

    /// <summary>The list's length is known once its rows have found their places.</summary>
    private const float LayoutTime = 0.05f;

    private const float RowTime = 0.5f, ShrinkTime = 0.25f;
    private const string LifeMark = "Life_", InviteMark = "Invite_";

    /// <summary>Shown to those who are not logged in, and to all others.</summary>
    public SceneObject? FacebookConnectContainer, FacebookFriendsListContainer;

    /// <summary>Holds the rows, the first of which sleeps and is copied.</summary>
    public SceneObject? FacebookFriendsPanel, FacebookFriendsPanelTemplate;

    /// <summary>Where the middle of the player's own row lies in the list, 0 to 1.</summary>
    private float ownPlace;

    /// <summary>The button of a row that was pressed last.</summary>
    private SceneObject? pressed;

    private static FacebookManager Social => FacebookManager.instance;

    /// <summary>An offer takes the place below a lost level.</summary>
    private bool IsOffered => Constants.isFacebookAvaiable && UserProfile.RunningEvent.Length == 0
        && !(OfferController.Instance.isOfferAvailable && Object.Parent is { } window && window.Name.Contains(LostLevel, StringComparison.Ordinal));

    protected override void OnEnable()
    {
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
        FacebookManager.OnPlayingFriendsListReceived += OnPlayingFriendsListReceivedEvent;
        DataBaseManager.OnFriendsLastUnlockedLevelFetched += AskForScores;
        DataBaseManager.OnFriendsLevelScoreCompleted += CheckFriendsData;
        UpdateFacebookData();
    }

    protected override void OnDisable()
    {
        FacebookManager.OnLoginCompleted -= OnLoginCompleted;
        FacebookManager.OnPlayingFriendsListReceived -= OnPlayingFriendsListReceivedEvent;
        DataBaseManager.OnFriendsLastUnlockedLevelFetched -= AskForScores;
        DataBaseManager.OnFriendsLevelScoreCompleted -= CheckFriendsData;
    }

    public void UpdateFacebookData()
    {
        var (isOffered, isIn) = (IsOffered, Social.isUserLoggedIn());
        if (FacebookConnectContainer != null) FacebookConnectContainer.SetActive(isOffered && !isIn);
        if (FacebookFriendsListContainer != null) FacebookFriendsListContainer.SetActive(isOffered && isIn);
        if (FacebookFriendsListContainer != null) FacebookFriendsListContainer.ShowPart("btn-invitefriends", Social.isInviteFriendAvaiable);
        if (isOffered && isIn) CheckFriendsData(false);
    }

    /// <param name="doFillData">The answer has come: it is not asked for again.</param>
    public void CheckFriendsData(bool doFillData)
    {
        FillFriendsData();
        if (!doFillData) AskForScores();
    }

    private void AskForScores()
    {
        var level = UserProfile.CurrentLevel;
        if (Constants.AWSSync && IsOffered && !Social.lstFetchedLevelNo.Contains(level)) DataBaseManager.instance.GetUserFriendsLevelsScore(level);
    }

    public void FillFriendsData()
    {
        if (FacebookFriendsListContainer == null || !FacebookFriendsListContainer.ActiveSelf || FacebookFriendsPanel == null || FacebookFriendsPanelTemplate == null) return;
        foreach (var row in FacebookFriendsPanel.Children.ToArray())
            if (row != FacebookFriendsPanelTemplate) Destroy(row);
        var level = UserProfile.CurrentLevel;
        List<(string Id, int Score)> scores = [.. Social.lstFriendsLevelData
            .Where(one => one.LevelNo == level && (one.FB_Id == Social.MeId || Social.Find(one.FB_Id) is not null))
            .Select(one => (one.FB_Id, one.LevelScore))];
        if (!scores.Exists(one => one.Id == Social.MeId)) scores.Add((Social.MeId, UserProfile.instance.GetLevelData(level, "")?.LevelScore ?? 0));
        scores = [.. scores.OrderByDescending(one => one.Score).DistinctBy(one => one.Id)];
        for (var place = 0; place < scores.Count; place++) AddRow(scores[place].Id, scores[place].Score, place + 1, scores.Count > 1);
        if (scores.Count == 1 && Social.isInviteFriendAvaiable) Social.lstInvitableFriendsData.ForEach(AddInvitation);
        ownPlace = scores.Count < 2 ? 0 : (scores.FindIndex(one => one.Id == Social.MeId) + 0.5f) / scores.Count;
        CallLater(nameof(ShowOwnRow), LayoutTime);
    }

    /// <summary>The player's own row stands in the middle, between those just ahead and those just behind.</summary>
    public void ShowOwnRow()
    {
        if (FacebookFriendsListContainer == null || FacebookFriendsListContainer.GetAllBelow<ScrollView>().FirstOrDefault() is not { } list) return;
        // It may still be springing back from the end of a longer list.
        list.Halt();
        if (list.Content is not { Rect: { } all, Parent.Rect: { } view }) return;
        var hidden = all.Size.X - view.Size.X;
        list.HorizontalPosition = hidden > 0 ? Math.Clamp((ownPlace * all.Size.X - view.Size.X / 2) / hidden, 0, 1) : 0;
    }

    private void AddRow(string id, int score, int place, bool hasCrown)
    {
        var row = FacebookFriendsPanelTemplate!.Copy(FacebookFriendsPanel!);
        var isMe = id == Social.MeId;
        row.Name = "friend-" + place.ToString(CultureInfo.InvariantCulture);
        var picture = row.Require(Image + "Image-Frame/Image-Profilepic").Require<ImageView>();
        if (isMe) picture.Object.Add<SetUserImage>();
        else FacebookImageUpdator.Show(picture, id);
        row.ShowPart(Image + "Image-Rays", isMe);
        row.ShowPart("Image-Crown", place == 1 && hasCrown);
        row.Require("Text-rank").Require<TextView>().Text = place.ToString(CultureInfo.InvariantCulture);
        row.Require("Text-score").Require<TextView>().Text = score < 1 ? "0" : score.ToString("##,#", CultureInfo.InvariantCulture);
        if (!isMe && !Social.HasGivenLife(id)) ShowButton(row, "btn-life", LifeMark + id);
        row.SetActive(true);
        Faces.WriteName(row.Require("Text-name").Require<TextView>(), isMe ? UserProfile.instance.GetUserName(true).Split(' ')[0] : Social.Find(id)!.FirstName);
    }

    /// <summary>Somebody who doesn't play yet.</summary>
    private void AddInvitation(InvitableFriendsData friend)
    {
        var row = FacebookFriendsPanelTemplate!.Copy(FacebookFriendsPanel!);
        row.Require(Image + "Image-Frame/Image-Profilepic").Require<ImageView>().Sprite = friend.isImageDownloaded ? friend.sprite : Faces.Unknown;
        foreach (var part in new[] { "Text-rank", "Text-name", "Text-score" }) row.ShowPart(part, false);
        row.ShowPart("Text-Invite-name", true);
        ShowButton(row, "Image-Invite", InviteMark + friend.id);
        row.SetActive(true);
        Faces.WriteName(row.Require("Text-Invite-name").Require<TextView>(), friend.name.Split(' ')[0]);
    }

    /// <summary>The button's name says for whom it is.</summary>
    private static void ShowButton(SceneObject row, string part, string name)
    {
        var button = row.Require(part);
        button.Name = name;
        button.SetActive(true);
    }

    // ---- Lives and invitations, one at a time ----

    public void SendLifeButtonClicked(Button button) => Choose(button, nameof(OnSendLifeClick));

    public void OnSmallInviteButtonClick(Button button) => Choose(button, nameof(OnSmallInviteClick));

    private void Choose(Button button, string method)
    {
        if (!InputController.canInput) return;
        pressed = button.Object;
        this.Tap(button, GameUIController.ButtonTypes.close_button, method, RowTime);
    }

    public void OnSendLifeClick() => Send(LifeMark, FacebookSendLives.LifeTitle, FacebookSendLives.LifeMessage, FacebookManager.SendLife);

    public void OnSmallInviteClick() => Send(InviteMark, FacebookInviteFriends.InviteTitle, FacebookInviteFriends.InviteMessage, FacebookManager.Invite);

    /// <summary>The button goes at once, so that nobody gets the same twice, and comes back if nothing was sent.</summary>
    private void Send(string mark, string title, string message, string data)
    {
        if (pressed is not { } button || button == null) return;
        if (!Social.isUserLoggedIn())
        {
            LoginGate.AskToLogIn();
            return;
        }

        var tap = button.Require<Button>();
        tap.Interactable = false;
        button.DoScale(0, ShrinkTime).SetEase(Ease.InBack);
        Social.SendAppRequest(title, Social.MyFirstName + message, data, button.Name[mark.Length..], (isSent, _) =>
        {
            if (isSent || button == null) return;
            Tween.Stop(button);
            button.LocalScale = Vector3.One;
            tap.Interactable = true;
        });
    }

    public void OnInviteButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.blue_button_type_fconnect, nameof(OnInviteClick), RowTime);

    public void OnInviteClick() => LoginGate.Open("Facebook-InviteFriends");

    // ---- What happens meanwhile ----

    public void OnLoginCompleted(bool isSuccess)
    {
        if (isSuccess) UpdateFacebookData();
    }

    public void OnPlayingFriendsListReceivedEvent(List<PlayingFriendsData> friends) => UpdateFacebookData();

    public void OnConnectButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.blue_button_type_fconnect, nameof(OnConnectButton));

    public void OnConnectButton() => LoginGate.AskToLogIn();
}
