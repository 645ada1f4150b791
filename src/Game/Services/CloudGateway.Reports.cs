using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Rows that only tell the makers what a player did. They are written only for players who allow analytics.</summary>
public sealed partial class CloudGateway
{
    private const string BannerTable = "PL_CrossplatformBannerData";
    private const int FirstReportedVisit = 3, Banners = 4;

    private static readonly (string From, string Counter)[] BannerPlaces =
        [("EpisodeBanner", "EpisodeClick"), ("LevelComplete", "LevelCompleteClick"), ("LifeScreen", "LifeScreen")];

    private static bool MayReport => IsCloudAvailable && ConsentController.AllowsAnalytics && UserProfile.PlayerId.Length > 0;

    private static int Buys => UserProfile.GetPurchaseCount();

    public void ReportSharing(string sharingFrom, string sharingTo, bool isRewardGiven, bool isShareDone)
    {
        if (!MayReport || WaitsForUser(() => ReportSharing(sharingFrom, sharingTo, isRewardGiven, isShareDone))) return;
        var (profile, social) = (UserProfile.Instance, FacebookManager.Instance);
        var advertising = profile.Platform == "Ios" ? "" : AdvertIdController.Instance.AdvertisingId;
        Report("PL_SharingData", new Row(PlayerKey)
        {
            ["SharingDate"] = DateText.WriteForReports(Now),
            ["LastUnlockedLevel"] = UserProfile.LastUnlockedLevel,
            ["PlayingDay"] = profile.GetPlayingDay(),
            ["IsPaying"] = Buys > 1 ? 1 : 0,
            ["RewardGiven"] = isRewardGiven ? 1 : 0,
            ["TotalPlayingFriends"] = social.PlayingFriends.Count(friend => friend.Id != social.MyId),
            ["Platform"] = profile.Platform,
            ["DeviceInfo"] = profile.DeviceKind,
            ["AppVersion"] = profile.AppVersion,
            ["SharingFrom"] = sharingFrom,
            ["SharingTo"] = sharingTo,
            ["ShareDone"] = isShareDone ? 1 : 0,
            ["AdvertisingId"] = advertising.Length > 0 ? advertising : "NA",
        });
    }

    /// <param name="openFrom">The screen below the shop.</param>
    /// <param name="spentTime">Seconds.</param>
    /// <param name="clickedInApp">The product that was chosen.</param>
    /// <param name="shopOpenBeforePurchase">Visits since the last purchase.</param>
    /// <param name="screenName">Which kind of shop.</param>
    public void ReportShopVisit(string openFrom, float spentTime, string clickedInApp, int shopOpenBeforePurchase, string screenName)
    {
        var visits = UserProfile.GetShopVisits();
        if (!MayReport || visits < FirstReportedVisit || WaitsForUser(() => ReportShopVisit(openFrom, spentTime, clickedInApp, shopOpenBeforePurchase, screenName))) return;
        Report("PL_ShopDetails", new Row(PlayerKey)
        {
            ["TotalShopOpenCount"] = visits,
            ["SpentTime"] = Value.Of(Math.Round(spentTime, 2)),
            ["ClickedInApp"] = clickedInApp.Length > 0 ? clickedInApp : "NA",
            ["IsPaying"] = Buys > 0 ? 1 : 0,
            ["TotalInApp"] = Buys,
            ["OpenFrom"] = openFrom,
            ["OpenBeforePurchase"] = shopOpenBeforePurchase,
            ["LastUnlockedLevel"] = UserProfile.LastUnlockedLevel,
            ["OpenDate"] = Now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
            ["ScreenName"] = screenName,
        });
    }

    /// <summary>A banner of another game was clicked.</summary>
    /// <param name="gameTitle">The game's code.</param>
    /// <param name="bannerId">Which picture, from 1.</param>
    /// <param name="clickedFrom">Where the banner stood.</param>
    /// <param name="clickedDownload">Whether the player went on to the store.</param>
    public void ReportBannerClick(string gameTitle, int bannerId, string clickedFrom, int clickedDownload)
    {
        if (!MayReport || WaitsForUser(() => ReportBannerClick(gameTitle, bannerId, clickedFrom, clickedDownload))) return;
        List<string> clicked = [];
        if (bannerId is >= 1 and <= Banners) clicked.Add($"Banner{bannerId}");
        if (BannerPlaces.FirstOrDefault(place => place.From == clickedFrom).Counter is { } counter) clicked.Add(counter);
        var state = new Row { ["ClickDownload"] = clickedDownload, ["IsPaying"] = Buys > 0 ? 1 : 0, ["FacebookLogin"] = FacebookManager.Instance.MyId != "1" ? 1 : 0 };
        var fresh = new Row(state.Concat(PlayerKey)) { ["GameTitle"] = gameTitle };
        foreach (var one in clicked) fresh[one] = 1;
        Zeros(fresh, [.. Enumerable.Range(1, Banners).Select(banner => $"Banner{banner}"), .. BannerPlaces.Select(place => place.Counter), "DownloadStatus"]);
        CountOrMake(BannerTable, fresh, [.. clicked.Select(one => Change.Add(one)), .. state.Select(one => Change.Set(one.Key, one.Value))]);
    }

    /// <summary>The game behind a clicked banner has been installed.</summary>
    public void ReportBannerInstall(string gameTitle)
    {
        if (MayReport && !WaitsForUser(() => ReportBannerInstall(gameTitle)))
            UpdateRow("installed", BannerTable, new Row(PlayerKey) { ["GameTitle"] = gameTitle }, [Change.Set("DownloadStatus", 1)], () => Settings.SetInt(UserProfile.ClickedKey(gameTitle), 2));
    }

    /// <summary>The advertisement that brought the player. A desktop is never told of one.</summary>
    public void ReportCampaign(CampaignRow campaign)
    {
        if (MayReport) Report("PL_FacebookCampaignData", new Row(RowMapper.ToRow(campaign)) { ["UniqueId"] = UserProfile.PlayerId });
    }

    private static void Report(string table, Row row) => Online.Ask($"report to {table}", services => services.Tables.Save(table, row), answer =>
    {
        if (!answer.IsDone) WriteLog(table, $": {answer.Outcome}");
    });
}
