namespace Pelloria.Game;

/// <summary>Sells the starter pack, on the map and over the shop.</summary>
public sealed class StarterPackScreen : SaleScreen
{
    private string type = "";

    protected override void OnEnable()
    {
        base.OnEnable();
        Analytics.Instance.LogScreen("offer_startup");
        type = StarterPackController.CurrentType;
        Show(PurchaseManager.Instance.FindProduct(StarterPackController.SkuOf(type)));
    }

    protected override void OnStart()
    {
        if (LastScreen == ScreenNames.Map) StarterPackController.CountShow();
    }

    protected override void Report()
    {
        ReportVisit(LastScreen, BoughtType, "Startup Offer Screen");
        CloudGateway.Instance.ReportStarterPack(type, BoughtType.Length > 0 ? 1 : 0);
    }
}
