using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reports to the makers whether a player has bought the starter pack, if the player allows analytics.
/// </summary>
internal static class StarterPackReport
{
    /// <summary>The window that sells the starter pack has closed.</summary>
    /// <param name="offerType">The product that the window sold, such as "coin1".</param>
    /// <param name="purchaseStatus">1 if the player has bought it, 0 if not.</param>
    internal static void Send(string offerType, int purchaseStatus)
    {
        if (!AnalyticsReport.IsAllowed || CloudAccess.WaitsForUser(() => Send(offerType, purchaseStatus)))
            return;
        AnalyticsReport.Send(
            "PL_StarterOffersData",
            new Row
            {
                ["UniqueId"] = UserProfile.PlayerId,
                ["PopupViewed"] = StarterPackController.GetShowCount(),
                ["OfferType"] = offerType,
                ["Plateform"] = BuildInfo.Platform,
                ["SessionCount"] = SessionManager.Instance.SessionCount,
                ["LastUnlockedLevel"] = UserProfile.LastUnlockedLevel,
                ["LastLevelRetry"] = UserProfile.Instance.LastLevelRetries,
                ["PlayingDay"] = PlayingDays.Count,
                ["OfferPurchaseDate"] = DateText.WriteForReports(Clock.Utc),
                ["AppVersion"] = BuildInfo.Version,
                ["PurchaseStatus"] = purchaseStatus,
            }
        );
    }
}
