using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells players who pay from those who do not, and chooses which products a sale shows them: the next price above the highest they
/// have paid. Prices are compared as they are stored: a more precise 4.99 would lie above the 4.99 that was paid.
/// </summary>
public sealed class PayingPlayers : Singleton<PayingPlayers>
{
    internal const string HighestKey = "HighestPayAmount";

    private const int FirstForNew = 12, LastForNew = 13, FirstForPayers = 14, LastForPayers = 23, ShownAtTop = 2;

    /// <summary>The player has bought something, here or elsewhere.</summary>
    public bool IsPayingUser => HighestPaidPrice > 0 || UserProfile.Instance.BoughtSkus.Any() || CloudGateway.Instance.PurchasedKinds.Count > 0;

    /// <summary>The highest price among all purchases, in dollars.</summary>
    public float HighestPaidPrice => Settings.GetFloat(HighestKey);

    private static List<CatalogueProduct> Catalogue => PurchaseManager.Instance.Products;

    /// <summary>Looks at all purchases that are known by now. What is not sold any more says only that the player pays.</summary>
    public void UpdateHighestPaidPrice()
    {
        var here = UserProfile.Instance.BoughtSkus.Select(PurchaseManager.Instance.FindProduct);
        var elsewhere = CloudGateway.Instance.PurchasedKinds.Select(PurchaseManager.Instance.FindByDescription);
        Settings.SetFloat(HighestKey, here.Concat(elsewhere).OfType<CatalogueProduct>().Select(one => one.BasePrice).Append(HighestPaidPrice).Max());
    }

    /// <summary>The products of the player's sale. None if the catalogue has no such group.</summary>
    public List<CatalogueProduct> GetSaleProducts()
    {
        UpdateHighestPaidPrice();
        return IsPayingUser ? ForPayers() : [.. Group(FirstForNew, LastForNew).OrderBy(one => one.BasePriceText, StringComparer.Ordinal)];
    }

    /// <summary>Decides between coins and a bundle.</summary>
    public static bool PicksBundle() => Chance.Range(0, 2) == 1;

    private List<CatalogueProduct> ForPayers()
    {
        var all = Group(FirstForPayers, LastForPayers).ToList();
        if (all.Find(one => one.BasePrice > HighestPaidPrice) is not { } next) return [.. all.OrderByDescending(one => one.BasePrice).Take(ShownAtTop)];
        return all.FindAll(one => one.BasePrice == next.BasePrice);
    }

    private static IEnumerable<CatalogueProduct> Group(int first, int last) => Catalogue.Where(one => one.Id >= first && one.Id <= last);
}
