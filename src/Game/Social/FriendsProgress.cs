/*
 * Updates the player's entries in the FriendScores and PlayingFriends of FacebookManager, or adds
 * them where missing. LevelUnlocked notes the score first, even for a player who is logged out,
 * and only then checks the login before it touches PlayingFriends.
 */
namespace Pelloria.Game;

/// <summary>The player's own lines in the lists that friends are compared by.</summary>
public static class FriendsProgress
{
    public static void LevelUnlocked(LevelRecord record)
    {
        NoteScore(record);
        var social = FacebookManager.Instance;
        if (!social.IsLoggedIn()) return;
        // Capped at the last level: with 100 levels, a record for level 101 gives 100.
        var last = Math.Min(record.LevelNo, UserProfile.TotalLevels);
        var me = social.PlayingFriends.Find(one => one.Id == social.MyId);
        if (me is null) social.PlayingFriends.Add(new PlayingFriend(social.MyId, social.MyName, last));
        else me.LastUnlockedLevel = last;
    }

    /// <summary>
    /// Takes the record's score as it is, without comparing it to the old one.
    /// </summary>
    public static void NoteScore(LevelRecord record)
    {
        var social = FacebookManager.Instance;
        var own = social.FriendScores.Find(one => one.FacebookId == social.MyId && one.LevelNumber == record.LevelNo);
        if (own is not null) own.BestScore = record.LevelScore;
        else AddScore(record);
    }

    /// <summary>Of a level that has no line yet.</summary>
    internal static void AddScore(LevelRecord record) =>
        FacebookManager.Instance.FriendScores.Add(new FriendScore(FacebookManager.Instance.MyId, record.LevelNo, record.LevelScore, UserProfile.PlayerId));
}
