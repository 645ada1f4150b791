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
        var friends = social.PlayingFriends.Where(one => one.Id != social.MyId).Select(one => one.Id).ToArray();
        var knownFriends = 0;
        foreach (var friend in friends)
        {
            List<FriendProfile> rows = [];
            ReadRows(
                AccountRows.Table,
                AccountRows.SocialIndex,
                new Row { ["FB_Id"] = friend },
                row =>
                {
                    if (!AccountRows.HasEnded(row))
                        rows.Add(ReadFriend(row));
                },
                _ =>
                {
                    TakeBest(rows);
                    knownFriends++;
                    if (knownFriends == friends.Length)
                        TellFriendsLevels();
                },
                _ => social.NoteProgressMissing()
            );
        }
    }

    public static FriendProfile ReadFriend(Row row) =>
        new(row.Text("FB_Id"), row.Text("Unique_Id"), row.Number("LastUnlockedLevel"), row.Number("Gold"));

    /// <summary>
    /// Notes how far a friend has come. Of several rows, for they may have played on several devices, the one that is
    /// furthest.
    /// </summary>
    private static void TakeBest(List<FriendProfile> rows)
    {
        if (
            rows.OrderByDescending(one => one.LastUnlockedLevel).ThenByDescending(one => one.Gold).FirstOrDefault()
            is not { } best
        )
            return;
        FacebookManager.Instance.Find(best.FacebookId)?.TakeProgress(best.PlayerId, best.LastUnlockedLevel);
    }

    /// <summary>
    /// Fetches the scores of all friends who have reached a level, and tells so once all of them are there.
    /// </summary>
    public void FetchFriendScores(int levelNumber)
    {
        if (!Internet.IsReachable || WaitsForUser(() => FetchFriendScores(levelNumber)))
            return;
        var social = FacebookManager.Instance;
        var friends = FriendsAt(levelNumber);
        if (friends.Length == 0)
        {
            TellFriendsScores(true);
            return;
        }

        var knownFriends = 0;
        foreach (var friend in friends)
            ReadRows(
                LevelTable,
                null,
                new Row { ["Unique_Id"] = friend, ["LevelNo"] = levelNumber },
                TakeFriendScore,
                _ =>
                {
                    knownFriends++;
                    if (knownFriends != friends.Length)
                        return;
                    TellFriendsScores(true);
                    social.FriendScores.NoteComplete(levelNumber);
                }
            );
    }

    /// <summary>Ids in the cloud of all friends who have reached a level.</summary>
    private static string[] FriendsAt(int level)
    {
        if (!HasFriends)
            return [];
        var social = FacebookManager.Instance;
        return
        [
            .. social
                .PlayingFriends.Where(one =>
                    one.LastUnlockedLevel >= level && one.PlayerId.Length > 0 && one.Id != social.MyId
                )
                .Select(one => one.PlayerId),
        ];
    }

    /// <summary>Keeps a friend's score on a level if it is their best.</summary>
    public static void TakeFriendScore(Row row)
    {
        var (id, level, score) = (row.Text("Unique_Id"), row.Number("LevelNo"), row.Number("LevelScore"));
        if (score < 1)
            return;
        var social = FacebookManager.Instance;
        if (social.PlayingFriends.FirstOrDefault(one => one.PlayerId == id) is { } friend)
            social.FriendScores.Take(friend.Id, level, score);
    }
}
