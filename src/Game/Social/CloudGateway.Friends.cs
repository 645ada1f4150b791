using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>A profile row of a friend.</summary>
public sealed class FriendProfile
{
    public string FacebookId = "", PlayerId = "";
    public int LastUnlockedLevel, Gold;
}

/// <summary>How far friends have come, and their scores.</summary>
public sealed partial class CloudGateway
{
    /// <summary>Friends who have answered the present request.</summary>
    public int FetchedFriendCount, FetchedScoreCount;

    private static bool HasFriends => FacebookManager.Instance.IsLoggedIn() && FacebookManager.Instance.PlayingFriends.Count > 1;

    /// <summary>Looks where all friends stand. Nobody is told if one of them could not be looked up.</summary>
    public void FetchFriendLevels()
    {
        if (!Internet.IsReachable || WaitsForUser(FetchFriendLevels) || !HasFriends) return;
        var social = FacebookManager.Instance;
        FetchedFriendCount = 0;
        social.LacksFriends = false;
        var friends = social.PlayingFriends.Where(one => one.Id != social.MyId).Select(one => one.Id).ToArray();
        foreach (var friend in friends)
        {
            List<FriendProfile> rows = [];
            ReadRows(AccountRows.Table, AccountRows.SocialIndex, new Row { ["FB_Id"] = friend }, row =>
            {
                if (!AccountRows.HasEnded(row)) rows.Add(ReadFriend(row));
            }, _ =>
            {
                TakeBest(rows);
                if (++FetchedFriendCount == friends.Length) TellFriendsLevels();
            }, _ => social.LacksFriends = true);
        }
    }

    public static FriendProfile ReadFriend(Row row) => new()
    {
        FacebookId = row.Text("FB_Id"),
        PlayerId = row.Text("Unique_Id"),
        LastUnlockedLevel = row.Number("LastUnlockedLevel"),
        Gold = row.Number("Gold"),
    };

    /// <summary>Somebody may have played on several devices.</summary>
    private static void TakeBest(List<FriendProfile> rows)
    {
        if (rows.OrderByDescending(one => one.LastUnlockedLevel).ThenByDescending(one => one.Gold).FirstOrDefault() is not { } best) return;
        if (FacebookManager.Instance.PlayingFriends.Find(one => one.Id == best.FacebookId) is { } friend) (friend.LastUnlockedLevel, friend.PlayerId) = (best.LastUnlockedLevel, best.PlayerId);
    }

    /// <summary>Fetches the scores of all friends who have reached a level.</summary>
    public void FetchFriendScores(int levelNumber)
    {
        if (!Internet.IsReachable || WaitsForUser(() => FetchFriendScores(levelNumber))) return;
        var social = FacebookManager.Instance;
        FetchedScoreCount = 0;
        var friends = HasFriends
            ? social.PlayingFriends.Where(one => one.LastUnlockedLevel >= levelNumber && one.PlayerId.Length > 0 && one.Id != social.MyId).Select(one => one.PlayerId).ToArray()
            : [];
        if (friends.Length == 0)
        {
            TellFriendsScores(true);
            return;
        }

        foreach (var friend in friends)
            ReadRows(LevelTable, null, new Row { ["Unique_Id"] = friend, ["LevelNo"] = levelNumber }, TakeFriendScore, _ =>
            {
                if (++FetchedScoreCount != friends.Length) return;
                TellFriendsScores(true);
                social.LevelsWithScores.Add(levelNumber);
            });
    }

    /// <summary>The best score of each friend on each level is kept.</summary>
    public static void TakeFriendScore(Row row)
    {
        var (id, level, score) = (row.Text("Unique_Id"), row.Number("LevelNo"), row.Number("LevelScore"));
        if (score < 1) return;
        var social = FacebookManager.Instance;
        if (social.FriendScores.Find(one => one.PlayerId == id && one.LevelNumber == level) is { } known) known.BestScore = Math.Max(known.BestScore, score);
        else if (social.PlayingFriends.Find(one => one.PlayerId == id) is { } friend) social.FriendScores.Add(new FriendScore(friend.Id, level, score, id));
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
