using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows a friend's picture as soon as it has been fetched, and a silhouette until then.</summary>
public sealed class FriendImage : Component
{
    /// <summary>Id of the friend.</summary>
    private string friend = "";

    /// <param name="friend">The friend's id.</param>
    public static void Show(ImageView image, string friend)
    {
        image.Sprite = Faces.Unknown;
        var friendImage = image.Object.GetOrAdd<FriendImage>();
        friendImage.friend = friend;
        friendImage.ShowPictureIfFetched();
    }

    protected override void OnEnable()
    {
        FriendPictures.OnFetched += OnPictureFetched;
        ShowPictureIfFetched();
    }

    protected override void OnDisable() => FriendPictures.OnFetched -= OnPictureFetched;

    private void OnPictureFetched(string id)
    {
        if (id == friend)
            ShowPictureIfFetched();
    }

    private void ShowPictureIfFetched()
    {
        if (friend.Length == 0 || FacebookManager.Instance.Friends.Find(friend) is not { HasPicture: true } known)
            return;
        if (Object.Get<ImageView>() is { } image)
            image.Sprite = known.Sprite;
    }
}
