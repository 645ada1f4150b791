namespace Pelloria.Game;

/// <summary>
/// The season's sale as the map's button opens it: sells coins and a bundle, at a price that depends on what the player
/// has paid before.
/// </summary>
public sealed class ThemeSaleForAll : TieredSale
{
    protected override bool IsPopup => false;

    protected override bool ClosesAfterFailure => true;

    protected override void OnEnable()
    {
        base.OnEnable();
        foreach (var product in Products)
            ShowIn(product.IsBundle ? BundleView : CoinsView, product);
    }

    protected override void Report() =>
        ReportVisit(OpenedFrom, BoughtName, Payers.IsPayingUser ? "ThemeSale Paying" : "ThemeSale NonPaying");
}
