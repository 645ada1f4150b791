using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells players who pay from those who do not, and chooses the products that a sale shows: for players who have paid
/// before, those of the next price above the highest that they have paid.
/// </summary>
public sealed class PayingPlayers : Singleton<PayingPlayers>
{
    /// <summary>Settings key of <see cref="HighestPaidPrice"/>.</summary>
    internal const string HighestKey = "HighestPayAmount";

    /// <summary>
    /// Ids of products in content/data/DataFiles/InAppData.xml: coins and a bundle for new players, and the same at
    /// five prices for the others.
    /// </summary>
    private const int FirstForNew = 12,
        LastForNew = 13,
        FirstForPayers = 14,
        LastForPayers = 23;

    /// <summary>How many products are shown to players who have paid the highest price already.</summary>
    private const int ShownAtTop = 2;

    /// <summary>The player has bought something, on this device or on another one.</summary>
    public bool IsPayingUser =>
        HighestPaidPrice > 0 || UserProfile.Instance.BoughtSkus.Any() || CloudGateway.Instance.PurchasedKinds.Count > 0;

    /// <summary>
    /// In dollars; 0 for players who have never paid. It must stay a float, like the prices in the catalogue: a more
    /// precise 4.99 would not equal the 4.99 that was paid.
    /// </summary>
    public float HighestPaidPrice => Settings.GetFloat(HighestKey);

    private static List<CatalogueProduct> Catalogue => PurchaseManager.Instance.Products;

    /// <summary>
    /// Looks at all purchases that are known by now. Products that are not sold any more don't count here.
    /// </summary>
    public void UpdateHighestPaidPrice()
    {
        var here = UserProfile.Instance.BoughtSkus.Select(PurchaseManager.Instance.FindProduct);
        var elsewhere = CloudGateway.Instance.PurchasedKinds.Select(PurchaseManager.Instance.FindByDescription);
        var paidPrices = here.Concat(elsewhere).OfType<CatalogueProduct>().Select(one => one.BasePrice);
        Settings.SetFloat(HighestKey, paidPrices.Append(HighestPaidPrice).Max());
    }

    /// <summary>
    /// Brings <see cref="HighestPaidPrice"/> up to date, and chooses by it coins and a bundle at the same price. Empty
    /// if the catalogue has no products with these ids.
    /// </summary>
    public List<CatalogueProduct> GetSaleProducts()
    {
        UpdateHighestPaidPrice();
        return IsPayingUser
            ? ForPayers()
            : [.. Group(FirstForNew, LastForNew).OrderBy(one => one.BasePriceText, StringComparer.Ordinal)];
    }

    /// <summary>Decides by chance whether a window that has room for one product sells a bundle or coins.</summary>
    public static bool PicksBundle() => Chance.Range(0, 2) == 1;

    private List<CatalogueProduct> ForPayers()
    {
        var all = Group(FirstForPayers, LastForPayers).ToList();
        var next = all.Find(one => one.BasePrice > HighestPaidPrice);
        return next is null
            ? [.. all.OrderByDescending(one => one.BasePrice).Take(ShownAtTop)]
            : all.FindAll(one => one.BasePrice == next.BasePrice);
    }

    private static IEnumerable<CatalogueProduct> Group(int first, int last) =>
        Catalogue.Where(one => one.Id >= first && one.Id <= last);
}
