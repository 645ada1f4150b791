using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Tells the makers what players do in the shop and with shared news, and how they have found the game. Only for
/// players who allow analytics. A report that comes before the cloud knows the player is made anew once it does.
/// </summary>
public sealed partial class CloudGateway
{
    private const int FirstReportedVisit = 3;

    private static bool MayReport =>
        IsCloudAvailable && ConsentController.AllowsAnalytics && UserProfile.PlayerId.Length > 0;

    private static int PurchaseCount => ShopCounts.Purchases;

    /// <param name="sharingFrom">The window with the button.</param>
    /// <param name="sharingTo">The network with which the player has shared.</param>
    /// <param name="isRewardGiven">Sharing has brought the player something.</param>
    /// <param name="isShareDone">False if the player has changed their mind.</param>
    public void ReportSharing(string sharingFrom, string sharingTo, bool isRewardGiven, bool isShareDone)
    {
        if (!MayReport)
            return;
        if (WaitsForUser(() => ReportSharing(sharingFrom, sharingTo, isRewardGiven, isShareDone)))
            return;
        var social = FacebookManager.Instance;
        var advertising = BuildInfo.Platform == "Ios" ? "" : AdvertIdController.Instance.AdvertisingId;
        Report(
            "PL_SharingData",
            new Row(PlayerKey)
            {
                ["SharingDate"] = DateText.WriteForReports(Now),
                ["LastUnlockedLevel"] = UserProfile.LastUnlockedLevel,
                ["PlayingDay"] = PlayingDays.Count,
                // This table, unlike the others, counts players from their second purchase on.
                ["IsPaying"] = PurchaseCount > 1 ? 1 : 0,
                ["RewardGiven"] = isRewardGiven ? 1 : 0,
                ["TotalPlayingFriends"] = social.PlayingFriends.Count(friend => friend.Id != social.MyId),
                ["Platform"] = BuildInfo.Platform,
                ["DeviceInfo"] = UserProfile.Instance.DeviceKind,
                ["AppVersion"] = BuildInfo.Version,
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
        var visits = ShopCounts.Visits;
        if (!MayReport || visits < FirstReportedVisit)
            return;
        if (WaitsForUser(() => ReportShopVisit(openFrom, spentTime, clickedInApp, shopOpenBeforePurchase, screenName)))
            return;
        Report(
            "PL_ShopDetails",
            new Row(PlayerKey)
            {
                ["TotalShopOpenCount"] = visits,
                ["SpentTime"] = Value.Of(Math.Round(spentTime, 2)),
                ["ClickedInApp"] = clickedInApp.Length > 0 ? clickedInApp : "NA",
                ["IsPaying"] = PurchaseCount > 0 ? 1 : 0,
                ["TotalInApp"] = PurchaseCount,
                ["OpenFrom"] = openFrom,
                ["OpenBeforePurchase"] = shopOpenBeforePurchase,
                ["LastUnlockedLevel"] = UserProfile.LastUnlockedLevel,
                ["OpenDate"] = Now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
                ["ScreenName"] = screenName,
            }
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
