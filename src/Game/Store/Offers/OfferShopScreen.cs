using Pelloria.Engine;
using PurchaseType = Pelloria.Game.CloudGateway.PurchaseType;

namespace Pelloria.Game;

/// <summary>The shop while the personal offer is sold: that stands on its stage. It closes with the offer.</summary>
public sealed class OfferShopScreen : ShopScreen
{
    private const CloudGateway.OfferPlace Place = CloudGateway.OfferPlace.ShopScreen;

    /// <summary>The last purchase, which ends the offer, is told a second later and counts here.</summary>
    private const float EndPause = 1.1f;

    public TextView? TitleText;

    /// <summary>One product alone, or both side by side.</summary>
    public ProductView? SingleView, BundleView, CoinsView;

    /// <summary>Under which title the offer is counted; the purchase that ends it, too.</summary>
    private string condition = "";

    /// <summary>What was bought last while it was open.</summary>
    private PurchaseType purchaseType;

    protected override string ReportEnding => "_offer";

    private static OfferController Offer => OfferController.Instance;

    protected override void OnEnable()
    {
        base.OnEnable();
        OfferController.OnOfferCompleted += OnOfferCompleted;
        condition = CloudGateway.Instance.OfferCondition;
        if (TitleText != null) TitleText.Text = Offer.LocalTitle;
        var isBoth = Offer.BundleSku is not null && Offer.CoinSku is not null;
        Show(SingleView, isBoth ? null : Offer.BundleSku ?? Offer.CoinSku);
        Show(BundleView, isBoth ? Offer.BundleSku : null);
        Show(CoinsView, isBoth ? Offer.CoinSku : null);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        OfferController.OnOfferCompleted -= OnOfferCompleted;
    }

    private static void Show(ProductView? view, string? sku)
    {
        if (view == null) return;
        var product = sku is null ? null : PurchaseManager.Instance.FindProduct(sku);
        view.Object.SetActive(product is not null);
        if (product is not null) view.Show(product);
    }

    public override void OnPurchaseCompleted(string productId, bool hasSucceeded)
    {
        base.OnPurchaseCompleted(productId, hasSucceeded);
        if (!hasSucceeded) return;
        purchaseType = productId.Contains("coin", StringComparison.Ordinal) ? PurchaseType.Coins : PurchaseType.Bundle;
        if (productId.Contains("spuseroffer", StringComparison.Ordinal)) Count(purchaseType);
    }

    /// <summary>Whatever lies over it stays open.</summary>
    public void OnOfferCompleted()
    {
        InputController.Instance.DisableInputFor(EndPause);
        CallLater(nameof(OnClose), EndPause);
    }

    protected override void Report()
    {
        base.Report();
        if (purchaseType == PurchaseType.None) Count(PurchaseType.None);
    }

    private void Count(PurchaseType type)
    {
        var cloud = CloudGateway.Instance;
        cloud.CountOwnOfferVisit(type, Place, false);
        cloud.CountOfferVisit(condition, type, Place, false);
    }
}
