using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows that sell something in a season, such as Halloween. Each player can buy a few times in a
/// season's sale.
/// </summary>
public abstract class ThemeSale : SaleScreen
{
    /// <summary>Used by windows that sell two products.</summary>
    public ProductView? CoinsView,
        BundleView;

    /// <summary>Settings key: how often the player has bought in the sale of the present season.</summary>
    internal static string CountKey => "ThemeSpecialSale_" + Seasons.Current;

    /// <summary>There is a season with a sale, and the player may still buy in it. Easter has no sale.</summary>
    public static bool IsOpen =>
        Seasons.AreOn && !Seasons.Current.Contains("Easter", StringComparison.Ordinal) && MayBuyMore;

    /// <summary>The player has not bought as often as they may.</summary>
    public static bool MayBuyMore => Settings.GetInt(CountKey) < Seasons.MaxPurchases;

    protected override void OnEnable()
    {
        base.OnEnable();
        ShopCounts.CountVisit();
    }

    /// <summary>Shows a product, if there is one and the template has a place for it.</summary>
    protected static void ShowIn(ProductView? place, CatalogueProduct? product)
    {
        if (place != null && product is not null)
            place.Show(product);
    }

    protected override void OnBought(string sku) => Settings.Increment(CountKey);
}
