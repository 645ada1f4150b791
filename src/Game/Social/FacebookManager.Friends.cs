using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Who plays too. The list comes at once and whole, the pictures later, one after the other.</summary>
public sealed partial class FacebookManager
{
    private const int LongestName = 40;

    private readonly List<string> picturesToFetch = [];
    private bool isFetchingPicture;

    /// <summary>Who they are is not known yet.</summary>
    internal bool IsFetchingFriends { get; private set; }

    /// <summary>Who they are, or how far one of them is, could not be had: that is asked for again.</summary>
    internal bool LacksFriends { get; private set; }

    /// <summary>Each friend's progress is being looked up.</summary>
    internal void NoteProgressAsked() => LacksFriends = false;

    /// <summary>That of one could not be had.</summary>
    internal void NoteProgressMissing() => LacksFriends = true;

    /// <summary>The player's own line; none before the first login.</summary>
    public PlayingFriend? Me => Find(MyId);

    /// <summary>The player or a friend.</summary>
    public PlayingFriend? Find(string id) => playingFriends.Find(one => one.Id == id);

    /// <summary>Asks for the friends; told at once if they are known.</summary>
    public void FetchPlayingFriends()
    {
        if (!IsLoggedIn()) return;
        if (PlayingFriends.Count > 1)
        {
            FetchPictures();
            Listeners.Call(OnPlayingFriendsReceived, PlayingFriends);
            return;
        }

        if (IsFetchingFriends) return;
        IsFetchingFriends = true;
        var me = MyId;
        Online.Ask("friends", services => services.Friends.Friends(), answer =>
        {
            IsFetchingFriends = false;
            if (this == null) return;
            LacksFriends = !answer.IsDone || !Internet.IsReachable;
            if (!IsLoggedIn()) return;
            // Somebody else has logged in meanwhile.
            if (me != MyId) FetchPlayingFriends();
            else if (answer.Value is { } friends) TakeFriends(friends);
        });
    }

    /// <summary>Asks how far the friends have come by now, or who they are.</summary>
    internal void RefreshFriends()
    {
        if (PlayingFriends.Count > 1) CloudGateway.Instance.FetchFriendLevels();
        else FetchPlayingFriends();
    }

    /// <summary>Nobody can be invited, and that is known at once.</summary>
    public void FetchInvitableFriends() => Listeners.Call(OnInvitableFriendsReceived, InvitableFriends);

    internal void TakeFriends(IReadOnlyList<Person> friends)
    {
        var known = PlayingFriends.Select(one => one.Id).ToHashSet();
        foreach (var friend in friends)
            if (friend.Id.Length > 0 && People.CleanName(friend.Name, LongestName) is { } name && known.Add(friend.Id))
                playingFriends.Add(new PlayingFriend(friend.Id, name));
        FetchPictures();
        if (Constants.IsCloudEnabled) CloudGateway.Instance.FetchFriendLevels();
        Listeners.Call(OnPlayingFriendsReceived, PlayingFriends);
    }

    // ---- Pictures ----

    /// <summary>All that are missing, also those that could not be fetched the last time.</summary>
    private void FetchPictures()
    {
        var wanted = picturesToFetch.ToHashSet();
        foreach (var friend in PlayingFriends)
            if (!friend.HasPicture && wanted.Add(friend.Id)) picturesToFetch.Add(friend.Id);
        FetchNextPicture();
    }

    private void FetchNextPicture()
    {
        if (isFetchingPicture || picturesToFetch.Count == 0 || !IsLoggedIn()) return;
        isFetchingPicture = true;
        var id = picturesToFetch[0];
        Online.Ask("a picture", services => services.Friends.Picture(id), answer =>
        {
            isFetchingPicture = false;
            if (this == null) return;
            picturesToFetch.Remove(id);
            if (answer.Value is { } picture && PictureCatalog.Exists(picture) && Find(id) is { } friend)
            {
                friend.TakePicture(picture);
                Listeners.Call(OnImageDownloadCompleted, id);
            }

            FetchNextPicture();
        });
    }
}
