using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sells the one-time offer: one cheap product for a while. Players who have never bought anything get it at a lower
/// price than others.
/// </summary>
public sealed class OneTimeOfferScreen : SaleScreen, IWindow
{
    public TextView? OfferTimeText;

    bool IWindow.PausesLevel => true;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnEnable()
    {
        base.OnEnable();
        OneTimeOfferManager.OnOfferChanged += OnOfferChanged;
        ShopCounts.CountVisit();
        if (OfferTimeText != null)
            OfferTimeText.SetFormattedTextById("txt_specialoffertime", OneTimeOfferRecord.Hours);
        Show(ProductCatalogue.Find(ProductToSell));
    }

    private static string ProductToSell =>
        OneTimeOfferManager.Instance.RunningGroup == OneTimeOfferGroup.NonPayers
            ? OneTimeOfferManager.NonPayerSku
            : OneTimeOfferManager.PayerSku;

    protected override void OnDisable()
    {
        base.OnDisable();
        OneTimeOfferManager.OnOfferChanged -= OnOfferChanged;
    }

    private void OnOfferChanged()
    {
        if (!OneTimeOfferManager.Instance.IsRunning)
            EndSale();
    }

    /// <summary>Reports have another name for the one-time offer.</summary>
    protected override void Report() => ReportVisit(OpenedFrom, BoughtName, "Super Sale");
}
