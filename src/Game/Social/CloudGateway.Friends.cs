using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// What a friend's row in the cloud says about their progress. <paramref name="Gold"/> are their coins.
/// </summary>
public sealed record FriendProfile(string FacebookId, string PlayerId, int LastUnlockedLevel, int Gold);

/// <summary>Looks up how far friends have come, and their best scores.</summary>
public sealed partial class CloudGateway
{
    /// <summary>The list begins with the player.</summary>
    private static bool HasFriends =>
        FacebookManager.Instance.IsLoggedIn() && FacebookManager.Instance.PlayingFriends.Count > 1;

    /// <summary>
    /// Looks up how far each friend has come, and tells so once all of them are known. If one could not be looked up,
    /// nobody is told.
    /// </summary>
    public void FetchFriendLevels()
    {
        if (!Internet.IsReachable || WaitsForUser(FetchFriendLevels) || !HasFriends)
            return;
        var social = FacebookManager.Instance;
        social.NoteProgressAsked();
        var friends = social.PlayingFriends.Where(one => one.Id != social.MyId).ToArray();
        var countAnswer = OnLastCall(friends.Length, TellFriendsLevels);
        foreach (var friend in friends)
            FetchProfiles(friend.Id, TakeProfiles, _ => social.NoteProgressMissing());

        void TakeProfiles(List<FriendProfile> profiles)
        {
            TakeFurthest(profiles);
            countAnswer();
        }
    }

    /// <returns>To be called after each of some requests. The last call does the given action.</returns>
    private static Action OnLastCall(int callCount, Action action) =>
        () =>
        {
            callCount--;
            if (callCount == 0)
                action();
        };

    /// <summary>Fetches the rows of a friend's account: several, if they have played on several devices.</summary>
    private void FetchProfiles(string account, Action<List<FriendProfile>> done, Action<Outcome> failed)
    {
        List<FriendProfile> profiles = [];
        var key = new Row { ["FB_Id"] = account };
        ReadRows(AccountRows.Table, AccountRows.SocialIndex, key, TakeRow, _ => done(profiles), failed);

        void TakeRow(Row row)
        {
            if (!AccountRows.HasEnded(row))
                profiles.Add(ReadFriend(row));
        }
    }

    public static FriendProfile ReadFriend(Row row) =>
        new(row.Text("FB_Id"), row.Text("Unique_Id"), row.Number("LastUnlockedLevel"), row.Number("Gold"));

    private static void TakeFurthest(List<FriendProfile> profiles)
    {
        var furthest = profiles
            .OrderByDescending(one => one.LastUnlockedLevel)
            .ThenByDescending(one => one.Gold)
            .FirstOrDefault();
        if (furthest is not null)
            FacebookManager
                .Instance.Find(furthest.FacebookId)
                ?.TakeProgress(furthest.PlayerId, furthest.LastUnlockedLevel);
    }

    /// <summary>
    /// Fetches the scores of all friends who have reached a level, and tells so once all of them are there.
    /// </summary>
    public void FetchFriendScores(int levelNumber)
    {
        if (!Internet.IsReachable || WaitsForUser(() => FetchFriendScores(levelNumber)))
            return;
        var social = FacebookManager.Instance;
        var playerIds = FriendsAt(levelNumber);
        if (playerIds.Length == 0)
        {
            TellFriendsScores();
            return;
        }

        var countAnswer = OnLastCall(playerIds.Length, FinishLevel);
        foreach (var playerId in playerIds)
        {
            var key = LevelRow.KeyOf(playerId, levelNumber);
            ReadRows(LevelRow.Table, index: null, key, TakeFriendScore, _ => countAnswer());
        }

        void FinishLevel()
        {
            TellFriendsScores();
            social.FriendScores.NoteComplete(levelNumber);
        }
    }

    /// <summary>Ids in the cloud of all friends who have reached a level.</summary>
    private static string[] FriendsAt(int level)
    {
        if (!HasFriends)
            return [];
        var social = FacebookManager.Instance;
        var friends = social.PlayingFriends.Where(one => one.Id != social.MyId && one.LastUnlockedLevel >= level);
        return [.. friends.Select(one => one.PlayerId).Where(id => id.Length > 0)];
    }

    /// <summary>Keeps a friend's score on a level if it is their best.</summary>
    public static void TakeFriendScore(Row row)
    {
        var (playerId, level, score) = (row.Text("Unique_Id"), row.Number("LevelNo"), row.Number("LevelScore"));
        if (score < 1)
            return;
        var social = FacebookManager.Instance;
        if (social.PlayingFriends.FirstOrDefault(one => one.PlayerId == playerId) is { } friend)
            social.FriendScores.Take(friend.Id, level, score);
    }
}
