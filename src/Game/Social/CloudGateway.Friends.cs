using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>A profile row of a friend.</summary>
public sealed record FriendProfile(string FacebookId, string PlayerId, int LastUnlockedLevel, int Gold);

/// <summary>How far friends have come, and their scores.</summary>
public sealed partial class CloudGateway
{
    private static bool HasFriends => FacebookManager.Instance.IsLoggedIn() && FacebookManager.Instance.PlayingFriends.Count > 1;

    /// <summary>Looks where all friends stand. Nobody is told if one of them could not be looked up.</summary>
    public void FetchFriendLevels()
    {
        if (!Internet.IsReachable || WaitsForUser(FetchFriendLevels) || !HasFriends) return;
        var social = FacebookManager.Instance;
        social.NoteProgressAsked();
        var friends = social.PlayingFriends.Where(one => one.Id != social.MyId).Select(one => one.Id).ToArray();
        var known = 0;
        foreach (var friend in friends)
        {
            List<FriendProfile> rows = [];
            ReadRows(AccountRows.Table, AccountRows.SocialIndex, new Row { ["FB_Id"] = friend }, row =>
            {
                if (!AccountRows.HasEnded(row)) rows.Add(ReadFriend(row));
            }, _ =>
            {
                TakeBest(rows);
                if (++known == friends.Length) TellFriendsLevels();
            }, _ => social.NoteProgressMissing());
        }
    }

    public static FriendProfile ReadFriend(Row row) => new(row.Text("FB_Id"), row.Text("Unique_Id"), row.Number("LastUnlockedLevel"), row.Number("Gold"));

    /// <summary>Somebody may have played on several devices.</summary>
    private static void TakeBest(List<FriendProfile> rows)
    {
        if (rows.OrderByDescending(one => one.LastUnlockedLevel).ThenByDescending(one => one.Gold).FirstOrDefault() is not { } best) return;
        FacebookManager.Instance.Find(best.FacebookId)?.TakeProgress(best.PlayerId, best.LastUnlockedLevel);
    }

    /// <summary>Fetches the scores of all friends who have reached a level.</summary>
    public void FetchFriendScores(int levelNumber)
    {
        if (!Internet.IsReachable || WaitsForUser(() => FetchFriendScores(levelNumber))) return;
        var social = FacebookManager.Instance;
        var friends = HasFriends
            ? social.PlayingFriends.Where(one => one.LastUnlockedLevel >= levelNumber && one.PlayerId.Length > 0 && one.Id != social.MyId).Select(one => one.PlayerId).ToArray()
            : [];
        if (friends.Length == 0)
        {
            TellFriendsScores(true);
            return;
        }

        var known = 0;
        foreach (var friend in friends)
            ReadRows(LevelTable, null, new Row { ["Unique_Id"] = friend, ["LevelNo"] = levelNumber }, TakeFriendScore, _ =>
            {
                if (++known != friends.Length) return;
                TellFriendsScores(true);
                social.FriendScores.NoteComplete(levelNumber);
            });
    }

    /// <summary>The best score of each friend on each level is kept.</summary>
    public static void TakeFriendScore(Row row)
    {
        var (id, level, score) = (row.Text("Unique_Id"), row.Number("LevelNo"), row.Number("LevelScore"));
        if (score < 1) return;
        var social = FacebookManager.Instance;
        if (social.PlayingFriends.FirstOrDefault(one => one.PlayerId == id) is { } friend) social.FriendScores.Take(friend.Id, level, score);
    }

    // ---- Faces ----

    /// <summary>A face for somebody who has not chosen one, always the same; 0 if there is none.</summary>
    public int GetDefaultAvatarId(string playerId)
    {
        var faces = UserProfile.Instance == null ? [] : UserProfile.Instance.Avatars.lst_avatarImages;
        if (faces.Count == 0) return 0;
        if (playerId.Length == 0) return Engine.Chance.Pick(faces).avatarId;
        var sum = 0u;
        foreach (var letter in playerId) sum = sum * 31 + letter;
        return faces[(int)(sum % faces.Count)].avatarId;
    }

    /// <summary>Others see this face and name.</summary>
    /// <param name="uid">The player who has chosen them: nobody does so for others.</param>
    /// <param name="avatarId">The face.</param>
    public void UploadAvatar(string uid, int avatarId)
    {
        if (uid != UserProfile.PlayerId) return;
        var row = new Row { ["AvatarId"] = avatarId };
        if (Settings.GetText(UserProfile.NameKey) is { Length: > 0 } name) row["UserName"] = name;
        Upload(AddPlayerChange(row));
    }
}
