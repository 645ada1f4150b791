using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fetches the pictures of the player and the friends from their network, one after the other.</summary>
internal sealed class FriendPictures(FacebookManager social)
{
    /// <summary>Those whose pictures are still to come.</summary>
    private readonly List<string> waitingIds = [];

    private bool isFetching;

    /// <summary>Brings the id of somebody whose picture has been fetched.</summary>
    internal static event Action<string>? OnFetched;

    /// <summary>Fetches all pictures that are missing, also those that could not be fetched the last time.</summary>
    internal void FetchMissing(IEnumerable<PlayingFriend> friends)
    {
        foreach (var friend in friends)
            if (!friend.HasPicture && !waitingIds.Contains(friend.Id))
                waitingIds.Add(friend.Id);
        FetchNext();
    }

    internal void Cancel() => waitingIds.Clear();

    private void FetchNext()
    {
        if (isFetching || waitingIds.Count == 0 || !social.IsLoggedIn())
            return;
        isFetching = true;
        var id = waitingIds[0];
        Online.Send(
            "a picture",
            services => services.Friends.GetPicture(id),
            answer =>
            {
                isFetching = false;
                waitingIds.Remove(id);
                if (answer.Value is { } picture)
                    SetPicture(id, picture);
                FetchNext();
            }
        );
    }

    private void SetPicture(string id, string picture)
    {
        if (!PictureCatalog.Exists(picture) || social.Friends.Find(id) is not { } friend)
            return;
        friend.SetPicture(picture);
        Listeners.Call(OnFetched, id);
    }
}
