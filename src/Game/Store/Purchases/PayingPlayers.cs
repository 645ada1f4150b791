using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Knows whether the player has ever paid, and chooses the products that a sale shows them. Whoever has paid before
/// sees the products of the next price above the highest that they have paid.
/// </summary>
public sealed class PayingPlayers : Singleton<PayingPlayers>
{
    /// <summary>Settings key of <see cref="HighestPaidPrice"/>.</summary>
    internal const string HighestKey = "HighestPayAmount";

    /// <summary>
    /// Ids of products in content/data/DataFiles/InAppData.xml: coins and a bundle for players who have never paid, and
    /// the same at five prices for the others.
    /// </summary>
    private const int FirstForNonPayers = 12,
        LastForNonPayers = 13,
        FirstForPayers = 14,
        LastForPayers = 23;

    /// <summary>The player has bought something, on this device or on another one.</summary>
    public bool IsPayingUser =>
        HighestPaidPrice > 0 || UserProfile.Instance.Purchases.Skus.Any() || CloudPurchases.ProductNames.Count > 0;

    /// <summary>
    /// In dollars; 0 for players who have never paid. It must stay a float, like the prices in the catalogue: a more
    /// precise 4.99 would not equal the 4.99 that was paid.
    /// </summary>
    public float HighestPaidPrice => Settings.GetFloat(HighestKey);

    private static List<CatalogueProduct> Catalogue => ProductCatalogue.All;

    /// <summary>
    /// Looks at all purchases that are known by now. Products that are not sold any more don't count here.
    /// </summary>
    public void UpdateHighestPaidPrice()
    {
        var here = UserProfile.Instance.Purchases.Skus.Select(ProductCatalogue.Find);
        var elsewhere = CloudPurchases.ProductNames.Select(ProductCatalogue.FindByCloudName);
        var paidPrices = here.Concat(elsewhere).OfType<CatalogueProduct>().Select(product => product.BasePrice);
        Settings.SetFloat(HighestKey, paidPrices.Append(HighestPaidPrice).Max());
    }

    /// <summary>
    /// Brings <see cref="HighestPaidPrice"/> up to date, and chooses by it coins and a bundle at the same price. Empty
    /// if the catalogue has no products with these ids.
    /// </summary>
    public List<CatalogueProduct> ChooseSaleProducts()
    {
        UpdateHighestPaidPrice();
        return IsPayingUser ? ProductsForPayers() : ProductsForNonPayers();
    }

    private static List<CatalogueProduct> ProductsForNonPayers() =>
        [.. ProductsWithIds(FirstForNonPayers, LastForNonPayers).OrderBy(product => product.BasePrice)];

    private List<CatalogueProduct> ProductsForPayers()
    {
        var products = ProductsWithIds(FirstForPayers, LastForPayers).ToList();
        var next = products.Find(product => product.BasePrice > HighestPaidPrice);
        if (next is not null)
            return products.FindAll(product => product.BasePrice == next.BasePrice);

        // The player has paid the highest price already: the two dearest products are shown again.
        return [.. products.OrderByDescending(product => product.BasePrice).Take(2)];
    }

    private static IEnumerable<CatalogueProduct> ProductsWithIds(int first, int last) =>
        Catalogue.Where(product => product.Id >= first && product.Id <= last);
}
