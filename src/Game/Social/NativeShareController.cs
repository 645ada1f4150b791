using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Shares a text, the way to the game and a banner with any program of the device. No button leads here today.</summary>
public sealed class NativeShareController : Singleton<NativeShareController>
{
    private const string Folder = "NativeShareBanners";

    public string nativeShareBannerImagesStoragePath = "";

    public int numberOfBannerImagesNeedToDownload = 5;

    /// <summary>Shared while no others are there.</summary>
    [Names(NameOf.Picture)]
    public string defaultNativeShareBanner = "level_completed_banner_2";

    /// <summary>Names of pictures.</summary>
    public List<string> nativeShareBannerImages = [];

    public void ShareBanner()
    {
        CreatePathForNativeShareImagesDownload();
        GetNativeShareBannerImagesFromStorePath();
        StartRoutine(ShareWithImage(LocaleManager.instance.GetFormattedTextFromID("share_level", new TextFormation("###", $"{UserProfile.LastUnlokedLevel}"))));
    }

    public IEnumerator<Wait> ShareWithImage(string message)
    {
        var (texts, link) = (LocaleManager.instance, FacebookManager.instance.FBStoreLink);
        ShuffleGenericList(nativeShareBannerImages);
        var card = new ShareCard(texts.GetTextFromID("txt_gamename"), $"{message}\n{link}".TrimEnd(), nativeShareBannerImages.FirstOrDefault(defaultNativeShareBanner), "")
        {
            Window = texts.GetTextFromID("txtNativeShareVia"),
        };
        yield return Wait.Frame;
        Online.Ask("share a banner", services => services.Friends.Share(card), null, RequestTimeout.Player);
    }

    // ---- Banners that came after the game ----

    public void CreatePathForNativeShareImagesDownload()
    {
        if (Stage.Current.DataFolder is not { } folder) return;
        nativeShareBannerImagesStoragePath = Path.Combine(folder, Folder);
        Directory.CreateDirectory(nativeShareBannerImagesStoragePath);
    }

    public void GetNativeShareBannerImagesFromStorePath()
    {
        nativeShareBannerImages.Clear();
        if (!Directory.Exists(nativeShareBannerImagesStoragePath)) return;
        foreach (var file in Directory.GetFiles(nativeShareBannerImagesStoragePath))
            if (DownloadImageFromPath(file) is { } picture) nativeShareBannerImages.Add(picture);
    }

    /// <summary>Banners are kept with their bytes in reverse order. None if the file holds no picture.</summary>
    public static string? DownloadImageFromPath(string filePath)
    {
        try
        {
            var bytes = File.ReadAllBytes(filePath);
            Array.Reverse(bytes);
            var name = "banner-" + Path.GetFileNameWithoutExtension(filePath);
            return PictureCatalog.Add(name, bytes) ? name : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"A banner cannot be read: {e.Message}");
            return null;
        }
    }

    public static void ShuffleGenericList<T>(List<T> list) => Chance.Shuffle(list);
}
