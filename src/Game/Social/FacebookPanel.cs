using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the best scores of the player and their friends on a level, below the windows before and after it. A tap on a
/// friend's heart sends them a life. Players who are not logged in see a button for that instead.
/// </summary>
public sealed partial class FacebookPanel : Component
{
    /// <summary>The part of a row with the friend's picture.</summary>
    private const string Image = "Friend-image/",
        Rays = Image + "Image-Rays",
        Face = Image + "Image-Frame/Image-Profilepic";

    /// <summary>The window after a lost level.</summary>
    private const string LostLevel = "LevelFail";

    /// <summary>After this the rows have found their places, and the length of the list is known.</summary>
    private const float LayoutTime = 0.05f;

    private const float TapTime = 0.5f;

    /// <summary>Shown to players who are not logged in.</summary>
    public SceneObject? FacebookConnectContainer;

    /// <summary>Shown to all others.</summary>
    public SceneObject? FacebookFriendsListContainer;

    /// <summary>Holds the rows of the list.</summary>
    public SceneObject? FriendRows;

    /// <summary>Hidden among the rows, and copied for each friend.</summary>
    public SceneObject? FriendRowTemplate;

    /// <summary>Where the middle of the player's own row lies in the list, from 0 (left end) to 1.</summary>
    private float ownRowPosition;

