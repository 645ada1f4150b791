using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows a friend's picture as soon as it is there; until then a silhouette.</summary>
public sealed class FriendImage : Component
{
    private string friend = "";

    /// <summary>Whose picture is wanted.</summary>
    public string FriendId
    {
        get => friend;
        set
        {
            friend = value;
            OnImageDownloadCompleted(value);
        }
    }

    /// <summary>On the map of all levels the empty frame in front goes with it.</summary>
    public bool HidesFrame;

    /// <summary>The picture of a friend, now or later.</summary>
    public static void Show(ImageView image, string friend)
    {
        image.Sprite = Faces.Unknown;
        image.Object.GetOrAdd<FriendImage>().FriendId = friend;
    }

    protected override void OnEnable()
    {
        FacebookManager.OnImageDownloadCompleted += OnImageDownloadCompleted;
        OnImageDownloadCompleted(friend);
    }

    protected override void OnDisable() => FacebookManager.OnImageDownloadCompleted -= OnImageDownloadCompleted;

    public void OnImageDownloadCompleted(string uid)
    {
        if (uid.Length == 0 || uid != friend || FacebookManager.Instance.Find(uid) is not { HasPicture: true } known) return;
        if (Object.Get<ImageView>() is { } image) image.Sprite = known.Sprite;
        if (HidesFrame && Object.Parent is { } frame) frame.ShowPart("frame/image", false);
    }
}
