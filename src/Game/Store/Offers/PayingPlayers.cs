using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells players who pay from those who do not, and chooses which products a sale shows them: the next price above the highest they
/// have paid. Prices are compared as they are stored: a more precise 4.99 would lie above the 4.99 that was paid.
/// </summary>
public sealed class PayingPlayers : Singleton<PayingPlayers>
{
    private const string HighestKey = "HighestPayAmount";
    private const int FirstForNew = 12, LastForNew = 13, FirstForPayers = 14, LastForPayers = 23, ShownAtTop = 2;

    /// <summary>The player has bought something, here or elsewhere.</summary>
    public bool IsPayingUser;

    /// <summary>The highest price among all purchases, in dollars.</summary>
    public float HighestPaidPrice;

    /// <summary>The price that the player's sale begins with; it names their tier.</summary>
    public float NextPrice;

    private static List<CatalogueProduct> Catalogue => PurchaseManager.Instance.Products;

    protected override void OnCreate()
    {
        base.OnCreate();
        ReadStored();
    }

    /// <summary>Goes on with what is stored of whoever plays.</summary>
    internal void ReadStored() => HighestPaidPrice = Settings.GetFloat(HighestKey);

    /// <summary>Looks at all purchases that are known by now. What is not sold any more says only that the player pays.</summary>
    public void UpdateHighestPaidPrice()
    {
        var here = UserProfile.Instance.BoughtSkus.Select(PurchaseManager.Instance.FindProduct);
        var elsewhere = CloudGateway.Instance.PurchasedKinds.Select(PurchaseManager.Instance.FindByDescription);
        CatalogueProduct?[] bought = [.. here, .. elsewhere];
        IsPayingUser = HighestPaidPrice > 0 || bought.Length > 0;
        HighestPaidPrice = bought.OfType<CatalogueProduct>().Select(one => one.BasePrice).Append(HighestPaidPrice).Max();
        Settings.SetFloat(HighestKey, HighestPaidPrice);
    }

    /// <summary>The products of the player's sale. None if the catalogue has no such group.</summary>
    public List<CatalogueProduct> GetSaleProducts()
    {
        UpdateHighestPaidPrice();
        var products = IsPayingUser ? ForPayers() : [.. Group(FirstForNew, LastForNew).OrderBy(one => one.BasePriceText, StringComparer.Ordinal)];
        if (products is [var first, ..]) NextPrice = first.BasePrice;
        return products;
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
