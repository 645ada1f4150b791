using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Tells the makers how players leave the shop, if the player allows analytics.</summary>
internal static class ShopVisitReport
{
    /// <summary>The first visits are not told.</summary>
    private const int FirstReportedVisit = 3;

    /// <param name="openFrom">The screen below the shop.</param>
    /// <param name="spentTime">Seconds.</param>
    /// <param name="clickedInApp">The product that was chosen.</param>
    /// <param name="shopOpenBeforePurchase">Visits since the last purchase.</param>
    /// <param name="screenName">Which kind of shop.</param>
    internal static void Send(
        string openFrom,
        float spentTime,
        string clickedInApp,
        int shopOpenBeforePurchase,
        string screenName
    )
    {
        var visits = ShopCounts.Visits;
        if (!AnalyticsReport.IsAllowed || visits < FirstReportedVisit)
            return;
        if (CloudAccess.WaitsForUser(() => Send(openFrom, spentTime, clickedInApp, shopOpenBeforePurchase, screenName)))
            return;
        AnalyticsReport.Send(
            "PL_ShopDetails",
            new Row(CloudRow.KeyOfPlayer)
            {
                ["TotalShopOpenCount"] = visits,
                ["SpentTime"] = Value.Of(Math.Round(spentTime, 2)),
                ["ClickedInApp"] = clickedInApp.Length > 0 ? clickedInApp : CloudRow.MissingText,
                ["IsPaying"] = ShopCounts.Purchases > 0 ? 1 : 0,
                ["TotalInApp"] = ShopCounts.Purchases,
                ["OpenFrom"] = openFrom,
                ["OpenBeforePurchase"] = shopOpenBeforePurchase,
                ["LastUnlockedLevel"] = UserProfile.LastUnlockedLevel,
                ["OpenDate"] = CloudSession.Today,
                ["ScreenName"] = screenName,
            }
        );
    }
}
