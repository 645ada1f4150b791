using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the best scores of the player and their friends on a level, below the windows before and after it. A tap on a
/// friend's heart sends them a life. Players who are not logged in see a button for that instead.
/// </summary>
public sealed class FacebookPanel : Component
{
    /// <summary>The part of a row with the friend's picture, and the window after a lost level.</summary>
    private const string Image = "Friend-image/",
        LostLevel = "LevelFail";

    /// <summary>After this the rows have found their places, and the length of the list is known.</summary>
    private const float LayoutTime = 0.05f;

    private const float RowTime = 0.5f,
        ShrinkTime = 0.25f;

    /// <summary>
    /// Buttons in the rows are called "Life_" or "Invite_" and the id of the friend for whom they are.
    /// </summary>
    private const string LifeMark = "Life_",
        InviteMark = "Invite_";

    /// <summary>Shown to players who are not logged in.</summary>
    public SceneObject? FacebookConnectContainer;

    /// <summary>Shown to all others.</summary>
    public SceneObject? FacebookFriendsListContainer;

    /// <summary>Holds the rows of the list.</summary>
    public SceneObject? FriendRows;

    /// <summary>Hidden among the rows, and copied for each friend.</summary>
    public SceneObject? FriendRowTemplate;

    /// <summary>Where the middle of the player's own row lies in the list, 0 to 1.</summary>
    private float ownPlace;

    /// <summary>The button in a row that the player has pressed last. It is sent a moment later.</summary>
    private SceneObject? pressed;

    private static FacebookManager Social => FacebookManager.Instance;

    private bool IsOffered => Constants.IsFacebookAvailable && UserProfile.PlayedEventName.Length == 0 && !IsPlaceTaken;

    /// <summary>Below a lost level an offer of the shop stands here while there is one.</summary>
    private bool IsPlaceTaken =>
        OfferController.Instance.IsOfferAvailable
        && Object.Parent is { } window
        && window.Name.Contains(LostLevel, StringComparison.Ordinal);

    protected override void OnEnable()
    {
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
        FacebookManager.OnPlayingFriendsReceived += OnPlayingFriendsReceived;
        CloudGateway.OnFriendLevelsFetched += AskForScores;
        CloudGateway.OnFriendScoresFetched += UpdateScores;
        UpdatePanel();
    }

    protected override void OnDisable()
    {
        FacebookManager.OnLoginCompleted -= OnLoginCompleted;
        FacebookManager.OnPlayingFriendsReceived -= OnPlayingFriendsReceived;
        CloudGateway.OnFriendLevelsFetched -= AskForScores;
        CloudGateway.OnFriendScoresFetched -= UpdateScores;
    }

    public void UpdatePanel()
    {
        var (isOffered, isIn) = (IsOffered, Social.IsLoggedIn());
        if (FacebookConnectContainer != null)
            FacebookConnectContainer.SetActive(isOffered && !isIn);
        if (FacebookFriendsListContainer != null)
            FacebookFriendsListContainer.SetActive(isOffered && isIn);
        if (FacebookFriendsListContainer != null)
            FacebookFriendsListContainer.ShowPart("btn-invitefriends", Social.CanInviteFriends);
        if (isOffered && isIn)
            UpdateScores(false);
    }

    /// <summary>Shows the scores that are known, and fetches the others.</summary>
    /// <param name="isAnswer">They have just been fetched, and are not fetched again.</param>
    public void UpdateScores(bool isAnswer)
    {
        FillScores();
        if (!isAnswer)
            AskForScores();
    }

    private void AskForScores()
    {
        var level = UserProfile.CurrentLevel;
        if (Constants.IsCloudEnabled && IsOffered && !Social.FriendScores.IsComplete(level))
            CloudGateway.Instance.FetchFriendScores(level);
    }

    public void FillScores()
    {
        if (
            FacebookFriendsListContainer == null
            || !FacebookFriendsListContainer.ActiveSelf
            || FriendRows == null
            || FriendRowTemplate == null
        )
            return;
        foreach (var row in FriendRows.Children.ToArray())
            if (row != FriendRowTemplate)
                Destroy(row);
        var scores = KnownScores(UserProfile.CurrentLevel);
        for (var place = 0; place < scores.Count; place++)
            AddRow(scores[place].Id, scores[place].Score, place + 1, scores.Count > 1);
        if (scores.Count == 1 && Social.CanInviteFriends)
            Social.InvitableFriends.ForEach(AddInvitation);
        ownPlace = scores.Count < 2 ? 0 : (scores.FindIndex(one => one.Id == Social.MyId) + 0.5f) / scores.Count;
        CallLater(nameof(ShowOwnRow), LayoutTime);
    }

    /// <summary>The player and all friends whose scores are known, the best first.</summary>
    private static List<(string Id, int Score)> KnownScores(int level)
    {
        List<(string Id, int Score)> scores =
        [
            (Social.MyId, UserProfile.Instance.GetLevelRecord(level, "")?.LevelScore ?? 0),
        ];
        foreach (var friend in Social.PlayingFriends)
            if (friend.Id != Social.MyId && Social.FriendScores.Of(friend.Id, level) is { } score)
                scores.Add((friend.Id, score));
        return [.. scores.OrderByDescending(one => one.Score)];
    }

