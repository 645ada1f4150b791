using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sells one product to everybody, between two dates that the makers set. <see cref="CommonSaleClock"/> closes this
/// window at the end.
/// </summary>
public sealed class CommonSale : SaleScreen
{
    /// <summary>
    /// Settings key: how often the player has bought in all such sales. It never starts over: after a few times the map
    /// shows no more of them.
    /// </summary>
    public const string CountKey = "SalePurchaseCnt";

    protected override void OnEnable()
    {
        base.OnEnable();
        CommonSaleClock.OnSaleCompleted += EndSale;
        ShopCounts.CountVisit();
        // This sale has no product of its own: it sells that of the one-time offer.
        Show(ProductCatalogue.Find(OneTimeOfferManager.NonPayerSku));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        CommonSaleClock.OnSaleCompleted -= EndSale;
    }

    protected override void OnBought(string sku)
    {
        Settings.Increment(CountKey);
        var map = MapController.Instance;
        if (map != null)
            map.CommonSaleButton.Refresh();
    }
}
