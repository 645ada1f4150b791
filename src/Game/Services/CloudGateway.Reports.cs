using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Tells the makers what players do in the shop, with shared news, and with banners of other games. Only for players
/// who allow analytics.
/// </summary>
public sealed partial class CloudGateway
{
    private const string BannerTable = "PL_CrossplatformBannerData";
    private const int FirstReportedVisit = 3;

    /// <summary>Columns that count the clicks on each of a game's banners, and on the banners in each place.</summary>
    private static readonly string[] BannerCounters = ["Banner1", "Banner2", "Banner3", "Banner4"];

    private static readonly (string Place, string Counter)[] PlaceCounters =
    [
        ("EpisodeBanner", "EpisodeClick"),
        ("LevelComplete", "LevelCompleteClick"),
        ("LifeScreen", "LifeScreen"),
    ];

    private static bool MayReport =>
        IsCloudAvailable && ConsentController.AllowsAnalytics && UserProfile.PlayerId.Length > 0;

    private static int Buys => UserProfile.GetPurchaseCount();

    /// <param name="sharingFrom">The window with the button.</param>
    /// <param name="sharingTo">The network with which the player has shared.</param>
    /// <param name="isRewardGiven">Sharing has brought the player something.</param>
    /// <param name="isShareDone">False if the player has changed their mind.</param>
    public void ReportSharing(string sharingFrom, string sharingTo, bool isRewardGiven, bool isShareDone)
    {
        if (!MayReport || WaitsForUser(() => ReportSharing(sharingFrom, sharingTo, isRewardGiven, isShareDone)))
            return;
        var (profile, social) = (UserProfile.Instance, FacebookManager.Instance);
        var advertising = profile.Platform == "Ios" ? "" : AdvertIdController.Instance.AdvertisingId;
        Report(
            "PL_SharingData",
            new Row(PlayerKey)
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
            }
        );
    }

    /// <summary>Tells how the player has left the shop. Their first visits are not told.</summary>
    /// <param name="openFrom">The screen below the shop.</param>
    /// <param name="spentTime">Seconds.</param>
    /// <param name="clickedInApp">The product that was chosen.</param>
    /// <param name="shopOpenBeforePurchase">Visits since the last purchase.</param>
    /// <param name="screenName">Which kind of shop.</param>
    public void ReportShopVisit(
        string openFrom,
        float spentTime,
        string clickedInApp,
        int shopOpenBeforePurchase,
        string screenName
    )
    {
        var visits = UserProfile.GetShopVisits();
        if (
            !MayReport
            || visits < FirstReportedVisit
            || WaitsForUser(() =>
                ReportShopVisit(openFrom, spentTime, clickedInApp, shopOpenBeforePurchase, screenName)
            )
        )
            return;
        Report(
            "PL_ShopDetails",
            new Row(PlayerKey)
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
            }
        );
    }

    /// <summary>Counts a click on a banner of another game. The player has one row for each game.</summary>
    /// <param name="gameTitle">The game's code.</param>
    /// <param name="bannerId">Which of its banners, from 1.</param>
    /// <param name="clickedFrom">Where the banner stood.</param>
    /// <param name="clickedDownload">1 if the player went on to the store, 0 if not.</param>
    public void ReportBannerClick(string gameTitle, int bannerId, string clickedFrom, int clickedDownload)
    {
        if (!MayReport || WaitsForUser(() => ReportBannerClick(gameTitle, bannerId, clickedFrom, clickedDownload)))
            return;
        var counters = CountersOf(bannerId, clickedFrom);
        var latest = new Row
        {
            ["ClickDownload"] = clickedDownload,
            ["IsPaying"] = Buys > 0 ? 1 : 0,
            ["FacebookLogin"] = FacebookManager.Instance.MyId != "1" ? 1 : 0,
        };
        var firstRow = new Row(latest.Concat(PlayerKey)) { ["GameTitle"] = gameTitle };
        foreach (var counter in counters)
            firstRow[counter] = 1;
        Zeros(firstRow, [.. BannerCounters, .. PlaceCounters.Select(one => one.Counter), "DownloadStatus"]);
        CountOrMake(
            BannerTable,
            firstRow,
            [
                .. counters.Select(counter => Change.Add(counter)),
                .. latest.Select(one => Change.Set(one.Key, one.Value)),
            ]
        );
    }

    private static List<string> CountersOf(int bannerId, string place)
    {
        List<string> counters = [];
        if (bannerId >= 1 && bannerId <= BannerCounters.Length)
            counters.Add(BannerCounters[bannerId - 1]);
        if (PlaceCounters.FirstOrDefault(one => one.Place == place).Counter is { } counter)
            counters.Add(counter);
        return counters;
    }

    /// <summary>Tells that the player has installed the game behind a banner that they had clicked.</summary>
    public void ReportBannerInstall(string gameTitle)
    {
        const int told = 2;
        if (!MayReport || WaitsForUser(() => ReportBannerInstall(gameTitle)))
            return;
        var row = new Row(PlayerKey) { ["GameTitle"] = gameTitle };
        UpdateRow("installed", BannerTable, row, [Change.Set("DownloadStatus", 1)], () =>
            Settings.SetInt(UserProfile.ClickedKey(gameTitle), told)
        );
    }

    /// <summary>Tells which advertisement has brought the player. Only telephones know one.</summary>
    public void ReportCampaign(CampaignRow campaign)
    {
        if (MayReport)
            Report(
                "PL_FacebookCampaignData",
                new Row(RowMapper.ToRow(campaign)) { ["UniqueId"] = UserProfile.PlayerId }
            );
    }

    private static void Report(string table, Row row) =>
        Online.Ask(
            $"report to {table}",
            services => services.Tables.Save(table, row),
            answer =>
            {
                if (!answer.IsDone)
                    WriteLog(table, $": {answer.Outcome}");
            }
        );
}
