namespace Pelloria.Game;

/// <summary>The player's own lines in the lists that friends are compared by.</summary>
public static class FriendsProgress
{
    public static void LevelUnlocked(LevelData record)
    {
        NoteScore(record);
        var social = FacebookManager.instance;
        if (!social.isUserLoggedIn()) return;
        var last = Math.Min(record.LevelNo, UserProfile.TotalLevels);
        var me = social.lstPlayingFriendsData.Find(one => one.id == social.MeId);
        if (me is null) social.lstPlayingFriendsData.Add(new PlayingFriendsData(social.MeId, social.MeName, last));
        else me.LastUnlockedLevel = last;
    }

    public static void NoteScore(LevelData record)
    {
        var social = FacebookManager.instance;
        var own = social.lstFriendsLevelData.Find(one => one.FB_Id == social.MeId && one.LevelNo == record.LevelNo);
        if (own is not null) own.LevelScore = record.LevelScore;
        else AddScore(record);
    }

    /// <summary>Of a level that has no line yet.</summary>
    internal static void AddScore(LevelData record) =>
        FacebookManager.instance.lstFriendsLevelData.Add(new FriendsLevelData(FacebookManager.instance.MeId, record.LevelNo, record.LevelScore, UserProfile.uniqueId));
}
