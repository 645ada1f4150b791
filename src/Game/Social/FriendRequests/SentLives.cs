namespace Pelloria.Game;

/// <summary>Knows which friends have got a life from the player lately: each gets one a day.</summary>
internal static class SentLives
{
    private const double SecondsBetweenLives = 24 * 60 * 60;

    private static FriendRequestLog Requests => FriendRequestLog.Instance;

    private static string MyId => FacebookManager.Instance.MyId;

    internal static bool HasGotOneLately(string friendId)
    {
        var time = Requests.GetRequestTime(MyId, friendId, FriendRequestKind.Life);
        // A time in the future was noted while the clock was ahead. It counts only if it is no more than a day away.
        return time > 0 && Math.Abs(UnixTime.Now - time) <= SecondsBetweenLives;
    }

    /// <param name="account">The player's, when the life was sent.</param>
    internal static void Record(string account, string friendId)
    {
        Requests.RemoveRequest(account, friendId, FriendRequestKind.Life);
        Requests.InsertRequest(account, friendId, FriendRequestKind.Life, UnixTime.Now);
    }

    internal static void RemoveOld()
    {
        foreach (var friend in FacebookManager.Instance.Friends.Others)
            if (!HasGotOneLately(friend.Id))
                Requests.RemoveRequest(MyId, friend.Id, FriendRequestKind.Life);
    }
}
