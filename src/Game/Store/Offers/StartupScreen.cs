/*
 * Keeps the pack type chosen on opening, so that the product shown and the purchase report name
 * the same pack.
 */
namespace Pelloria.Game;

/// <summary>Sells the starter pack, on the map and over the shop.</summary>
public sealed class StartupScreen : SaleScreen
{
    private string type = "";

    protected override void OnEnable()
    {
        base.OnEnable();
        Analytics.Instance.LogScreenName("offer_startup");
        type = StartupOfferController.CurrentType;
        Show(InAppDataManager.Instance.GetSkuDataForKey(StartupOfferController.SkuOf(type)));
    }

    protected override void OnStart()
    {
        if (lastScreen == ScreenNames.EpisodeScreen) StartupOfferController.UpdateOfferShowCount();
    }

    protected override void Report()
    {
        ReportVisit(lastScreen, boughtType, "Startup Offer Screen");
        // The status is 1 once boughtType holds a product, 0 while it is empty.
        DataBaseManager.instance.InsertStarterOfferData(type, boughtType.Length > 0 ? 1 : 0);
    }
}
