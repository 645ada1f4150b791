using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A window on the map that sells the offer that is made to this player alone.</summary>
public class OfferScreen : SaleScreen
{
    /// <summary>Seconds for which taps are ignored when the offer is over and closes.</summary>
    private const float ClosingPause = 1;

    /// <summary>The player has tapped the offer's button on the map. Set by the map's queue.</summary>
    public bool IsOpenedByPlayer;

    public TextView? TitleText;

    private static OfferController Offer => OfferController.Instance;

    /// <summary>The place for which the cloud counts that the offer was seen or bought.</summary>
    protected virtual OfferPlace Place => OfferPlace.OfferPopup;

    private OfferVisitCounter visit = null!;

    protected override void OnEnable()
    {
        base.OnEnable();
        OfferController.OnOfferCompleted += OnOfferCompleted;
        Analytics.Instance.LogScreen("offer_limitedtime");
        visit = new OfferVisitCounter(Place);
        Offer.NotePhaseSeen();
        if (TitleText != null)
            TitleText.Text = Offer.Goods.LocalTitle;
        ShowOneProduct();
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
            End();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        OfferController.OnOfferCompleted -= OnOfferCompleted;
    }

    protected override void OnStart()
    {
        SalePopupLimit.CountShown();
        ShopCounts.CountVisit();
        CountPopup();
    }

    /// <summary>The window opens by itself only a few times in a session.</summary>
    protected virtual void CountPopup() => Offer.Popups.CountOne();

    protected override void OnBought(string sku) => CountVisit(CatalogueProduct.TypeOf(sku));

    public void OnOfferCompleted()
    {
        InputController.Instance.DisableInputFor(ClosingPause);
        End();
    }

    protected override void Report()
    {
        ReportVisit(LastScreen, BoughtType, "OfferPopup");
        if (BoughtType.Length == 0)
            CountVisit(PurchaseType.None);
    }

    private void CountVisit(PurchaseType bought) => visit.Count(bought, isPopupClicked: IsOpenedByPlayer);
}
