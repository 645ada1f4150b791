namespace Pelloria.Game;

/// <summary>
/// The season's sale for players who have paid before: all of them are offered the same coins and the same bundle.
/// </summary>
public sealed class ThemeSaleForPayers : ThemeSale
{
    protected override bool ClosesAfterFailure => true;

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowIn(CoinsView, ProductCatalogue.Find("com.talmesh.pelloria.specialthemepaying"));
        ShowIn(BundleView, ProductCatalogue.Find("com.talmesh.pelloria.specialthemebundle"));
    }

    protected override void Report() => ReportVisit(OpenedFrom, BoughtName, "ThemeSale Paying");
}
