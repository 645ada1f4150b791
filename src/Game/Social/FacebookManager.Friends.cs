using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Fetches the friends who play, too: first the whole list, and then their pictures, one after the other.
/// </summary>
public sealed partial class FacebookManager
{
    private const int LongestName = 40;

    /// <summary>Ids of friends whose pictures are still to come.</summary>
    private readonly List<string> picturesToFetch = [];

    private bool isFetchingPicture;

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
        var me = MyId;
        Online.Ask(
            "friends",
            services => services.Friends.Friends(),
            answer =>
            {
                IsFetchingFriends = false;
                if (this == null)
                    return;
                LacksFriends = !answer.IsDone || !Internet.IsReachable;
                if (!IsLoggedIn())
                    return;
                // Somebody else has logged in meanwhile.
                if (me != MyId)
                    FetchPlayingFriends();
                else if (answer.Value is { } friends)
                    TakeFriends(friends);
            }
        );
    }

    /// <summary>Asks how far the friends have come by now, or who they are.</summary>
    internal void RefreshFriends()
    {
        if (PlayingFriends.Count > 1)
            CloudGateway.Instance.FetchFriendLevels();
        else
            FetchPlayingFriends();
    }

    /// <summary>Tells the friends who don't play yet at once, for none have to be fetched.</summary>
    public void FetchInvitableFriends() => Listeners.Call(OnInvitableFriendsReceived, InvitableFriends);

    internal void TakeFriends(IReadOnlyList<Person> friends)
    {
        var known = PlayingFriends.Select(one => one.Id).ToHashSet();
        foreach (var friend in friends)
            if (friend.Id.Length > 0 && People.CleanName(friend.Name, LongestName) is { } name && known.Add(friend.Id))
                playingFriends.Add(new PlayingFriend(friend.Id, name));
        FetchPictures();
        if (Constants.IsCloudEnabled)
            CloudGateway.Instance.FetchFriendLevels();
        Listeners.Call(OnPlayingFriendsReceived, PlayingFriends);
    }

    // ---- Pictures ----

    /// <summary>Fetches all pictures that are missing, also those that could not be fetched the last time.</summary>
    private void FetchPictures()
    {
        var wanted = picturesToFetch.ToHashSet();
        foreach (var friend in PlayingFriends)
            if (!friend.HasPicture && wanted.Add(friend.Id))
                picturesToFetch.Add(friend.Id);
        FetchNextPicture();
    }

    private void FetchNextPicture()
    {
        if (isFetchingPicture || picturesToFetch.Count == 0 || !IsLoggedIn())
            return;
        isFetchingPicture = true;
        var id = picturesToFetch[0];
        Online.Ask(
            "a picture",
            services => services.Friends.Picture(id),
            answer =>
            {
                isFetchingPicture = false;
                if (this == null)
                    return;
                picturesToFetch.Remove(id);
                if (answer.Value is { } picture && PictureCatalog.Exists(picture) && Find(id) is { } friend)
                {
                    friend.TakePicture(picture);
                    Listeners.Call(OnImageDownloadCompleted, id);
                }

                FetchNextPicture();
            }
        );
    }
}
