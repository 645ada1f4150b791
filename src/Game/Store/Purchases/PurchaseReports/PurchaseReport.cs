using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Describes a purchase for the cloud: what was bought, and how far the player had come in the game.</summary>
internal static class PurchaseReport
{
    internal static PurchaseRow CreateRow(BoughtProduct purchase)
    {
        var product = purchase.Product;
        return new PurchaseRow
        {
            Order = purchase.Order,
            Date = DateText.Write(Clock.UtcNow),

            Product = product.CloudName,
            Sku = product.Sku,
            Coins = product.Coins,
            Price = product.Price.Length > 0 ? product.Price : "0",
            PriceInDollars = product.BasePrice,
            CurrencyCode = StorePrices.Currency,

            PlayerId = UserProfile.PlayerId,
            Platform = BuildInfo.Platform,
            IsLoggedIn = FacebookManager.Instance.MyId != FacebookManager.DefaultId,
            PlayingDay = PlayingDays.Count,
            SessionCount = SessionManager.Instance.SessionCount,
            ShopVisits = ShopCounts.Visits,
            LastUnlockedLevel = UserProfile.LastUnlockedLevel,
            LastLevelRetries = UserProfile.Instance.LastLevelRetries,
            EventName = EventAtPurchase(),
        };
    }

    /// <summary>
    /// The event that may have moved the player to buy something, as reports name it. If several run, the first of
    /// these counts.
    /// </summary>
    private static string EventAtPurchase()
    {
        if (UserProfile.PlayedEventName is { Length: > 0 } running)
            return running;
        var isAtGiftLevel = LevelGiftEventController.Instance.FindBox(UserProfile.LastUnlockedLevel) is not null;
        if (LevelGiftEventClock.Instance.RemainingTime > 0 && isAtGiftLevel)
            return "Gift";
        if (TrophyTournamentManager.Instance.Streak.ShownWins >= 1)
            return "Trophy";
        if (StarTournamentClock.Instance.RemainingTime > 0)
            return "Star";
        if (BlastTournamentClock.Instance.RemainingTime > 0)
            return "Blast";
        return "Regular";
    }
}
