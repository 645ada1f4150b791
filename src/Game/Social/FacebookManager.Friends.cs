using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Fetches the list of friends who play, too.</summary>
public sealed partial class FacebookManager
{
    private const int LongestName = 40;

    /// <summary>The list of friends is on its way.</summary>
    internal bool IsFetchingFriends { get; private set; }

    /// <summary>
    /// The list of friends, or the progress of one of them, could not be fetched. CatchUp then asks again.
    /// </summary>
    internal bool LacksFriends { get; private set; }

    /// <summary>The cloud is asked for the progress of all friends.</summary>
    internal void NoteProgressAsked() => LacksFriends = false;

    /// <summary>The cloud could not tell the progress of a friend.</summary>
    internal void NoteProgressMissing() => LacksFriends = true;

    /// <summary>The player's own line; none before the first login.</summary>
    public PlayingFriend? Me => Find(MyId);

    /// <summary>The player or a friend.</summary>
    public PlayingFriend? Find(string id) => playingFriends.Find(one => one.Id == id);

    /// <summary>
    /// Fetches the list of friends. <see cref="OnPlayingFriendsReceived"/> tells it, at once if it is known.
    /// </summary>
    public void FetchPlayingFriends()
    {
        if (!IsLoggedIn())
            return;
        if (PlayingFriends.Count > 1)
        {
            FetchPictures();
            Listeners.Call(OnPlayingFriendsReceived, PlayingFriends);
            return;
        }

        if (IsFetchingFriends)
            return;
        IsFetchingFriends = true;
        var account = MyId;
        Online.Ask("friends", services => services.Friends.Friends(), answer => OnFriendsAnswer(account, answer));
    }

    /// <param name="account">Whose friends were asked for.</param>
    private void OnFriendsAnswer(string account, Answer<IReadOnlyList<Person>> answer)
    {
        IsFetchingFriends = false;
        if (this == null)
            return;
        LacksFriends = !answer.IsDone || !Internet.IsReachable;
        if (!IsLoggedIn())
            return;

        var hasSomebodyElseLoggedIn = account != MyId;
        if (hasSomebodyElseLoggedIn)
            FetchPlayingFriends();
        else if (answer.Value is { } friends)
            TakeFriends(friends);
    }

    /// <summary>Asks how far the friends have come by now, or who they are.</summary>
    internal void RefreshFriends()
    {
        if (PlayingFriends.Count > 1)
            FriendLevels.Fetch();
        else
            FetchPlayingFriends();
    }

    /// <summary>Tells the friends who don't play yet at once, for none have to be fetched.</summary>
    public void FetchInvitableFriends() => Listeners.Call(OnInvitableFriendsReceived, InvitableFriends);

    internal void TakeFriends(IReadOnlyList<Person> friends)
    {
        foreach (var friend in friends)
        {
            var isNew = friend.Id.Length > 0 && Find(friend.Id) is null;
            if (isNew && PersonName.Clean(friend.Name, LongestName) is { } name)
                playingFriends.Add(new PlayingFriend(friend.Id, name));
        }

        FetchPictures();
        if (Constants.IsCloudEnabled)
            FriendLevels.Fetch();
        Listeners.Call(OnPlayingFriendsReceived, PlayingFriends);
    }
}
