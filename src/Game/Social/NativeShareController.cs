using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shares a text, the way to the game and a banner with any program of the device. No button leads here today.
/// </summary>
public sealed class NativeShareController : Singleton<NativeShareController>
{
    private const string Folder = "NativeShareBanners";

    /// <summary>Holds banners that came after the game; empty until somebody shares.</summary>
    public string BannerFolder = "";

    /// <summary>Shared while that folder has none.</summary>
    [Names(NameOf.Picture)]
    public string DefaultBanner = "level_completed_banner_2";

    /// <summary>Names of the pictures in that folder.</summary>
    public List<string> Banners = [];

    public void ShareBanner()
    {
        CreateBannerFolder();
        LoadBanners();
        var level = new TextPlaceholder("###", $"{UserProfile.LastUnlockedLevel}");
        StartRoutine(ShareWithImage(LocaleManager.Instance.GetFormattedText("share_level", level)));
    }

    public IEnumerator<Wait> ShareWithImage(string message)
    {
        var (texts, link) = (LocaleManager.Instance, FriendShare.StoreLink);
        ShuffleList(Banners);
        var card = new ShareCard(
            texts.GetText("txt_gamename"),
            $"{message}\n{link}".TrimEnd(),
            Banners.FirstOrDefault(DefaultBanner),
            ""
        )
        {
            Window = texts.GetText("txtNativeShareVia"),
        };
        yield return Wait.Frame;
        Online.Ask("share a banner", services => services.Friends.Share(card), null, RequestTimeout.Player);
    }

    // ---- Banners that came after the game ----

    public void CreateBannerFolder()
    {
        if (Stage.Current.DataFolder is not { } folder)
            return;
        BannerFolder = Path.Combine(folder, Folder);
        Directory.CreateDirectory(BannerFolder);
    }

    public void LoadBanners()
    {
        Banners.Clear();
        if (!Directory.Exists(BannerFolder))
            return;
        foreach (var file in Directory.GetFiles(BannerFolder))
            if (LoadBanner(file) is { } picture)
                Banners.Add(picture);
    }

    /// <summary>Reads a banner. Its file has all bytes in reverse order.</summary>
    /// <returns>Its name as a picture of the game; null if the file holds no picture.</returns>
    public static string? LoadBanner(string filePath)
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

    public static void ShuffleList<T>(List<T> list) => Chance.Shuffle(list);
}
