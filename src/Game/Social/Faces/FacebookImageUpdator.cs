using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows a friend's picture as soon as it is there; until then a silhouette.</summary>
public sealed class FacebookImageUpdator : Component
{
    private string friend = "";

    /// <summary>Whose picture is wanted.</summary>
    public string Fb_Id
    {
        get => friend;
        set
        {
            friend = value;
            OnImageDownloadCompleted(value);
        }
    }

    /// <summary>On the map of all levels the empty frame in front goes with it.</summary>
    public bool isMapProgress;

    /// <summary>The picture of a friend, now or later.</summary>
    public static void Show(ImageView image, string friend)
    {
        image.Sprite = Faces.Unknown;
        image.Object.GetOrAdd<FacebookImageUpdator>().Fb_Id = friend;
    }

    protected override void OnEnable()
    {
        FacebookManager.OnImageDownloadCompleted += OnImageDownloadCompleted;
        OnImageDownloadCompleted(friend);
    }

    protected override void OnDisable() => FacebookManager.OnImageDownloadCompleted -= OnImageDownloadCompleted;

    public void OnImageDownloadCompleted(string uid)
    {
        if (uid.Length == 0 || uid != friend || FacebookManager.instance.Find(uid) is not { isImageDownloaded: true } known) return;
        if (Object.Get<ImageView>() is { } image) image.Sprite = known.sprite;
        if (isMapProgress && Object.Parent is { } frame) frame.ShowPart("frame/image", false);
    }
}
