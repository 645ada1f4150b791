using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>A profile row of a friend.</summary>
public sealed class FriendsAllData
{
    public string FB_Id = "", Unique_Id = "";
    public int LastUnlockedLevel, Gold;
}

/// <summary>How far friends have come, and their scores.</summary>
public sealed partial class DataBaseManager
{
    /// <summary>Friends who have answered the present request.</summary>
    public int totalFetchedFriendsCounter, fetchedFriendsScoreCounter;

    private static bool HasFriends => FacebookManager.instance.isUserLoggedIn() && FacebookManager.instance.lstPlayingFriendsData.Count > 1;

    /// <summary>Looks where all friends stand. Nobody is told if one of them could not be looked up.</summary>
    public void GetFriendsLastUnlockedLevels()
    {
        if (!Internet.IsReachable || WaitsForUser(GetFriendsLastUnlockedLevels) || !HasFriends) return;
        var social = FacebookManager.instance;
        totalFetchedFriendsCounter = 0;
        social.LacksFriends = false;
        var friends = social.lstPlayingFriendsData.Where(one => one.id != social.MeId).Select(one => one.id).ToArray();
        foreach (var friend in friends)
        {
            List<FriendsAllData> rows = [];
            ReadRows(AccountRows.Table, AccountRows.SocialIndex, new Row { ["FB_Id"] = friend }, row =>
            {
                if (!AccountRows.HasEnded(row)) rows.Add(FillFriendsLastUnlockedLevels(row));
            }, _ =>
            {
                TakeBest(rows);
                if (++totalFetchedFriendsCounter == friends.Length) TellFriendsLevels();
            }, _ => social.LacksFriends = true);
        }
    }

    public static FriendsAllData FillFriendsLastUnlockedLevels(Row row) => new()
    {
        FB_Id = row.Text("FB_Id"),
        Unique_Id = row.Text("Unique_Id"),
        LastUnlockedLevel = row.Number("LastUnlockedLevel"),
        Gold = row.Number("Gold"),
    };

    /// <summary>Somebody may have played on several devices.</summary>
    private static void TakeBest(List<FriendsAllData> rows)
    {
        if (rows.OrderByDescending(one => one.LastUnlockedLevel).ThenByDescending(one => one.Gold).FirstOrDefault() is not { } best) return;
        if (FacebookManager.instance.lstPlayingFriendsData.Find(one => one.id == best.FB_Id) is { } friend) (friend.LastUnlockedLevel, friend.uniqueId) = (best.LastUnlockedLevel, best.Unique_Id);
    }

    /// <summary>Fetches the scores of all friends who have reached a level.</summary>
    public void GetUserFriendsLevelsScore(int levelNo)
    {
        if (!Internet.IsReachable || WaitsForUser(() => GetUserFriendsLevelsScore(levelNo))) return;
        var social = FacebookManager.instance;
        fetchedFriendsScoreCounter = 0;
        var friends = HasFriends
            ? social.lstPlayingFriendsData.Where(one => one.LastUnlockedLevel >= levelNo && one.uniqueId.Length > 0 && one.id != social.MeId).Select(one => one.uniqueId).ToArray()
            : [];
        if (friends.Length == 0)
        {
            TellFriendsScores(true);
            return;
        }

        foreach (var friend in friends)
            ReadRows(LevelTable, null, new Row { ["Unique_Id"] = friend, ["LevelNo"] = levelNo }, FillFriendsLevelsData, _ =>
            {
                if (++fetchedFriendsScoreCounter != friends.Length) return;
                TellFriendsScores(true);
                social.lstFetchedLevelNo.Add(levelNo);
            });
    }

    /// <summary>The best score of each friend on each level is kept.</summary>
    public static void FillFriendsLevelsData(Row row)
    {
        var (id, level, score) = (row.Text("Unique_Id"), row.Number("LevelNo"), row.Number("LevelScore"));
        if (score < 1) return;
        var social = FacebookManager.instance;
        if (social.lstFriendsLevelData.Find(one => one.Unique_Id == id && one.LevelNo == level) is { } known) known.LevelScore = Math.Max(known.LevelScore, score);
        else if (social.lstPlayingFriendsData.Find(one => one.uniqueId == id) is { } friend) social.lstFriendsLevelData.Add(new FriendsLevelData(friend.id, level, score, id));
    }

    // ---- Faces ----

    /// <summary>A face for somebody who has not chosen one, always the same; 0 if there is none.</summary>
    public int GetUserRandomAvatarId(string uniqueId)
    {
        var faces = UserProfile.instance == null ? [] : UserProfile.instance.AvatarDetails.lst_avatarImages;
        if (faces.Count == 0) return 0;
        if (uniqueId.Length == 0) return Engine.Chance.Pick(faces).avatarId;
        var sum = 0u;
        foreach (var letter in uniqueId) sum = sum * 31 + letter;
        return faces[(int)(sum % faces.Count)].avatarId;
    }

    /// <summary>Others see this face and name.</summary>
    /// <param name="uid">The player who has chosen them: nobody does so for others.</param>
    /// <param name="avatarId">The face.</param>
    public void SetPlayersAvatarId(string uid, int avatarId)
    {
        if (uid != UserProfile.uniqueId) return;
        var row = new Row { ["AvatarId"] = avatarId };
        if (Settings.GetText(UserProfile.NameKey) is { Length: > 0 } name) row["UserName"] = name;
        Upload(NoteOfPlayer(row));
    }
}