    private readonly record struct FriendScore(string Id, int Score);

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
        FriendLevels.OnFetched += AskForScores;
        FriendScoreDownload.OnFetched += FillScores;
        UpdatePanel();
    }

    protected override void OnDisable()
    {
        FacebookManager.OnLoginCompleted -= OnLoginCompleted;
        FacebookManager.OnPlayingFriendsReceived -= OnPlayingFriendsReceived;
        FriendLevels.OnFetched -= AskForScores;
        FriendScoreDownload.OnFetched -= FillScores;
    }

    public void UpdatePanel()
    {
        var (isOffered, isLoggedIn) = (IsOffered, Social.IsLoggedIn());
        if (FacebookConnectContainer != null)
            FacebookConnectContainer.SetActive(isOffered && !isLoggedIn);
        if (FacebookFriendsListContainer != null)
        {
            FacebookFriendsListContainer.SetActive(isOffered && isLoggedIn);
            FacebookFriendsListContainer.ShowPart("btn-invitefriends", Social.CanInviteFriends);
        }

        if (!isOffered || !isLoggedIn)
            return;
        FillScores();
        AskForScores();
    }

    /// <summary>Fetches the scores that are not known yet. <see cref="FillScores"/> then shows them.</summary>
    private void AskForScores()
    {
        var level = UserProfile.CurrentLevel;
        if (Constants.IsCloudEnabled && IsOffered && !Social.FriendScores.IsComplete(level))
            FriendScoreDownload.Fetch(level);
    }

    /// <summary>Shows the scores that are known.</summary>
    public void FillScores()
    {
        var isListShown = FacebookFriendsListContainer != null && FacebookFriendsListContainer.ActiveSelf;
        if (!isListShown || FriendRows == null || FriendRowTemplate == null)
            return;

        RemoveRows();
        var scores = KnownScores(UserProfile.CurrentLevel);
        // The player is always among them.
        var hasFriends = scores.Count > 1;
        for (var i = 0; i < scores.Count; i++)
            AddRow(scores[i], place: i + 1, hasCrown: i == 0 && hasFriends);
        if (!hasFriends && Social.CanInviteFriends)
            Social.InvitableFriends.ForEach(AddInvitation);

        ownRowPosition = hasFriends ? PositionOfOwnRow(scores) : 0;
        CallLater(nameof(ShowOwnRow), LayoutTime);
    }

    /// <summary>The middle of the player's row: 0.5 for the second of three.</summary>
    private static float PositionOfOwnRow(List<FriendScore> scores)
    {
        var ownIndex = scores.FindIndex(one => one.Id == Social.MyId);
        return (ownIndex + 0.5f) / scores.Count;
    }

    private void RemoveRows()
    {
        friendsOfButtons.Clear();
        foreach (var row in FriendRows!.Children.ToArray())
            if (row != FriendRowTemplate)
                Destroy(row);
    }

    /// <summary>The player and all friends whose scores are known, the best first.</summary>
    private static List<FriendScore> KnownScores(int level)
    {
        var ownScore = LevelRecords.Find(level)?.LevelScore ?? 0;
        List<FriendScore> scores = [new(Social.MyId, ownScore)];
        foreach (var friend in Social.PlayingFriends)
            if (friend.Id != Social.MyId && Social.FriendScores.Of(friend.Id, level) is { } score)
                scores.Add(new FriendScore(friend.Id, score));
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
        var leftEdge = ownRowPosition * all.Size.X - view.Size.X / 2;
        list.HorizontalPosition = hidden > 0 ? Math.Clamp(leftEdge / hidden, 0, 1) : 0;
    }

    private void AddRow(FriendScore friend, int place, bool hasCrown)
    {
        var row = FriendRowTemplate!.Copy(FriendRows!);
        var placeText = place.ToString(CultureInfo.InvariantCulture);
        row.Name = "friend-" + placeText;
        row.Require("Text-rank").Require<TextView>().Text = placeText;
        row.Require("Text-score").Require<TextView>().Text =
            friend.Score < 1 ? "0" : friend.Score.ToString("##,#", CultureInfo.InvariantCulture);
        row.ShowPart("Image-Crown", hasCrown);

        // The name is cut to its place, which only a visible row has.
        row.SetActive(true);
        if (friend.Id == Social.MyId)
            ShowPlayerIn(row);
        else
            ShowFriendIn(row, Social.Find(friend.Id)!);
    }

    private static void ShowPlayerIn(SceneObject row)
    {
        row.ShowPart(Rays, true);
        row.Require(Face).Add<PlayerImage>();
        var firstName = PlayerName.OrYou.Split(' ')[0];
        Faces.WriteName(row.Require("Text-name").Require<TextView>(), firstName);
    }

    private void ShowFriendIn(SceneObject row, PlayingFriend friend)
    {
        row.ShowPart(Rays, false);
        FriendImage.Show(row.Require(Face).Require<ImageView>(), friend.Id);
        if (!Social.HasGivenLife(friend.Id))
            ShowButton(row, "btn-life", friend.Id);
        Faces.WriteName(row.Require("Text-name").Require<TextView>(), friend.FirstName);
    }

    /// <summary>Adds a row with a button that invites a friend who doesn't play yet.</summary>
    private void AddInvitation(InvitableFriend friend)
    {
        var row = FriendRowTemplate!.Copy(FriendRows!);
        row.Require(Face).Require<ImageView>().Sprite = friend.HasPicture ? friend.Sprite : Faces.Unknown;
        foreach (var part in new[] { "Text-rank", "Text-name", "Text-score" })
            row.ShowPart(part, false);
        row.ShowPart("Text-Invite-name", true);
        ShowButton(row, "Image-Invite", friend.Id);
        row.SetActive(true);
        Faces.WriteName(row.Require("Text-Invite-name").Require<TextView>(), friend.Name.Split(' ')[0]);
    }

    // ---- Other buttons, and what happens meanwhile ----

    public void OnInviteButtonPressed(Button button) => this.Tap(button, nameof(OnInviteClick), TapTime);

    public void OnInviteClick() => LoginGate.Open("Facebook-InviteFriends");

    public void OnLoginCompleted(bool isSuccess)
    {
        if (isSuccess)
            UpdatePanel();
    }

    public void OnPlayingFriendsReceived(IReadOnlyList<PlayingFriend> friends) => UpdatePanel();

    public void OnConnectButtonPressed(Button button) => this.Tap(button, nameof(OnConnectButton));

    public void OnConnectButton() => LoginGate.AskToLogIn();
}
