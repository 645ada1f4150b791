using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sharing a win, and telling of a friend who has been passed.</summary>
public sealed partial class LevelComplete
{
    private const string BragLevelKey = "BragLevel", LeadKey = "NumberOfBrag";

    private enum Shared
    {
        Nothing,
        Opened,
        Done,
    }

    /// <summary>A share waits for the player to log in.</summary>
    public bool isShareButtonClick;

    private Shared facebooksharestatus;

    private void BeginSharing()
    {
        isShareButtonClick = false;
        facebooksharestatus = Shared.Nothing;
        FacebookManager.OnLoginCompleted += OnLoginCompleted;
    }

    private void EndSharing()
    {
        FacebookManager.OnLoginCompleted -= OnLoginCompleted;
        if (facebooksharestatus == Shared.Opened) ReportShare(false);
    }

    public void OnShareButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.blue_button_type_1, nameof(ShareButtonClickCalled));

    public void ShareButtonClickCalled()
    {
        isShareButtonClick = Internet.IsReachable;
        if (isShareButtonClick && FacebookManager.instance.isUserLoggedIn()) ShareDialogCalled();
        else FriendsDoor.AskToLogIn();
    }

    public void OnLoginCompleted(bool status)
    {
        if (status && isShareButtonClick) CallLater(nameof(ShareDialogCalled), GameUIController.instance.OnButtonClickMethodInvokeDelay);
        isShareButtonClick = false;
    }

    public void ShareDialogCalled()
    {
        var social = FacebookManager.instance;
        if (!social.isUserLoggedIn()) return;
        facebooksharestatus = Shared.Opened;
        var level = UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture);
        social.ShareMessage($"Level {level} Completed",
            IsEvent ? $"I've completed special Christmas Level {level} in {Constants.GameName} by Talmesh!"
                : $"I've just completed level {level} in {Constants.GameName} by Talmesh.",
            social.FBStoreLink, social.FBBanner_Path + "level_completed_banner_1.jpg", OnShareCompleted);
    }

    public void OnShareCompleted(bool status)
    {
        if (!status || facebooksharestatus != Shared.Opened) return;
        facebooksharestatus = Shared.Done;
        ReportShare(true);
    }

    /// <summary>It only measures, so it needs the player's consent.</summary>
    private static void ReportShare(bool isDone)
    {
        if (GDPRController.MayMeasure) DataBaseManager.instance.InsertSharingData("LevelComplete", "Facebook", false, isDone);
    }

    // ---- Friends ----

    /// <summary>Tells once a level of a friend who stands where the player has just been. Who leads them all needs no telling.</summary>
    public void BragFriend()
    {
        var (social, level) = (FacebookManager.instance, UserProfile.CurrentLevel);
        var me = social.lstPlayingFriendsData.Find(one => one.id == social.MeId);
        if (me is null || !Internet.IsReachable || !social.isUserLoggedIn()) return;
        if (Settings.GetInt(BragLevelKey) >= level || level == UserProfile.TotalLevels || level < me.LastUnlockedLevel - 1) return;
        var friends = social.lstPlayingFriendsData.FindAll(one => one != me);
        if (friends.Count == 0 || friends.Exists(one => one.LastUnlockedLevel >= level))
        {
            Settings.SetInt(LeadKey, 0);
            if (!friends.Exists(one => one.LastUnlockedLevel == level)) return;
            Settings.SetInt(BragLevelKey, level);
            var window = StackManager.instance.SpawnUIScreen("Facebook-AheadOfFriends", false);
            if (window != null && window.Get<FacebookAheadFriend>() is { } ahead) ahead.SetAhedadFriendData(level, false);
            return;
        }

        if (Settings.GetInt(LeadKey) == 0) Settings.SetInt(BragLevelKey, level);
        Settings.SetInt(LeadKey, 1);
    }
}
