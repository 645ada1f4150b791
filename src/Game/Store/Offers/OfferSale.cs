using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of what sells the offer that is made to this player alone: a window on the map, and a strip in the window after
/// a lost level. Both close when the offer is over.
/// </summary>
/// <param name="place">The cloud counts by it where the offer was seen or bought.</param>
public abstract class OfferSale(OfferPlace place) : SaleScreen
{
    /// <summary>Seconds for which taps are ignored when the offer is over and closes.</summary>
    private const float ClosingPause = 1;

    /// <summary>The player has asked for the offer; otherwise it has opened by itself.</summary>
    public bool IsOpenedByPlayer;

    /// <summary>
    /// Counts for the offer that is shown now, even after its end: each purchase, or that the player has only looked.
    /// </summary>
    private OfferVisitCounter? visit;

    protected static OfferController Offer => OfferController.Instance;

    protected override void OnEnable()
    {
        base.OnEnable();
        OfferController.OnPhaseChanged += OnPhaseChanged;
        Analytics.Instance.LogScreen("offer_limitedtime");
        visit = new OfferVisitCounter(place);
        Offer.MarkPhaseSeen();
        ShowOneProduct();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        OfferController.OnPhaseChanged -= OnPhaseChanged;
    }

    /// <summary>There is room for one product. If the offer has two, chance decides.</summary>
    private void ShowOneProduct()
    {
        string?[] skus = [Offer.Goods.BundleSku, Offer.Goods.CoinSku];
        var found = skus.OfType<string>().Select(ProductCatalogue.Find);
        var products = found.OfType<CatalogueProduct>().ToList();
        if (products.Count > 0)
            Show(Chance.Pick(products));
        else
            EndSale();
    }

    protected override void OnStart()
    {
        SalePopupLimit.CountShown();
        ShopCounts.CountVisit();
    }

    private void OnPhaseChanged()
    {
        if (Offer.IsOfferOnSale)
            return;
        InputController.Instance.DisableInputFor(ClosingPause);
        EndSale();
    }

    protected override void OnBought(string sku) => CountForOffer(CatalogueProduct.TypeOf(sku));

    protected override void Report()
    {
        ReportVisit(OpenedFrom, BoughtName, "OfferPopup");
        if (BoughtName.Length == 0)
            CountForOffer(PurchaseType.None);
    }

    private void CountForOffer(PurchaseType bought) => visit?.Count(bought, isOpenedByPlayer: IsOpenedByPlayer);
}
