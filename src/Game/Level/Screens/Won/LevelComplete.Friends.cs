using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the result of a won level has to do with friends: the card for sharing the win, and the news that a friend has
/// been passed.
/// </summary>
public sealed partial class LevelComplete
{
    /// <summary>Settings key: the last level at which the player was told that a friend has been passed.</summary>
    internal const string BragLevelKey = "BragLevel";

    /// <summary>Settings key: 1 while the player is ahead of all friends.</summary>
    internal const string LeadKey = "NumberOfBrag";

    /// <summary>What friends see of a shared win. The picture is a file that comes with the game.</summary>
    private (string Title, string Message, string Picture) ShareCard()
    {
        var level = new TextPlaceholder("###", wonLevel.ToString(CultureInfo.InvariantCulture));
        var texts = LocaleManager.Instance;
        var message = texts.GetFormattedText(IsEvent ? "share_eventLevel" : "share_level", level);
        return (texts.GetFormattedText("share_levelTitle", level), message, "level_completed_banner_1.jpg");
    }

    /// <summary>
    /// Tells the player once for each level if a friend stands at the level that was just won. A player who is ahead of
    /// all friends is told nothing.
    /// </summary>
    public override void TellOfPassedFriend()
    {
        var social = FacebookManager.Instance;
        // Levels of events have numbers of their own, which say nothing about the road.
        if (IsLeaving || IsEvent || !Internet.IsReachable || !social.IsLoggedIn())
            return;
        var isToldAlready = Settings.GetInt(BragLevelKey) >= wonLevel;
        var isNewest = wonLevel >= UserProfile.LastUnlockedLevel - 1;
        if (isToldAlready || !isNewest || wonLevel == UserProfile.TotalLevels)
            return;

        var friends = social.Friends.Others.ToList();
        var isAheadOfAll = friends.Count > 0 && friends.TrueForAll(one => one.LastUnlockedLevel < wonLevel);
        if (isAheadOfAll)
        {
            NoteLead();
            return;
        }

        Settings.SetInt(LeadKey, 0);
        if (friends.Exists(one => one.LastUnlockedLevel == wonLevel))
            OpenNewsOfPassedFriend(wonLevel);
    }

    /// <summary>With the level at which the player has taken the lead, for the news of it counts as told.</summary>
    private void NoteLead()
    {
        if (Settings.GetInt(LeadKey) == 0)
            Settings.SetInt(BragLevelKey, wonLevel);
        Settings.SetInt(LeadKey, 1);
    }

    private static void OpenNewsOfPassedFriend(int level)
    {
        Settings.SetInt(BragLevelKey, level);
        var window = ScreenStack.Instance.OpenScreen("Facebook-AheadOfFriends");
        if (window != null && window.Get<FriendPassedWindow>() is { } ahead)
            ahead.Fill(level, isAheadOfAll: false);
    }
}
