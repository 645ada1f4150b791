using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fetches the pictures of the player and the friends, one after the other.</summary>
public sealed partial class FacebookManager
{
    /// <summary>Ids of those whose pictures are still to come.</summary>
    private readonly List<string> picturesToFetch = [];

    private bool isFetchingPicture;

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
