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
        var level = new TextPlaceholder("###", wonLevel.ToString(CultureInfo.InvariantCulture));
        var texts = LocaleManager.Instance;
        return (texts.GetFormattedText("share_levelTitle", level), texts.GetFormattedText(IsEvent ? "share_eventLevel" : "share_level", level), "level_completed_banner_1.jpg");
    }

    // ---- Friends ----

    /// <summary>Tells once a level of a friend who stands where the player has just been. Who leads them all needs no telling.</summary>
    public override void TellOfPassedFriend()
    {
        var (social, level) = (FacebookManager.Instance, wonLevel);
        // Levels of events are numbered for themselves.
        if (IsLeaving || IsEvent || !Internet.IsReachable || !social.IsLoggedIn()) return;
        if (Settings.GetInt(BragLevelKey) >= level || level == UserProfile.TotalLevels || level < UserProfile.LastUnlockedLevel - 1) return;
        var friends = social.PlayingFriends.Where(one => one.Id != social.MyId).ToList();
        if (friends.Count == 0 || friends.Exists(one => one.LastUnlockedLevel >= level))
        {
            Settings.SetInt(LeadKey, 0);
            if (!friends.Exists(one => one.LastUnlockedLevel == level)) return;
            Settings.SetInt(BragLevelKey, level);
            var window = ScreenStack.Instance.OpenScreen("Facebook-AheadOfFriends");
            if (window != null && window.Get<FriendPassedWindow>() is { } ahead) ahead.Fill(level, false);
            return;
        }

        if (Settings.GetInt(LeadKey) == 0) Settings.SetInt(BragLevelKey, level);
        Settings.SetInt(LeadKey, 1);
    }
}
