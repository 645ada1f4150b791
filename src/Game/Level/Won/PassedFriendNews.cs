using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the player after the win of a new level that a friend stands at just that level, and so has been passed. A
/// player who is ahead of all friends has passed them earlier, and is told nothing.
/// </summary>
internal static class PassedFriendNews
{
    /// <summary>Settings key: the last level for which the player has got such news, or needs none any more.</summary>
    internal const string AnnouncedLevelKey = "BragLevel";

    /// <summary>Settings key: 1 while the player counts as ahead of all friends.</summary>
    private const string LeadKey = "NumberOfBrag";

    /// <param name="level">The level of the road that was just won.</param>
    internal static void ShowAfter(int level)
    {
        var social = FacebookManager.Instance;
        if (!Internet.IsReachable || !social.IsLoggedIn() || !IsNewsDue(level))
            return;

        var friends = social.Friends.Others.ToList();
        var isAheadOfAll = friends.Count > 0 && friends.TrueForAll(one => one.LastUnlockedLevel < level);
        if (isAheadOfAll)
        {
            RecordLead(level);
            return;
        }

        Settings.SetInt(LeadKey, 0);
        var hasPassedFriend = friends.Exists(one => one.LastUnlockedLevel == level);
        if (hasPassedFriend)
            Open(level);
    }

    /// <summary>Only for the newest level that has been won, and not for the last one of the road.</summary>
    private static bool IsNewsDue(int level)
    {
        var isAlreadyAnnounced = Settings.GetInt(AnnouncedLevelKey) >= level;
        var newestWonLevel = UserProfile.LastUnlockedLevel - 1;
        return !isAlreadyAnnounced && level >= newestWonLevel && level != UserProfile.TotalLevels;
    }

    /// <summary>
    /// Called whenever levels have been compared with the cloud. Until the next win says otherwise, the player counts
    /// as ahead of all.
    /// </summary>
    internal static void AssumeLead() => Settings.SetInt(LeadKey, 1);

    private static void RecordLead(int level)
    {
        var hasJustTakenLead = Settings.GetInt(LeadKey) == 0;
        // This level needs no news any more, even if it is won again.
        if (hasJustTakenLead)
            Settings.SetInt(AnnouncedLevelKey, level);
        Settings.SetInt(LeadKey, 1);
    }

    private static void Open(int level)
    {
        Settings.SetInt(AnnouncedLevelKey, level);
        var window = ScreenStack.Instance.OpenScreen("Facebook-AheadOfFriends");
        if (window != null && window.Get<FriendPassedWindow>() is { } news)
            news.Fill(level, isAheadOfAll: false);
    }
}
