/*
 * Fills a popup that celebrates passing one friend or all of them, then offers the news for
 * sharing. SetAhedadFriendData must be called first: its routine stores the level and looks for
 * the friend passed, and the share card is later built from those fields. A tap on share runs
 * through a delayed call to the login check, then to the share window, whose callback closes the
 * popup only after a successful share. Meanwhile the content is rescaled whenever the orientation
 * changes.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells that the player has passed a friend, or all of them, and shares the news with a picture of both.</summary>
public sealed class FacebookAheadFriend : Component
{
    /// <summary>
    /// ShareTap is longer than ShareDelay, 3.5 against 3, so the delayed share call comes before
    /// the tap time has run out.
    /// </summary>
    private const float FillDelay = 0.1f, ShareDelay = 3, ShareTap = 3.5f, WideScale = 0.8f;
    private const string Content = "MainContent", Picture = "Image-Profilepic", Name = "Text-Name", BothFaces = "ahead_single";
    private const int Banners = 4;

    public bool isAheadAll;

    /// <summary>The level just won.</summary>
    public int LevelNo;

    /// <summary>Who has been passed; empty if it is nobody that the game knows.</summary>
    public string FriendName = "", friendId = "";

    /// <summary>The player, and who has been passed: each has a picture and a name.</summary>
    public SceneObject? beatingFriend, beatedFriend;

    public TextView? txtMessage;

    /// <summary>Turns until the share window comes.</summary>
    public SceneObject? LoadingIndicator;

    private static FacebookManager Social => FacebookManager.instance;

    /// <summary>
    /// The event is static and would hold on to this component, so OnDisable has to remove the same
    /// handler.
    /// </summary>
    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += HandleOnOrientationChangedLevelComplete;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= HandleOnOrientationChangedLevelComplete;

    /// <summary>
    /// The event tells only of changes, so the orientation at the start is applied here.
    /// </summary>
    protected override void OnStart() => HandleOnOrientationChangedLevelComplete(OrientationDetector.instance.currentOrientation);

    public void HandleOnOrientationChangedLevelComplete(int orientation)
    {
        var scale = orientation == OrientationDetector.LandscapeLeft ? WideScale : 1;
        Object.Require(Content).LocalScale = new Vector3(scale, scale, 1);
    }

    // ---- What it tells ----

    /// <param name="level">The level just won.</param>
    /// <param name="isAheadAll">No friend is ahead any more.</param>
    public void SetAhedadFriendData(int level, bool isAheadAll) => StartRoutine(AhedadFriendWithDelay(level, isAheadAll));

    /// <summary>
    /// The fields are set only after the delay; until then LevelNo and friendId keep their earlier
    /// values.
    /// </summary>
    public IEnumerator<Wait> AhedadFriendWithDelay(int level, bool isAhead)
    {
        yield return Wait.Seconds(FillDelay);
        (isAheadAll, LevelNo) = (isAhead, level);
        if (Social.Me is not null) beatingFriend!.Require(Picture).GetOrAdd<SetUserImage>();
        // Only the first word of the name is shown: "Anna Lee" becomes "Anna".
        Faces.WriteName(beatingFriend!.Require(Name).Require<TextView>(), UserProfile.instance.GetUserName(true).Split(' ')[0]);
        beatedFriend!.SetActive(!isAheadAll);
        // Takes the first friend whose last unlocked level equals the level just won, leaving out
        // the player's own line in the same list. Without a match friendId stays empty and the
        // message keeps its text.
        if (isAheadAll) txtMessage!.setTextWithID("txt_aheadAll", false);
        else if (Social.lstPlayingFriendsData.Find(one => one.LastUnlockedLevel == LevelNo && one.id != Social.MeId) is { } friend) ShowFriend(friend);
    }

    private void ShowFriend(PlayingFriendsData friend)
    {
        (FriendName, friendId) = (friend.FirstName, friend.id);
        // Sets the picture at once if it has been downloaded, or else when the download is
        // reported for this id.
        FacebookImageUpdator.Show(beatedFriend!.Require(Picture).Require<ImageView>(), friendId);
        Faces.WriteName(beatedFriend!.Require(Name).Require<TextView>(), FriendName);
        txtMessage!.Text = LocaleManager.instance.GetFormattedTextFromID("txt_aheadText", new TextFormation("###", FriendName));
    }

    // ---- Sharing it ----

    public void OnShareButtonPressed(Button button)
    {
        if (!this.TryTap(button, GameUIController.ButtonTypes.Green_button_type_1, ShareTap)) return;
        StartLoadingIndicator();
        CallLater(nameof(ShareButtonClickCalled), ShareDelay);
    }

    public void ShareButtonClickCalled()
    {
        // The indicator stops before the check, so it is gone whether the share window or the
        // login question follows.
        StopLoadingIndicator();
        if (Internet.IsReachable && Social.isUserLoggedIn()) ShareDialogCalled();
        else LoginGate.AskToLogIn();
    }

    public void ShareDialogCalled()
    {
        if (!Social.isUserLoggedIn()) return;
        var (title, message, picture) = ShareCard();
        DataBaseManager.instance.EnableCommonSync(nameof(FacebookAheadFriend), true, UserProfile.DefaultThresoldTime);
        Social.ShareMessage(title, message, Social.FBStoreLink, Social.FBBanner_Path + picture, OnShareCompleted);
    }

    /// <summary>The popup stays if nothing was shared.</summary>
    public void OnShareCompleted(bool isDone)
    {
        // Ends what ShareDialogCalled enabled under the same key, even if the popup has been
        // destroyed meanwhile or nothing was shared.
        DataBaseManager.instance.DisableCommonSync(nameof(FacebookAheadFriend), false);
        if (this != null && isDone) OnClose();
    }

    /// <summary>
    /// The order of cases matters: friendId is also empty when all friends are passed, so that case
    /// is tested before the plain level text.
    /// </summary>
    private (string Title, string Message, string Picture) ShareCard()
    {
        var texts = LocaleManager.instance;
        var (level, banner) = (new TextFormation("###", LevelNo.ToString(CultureInfo.InvariantCulture)), $"level_completed_banner_{Chance.Range(1, Banners + 1)}.jpg");
        if (isAheadAll) return (texts.GetTextFromID("share_aheadAllTitle"), texts.GetFormattedTextFromID("share_aheadAll", level), banner);
        if (friendId.Length == 0) return (texts.GetFormattedTextFromID("share_levelTitle", level), texts.GetFormattedTextFromID("share_level", level), banner);
        // A friend without a downloaded picture is shown with the unknown face.
        var friend = Social.Find(friendId) is { isImageDownloaded: true } known ? known.sprite : Faces.Unknown;
        return (texts.GetFormattedTextFromID("share_aheadTitle", new TextFormation("###", FriendName)), texts.GetFormattedTextFromID("share_ahead", level),
            $"{BothFaces}|{Faces.Own}|{friend}.png");
    }

    public void StartLoadingIndicator() => LoadingIndicator!.SetActive(true);

    public void StopLoadingIndicator() => LoadingIndicator!.SetActive(false);

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}