    /// <summary>
    /// Scrolls so that the player's own row stands in the middle, between those just ahead and those just behind.
    /// </summary>
    public void ShowOwnRow()
    {
        if (
            FacebookFriendsListContainer == null
            || FacebookFriendsListContainer.GetAllBelow<ScrollView>().FirstOrDefault() is not { } list
        )
            return;
        // It may still be springing back from the end of a longer list.
        list.Halt();
        if (list.Content is not { Rect: { } all, Parent.Rect: { } view })
            return;
        var hidden = all.Size.X - view.Size.X;
        var leftEdge = ownPlace * all.Size.X - view.Size.X / 2;
        list.HorizontalPosition = hidden > 0 ? Math.Clamp(leftEdge / hidden, 0, 1) : 0;
    }

    private void AddRow(string id, int score, int place, bool hasCrown)
    {
        var row = FriendRowTemplate!.Copy(FriendRows!);
        var isMe = id == Social.MyId;
        row.Name = "friend-" + place.ToString(CultureInfo.InvariantCulture);
        var picture = row.Require(Image + "Image-Frame/Image-Profilepic").Require<ImageView>();
        if (isMe)
            picture.Object.Add<PlayerImage>();
        else
            FriendImage.Show(picture, id);
        row.ShowPart(Image + "Image-Rays", isMe);
        row.ShowPart("Image-Crown", place == 1 && hasCrown);
        row.Require("Text-rank").Require<TextView>().Text = place.ToString(CultureInfo.InvariantCulture);
        row.Require("Text-score").Require<TextView>().Text =
            score < 1 ? "0" : score.ToString("##,#", CultureInfo.InvariantCulture);
        if (!isMe && !Social.HasGivenLife(id))
            ShowButton(row, "btn-life", LifeMark + id);
        row.SetActive(true);
        Faces.WriteName(
            row.Require("Text-name").Require<TextView>(),
            isMe ? UserProfile.Instance.GetUserName(true).Split(' ')[0] : Social.Find(id)!.FirstName
        );
    }

    /// <summary>Adds a row with a button that invites a friend who doesn't play yet.</summary>
    private void AddInvitation(InvitableFriend friend)
    {
        var row = FriendRowTemplate!.Copy(FriendRows!);
        row.Require(Image + "Image-Frame/Image-Profilepic").Require<ImageView>().Sprite = friend.HasPicture
            ? friend.Sprite
            : Faces.Unknown;
        foreach (var part in new[] { "Text-rank", "Text-name", "Text-score" })
            row.ShowPart(part, false);
        row.ShowPart("Text-Invite-name", true);
        ShowButton(row, "Image-Invite", InviteMark + friend.Id);
        row.SetActive(true);
        Faces.WriteName(row.Require("Text-Invite-name").Require<TextView>(), friend.Name.Split(' ')[0]);
    }

    /// <param name="name">Says for whom the button is: <see cref="Send"/> reads it.</param>
    private static void ShowButton(SceneObject row, string part, string name)
    {
        var button = row.Require(part);
        button.Name = name;
        button.SetActive(true);
    }

    // ---- Lives and invitations, one at a time ----

    public void OnSendLifeButtonClick(Button button) => Choose(button, nameof(OnSendLifeClick));

    public void OnSmallInviteButtonClick(Button button) => Choose(button, nameof(OnSmallInviteClick));

    /// <summary>Notes the pressed button, and sends what it is for a moment later.</summary>
    private void Choose(Button button, string method)
    {
        if (!InputController.IsInputEnabled)
            return;
        pressed = button.Object;
        this.Tap(button, method, RowTime);
    }

    public void OnSendLifeClick() => Send(LifeMark, FacebookSendLives.LifeMessage, FacebookManager.SendLife);

    public void OnSmallInviteClick() => Send(InviteMark, FacebookInviteFriends.InviteMessage, FacebookManager.Invite);

    /// <summary>
    /// The button goes at once, so that nobody gets the same twice, and comes back if nothing was sent.
    /// </summary>
    private void Send(string mark, string message, string data)
    {
        if (pressed is not { } button || button == null)
            return;
        if (!Social.IsLoggedIn())
        {
            LoginGate.AskToLogIn();
            return;
        }

        var tap = button.Require<Button>();
        tap.Interactable = false;
        button.DoScale(0, ShrinkTime).SetEase(Ease.InBack);
        Social.SendAppRequest(Social.MyFirstName + message, data, button.Name[mark.Length..], (isSent, _) =>
        {
            if (isSent || button == null)
                return;
            Tween.Stop(button);
            button.LocalScale = Vector3.One;
            tap.Interactable = true;
        });
    }

    public void OnInviteButtonPressed(Button button) => this.Tap(button, nameof(OnInviteClick), RowTime);

    public void OnInviteClick() => LoginGate.Open("Facebook-InviteFriends");

    // ---- What happens meanwhile ----

    public void OnLoginCompleted(bool isSuccess)
    {
        if (isSuccess)
            UpdatePanel();
    }

    public void OnPlayingFriendsReceived(IReadOnlyList<PlayingFriend> friends) => UpdatePanel();

    public void OnConnectButtonPressed(Button button) => this.Tap(button, nameof(OnConnectButton));

    public void OnConnectButton() => LoginGate.AskToLogIn();
}
