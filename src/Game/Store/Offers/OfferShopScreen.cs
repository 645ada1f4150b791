using Pelloria.Engine;
using PurchaseType = Pelloria.Game.CloudGateway.PurchaseType;

namespace Pelloria.Game;

/// <summary>
/// The shop as it looks while the player has a personal offer, which stands above everything else there. It closes when
/// the offer is over.
/// </summary>
public sealed class OfferShopScreen : ShopScreen
{
    private const CloudGateway.OfferPlace Place = CloudGateway.OfferPlace.ShopScreen;

    /// <summary>
    /// Seconds between the offer's end and that of this window. The last purchase ends the offer, but this window hears
    /// of it only a second later, and has to count it.
    /// </summary>
    private const float EndPause = 1.1f;

    public TextView? TitleText;

    /// <summary>Shows the offer's only product.</summary>
    public ProductView? SingleView;

    /// <summary>Show the two products of an offer side by side.</summary>
    public ProductView? BundleView,
        CoinsView;

    /// <summary>
    /// The title under which the cloud counts the offer. Kept here, as the last purchase is counted after the offer has
    /// ended.
    /// </summary>
    private string condition = "";

    /// <summary>What the player has bought last while this window was open.</summary>
    private PurchaseType purchaseType;

    protected override string ReportEnding => "_offer";

    private static OfferController Offer => OfferController.Instance;

    protected override void OnEnable()
    {
        base.OnEnable();
        OfferController.OnOfferCompleted += OnOfferCompleted;
        condition = CloudGateway.Instance.OfferCondition;
        if (TitleText != null)
            TitleText.Text = Offer.LocalTitle;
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

    /// <summary>Hides the view if there is no product for it.</summary>
    private static void Show(ProductView? view, string? sku)
    {
        if (view == null)
            return;
        var product = sku is null ? null : PurchaseManager.Instance.FindProduct(sku);
        view.Object.SetActive(product is not null);
        if (product is not null)
            view.Show(product);
    }

    public override void OnPurchaseCompleted(string productId, bool hasSucceeded)
    {
        base.OnPurchaseCompleted(productId, hasSucceeded);
        if (!hasSucceeded)
            return;
        purchaseType = productId.Contains("coin", StringComparison.Ordinal) ? PurchaseType.Coins : PurchaseType.Bundle;
        if (OfferController.IsOfferSku(productId))
            Count(purchaseType);
    }

    public void OnOfferCompleted()
    {
        InputController.Instance.DisableInputFor(EndPause);
        CallLater(nameof(OnClose), EndPause);
    }

    protected override void Report()
    {
        base.Report();
        if (purchaseType == PurchaseType.None)
            Count(PurchaseType.None);
    }

    private void Count(PurchaseType type)
    {
        var cloud = CloudGateway.Instance;
        cloud.CountOwnOfferVisit(type, Place, isPopupClicked: false);
        cloud.CountOfferVisit(condition, type, Place, isPopupClicked: false);
    }
}
