using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Tells the makers how players leave the shop, if the player allows analytics.</summary>
internal static class ShopVisitReport
{
    /// <summary>The first visits are not told.</summary>
    private const int FirstReportedVisit = 3;

    /// <param name="openedFrom">
    /// From where the player came, as reports name it: a window, or the power that they lack.
    /// </param>
    /// <param name="chosenProducts">Empty if the player has chosen none.</param>
    /// <param name="shopName">Which kind of shop.</param>
    internal static void Send(
        string openedFrom,
        float secondsOpen,
        string chosenProducts,
        int visitsSincePurchase,
        string shopName
    )
    {
        var visits = ShopCounts.Visits;
        if (!AnalyticsReport.IsAllowed || visits < FirstReportedVisit)
            return;
        if (
            CloudAccess.DeferUntilSessionOpens(() =>
                Send(openedFrom, secondsOpen, chosenProducts, visitsSincePurchase, shopName)
            )
        )
            return;
        AnalyticsReport.Send(
            "PL_ShopDetails",
            new Row(CloudRow.KeyOfPlayer)
            {
                ["TotalShopOpenCount"] = visits,
                ["SpentTime"] = Value.Of(Math.Round(secondsOpen, 2)),
                ["ClickedInApp"] = chosenProducts.Length > 0 ? chosenProducts : CloudRow.MissingText,
                ["IsPaying"] = ShopCounts.Purchases > 0 ? 1 : 0,
                ["TotalInApp"] = ShopCounts.Purchases,
                ["OpenFrom"] = openedFrom,
                ["OpenBeforePurchase"] = visitsSincePurchase,
                ["LastUnlockedLevel"] = UserProfile.LastUnlockedLevel,
                ["OpenDate"] = CloudRow.Today,
                ["ScreenName"] = shopName,
            }
        );
    }
}
