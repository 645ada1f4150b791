using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Recommends the game through any program of the device, such as one for letters: with a banner, and with the level
/// that the player has reached. The developer panel begins it.
/// </summary>
public static class BannerShare
{
    internal const string DefaultBanner = "level_completed_banner_2";

    /// <summary>In the player's folder. Banners in it replace the usual one. The game puts none there.</summary>
    internal const string Folder = "NativeShareBanners";

    public static void Begin()
    {
        var texts = LocaleManager.Instance;
        var level = new TextPlaceholder("###", $"{UserProfile.LastUnlockedLevel}");
        var message = texts.GetFormattedText("share_level", level);
        var card = new ShareCard(
            texts.GetText("txt_gamename"),
            // Many programs pass on only the text, so the link stands in it, if there is one.
            $"{message}\n{FriendShare.StoreLink}".TrimEnd(),
            ChooseBanner(),
            Link: ""
        )
        {
            Window = texts.GetText("txtNativeShareVia"),
        };
        Online.Send("share a banner", services => services.Friends.Share(card), answer: null, RequestTimeout.Player);
    }

    private static string ChooseBanner()
    {
        var banners = LoadNewBanners();
        return banners.Count > 0 ? Chance.Pick(banners) : DefaultBanner;
    }

    /// <returns>Names of the pictures in the folder, which is made if it is missing.</returns>
    private static List<string> LoadNewBanners()
    {
        if (Stage.Current.DataFolder is not { } playersFolder)
            return [];
        var folder = Directory.CreateDirectory(Path.Combine(playersFolder, Folder)).FullName;
        return [.. Directory.GetFiles(folder).Select(BannerFile.Load).OfType<string>()];
    }
}
