using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The shop while a personal offer is sold, which it shows above all other products. The window closes when the offer
/// is over.
/// </summary>
public sealed class OfferShopScreen : ShopScreen
{
    /// <summary>
    /// Seconds for which the window stays open after the offer's end. The last purchase ends the offer, but this window
    /// hears of the purchase only a moment later, and has to count it.
    /// </summary>
    private const float ClosingDelay = PurchaseManager.SuccessDelay + 0.1f;

    public TextView? TitleText;

    /// <summary>Shows the offer's only product.</summary>
    public ProductView? SingleView;

    /// <summary>Show the two products of an offer side by side.</summary>
    public ProductView? BundleView,
        CoinsView;

    /// <summary>Counts for the offer that is shown now, even after its end.</summary>
    private OfferVisitCounter? visit;

    /// <summary>What the player has last bought while this window was open, from the offer or not.</summary>
    private PurchaseType lastPurchase;

    protected override string ReportEnding => "_offer";

    private static OfferController Offer => OfferController.Instance;

    protected override void OnEnable()
    {
        base.OnEnable();
        OfferController.OnPhaseChanged += CloseIfOver;
        visit = new OfferVisitCounter(OfferPlace.ShopScreen);
        if (TitleText != null)
            TitleText.Text = Offer.Goods.LocalTitle;
        ShowOffer(Offer.Goods.BundleSku, Offer.Goods.CoinSku);
    }

    private void ShowOffer(string? bundle, string? coins)
    {
        var hasBoth = bundle is not null && coins is not null;
        Fill(SingleView, hasBoth ? null : bundle ?? coins);
        Fill(BundleView, hasBoth ? bundle : null);
        Fill(CoinsView, hasBoth ? coins : null);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        OfferController.OnPhaseChanged -= CloseIfOver;
    }

    /// <param name="view">Is hidden if there is no product for it.</param>
    /// <param name="sku">The product's id; null for none.</param>
    private static void Fill(ProductView? view, string? sku)
    {
        if (view == null)
            return;
        var product = sku is null ? null : ProductCatalogue.Find(sku);
        view.Object.SetActive(product is not null);
        if (product is not null)
            view.Show(product);
    }

    public override void OnPurchaseCompleted(string productId, bool hasSucceeded)
    {
        base.OnPurchaseCompleted(productId, hasSucceeded);
        if (!hasSucceeded)
            return;
        lastPurchase = CatalogueProduct.TypeOf(productId);
        if (OfferController.IsOfferSku(productId))
            visit?.Count(lastPurchase);
    }

    private void CloseIfOver()
    {
        if (Offer.IsOfferOnSale)
            return;
        InputController.Instance.DisableInputFor(ClosingDelay);
        CallLater(nameof(OnClose), ClosingDelay);
    }

    protected override void Report()
    {
        base.Report();
        if (lastPurchase == PurchaseType.None)
            visit?.Count(PurchaseType.None);
    }
}
