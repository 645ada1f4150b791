using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The maker's other games: which are installed here, and which are shown to the player.</summary>
public sealed partial class UserProfile
{
    private const string GameElement = "Games";

    /// <summary>Games that pay for being installed, by their codes.</summary>
    private static readonly string[] PartnerGames = ["WL", "DV", "SO"];

    /// <summary>In the order in which they are shown.</summary>
    public static List<OtherGamesBanner> SpotAdPriorityList { get; private set; } = [];

    /// <summary>Shows the maker's other games on the map, when all their pictures are there.</summary>
    public void CallOtherGamePopup(string screenName)
    {
        if (AdRemoval.IsOwned) return;
        var others = CrossPromotionBannerManager.Instance;
        if (SpotAdsManager.Instance.IsBannerDownloaded && others.CheckForBannerCount() && isInternetAvailable())
            EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue("MoreGames", true, PopupPriority.DailyRewards));
    }

    // ---- Installed ones ----

    /// <summary>The setting that is 1 once the player has clicked on a game's picture, and 2 once that has been reported.</summary>
    internal static string ClickedKey(string game) => "Clicked" + game;

    /// <param name="updateStatus">The cloud may hear of games that were installed after a click on their picture.</param>
    public void CheckIfOtherGameInstalled(bool updateStatus)
    {
        foreach (var game in PartnerGames)
        {
            if (!CheckForAppInstalled(game)) continue;
            AddInstalledGames(game);
            if (updateStatus && Settings.GetInt(ClickedKey(game)) == 1) DataBaseManager.instance.UpdateCrossPlatformAdsStatus(game);
        }
    }

    public bool CheckForAppInstalled(string packageName) => Online.Current.Services.Review.InstalledGames.Contains(packageName);

    public void AddInstalledGames(string gameName)
    {
        if (OtherInstalledGames.Contains(gameName, StringComparison.Ordinal)) return;
        OtherInstalledGames = OtherInstalledGames.Length < 2 ? gameName : $"{OtherInstalledGames},{gameName}";
    }

    // ---- Those that are shown ----

    /// <summary>Reads the list, with the number of pictures that belong to it.</summary>
    public void FillSpotAdPriorityList()
    {
        SpotAdPriorityList = [.. (xdoc_SpotAd?.Descendants(GameElement) ?? []).Select(OtherGamesBanner.Read).OfType<OtherGamesBanner>()];
        CrossPromotionBannerManager.Instance.numberOfImagesToDownload = SpotAdPriorityList.Sum(game => game.Pictures.Count());
        CrossPromotionBannerManager.Instance.DownloadSpotAdbannerInfoFromFirebase();
        SpotAdsManager.Instance.FillSpotAdListData();
    }

    public void AddDataToSpotAdXML(List<OtherGamesBanner> priorityList)
    {
        if (xdoc_SpotAd?.Root is not { } root) return;
        root.Descendants(GameElement).ToList().ForEach(game => game.Remove());
        root.Add(priorityList.Select(game => game.Write(GameElement)));
        XMLParser.SaveXML(xdoc_SpotAd, spotAd_XML_Name, doEncrypt: true, doSavePrefs: true);
        FillSpotAdPriorityList();
    }
}
