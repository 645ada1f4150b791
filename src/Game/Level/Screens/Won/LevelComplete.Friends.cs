using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sharing a win, and telling of a friend who has been passed.</summary>
public sealed partial class LevelComplete
{
    /// <summary>Settings keys: the last level at which a friend was passed, and 1 while the player leads them all.</summary>
    internal const string BragLevelKey = "BragLevel", LeadKey = "NumberOfBrag";

    private (string Title, string Message, string Picture) ShareCard()
    {
        var level = new TextFormation("###", wonLevel.ToString(CultureInfo.InvariantCulture));
        var texts = LocaleManager.instance;
        return (texts.GetFormattedTextFromID("share_levelTitle", level), texts.GetFormattedTextFromID(IsEvent ? "share_eventLevel" : "share_level", level), "level_completed_banner_1.jpg");
    }

    // ---- Friends ----

    /// <summary>Tells once a level of a friend who stands where the player has just been. Who leads them all needs no telling.</summary>
    public override void BragFriend()
    {
        var (social, level) = (FacebookManager.instance, wonLevel);
        var me = social.lstPlayingFriendsData.Find(one => one.id == social.MeId);
        // Levels of events are numbered for themselves.
        if (IsLeaving || me is null || IsEvent || !Internet.IsReachable || !social.isUserLoggedIn()) return;
        if (Settings.GetInt(BragLevelKey) >= level || level == UserProfile.TotalLevels || level < me.LastUnlockedLevel - 1) return;
        var friends = social.lstPlayingFriendsData.FindAll(one => one != me);
        if (friends.Count == 0 || friends.Exists(one => one.LastUnlockedLevel >= level))
        {
            Settings.SetInt(LeadKey, 0);
            if (!friends.Exists(one => one.LastUnlockedLevel == level)) return;
            Settings.SetInt(BragLevelKey, level);
            var window = StackManager.instance.SpawnUIScreen("Facebook-AheadOfFriends");
            if (window != null && window.Get<FacebookAheadFriend>() is { } ahead) ahead.SetAhedadFriendData(level, false);
            return;
        }

        if (Settings.GetInt(LeadKey) == 0) Settings.SetInt(BragLevelKey, level);
        Settings.SetInt(LeadKey, 1);
    }
}
