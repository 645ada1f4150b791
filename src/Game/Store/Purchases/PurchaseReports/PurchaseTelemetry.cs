using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reports what the player buys in the shop, and purchases of an earlier run, if they have agreed to such reports.
/// </summary>
public static class PurchaseTelemetry
{
    /// <summary>Settings key: see <see cref="RecordFirstPurchase"/>.</summary>
    private const string FirstPurchaseKey = "FirstInAppDetails";

    /// <summary>Reports a purchase, and notes on this device that the player is a buyer.</summary>
    /// <param name="reasonId">Why the window that sold the product was open.</param>
    public static void Report(string productId, int reasonId)
    {
        if (ProductCatalogue.Find(productId) is not { } product)
            return;
        ShopCounts.MarkAsBuyer();
        // PurchaseManager has counted this purchase already.
        var purchaseCount = ShopCounts.Purchases;
        if (purchaseCount == 1)
            RecordFirstPurchase(product, reasonId);

        var hadPaidBefore = purchaseCount > 1;
        GameTelemetry.LogEvent(
            "purchase",
            ("value", product.BasePrice),
            ("currency", StorePrices.Currency),
            ("ProductSku", productId),
            ("InAppCount", purchaseCount),
            ("UserType", hadPaidBefore ? "Paying" : "NonPaying"),
            ("UniqueId", UserProfile.PlayerId),
            ("CampaignSource", CampaignManager.Instance.CampaignSource)
        );
        PayingPlayerUpload.SendIfPaying();
    }

    /// <summary>
    /// Keeps the price of the first purchase, its reason, the level and how often that was retried:
    /// "1.99_8_LN-12_Retry-3".
    /// </summary>
    private static void RecordFirstPurchase(CatalogueProduct product, int reasonId)
    {
        var level = UserProfile.LastUnlockedLevel;
        if (LevelRecords.Find(level) is not { LevelRetry: var retries })
            return;
        var text = string.Create(
            CultureInfo.InvariantCulture,
            $"{product.BasePriceText}_{reasonId}_LN-{level}_Retry-{retries}"
        );
        Settings.SetText(FirstPurchaseKey, text);
    }
}
