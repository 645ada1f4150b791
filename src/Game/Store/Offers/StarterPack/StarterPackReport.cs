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
    internal static void Send(string offerType, bool hasBought)
    {
        if (!AnalyticsReport.IsAllowed || CloudAccess.DeferUntilSessionOpens(() => Send(offerType, hasBought)))
            return;
        AnalyticsReport.Send(
            "PL_StarterOffersData",
            new Row
            {
                ["UniqueId"] = UserProfile.PlayerId,
                ["PopupViewed"] = StarterPackRotation.ShowCount,
                ["OfferType"] = offerType,
                // The table spells it so.
                ["Plateform"] = BuildInfo.Platform,
                ["SessionCount"] = SessionManager.Instance.SessionCount,
                ["LastUnlockedLevel"] = UserProfile.LastUnlockedLevel,
                ["LastLevelRetry"] = UserProfile.Instance.LastLevelRetries,
                ["PlayingDay"] = PlayingDays.Count,
                ["OfferPurchaseDate"] = DateText.WriteForReports(Clock.UtcNow),
                ["AppVersion"] = BuildInfo.Version,
                ["PurchaseStatus"] = hasBought ? 1 : 0,
            }
        );
    }
}
