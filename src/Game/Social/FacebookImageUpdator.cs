using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows somebody's picture as soon as it has been fetched; until then the one that stands there.</summary>
public sealed class FacebookImageUpdator : Component
{
    [Names(NameOf.Nothing)]
    public string Fb_Id = "";

    /// <summary>On the winding path an empty frame stands there until then.</summary>
    public bool isMapProgress;

    public static void Show(SceneObject image, string person, bool isMapProgress = false)
    {
        var updator = image.GetOrAdd<FacebookImageUpdator>();
        (updator.Fb_Id, updator.isMapProgress) = (person, isMapProgress);
        updator.OnImageDownloadCompleted(person);
    }

    protected override void OnEnable()
    {
        FacebookManager.OnImageDownloadCompleted += OnImageDownloadCompleted;
        OnImageDownloadCompleted(Fb_Id);
    }

    protected override void OnDisable() => FacebookManager.OnImageDownloadCompleted -= OnImageDownloadCompleted;

    public void OnImageDownloadCompleted(string uid)
    {
        if (uid.Length == 0 || uid != Fb_Id || FacebookManager.instance.Find(uid) is not { isImageDownloaded: true } friend) return;
        Object.Require<ImageView>().Sprite = friend.sprite;
        if (isMapProgress && Object.Parent is { } marker) marker.ShowPart("frame/image", false);
    }
}
