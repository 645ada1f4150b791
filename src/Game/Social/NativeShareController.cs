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
        Chance.Shuffle(Banners);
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
            if (BannerFile.Load(file) is { } picture)
                Banners.Add(picture);
    }
}
