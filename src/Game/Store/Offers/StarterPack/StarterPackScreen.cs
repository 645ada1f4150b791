namespace Pelloria.Game;

/// <summary>
/// Sells the starter pack to players who have never bought anything. <see cref="StarterPackController"/> opens it on
/// the map and over the shop.
/// </summary>
public sealed class StarterPackScreen : SaleScreen
{
    /// <summary>Which of the three starter packs is sold, such as "coin1".</summary>
    private string pack = "";

    protected override void OnEnable()
    {
        base.OnEnable();
        Analytics.Instance.LogScreen("offer_startup");
        pack = StarterPackRotation.CurrentType;
        Show(ProductCatalogue.Find(StarterPackRotation.SkuOf(pack)));
    }

    protected override void Report()
    {
        ReportVisit(OpenedFrom, BoughtName, "Startup Offer Screen");
        StarterPackReport.Send(pack, hasBought: BoughtName.Length > 0);
    }
}
