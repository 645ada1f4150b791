namespace Pelloria.Game;

/// <summary>
/// Sells the starter pack to players who have never bought anything. <see cref="StarterPackController"/> opens it on
/// the map and over the shop.
/// </summary>
public sealed class StarterPackScreen : SaleScreen
{
    /// <summary>Which of the three starter packs is sold, such as "coin1".</summary>
    private string type = "";

    protected override void OnEnable()
    {
        base.OnEnable();
        Analytics.Instance.LogScreen("offer_startup");
        type = StarterPackRotation.CurrentType;
        Show(ProductCatalogue.Find(StarterPackRotation.SkuOf(type)));
    }

    protected override void Report()
    {
        ReportVisit(OpenedFrom, BoughtType, "Startup Offer Screen");
        StarterPackReport.Send(type, hasBought: BoughtType.Length > 0);
    }
}
