using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Looks up in the cloud how far friends have come.</summary>
internal static class FriendLevels
{
    /// <summary>It is known how far all friends have come.</summary>
    internal static event Action? OnFetched;

    internal static bool AreFriendsKnown =>
        FacebookManager.Instance.IsLoggedIn() && FacebookManager.Instance.Friends.HasFriends;

    /// <summary>
    /// Looks up how far each friend has come, and tells so once all of them are known. If one could not be looked up,
    /// <see cref="MissingCloudData"/> has this done again, and the news comes then.
    /// </summary>
    internal static void Fetch()
    {
        if (!Internet.IsReachable || CloudAccess.DeferUntilSessionOpens(Fetch) || !AreFriendsKnown)
            return;
        var social = FacebookManager.Instance;
        social.Friends.MarkProgressRequested();
        var friends = social.Friends.Others.ToArray();
        var answers = new AnswerCounter(friends.Length, onLast: () => Listeners.Call(OnFetched));
        foreach (var friend in friends)
            FetchProfiles(friend.Id, OnProfiles, _ => social.Friends.MarkProgressMissing());

        void OnProfiles(List<FriendProfile> profiles)
        {
            RecordFurthest(profiles);
            answers.Add();
        }
    }

    /// <summary>Fetches the rows of a friend's account: several for a while, if they play on several devices.</summary>
    private static void FetchProfiles(string account, Action<List<FriendProfile>> done, Action<Outcome> failed)
    {
        List<FriendProfile> profiles = [];
        var key = new Row { [ProfileColumn.SocialId] = account };
        TableReader.Query(AccountRow.Table, AccountRow.SocialIndex, key, AddIfPresent, _ => done(profiles), failed);

        void AddIfPresent(Row row)
        {
            if (!AccountRow.HasEnded(row))
                profiles.Add(FriendProfile.Read(row));
        }
    }

    /// <summary>Of several rows of one friend, the one that has come furthest counts.</summary>
    private static void RecordFurthest(List<FriendProfile> profiles)
    {
        var furthest = profiles
            .OrderByDescending(one => one.LastUnlockedLevel)
            .ThenByDescending(one => one.Coins)
            .FirstOrDefault();
        if (furthest is not null)
            FacebookManager
                .Instance.Friends.Find(furthest.AccountId)
                ?.SetProgress(furthest.PlayerId, furthest.LastUnlockedLevel);
    }
}
