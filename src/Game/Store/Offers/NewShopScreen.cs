using Pelloria.Engine;
using PurchaseType = Pelloria.Game.DataBaseManager.PurchaseType;

namespace Pelloria.Game;

/// <summary>The shop while the personal offer is sold: that stands on its stage. It closes with the offer.</summary>
public sealed class NewShopScreen : ShopScreen
{
    private const DataBaseManager.OfferPurchasedFrom Place = DataBaseManager.OfferPurchasedFrom.ShopScreen;

    /// <summary>The last purchase, which ends the offer, is told a second later and counts here.</summary>
    private const float EndPause = 1.1f;

    public TextView? txtTitle;

    /// <summary>One product alone, or both side by side.</summary>
    public ProductView? single, bundle, coins;

    /// <summary>Under which title the offer is counted; the purchase that ends it, too.</summary>
    private string condition = "";

    /// <summary>What was bought last while it was open.</summary>
    private PurchaseType purchaseType;

    protected override string ReportEnding => "_offer";

    private static OfferController Offer => OfferController.Instance;

    protected override void OnEnable()
    {
        base.OnEnable();
        OfferController.OnOfferCompleted += OfferController_OnOfferCompleted;
        condition = DataBaseManager.instance.OfferCondition;
        if (txtTitle != null) txtTitle.Text = Offer.LocalTitle;
        var isBoth = Offer.BundleSku is not null && Offer.CoinSku is not null;
        Show(single, isBoth ? null : Offer.BundleSku ?? Offer.CoinSku);
        Show(bundle, isBoth ? Offer.BundleSku : null);
        Show(coins, isBoth ? Offer.CoinSku : null);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        OfferController.OnOfferCompleted -= OfferController_OnOfferCompleted;
    }

    private static void Show(ProductView? view, string? sku)
    {
        if (view == null) return;
        var product = sku is null ? null : InAppDataManager.Instance.GetSkuDataForKey(sku);
        view.Object.SetActive(product is not null);
        if (product is not null) view.Show(product);
    }

    public override void OnPurchaseCompletedEvent(string ProductId, bool didSucceded)
    {
        base.OnPurchaseCompletedEvent(ProductId, didSucceded);
        if (!didSucceded) return;
        purchaseType = ProductId.Contains("coin", StringComparison.Ordinal) ? PurchaseType.Coins : PurchaseType.Bundle;
        if (ProductId.Contains("spuseroffer", StringComparison.Ordinal)) Count(purchaseType);
    }

    /// <summary>Whatever lies over it stays open.</summary>
    public void OfferController_OnOfferCompleted()
    {
        InputController.instance.DisableInputForDelay(EndPause);
        CallLater(nameof(OnClose), EndPause);
    }

    protected override void Report()
    {
        base.Report();
        if (purchaseType == PurchaseType.None) Count(PurchaseType.None);
    }

    private void Count(PurchaseType type)
    {
        var cloud = DataBaseManager.instance;
        cloud.UpdateIndividualOfferTable(type, Place, false);
        cloud.UpdateAllUsersOfferTable(condition, type, Place, false);
    }
}
