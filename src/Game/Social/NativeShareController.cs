using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shares a text, the way to the game and a banner with any program of the device. No button leads here today.
/// </summary>
public sealed class NativeShareController : Singleton<NativeShareController>
{
    /// <summary>In the player's folder: holds banners that came after the game.</summary>
    internal const string BannerFolder = "NativeShareBanners";

    /// <summary>Shared while that folder has none.</summary>
    [Names(NameOf.Picture)]
    public string DefaultBanner = "level_completed_banner_2";

    public void ShareBanner()
    {
        var level = new TextPlaceholder("###", $"{UserProfile.LastUnlockedLevel}");
        var message = LocaleManager.Instance.GetFormattedText("share_level", level);
        StartRoutine(ShareWithImage(message));
    }

    private IEnumerator<Wait> ShareWithImage(string message)
    {
        var (texts, link) = (LocaleManager.Instance, FriendShare.StoreLink);
        var card = new ShareCard(
            texts.GetText("txt_gamename"),
            $"{message}\n{link}".TrimEnd(),
            ChooseBanner(),
            Link: ""
        )
        {
            Window = texts.GetText("txtNativeShareVia"),
        };
        yield return Wait.Frame;
        Online.Ask("share a banner", services => services.Friends.Share(card), answer: null, RequestTimeout.Player);
    }

    private string ChooseBanner()
    {
        var banners = LoadBanners();
        Chance.Shuffle(banners);
        return banners.FirstOrDefault(DefaultBanner);
    }

    /// <returns>Names of the pictures in the folder, which is made if it is missing.</returns>
    private static List<string> LoadBanners()
    {
        List<string> banners = [];
        if (Stage.Current.DataFolder is not { } playersFolder)
            return banners;

        var folder = Path.Combine(playersFolder, BannerFolder);
        Directory.CreateDirectory(folder);
        foreach (var file in Directory.GetFiles(folder))
            if (BannerFile.Load(file) is { } picture)
                banners.Add(picture);
        return banners;
    }
}
