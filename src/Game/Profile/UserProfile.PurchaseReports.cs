using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Reports what the player buys with money.</summary>
public sealed partial class UserProfile
{
    /// <summary>Settings key: what was bought first, and when.</summary>
    private const string FirstBuyKey = "FirstInAppDetails";

    /// <summary>
    /// Notes that the player is a buyer now, and tells of the purchase if they have agreed to such reports.
    /// </summary>
    public void ReportPurchase(string productId, int reasonId)
    {
        if (productId.Length == 0 || PurchaseManager.Instance.FindProduct(productId) is not { } product)
            return;
        Settings.SetInt(HasBoughtKey, 1);
        var purchaseCount = GetPurchaseCount();
        if (purchaseCount == 1)
            NoteFirstPurchase(product, reasonId);

        Online.Telemetry.Event(
            "purchase",
            ("value", product.BasePrice),
            ("currency", PurchaseManager.Instance.CurrencyCode),
            ("ProductSku", productId),
            ("InAppCount", purchaseCount),
            ("UserType", purchaseCount < 2 ? "NonPaying" : "Paying"),
            ("UniqueId", PlayerId),
            ("CampaignSource", CampaignManager.Instance.CampaignSource)
        );
        UpdatePayingUserType(shouldUpdateData: true);
    }

    /// <summary>Keeps what was bought first, and when: "0.99_-1_LN-12_Retry-3".</summary>
    private void NoteFirstPurchase(CatalogueProduct product, int reasonId)
    {
        if (NewestRecord is not { LevelRetry: var retries })
            return;
        var text = string.Create(
            CultureInfo.InvariantCulture,
            $"{product.BasePriceText}_{reasonId}_LN-{LastUnlockedLevel}_Retry-{retries}"
        );
        Settings.SetText(FirstBuyKey, text);
    }
}
