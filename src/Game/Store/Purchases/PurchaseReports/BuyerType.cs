namespace Pelloria.Game;

/// <summary>
/// Finds out what kind of buyer a player is, from all that they have bought. Reports and rows say it.
/// </summary>
internal static class BuyerType
{
    internal const string NoBuyer = "Normal";

    // What reports say of buyers.
    private const string SmallAndRare = "BabyFish",
        Frequent = "Frequent",
        Big = "Whale",
        BigAndFrequent = "Both";

    /// <summary>Players who have spent more than this in all count as big spenders.</summary>
    private const float BigSum = 9.99f;

    /// <summary>Players with so many purchases count as frequent buyers.</summary>
    private const int ManyBuys = 3;

    /// <summary>Stands before the names of products in the store.</summary>
    private const string SkuStart = "com.talmesh.pelloria.";

    /// <summary>
    /// Whoever has bought one of these counts as a big spender, too. Some cost 9.99 dollars, which alone is not more
    /// than <see cref="BigSum"/>.
    /// </summary>
    private static readonly string[] ExpensiveProducts =
    [
        "coins3", "coins4", "coins5", "coins6", "specialthemepaying", "payingsalecoins2", "payingsalecoins3",
        "payingsalecoins4", "payingsalecoins5", "payingsalebundle2", "payingsalebundle3", "payingsalebundle4",
        "payingsalebundle5",
    ];

    /// <param name="products">The store's name of each product that was bought; empty if the file does not say
    /// it.</param>
    internal static string Classify(List<string> products)
    {
        if (products.Count == 0)
            return NoBuyer;
        var isBigSpender = products.Sum(PriceOf) > BigSum || products.Exists(IsExpensive);
        var isFrequent = products.Count >= ManyBuys;
        if (isBigSpender)
            return isFrequent ? BigAndFrequent : Big;
        return isFrequent ? Frequent : SmallAndRare;
    }

    /// <summary>0 for a product that the catalogue does not know.</summary>
    private static float PriceOf(string product) => ProductCatalogue.Find(product)?.BasePrice ?? 0;

    private static bool IsExpensive(string product) =>
        Array.Exists(ExpensiveProducts, name => product == SkuStart + name);
}
